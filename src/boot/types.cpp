#include "boot/types.h"

#include "boot/glo_main.h"
#include "boot/update/res_load_page.h"

void registerBootTypes(ComponentTypes& types) {
  types.add<glo_Main>("glo_Main");
  types.add<ResLoadPage>("ResLoadPage");
}
