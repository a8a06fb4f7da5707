/*
 * Makes the tables of an SC_Pool, fills them from a packed table file and hands out the pool to
 * use. f_LoadSC unpacks the bytes, load stores the text, and loadBlocks cuts it into named blocks
 * and passes each to the table registered under that name. Registration happens in the pool's
 * constructor, so it precedes loading. tables() answers with the pool that a TablesInUse has set
 * for the current thread, or else with the shared one.
 */
#include "tables/base/sc_pool.h"

#include "engine/core/format.h"
#include "engine/core/log.h"
#include "framework/util/message_box.h"
#include "framework/util/zip_tools.h"
#include "tables/activities/act_login_gift.h"
#include "tables/activities/act_lucky_level_config.h"
#include "tables/activities/act_lucky_symbol.h"
#include "tables/activities/discount_all_serv.h"
#include "tables/activities/discount_prop.h"
#include "tables/activities/discount_recharge.h"
#include "tables/activities/every_day_hot_sale.h"
#include "tables/activities/half_discount.h"
#include "tables/activities/online_award.h"
#include "tables/activities/open_serv_fund.h"
#include "tables/activities/open_sky_fortune_time.h"
#include "tables/activities/rank_gift.h"
#include "tables/activities/signed.h"
#include "tables/activities/sycee_award.h"
#include "tables/activities/wealth_man.h"
#include "tables/activities/week_fund.h"
#include "tables/base/table_text.h"
#include "tables/base/tables_in_use.h"
#include "tables/battle/battle_formations.h"
#include "tables/battle/buf.h"
#include "tables/battle/magic.h"
#include "tables/battle/monster.h"
#include "tables/battle/recommend_team.h"
#include "tables/battle/role_model.h"
#include "tables/cards/artifact.h"
#include "tables/cards/awaken_card.h"
#include "tables/cards/car_lv_up.h"
#include "tables/cards/card.h"
#include "tables/cards/card_evolve.h"
#include "tables/cards/card_fate.h"
#include "tables/cards/card_fate_data.h"
#include "tables/cards/card_fragment.h"
#include "tables/cards/card_sky_destiny.h"
#include "tables/cards/card_talent.h"
#include "tables/cards/fashionable_dress.h"
#include "tables/cards/shop_lottery.h"
#include "tables/cards/transmigration_card.h"
#include "tables/challenges/exploit_award.h"
#include "tables/challenges/exploit_lv.h"
#include "tables/challenges/patrol_event.h"
#include "tables/challenges/patrol_land.h"
#include "tables/challenges/patrol_land_skill.h"
#include "tables/challenges/patrol_type.h"
#include "tables/challenges/rebel_army.h"
#include "tables/challenges/rebel_army_deploy.h"
#include "tables/challenges/rebel_army_rank_award.h"
#include "tables/challenges/running_man_buff.h"
#include "tables/challenges/running_man_chapter.h"
#include "tables/challenges/running_man_elite.h"
#include "tables/challenges/running_man_tollgate.h"
#include "tables/dungeon/daily_pve_gate.h"
#include "tables/dungeon/daily_pve_info.h"
#include "tables/dungeon/dungeon_chapter.h"
#include "tables/dungeon/dungeon_dialog.h"
#include "tables/dungeon/dungeon_tollgate.h"
#include "tables/dungeon/tactical.h"
#include "tables/equipment/awaken_equip.h"
#include "tables/equipment/equip.h"
#include "tables/equipment/equip_consume.h"
#include "tables/equipment/equip_fragments.h"
#include "tables/equipment/equip_intensify_consume.h"
#include "tables/equipment/equip_up_star.h"
#include "tables/equipment/god_dress.h"
#include "tables/equipment/master.h"
#include "tables/equipment/set_equip.h"
#include "tables/equipment/transmigration_treasure.h"
#include "tables/equipment/treasure.h"
#include "tables/equipment/treasure_fragments.h"
#include "tables/equipment/treasure_refine_consume.h"
#include "tables/equipment/treasure_skill.h"
#include "tables/equipment/treasure_up_consume.h"
#include "tables/events/descend_fortune.h"
#include "tables/events/festival_exchange.h"
#include "tables/events/god_dress_box.h"
#include "tables/events/god_dress_rank_award.h"
#include "tables/events/mammon_send_gift.h"
#include "tables/events/new_year_multi_recharge_award.h"
#include "tables/events/new_year_selling.h"
#include "tables/events/new_year_sign.h"
#include "tables/events/new_year_single_recharge_award.h"
#include "tables/events/new_year_step.h"
#include "tables/events/new_year_sycee_consume.h"
#include "tables/events/red_packet_exchange.h"
#include "tables/events/red_packet_task.h"
#include "tables/events/seven_activity_task.h"
#include "tables/events/turntable_box.h"
#include "tables/events/turntable_lottery.h"
#include "tables/game/award.h"
#include "tables/game/award_centre.h"
#include "tables/game/base_goods.h"
#include "tables/game/game_name_param.h"
#include "tables/game/game_param.h"
#include "tables/game/get_way.h"
#include "tables/game/guidance.h"
#include "tables/game/guidance_dialog.h"
#include "tables/game/guidance_team.h"
#include "tables/game/png_atlas.h"
#include "tables/game/rand_name.h"
#include "tables/game/server_infor.h"
#include "tables/game/translate_language.h"
#include "tables/game/ver_manage.h"
#include "tables/legion/legion_award.h"
#include "tables/legion/legion_chapter.h"
#include "tables/legion/legion_level.h"
#include "tables/legion/legion_sacrifice.h"
#include "tables/legion/legion_shop.h"
#include "tables/legion/legion_shop_time_limit.h"
#include "tables/legion/legion_skill.h"
#include "tables/legion/legion_tollgate.h"
#include "tables/legion/legion_tollgate_box.h"
#include "tables/pvp/arena_match.h"
#include "tables/pvp/arena_rank_award.h"
#include "tables/pvp/cross_server_battle_title.h"
#include "tables/pvp/cross_server_battle_zone.h"
#include "tables/shop/battle_feat_shop.h"
#include "tables/shop/cross_server_battle_shop.h"
#include "tables/shop/first_recharge.h"
#include "tables/shop/pccaccy.h"
#include "tables/shop/reputation_shop.h"
#include "tables/shop/running_man_shop.h"
#include "tables/shop/shop_gift.h"
#include "tables/shop/shop_rand.h"
#include "tables/shop/shop_rand_goods.h"
#include "tables/shop/shop_resource.h"
#include "tables/shop/vip_gift.h"
#include "tables/shop/vip_privilege.h"
#include "tables/social/task_achievement.h"
#include "tables/social/task_box.h"
#include "tables/social/task_daily.h"

