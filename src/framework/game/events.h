// The two event buses of the whole game, and the names of what is broadcast on them.
#pragma once

#include "framework/events/message_pool.h"
#include "framework/ui/ui_commands.h"

ccMessagePoolV2& gameEvents();  // what happens in the game; lives as long as an account is in use
ccMessagePoolV2& uiEvents();    // what pages show; a new scene starts without listeners

#define EVENT(name) static constexpr const char* name = #name

// Game events.
struct MessageDef {
  EVENT(LOADSCSUC);
  EVENT(PAUSEGAME);
  EVENT(RESUMEGAME);
  EVENT(LOGINEROINFOR);   // with the eMsgOperateResult for which the server lets nobody back in
  EVENT(GAMEMESSAGEBOX);  // with an eMsgOperateResult that the player should be told
  EVENT(RETRYCONNECT);    // the player does not want to wait for the next try
  EVENT(RETRYCONNECTSUC);
  EVENT(TheLineIsBack);  // it broke, and the server has told everything anew: ask for the rest
  EVENT(PlayerLvUpdate);
  EVENT(PlayerVipUpdate);
  EVENT(TheNextDay);      // the server's calendar: counts begin anew, ask for what is there now
  EVENT(TheHourHasCome);  // something begins or ends by the clock: see Session::f_HoldsUntil
  EVENT(TaskAchvUpdateProgress);
  EVENT(LEGION_DISSOLVE_OR_QUIT);
  EVENT(SDK_LOGIN_RESULT);
  EVENT(SDK_EXIT_BY_GAMEUI);
  EVENT(SDK_EXIT_BY_FORCE);
  EVENT(SDK_PAY_RESULT);
  EVENT(SDK_CHANGE_ACCOUNT);
  EVENT(LOADING_LOGIN_SCENE_SUC);
  EVENT(START_LOG);
};

// Events of the pages, and the commands that ccUIManage sends them.
struct UIMessageDef : BaseUIMessageDef {
  EVENT(PAUSEGAME);
  EVENT(RESUMEGAME);
  EVENT(UI_RESOURCELOADPROGRESS);
  EVENT(UI_RESOURCECOMPLETE);
  EVENT(UI_LOGINSERVERNAME);
  EVENT(UI_DOWNLOADRESERO);
  EVENT(UI_DUNGEON_CHAPTER_UPDATE);
  EVENT(UI_SENDINTERFACEPACK);
  EVENT(UI_STARTGAME);
  // Redraws of the player's values, and of the heroes' figures: f_BroadcastOnce is enough.
  static constexpr const char* UI_UPDATE_USERINFOR = "UI_UPDATE_USERINFO";
  EVENT(UI_UPDATE_MODELINFOR);
  EVENT(UI_TASKMAINUPDATE);
  EVENT(UI_FATE_TRIP);
  EVENT(UI_ClothArrayChanged);
  EVENT(RECEIVEMESSAGE);
  EVENT(UI_UpdateSevenBtn);
  EVENT(UI_OpenGameNotice);
  EVENT(UI_DIALOG_BATTLESTART);
  EVENT(UI_SHOWLASTTURN);
  EVENT(UI_DIALOG_BATTLEFINISH);
  EVENT(UI_DIALOG_ROLEBEFOREDEATH);
  EVENT(UI_BATTLE_TURNINFOR);
  EVENT(UI_BATTLE_ACTIVE);
  EVENT(UI_BATTLE_SPEED);
  EVENT(UI_SETBATTLEUIDEPTH);
  EVENT(DIALOGSTARBATTLE);
  EVENT(UI_FRIENDDATA_UPDATE);
  EVENT(UI_PATROLEVENT_UPDATE);
  EVENT(UI_LEGION_SELf_LEGION_APPLY_LIST_UPDATE);
  EVENT(UI_LEGION_APPLICANT_DATA_UPDATE);
  EVENT(UI_LEGION_MEMBER_DATA_UPDATE);
  EVENT(UI_SELF_LEGION_INFO_UPDATE);
  EVENT(UI_LEGION_WARN_SHOW);
  EVENT(UI_LEGION_FORCE_CLOSE);
  EVENT(UI_LEGION_BATTLE_DEFENCE_LIST_UPDATE);
  EVENT(UI_ReddotUpdateMessage);
  EVENT(UI_BattlePopOpenW);
  EVENT(UI_BattlePopCloseW);
  EVENT(UI_BattlePopOpenH);
  EVENT(UI_BattlePopCloseH);
  EVENT(UI_UpdateGoodsBag);
  EVENT(UI_ClothArrayPage_CLOSE);
  EVENT(UI_ArenaRankPage_CLOSE);
  EVENT(UI_CrossServerBattle_TimesUpdate);
  EVENT(UI_CardBattleClothPage_UpdateCloth);
  EVENT(UI_TurntablePage_UpdateRecord);
  EVENT(UI_TurntablePage_UpdateBoxInfo);
  EVENT(UI_UnsettledPay_Tip);
  EVENT(UI_ServerBroadcast);
  EVENT(UI_ServerNoticeBroadcast);
};

#undef EVENT
