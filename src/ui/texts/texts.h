// What pages write: the names of what the game numbers, amounts and times. A number that means
// nothing has no name.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

struct CardPoolDT;
struct PccaccyDT;

namespace UITool {

// --- Quality of heroes and things: 1 white, 2 green, 3 blue, 4 purple, 5 orange, 6 red, 7 gold ---
std::string f_GetImportantColorName(int quality);  // "紫色"
// A name in that colour. Where tables call the leader "主角1", it is the player's own.
std::string f_GetImporentForName(int quality, std::string_view name);
std::string f_GetImporentCase(int quality);  // the sprite that frames such a thing
// A hero in the colour of his, with his breakthroughs: "关羽+3"; the leader by the player's name.
std::string f_GetCardName(const CardPoolDT& card);

// --- Heroes and their things, as the tables number them ---
std::string f_GetCardCamp(int camp);
std::string f_GetSpriteNameByCampName(int camp);
std::string f_GetCardFightType(int fightType);
std::string f_GetEquipPart(int part);
std::string f_GetEquipColur(int quality);
// By EM_RoleProperty: "暴击率", and a value of it: "12.5%", or "1250" for what is no share.
std::string f_GetProName(int property);
std::string f_GetPercentagePro(int property, int64_t value);
// The same as tips and lists write it, with one digit behind the point: "12.0%"
std::string f_GetAddProperty(int property, int64_t value);

// --- Amounts ---
std::string f_CountToChineseStr(int64_t count);   // "99999", "12万", "1亿2345万"
std::string f_CountToChineseStr2(int64_t count);  // the same, but in full below ten million
std::string f_GetMoney(int64_t amount);           // in ten thousands only: "12345万"
std::string f_GetExp(int exp, int more);          // "240", "240（+12）"
std::string f_GetDiscount(int hundredths);        // "7.5", of ten
std::string f_GetPayName(const PccaccyDT& tier);  // "30元月卡", "300元宝"

// --- Times ---
std::string f_GetTimeDescFromNow(int serverTime);  // "3小时前"; 0 = he is online
std::string f_DayOfWeek2String(int weekday);       // 0 = Sunday

// --- Failures ---
// Why the server did not do what it was asked.
std::string f_GetError(int resultCode);
// The same behind words that tell already that it failed: "购买失败：" + f_GetReason(code).
std::string f_GetReason(int resultCode);
// Both together, the reason at the end, also of a text with "{0}" there. One that ends with "code:"
// is made for a number: words do without it.
std::string f_GetFailure(std::string text, int resultCode);
// With a text of the translation table, which stays alone unless it leads up to a reason: by a
// colon or a place for it.
std::string f_GetFailure(int text, int resultCode);
// The same when it was about another player.
std::string f_GetFriendServerResultDesc(std::string_view player, int resultCode);

}  // namespace UITool
