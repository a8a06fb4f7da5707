/*
 * Builds the address of the installer from GloData and the store, logs it and has the device open
 * it.
 */
#include "boot/login/down_load_new_apk.h"

#include "engine/app/app.h"
#include "framework/game/glo_data.h"
#include "framework/util/message_box.h"
#include "services/sdk/sdk_component.h"

void DownLoadNewApk::f_CustomAwake() {
  f_RegClickEvent("BtnOpenUrl", this, &DownLoadNewApk::OnBtnOpenUrl);
}

void DownLoadNewApk::OnBtnOpenUrl() {
  const SDKComponent& sdk = storeSDK();
  // Version 7 without a store and with pack type 0 ends in 7/APKKK/zarv_run.apk.
  const std::string address =
      formatted("{0}/{1}/APKKK/zarv_{2}{3}.apk", gloData().glo_strNewApkPath(), gloData().glo_iVer,
                sdk.IsChannel() ? sdk.f_GetSdkChannelType() : "run",
                gloData().glo_iPackType == 0 ? "" : "full");
  MessageBox::DEBUG("新版本更新 {0}", address);
  App::get().device().openAddress(address);
}
