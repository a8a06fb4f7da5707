/*
 * A small page that lists heroes in a grid, shows the one that is tapped with his words, and plays
 * a movement on the drum button. Rows are copied from a hidden pattern and carry their index in
 * kHeroes, which onHero uses to find the entry again.
 */
#include "ui/gallery/sample_page.h"

#include "engine/app/app.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_manage.h"

namespace {

struct Hero {
  const char* name;
  const char* words;
};
constexpr Hero kHeroes[] = {
    {"刘备", "勿以恶小而为之，勿以善小而不为。"},
    {"关羽", "玉可碎而不可改其白，竹可焚而不可毁其节。"},
    {"张飞", "燕人张翼德在此，谁敢与我决一死战！"},
    {"诸葛亮", "非淡泊无以明志，非宁静无以致远。"},
    {"赵云", "子龙一身都是胆。"},
    {"曹操", "老骥伏枥，志在千里。"},
    {"周瑜", "曲有误，周郎顾。"},
    {"孙权", "生子当如孙仲谋。"},
    {"貂蝉", "一曲清歌，半生烽火。"},
    {"吕布", "人中吕布，马中赤兔。"},
};

}  // namespace

void SamplePage::f_CustomAwake() {
  for (int i = 0; i < static_cast<int>(std::size(kHeroes)); ++i) addRow(i);
  // Once, after all rows are in the grid.
  f_GetObject<Grid>("HeroGrid")->layOut();
  f_RegClickEvent("BtnDrum", this, &SamplePage::onDrum);
  f_RegClickEvent("BtnClose", this, &SamplePage::onClose);
}

void SamplePage::UI_CLOSE(const Arg& data) {
  ccUIBase::UI_CLOSE(data);
  // This page is the whole program when it runs, so closing it ends the app.
  App::get().quit();
}

void SamplePage::addRow(int index) {
  const Handle<Node> row = f_GetObject("HeroRow")->copyTo(*f_GetObject("HeroGrid"));
  row->child("Icon")->get<Sprite>()->sprite(std::string("Hero_") + kHeroes[index].name);
  setText(row, "Name", kHeroes[index].name);
  setText(row, "Line", kHeroes[index].words);
  row->active(true);
  f_RegClickEvent(row->child("Touch"), this, &SamplePage::onHero, index);
}

void SamplePage::onHero(Node&, const Arg& index) {
  const Hero& hero = kHeroes[index.toInt()];
  // The name serves as the label, the figure and, after "Hero_", the sprite; a new hero needs both
  // pictures under it.
  f_GetObject<Figure>("Hero")->figure(hero.name);
  f_SetText("Words", hero.words);
}

void SamplePage::onDrum() {
  const Handle<Figure> hero = f_GetObject<Figure>("Hero");
  hero->play("Skill_1", false);
  hero->then("Stand", true);
  // Counted up before it is shown, so the first tap reads 1.
  f_SetText("Words", formatted("咚！第 {0} 通鼓。", ++beats_));
}

void SamplePage::onClose() {
  ccUIManage::f_Close(m_strMonoName());
}
