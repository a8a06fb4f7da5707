/*
 * Ties the component classes of the boot phase to text names in the registry it is given. Pages
 * are opened and closed through ccUIManage by such names, for example "ShowLogoPage" and
 * "ResLoadPage", so a name changed here has to be changed at those calls too.
 */
#include "boot/types.h"

#include "boot/glo_main.h"
#include "boot/login/connect_gm_page.h"
#include "boot/login/create_role_page.h"
#include "boot/login/down_load_new_apk.h"
#include "boot/login/force_res_load_page.h"
#include "boot/login/loading_page.h"
#include "boot/login/login_page.h"
#include "boot/login/register_page.h"
#include "boot/login/select_server_page.h"
#include "boot/login/show_logo_page.h"
#include "boot/login/swich_account_page.h"
#include "boot/update/res_load_page.h"
#include "services/scene_music.h"

void registerBootTypes(ComponentTypes& types) {
  types.add<glo_Main>("glo_Main");
  types.add<SceneMusic>("SceneMusic");
  types.add<ShowLogoPage>("ShowLogoPage");
  types.add<ResLoadPage>("ResLoadPage");
  types.add<ForceResLoadPage>("ForceResLoadPage");
  types.add<DownLoadNewApk>("DownLoadNewApk");
  types.add<LoginPage>("LoginPage");
  types.add<SwichAccountPage>("SwichAccountPage");
  types.add<RegisterPage>("RegisterPage");
  types.add<SelectServerPage>("SelectServerPage");
  // Not a page: SelectServerPage gets this component from the nodes of its server items.
  types.add<SelectServerItem>("SelectServerItem");
  types.add<CreateRolePage>("CreateRolePage");
  types.add<LoadingPage>("LoadingPage");
  types.add<ConnectGMPage>("ConnectGMPage");
}
