// Opens every template there is. Pages and templates that are added later are looked at too.
#include "services/moments.h"
#include "support/pages_test.h"

namespace {

constexpr const char* kMissing = "页面模板缺少对象";  // what ccUIBase says of a name

struct TemplatesTest : test::WithPages<test::AppTest> {
  TemplatesTest() {
    test::loadTables();
    Moments::call(moments().playerChanges);
  }
};

TEST_F(TemplatesTest, AreSoundAndHaveWhatTheirPagesLookFor) {
  for (const std::string& path : app.templates().all()) {
    const std::string name = path.substr(path.rfind('/') + 1);
    const TemplateElement* root = app.templates().load(path);
    const bool isPage = root && root->tag == "page";
    // Pages without what they show may complain, but their objects have to be there.
    const auto open = [&] {
      if (!isPage || !ccUIManage::GetInstance().f_SendMsg(name, BaseUIMessageDef::UI_OPEN))
        app.world().create(path, *app.world().find("GameMain"));
    };
    guarded(path, open);
    app.turn(0.1);
    ccUIManage::GetInstance().f_Clear();
    for (const Handle<Node>& root : app.world().root().children()) root->destroyChildren();
  }
  for (const TemplateFault& fault : app.templates().faults())
    ADD_FAILURE() << fault.path << ':' << fault.line << ' ' << fault.what;
  for (const LogRecorder::Line& line : log.lines())
    if (line.text.starts_with(kMissing)) ADD_FAILURE() << line.text;
}

}  // namespace
