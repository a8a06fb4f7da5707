// A player who is led to pages: they do nothing but say that they have been opened.
#pragma once

#include "support/team_test.h"
#include "support/tips_test.h"

namespace test {

struct Destination : ccUIBase {
  static inline std::string opened;  // the name, and the number or text that came with it
  void UI_OPEN(const Arg& data) override {
    ccUIBase::UI_OPEN(data);
    opened = m_strMonoName() + (data.isInt() ? std::to_string(data.toInt()) : data.text());
  }
};

struct DestinationTest : WithTips<TeamTest> {
  DestinationTest() { app.types().add<Destination>("Destination"); }
  // Gives the game's own page of this path a template.
  void addPage(const std::string& path) {
    app.templates().add("UI/UIPrefab/" + path,
                        "<page class='Destination'><node name='Panel'/></page>");
  }
  void level(int level) { pools().m_UserData->f_UpdateLeader(level, 0); }

  // What has happened since the last time: a page was opened, or a tip has come up.
  std::string happened() {
    const std::string opened = std::exchange(Destination::opened, "");
    return opened + tip();
  }
};

}  // namespace test
