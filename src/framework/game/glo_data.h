// Settings of the client: its version, the servers' addresses, and a few figures to tune.
#pragma once

#include <string>

struct GloData {
  // --- Version ---
  int glo_iVer = 200015;
  std::string glo_strVer() const { return "Q0." + std::to_string(glo_iVer); }
  int glo_iPackType = 0;  // 1 = the package brings all assets along
  std::string m_PayChannel = "L1";

  // --- Servers ---
  std::string glo_strSvrIP = "127.0.0.1";  // of the game server, and of the two below
  int glo_iSvrPort = 38001;
  std::string glo_strHttpServer = glo_strSvrIP + ":44444";
  std::string glo_strCDNServer = glo_strHttpServer;
  std::string glo_strCheckChannelPay = "http://" + glo_strHttpServer + "/v1/app/query_switch";
  std::string glo_ProName = "drelmosk_bt";  // the project's folder on the servers and on the device
  int glo_iPingTime = 60;                   // seconds from one sign of life to the next
  int glo_AdminUserId = 1000;

  // --- What the HTTP servers offer ---
  std::string glo_strNewApkPath() const {
    return "http://" + glo_strHttpServer + "/" + glo_ProName;
  }
  std::string glo_strLoadAllSC() const { return glo_strNewApkPath() + "/ver/"; }
  std::string glo_strLoadVer() const { return glo_strLoadAllSC() + "LoadVer.php"; }
  std::string glo_strSaveLog() const { return glo_strNewApkPath() + "/Log/SaveLog.php"; }
  std::string glo_strNotice() const { return glo_strNewApkPath() + "/GameService/Notice.bytes"; }
  std::string glo_strGMInfor() const { return glo_strNewApkPath() + "/GameService/GMInfor.bytes"; }
  std::string glo_strCheckPay() const { return glo_strNewApkPath() + "/BrovtalPay/CheckPay.php"; }
  std::string glo_strCDNResource() const {
    return "http://" + glo_strCDNServer + "/" + glo_ProName + "/assetbundles/";
  }

  // --- Log lines that are sent in; the version text changes the first two ---
  int glo_iAutoUpdateLog = 0;       // 1 = collect and send
  int glo_iAutoUpdateLogTime = 60;  // seconds from one sending to the next
  int glo_iMaxLogSize = 100;        // more lines than this are sent at once
  bool m_bDebugLog = false;         // they also go to the engine log

  // --- The rest ---
  int glo_iHaveNewApk = 0;                     // 1 = the version text names a newer installer
  std::string glo_strResourcePwd = "Kp4mWq9";  // masks the first bytes of stored assets
  std::string glo_strShowLogPW = "214123";     // corners of the logo that testers tap for a log
  float glo_fHpHeight = 0.52F;                 // of the hit-point bars over the units of a battle
  bool glo_StarGuidance = true;                // new players are shown around
};

// Those of the running application. Whoever starts it may change them first.
GloData& gloData();
