#include "app/ui/LayoutNode.h"

#include "engine/Files.h"
#include "tests/support/ClientTest.h"

namespace {
using LayoutNodeTest = ClientTest;

TEST_F(LayoutNodeTest, BuildsTheFileBindsItsButtonsAndPlaysItsSequences) {
    Files::write("panel.json", R"({
        "children": [{"name": "panel", "x": 400, "y": 300, "children": [
            {"name": "title", "text": "Tips", "y": 100},
            {"name": "close", "picture": "#pb_close.png", "callback": "onClose"}]}],
        "sequences": {"leave": [{"node": "panel", "duration": 1, "x": 0}],
                      "grow": [{"node": "title", "start": 0.5, "duration": 0.5, "scale": 2}, {"node": "absent"}]}})");
    const auto layout = show(std::make_shared<LayoutNode>(Files::writableFolder() + "panel.json"));
    EXPECT_TRUE(shown("Tips"));
    EXPECT_EQ(layout->findNode("absent"), nullptr);

    int closed = 0;
    tap("close");
    layout->bind("onClose", [&] { ++closed; });
    tap("close");
    EXPECT_EQ(closed, 1);

    Names ended;
    EXPECT_FALSE(layout->play("absent"));
    layout->play("leave", [&] { ended.push_back("leave"); });
    wait(0.5f);
    layout->play("grow", [&] { ended.push_back("grow"); });
    wait(0.9f);
    EXPECT_TRUE(ended.empty());
    wait(0.2f);
    EXPECT_EQ(ended, Names{"grow"});
    EXPECT_FLOAT_EQ(layout->findNode("title")->scaleX(), 2);
    EXPECT_NEAR(layout->findNode("panel")->position().x, 200, 15);
    EXPECT_EQ(layout->findNode("panel")->position().y, 300);
}
} // namespace
