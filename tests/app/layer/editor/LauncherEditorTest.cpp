#include "app/layer/editor/EditorScene.h"
#include "app/layer/editor/LauncherEntries.h"
#include "engine/Files.h"
#include "game/debug/GameDebugView.h"
#include "game/esc/G_LauncherModule.h"
#include "game/ui/ViewRoute.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr const char* SavedFile = "launcher/testGunData.json";
constexpr const char* BadStage = "阶段变速运动格式不正确，请重新填入";

class LauncherEditorTest : public ClientTest {
protected:
    LauncherEditorTest() { openList(); }

    void openList() {
        ViewRoute::Create()->Run(scene(), developerRoutes());
        ViewRoute::current().GoTo("GameDebugView");
        frames(2);
    }

    void edit(const Json& entry) {
        scene().addChild(std::make_shared<EditorScene>(entry));
        frames();
    }
    void editKnown(int id) {
        const auto& all = LauncherEntries::Data();
        edit(*std::ranges::find(all, id, [](const Json& entry) { return entry["id"].asInt(); }));
    }
    void fill(std::string_view field, std::string_view text) {
        tap(field);
        for (int i = 0; i < 8; ++i) press(Key::Backspace);
        type(text);
        press(Key::Enter);
    }
    // Saving opens the next scene with the offline game, but the test goes on with its own.
    void save() {
        tap("保存");
        frames(2);
    }
    static float rangeOf(int id) { return G_LauncherModule::Get(id)->data->range.number; }
};

TEST_F(LauncherEditorTest, EveryChangeIsKeptAndReachesTheMatch) {
    editKnown(1);
    fill("射程", "700");
    save();
    editKnown(1);
    fill("射速", "900");
    save();
    restart();
    EXPECT_EQ(rangeOf(1), 660);
    openList();
    EXPECT_EQ(rangeOf(1), 700);
    EXPECT_EQ(G_LauncherModule::Get(1)->data->speed.number, 900);
}

TEST_F(LauncherEditorTest, ANewLauncherIsWrittenInTheFormsOfTheMatch) {
    edit(Json::object());
    tap("ID");
    type("900");
    press(Key::Enter);
    const auto add = [&](size_t columnFromRight, const char* kind) {
        tap(*findAll("+")[columnFromRight]);
        tap("选择组件");
        tap(kind);
        tap("确定");
    };
    tap("选择子弹类型");
    tap("子弹");
    add(2, "子弹");
    add(1, "直线");
    add(0, "跟踪目标");
    fill("射击数量", "3");
    fill("刚体宽", "20");
    save();
    const LauncherData* launcher = G_LauncherModule::Get(900);
    ASSERT_TRUE(launcher);
    EXPECT_EQ(launcher->data->type, G_ELEMENT_TYPES::Bullet);
    ASSERT_EQ(launcher->data->elementArray.size(), 1u);
    EXPECT_EQ(launcher->componentArray.at(0).lineArray.at(0).lineCount, 3);
    EXPECT_TRUE(launcher->data->componentArray.at(0).endRange);
}

TEST_F(LauncherEditorTest, AFaultyLauncherStaysInTheEditor) {
    const auto withStage = [](const Json& stage) {
        const Json speeds = Json::object({{"type", 41}, {"array", Json::array({stage})}});
        return Json::object({{"id", 900}, {"data", Json::object({{"componentArray", Json::array({speeds})}})}});
    };
    const std::pair<Json, const char*> cases[] = {
        {Json::object(), "LauncherNeedsId"},
        {Json::object({{"id", "gun"}}), "LauncherNeedsId"},
        {withStage(Json::object({{"v_end", "300"}})), BadStage},
        {withStage(Json::object({{"v_end", "300"}, {"duration", "0"}})), BadStage},
        {withStage(Json::object({{"v_end", "300"}, {"duration", "soon"}})), BadStage},
    };
    for (const auto& [entry, toast] : cases) {
        edit(entry);
        save();
        EXPECT_TRUE(toasted(toast)) << entry.dump();
        ASSERT_TRUE(findOfType<EditorScene>()) << entry.dump();
        press(Key::Back);
        wait(3);
    }
    EXPECT_FALSE(Files::exists(Files::writableFolder() + SavedFile));
    edit(withStage(Json::object({{"v_end", "300"}, {"duration", "0.5"}})));
    save();
    EXPECT_EQ(G_LauncherModule::Get(900)->data->componentArray.at(0).stages.at(0).a, 600);
}

TEST_F(LauncherEditorTest, AChangeThatCantBeWrittenIsSaidAndKept) {
    Files::write("launcher", "in the way");
    editKnown(1);
    fill("射程", "700");
    save();
    EXPECT_TRUE(toasted({"LauncherNotWritten", {Files::writableFolder() + SavedFile}}));
    ASSERT_TRUE(G_GameDebugView());
    EXPECT_EQ(rangeOf(1), 700);
    editKnown(1);
    EXPECT_TRUE(shown("700"));
}

TEST_F(LauncherEditorTest, ABrokenFileIsNamedAndOpensNothing) {
    Files::write(SavedFile, "[{");
    restart();
    openList();
    frames(2);
    EXPECT_TRUE(toasted({"LauncherFileBroken", {Files::writableFolder() + SavedFile}}));
    EXPECT_FALSE(G_GameDebugView());
    EXPECT_EQ(Files::read(Files::writableFolder() + SavedFile), "[{");
}

TEST_F(LauncherEditorTest, ADeletedLauncherLeavesTheListAndTheFile) {
    const size_t before = LauncherEntries::Data().size();
    editKnown(1);
    tap("删除");
    frames(2);
    EXPECT_EQ(LauncherEntries::Data().size(), before - 1);
    restart();
    openList();
    EXPECT_EQ(LauncherEntries::Data().size(), before - 1);
}

} // namespace
