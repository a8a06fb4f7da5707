/*
 * Fetches the single Data_Pool that the running App holds.
 */
#include "playerdata/data_pool.h"

#include "engine/app/app.h"

Data_Pool& pools() {
  return App::get().single<Data_Pool>();
}
