#include "engine/Files.h"
#include "tests/support/StageTest.h"
#include "varogame/BindArray.h"
#include "varogame/ConfigFilesTask.h"
#include "varogame/Globe.h"
#include "varogame/MVC.h"
#include "varogame/NodePools.h"
#include "varogame/Property.h"
#include "varogame/Stack.h"

namespace {
using KitTest = StageTest;

TEST_F(KitTest, APropertyTellsChangesUntilItsViewIsRemoved) {
    Property<int> gold = 1;
    std::vector<int> bound, watched;
    const auto view = show(Node::create());
    view->keep(gold.bind([&](int value) { bound.push_back(value); }));
    view->keep(gold.watch([&](int value) { watched.push_back(value); }));

    gold.set(2);
    gold.set(2);
    gold.set(2, true);
    Property<int>(gold).set(3);
    view->removeFromParent();
    gold.set(4);
    EXPECT_EQ(bound, std::vector({2, 2}));
    EXPECT_EQ(watched, std::vector({1, 2, 2}));
}

TEST_F(KitTest, AnArrayTellsItsChangesOnceThatIsSwitchedOn) {
    BindArray<std::string> names;
    std::string heard;
    const Connection link = names.bind([&](const auto& change) {
        heard += "PRCMS"[static_cast<int>(change.getType())] + std::to_string(change.getIndex());
        heard +=
            (change.newValue ? "+" + change.getNewValue() : "") + (change.oldValue ? "-" + change.getOldValue() : "");
        heard += " ";
    });
    names.push("c");
    names.eventEnabled();
    names.push("a");
    names.insert("b", 1);
    names.modify("d", 2);
    names.sort(std::less<>());
    EXPECT_EQ(names.items(), (std::vector<std::string>{"a", "b", "d"}));
    EXPECT_FALSE(names.removeAt(0) || names.removeAt(4) || names.remove("x"));
    names.remove(names.at(2));
    names.clear();
    EXPECT_EQ(heard, "P2+a P1+b M2+d-c S0 R2-b C0 ");
}

struct Step {
    int number;
};

TEST_F(KitTest, MessagesArriveInPostingOrderAndOnlyWhileTheirQueueExists) {
    std::vector<int> heard;
    const Connection first = MVC::receive<Step>("Load", [](const Step& step) {
        if (step.number == 1) MVC::SendMsg("Load", Step{2});
    });
    const Connection second = MVC::receive<Step>("Load", [&](const Step& step) { heard.push_back(step.number); });

    MVC::SendMsg("Load", Step{0});
    MVC::CreateQueue("Load");
    MVC::CreateQueue("Other");
    MVC::SendMsg("Other", Step{0});
    MVC::SendMsg("Load", std::string("of another type"));
    MVC::SendMsg("Load", Step{1});
    // The next scene makes the queue before the last one removes it.
    MVC::CreateQueue("Load");
    MVC::RemoveQueue("Load");
    MVC::SendMsg("Load", Step{3});
    MVC::RemoveQueue("Load");
    MVC::SendMsg("Load", Step{4});
    EXPECT_EQ(heard, std::vector({1, 2, 3}));
}

TEST_F(KitTest, ASlotIsEmptiedOnlyByItsOwnHolderOrByAReset) {
    const Step old{};
    Globe::set(std::make_shared<Step>(Step{2}));
    Globe::clearIf(&old);
    ASSERT_TRUE(Globe::get<Step>());
    EXPECT_EQ(Globe::get<Step>()->number, 2);
    Modules::reset();
    EXPECT_FALSE(Globe::get<Step>());

    Globe::lend(std::make_shared<Step>());
    EXPECT_FALSE(Globe::get<Step>());
}

TEST_F(KitTest, APoolHandsEachNodeOutOnceAndWithoutItsOldActions) {
    NodePools::Pools<int> pools;
    EXPECT_FALSE(pools.get(7));
    auto& pool = pools.put(7, [](int key) { return Node::create({key, key}); });
    Node* node = show(pool.get()).get();
    EXPECT_EQ(node->width(), 7);
    node->after(1, [] { ADD_FAILURE(); });

    pool.put(*node);
    pool.put(*node);
    frames();
    EXPECT_FALSE(node->parent());
    EXPECT_EQ(show(pools.get(7)->get()).get(), node);
    EXPECT_NE(pool.get().get(), node);
    wait(2);
}

TEST_F(KitTest, AStackFindsAndLiftsItsUppermostOfAName) {
    Stack<std::shared_ptr<Node>> stack;
    EXPECT_FALSE(stack.pop() || stack.top() || stack.toTop(1));
    for (const char* name : {"a", "b", "a", "c"}) {
        stack.push(Node::create());
        stack.top()->setName(name);
    }
    EXPECT_EQ(stack.indexOfLayer("a"), 3);
    EXPECT_EQ(stack.toTop(2)->name(), "b");
    std::string popped;
    for (const auto& node : stack.popToStackIndex(1)) popped += node->name();
    EXPECT_EQ(popped, "bca");
    EXPECT_FALSE(stack.isExistenceLayer("b"));
}

TEST_F(KitTest, ABrokenConfigurationFileIsLeftOutAndTheOthersAreRead) {
    Files::write("data/Vip.json", R"({"data": [1, 2]})");
    Files::write("data/Honor.json", "{");
    Files::addSearchPath(Files::writableFolder(), true);
    ConfigFilesTask task;
    ConfigFilesTask::DataList files;
    task.registerFinishEvent([&](const auto& list) { files = list; });
    task.debugReadAllFiles();
    EXPECT_EQ(files[ConfigFilesTask::ConfigFiles::Vip]["data"].size(), 2u);
    EXPECT_FALSE(files.contains(ConfigFilesTask::ConfigFiles::Honor));
    EXPECT_TRUE(logged("Honor.json"));
}
} // namespace