// The constructor defined below instantiates this for the type of each table member, and new needs
// that type complete. A table whose header is not included above therefore does not compile.
template <class Table>
SC_Pool::Adder::operator Table&() const {
  Table* const table = new Table;
  pool.keep(std::unique_ptr<NBaseSC>(table), block);
  return *table;
}

void SC_Pool::keep(std::unique_ptr<NBaseSC> table, std::string_view block) {
  // The map gets the bare pointer before the move below empties the unique_ptr. A second table
  // under the same name would take over the entry, and the first would get no blocks.
  if (!block.empty()) byBlock_[block] = table.get();
  tables_.push_back(std::move(table));
}

SC_Pool::SC_Pool() = default;
SC_Pool::~SC_Pool() = default;

// When unpacking raises, load has not been entered, so the rows and texts held so far are
// untouched.
void SC_Pool::f_LoadSC(std::span<const uint8_t> bData) {
  MessageBox::DEBUG("解析脚本");
  load(ZipTools::ccUnCompress(bData));
  MessageBox::DEBUG("解析脚本成功");
}

void SC_Pool::load(std::vector<uint8_t> text) {
  // Stored before parsing, because rows keep views of these bytes. Adding to the end of a deque
  // leaves references to its elements valid.
  const auto& kept = texts_.emplace_back(std::move(text));
  try {
    loadBlocks({reinterpret_cast<const char*>(kept.data()), kept.size()});
  } catch (...) {
    // Nobody has seen these rows yet, and they must not stand in the way of those of the next file.
    if (!loaded_) {
      // Rows go first, as they point into the texts dropped next. After a successful load callers
      // may hold rows, so a later failure takes nothing back.
      for (const auto& [block, table] : byBlock_) table->clear();
      texts_.clear();
    }
    throw;
  }
  loaded_ = true;
}

void SC_Pool::loadBlocks(std::string_view text) {
  // With two blocks X and Y, the first pass finds the separator after X and cuts both off; the
  // second finds none, so length becomes npos, substr takes the rest and the loop ends. An empty
  // text still makes one pass, with an empty name.
  for (std::size_t length = 0; length != text.npos;) {
    length = text.find(table_text::kBlockSeparator);
    const std::string_view block = text.substr(0, length);
    // Without a rows mark find gives npos, and the whole block counts as the name.
    const std::string_view name = block.substr(0, block.find(table_text::kRowsMark));
    if (const auto table = byBlock_.find(name); table != byBlock_.end()) {
      table->second->loadKept(block);
    } else {
      // An unknown block is no error: it is logged and skipped, so a file may carry tables that
      // this program does not have.
      engine::logInfo(engine::formatted("{0}表数据没有使用", name));
    }
    if (length != text.npos) text.remove_prefix(length + table_text::kBlockSeparator.size());
  }
}

namespace {

// Null means the shared pool. Each thread has its own pointer, so switching pools on one thread
// leaves the others as they were.
thread_local SC_Pool* inUse = nullptr;

}  // namespace

SC_Pool& tables() {
  static SC_Pool& pool = *new SC_Pool;  // never destroyed: rows outlive whoever points at them
  return inUse ? *inUse : pool;
}

// Remembering the previous pointer lets these nest: with A set and B set inside it, B's end puts A
// back, and A's end restores what was there before. They must therefore end in reverse order, on
// the thread that made them.
TablesInUse::TablesInUse(SC_Pool& pool) : before_(std::exchange(inUse, &pool)) {}

TablesInUse::~TablesInUse() {
  inUse = before_;
}
