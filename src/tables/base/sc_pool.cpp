#include "tables/base/sc_pool.h"

#include "engine/core/format.h"
#include "engine/core/log.h"
#include "framework/util/message_box.h"
#include "framework/util/zip_tools.h"
#include "tables/act_login_gift.h"
#include "tables/act_lucky_level_config.h"
#include "tables/act_lucky_symbol.h"
#include "tables/arena_match.h"
#include "tables/arena_rank_award.h"
#include "tables/artifact.h"
#include "tables/awaken_card.h"
#include "tables/awaken_equip.h"
#include "tables/award.h"
#include "tables/award_centre.h"
#include "tables/base/table_text.h"
#include "tables/base/tables_in_use.h"
#include "tables/base_goods.h"
#include "tables/battle_feat_shop.h"
#include "tables/battle_formations.h"
#include "tables/buf.h"
#include "tables/car_lv_up.h"
#include "tables/card.h"
#include "tables/card_evolve.h"
#include "tables/card_fate.h"
#include "tables/card_fate_data.h"
#include "tables/card_fragment.h"
#include "tables/card_sky_destiny.h"
#include "tables/card_talent.h"
#include "tables/cross_server_battle_shop.h"
#include "tables/cross_server_battle_title.h"
#include "tables/cross_server_battle_zone.h"
#include "tables/daily_pve_gate.h"
#include "tables/daily_pve_info.h"
#include "tables/descend_fortune.h"
#include "tables/discount_all_serv.h"
#include "tables/discount_prop.h"
#include "tables/discount_recharge.h"
#include "tables/dungeon_chapter.h"
#include "tables/dungeon_dialog.h"
#include "tables/dungeon_tollgate.h"
#include "tables/equip.h"
#include "tables/equip_consume.h"
#include "tables/equip_fragments.h"
#include "tables/equip_intensify_consume.h"
#include "tables/equip_up_star.h"
#include "tables/every_day_hot_sale.h"
#include "tables/exploit_award.h"
#include "tables/exploit_lv.h"
#include "tables/fashionable_dress.h"
#include "tables/festival_exchange.h"
#include "tables/first_recharge.h"
#include "tables/game_name_param.h"
#include "tables/game_param.h"
#include "tables/get_way.h"
#include "tables/god_dress.h"
#include "tables/god_dress_box.h"
#include "tables/god_dress_rank_award.h"
#include "tables/guidance.h"
#include "tables/guidance_dialog.h"
#include "tables/guidance_team.h"
#include "tables/half_discount.h"
#include "tables/legion_award.h"
#include "tables/legion_chapter.h"
#include "tables/legion_level.h"
#include "tables/legion_sacrifice.h"
#include "tables/legion_shop.h"
#include "tables/legion_shop_time_limit.h"
#include "tables/legion_skill.h"
#include "tables/legion_tollgate.h"
#include "tables/legion_tollgate_box.h"
#include "tables/magic.h"
#include "tables/mammon_send_gift.h"
#include "tables/master.h"
#include "tables/monster.h"
#include "tables/new_year_multi_recharge_award.h"
#include "tables/new_year_selling.h"
#include "tables/new_year_sign.h"
#include "tables/new_year_single_recharge_award.h"
#include "tables/new_year_step.h"
#include "tables/new_year_sycee_consume.h"
#include "tables/online_award.h"
#include "tables/open_serv_fund.h"
#include "tables/open_sky_fortune_time.h"
#include "tables/patrol_event.h"
#include "tables/patrol_land.h"
#include "tables/patrol_land_skill.h"
#include "tables/patrol_type.h"
#include "tables/pccaccy.h"
#include "tables/png_atlas.h"
#include "tables/rand_name.h"
#include "tables/rank_gift.h"
#include "tables/rebel_army.h"
#include "tables/rebel_army_deploy.h"
#include "tables/rebel_army_rank_award.h"
#include "tables/recommend_team.h"
#include "tables/red_packet_exchange.h"
#include "tables/red_packet_task.h"
#include "tables/reputation_shop.h"
#include "tables/role_model.h"
#include "tables/running_man_buff.h"
#include "tables/running_man_chapter.h"
#include "tables/running_man_elite.h"
#include "tables/running_man_shop.h"
#include "tables/running_man_tollgate.h"
#include "tables/server_infor.h"
#include "tables/set_equip.h"
#include "tables/seven_activity_task.h"
#include "tables/shop_gift.h"
#include "tables/shop_lottery.h"
#include "tables/shop_rand.h"
#include "tables/shop_rand_goods.h"
#include "tables/shop_resource.h"
#include "tables/signed.h"
#include "tables/sycee_award.h"
#include "tables/tactical.h"
#include "tables/task_achievement.h"
#include "tables/task_box.h"
#include "tables/task_daily.h"
#include "tables/translate_language.h"
#include "tables/transmigration_card.h"
#include "tables/transmigration_treasure.h"
#include "tables/treasure.h"
#include "tables/treasure_fragments.h"
#include "tables/treasure_refine_consume.h"
#include "tables/treasure_skill.h"
#include "tables/treasure_up_consume.h"
#include "tables/turntable_box.h"
#include "tables/turntable_lottery.h"
#include "tables/ver_manage.h"
#include "tables/vip_gift.h"
#include "tables/vip_privilege.h"
#include "tables/wealth_man.h"
#include "tables/week_fund.h"

template <class Table>
SC_Pool::Adder::operator Table&() const {
  Table* const table = new Table;
  pool.keep(std::unique_ptr<NBaseSC>(table), block);
  return *table;
}

void SC_Pool::keep(std::unique_ptr<NBaseSC> table, std::string_view block) {
  if (!block.empty()) byBlock_[block] = table.get();
  tables_.push_back(std::move(table));
}

SC_Pool::SC_Pool() = default;
SC_Pool::~SC_Pool() = default;

void SC_Pool::f_LoadSC(std::span<const uint8_t> bData) {
  MessageBox::DEBUG("解析脚本");
  load(ZipTools::ccUnCompress(bData));
  MessageBox::DEBUG("解析脚本成功");
}

void SC_Pool::load(std::vector<uint8_t> text) {
  const auto& kept = texts_.emplace_back(std::move(text));
  try {
    loadBlocks({reinterpret_cast<const char*>(kept.data()), kept.size()});
  } catch (...) {
    // Nobody has seen these rows yet, and they must not stand in the way of those of the next file.
    if (!loaded_) {
      for (const auto& [block, table] : byBlock_) table->clear();
      texts_.clear();
    }
    throw;
  }
  loaded_ = true;
}

void SC_Pool::loadBlocks(std::string_view text) {
  for (std::size_t length = 0; length != text.npos;) {
    length = text.find(table_text::kBlockSeparator);
    const std::string_view block = text.substr(0, length);
    const std::string_view name = block.substr(0, block.find(table_text::kRowsMark));
    if (const auto table = byBlock_.find(name); table != byBlock_.end()) {
      table->second->loadKept(block);
    } else {
      engine::logInfo(engine::formatted("{0}表数据没有使用", name));
    }
    if (length != text.npos) text.remove_prefix(length + table_text::kBlockSeparator.size());
  }
}

namespace {

thread_local SC_Pool* inUse = nullptr;

}  // namespace

SC_Pool& tables() {
  static SC_Pool& pool = *new SC_Pool;  // never destroyed: rows outlive whoever points at them
  return inUse ? *inUse : pool;
}

TablesInUse::TablesInUse(SC_Pool& pool) : before_(std::exchange(inUse, &pool)) {}

TablesInUse::~TablesInUse() {
  inUse = before_;
}
