/*
 * Splits the notice text into entries, gives each of the first three a tab and shows the entry
 * whose tab is tapped. Tabs and listCount_ share one index, so a tab without an entry has to stay
 * hidden.
 */
#include "home/notice_panel.h"

#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch.h"
#include "framework/util/math.h"

void NoticePanel::f_CustomAwake() {
  for (int i = 0; i < kTabs; ++i) f_RegClickEvent(tab(i), this, &NoticePanel::OnBtnTapItemClick, i);
  f_CloseBy({"BtnKnow", "BtnClose"});
}

void NoticePanel::UI_OPEN(const Arg& text) {
  listCount_ = read(text.text());
  // Without a usable entry the base is not told to open, and the code below can count on entry 0.
  if (listCount_.empty()) return;
  UIFramwork::UI_OPEN(text);
  for (int i = 0; i < kTabs; ++i) {
    const bool isThere = i < static_cast<int>(listCount_.size());
    tab(i)->active(isThere);
    if (!isThere) continue;
    const NoticeItem& item = listCount_[i];
    for (const Handle<Label>& label : tab(i)->allBelow<Label>())
      label->text(item.tapTitle.empty() ? item.title : item.tapTitle);
  }
  tab(0)->get<Toggle>()->on(true);
  // The first notice is written directly, whether or not the toggle reports a click.
  OnBtnTapItemClick(*tab(0), 0);
}

// Entries that lack a part are passed over.
std::vector<NoticePanel::NoticeItem> NoticePanel::read(std::string_view text) {
  std::vector<NoticeItem> items;
  // "a#b#cAAABBBd#e" yields one item, as the second entry has only two parts. Parts after the
  // third are ignored.
  for (const std::string& entry : ccMath::f_String2ArrayString(text, "AAABBB")) {
    const auto parts = ccMath::f_String2ArrayString(entry, "#");
    if (parts.size() >= 3) items.push_back({parts[0], parts[1], parts[2]});
  }
  return items;
}

Handle<Node> NoticePanel::tab(int index) const {
  return f_GetObject(formatted("BtnTap{0}", index));
}

void NoticePanel::OnBtnTapItemClick(Node& /*tab*/, const Arg& index) {
  const NoticeItem& item = listCount_.at(index.toInt());
  f_SetText("Title", item.title);
  f_SetText("LabelContent", item.content);
  f_GetObject<ScrollView>("ScrollView")->reset();
}
