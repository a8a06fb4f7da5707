// What the makers of the game have to say: up to three notices, one a tab.
#pragma once

#include <string>
#include <vector>

#include "ui/ui_framwork.h"

class NoticePanel : public UIFramwork {
 public:
  static constexpr int kTabs = 3;

  void f_CustomAwake() override;
  // With the text of the notice file: "tab#title#content", separated by "AAABBB".
  void UI_OPEN(const Arg& text) override;

 private:
  struct NoticeItem {
    std::string tapTitle, title, content;
  };
  static std::vector<NoticeItem> read(std::string_view text);
  Handle<Node> tab(int index) const;
  void OnBtnTapItemClick(Node& tab, const Arg& index);

  std::vector<NoticeItem> listCount_;
};
