#include "app/manager/EventManager.h"

#include "app/events/Declare.h"
#include "engine/Modules.h"
#include "tests/support/StageTest.h"

namespace {
EVENT(Outer, (int, number))
EVENT(Inner)

using EventManagerTest = StageTest;
using namespace EventManager;

TEST_F(EventManagerTest, ListenersMayDispatchRemoveAndAddWhileAnEventIsDelivered) {
    std::string heard;
    Connections listeners;
    Connection removed;
    listeners += addEventListener<Inner>([&] { heard += "inner "; });
    listeners += addEventListener<Outer>([&] {
        dispatchEvent(Inner{});
        removeEventListener(removed);
        listeners += addEventListener<Outer>([&] { heard += "added "; });
    });
    removed = addEventListener<Outer>([&] { heard += "removed "; });
    listeners += addEventListener<Outer>([&](const Outer& event) { heard += std::to_string(event.number); });
    dispatchEvent(Outer{.number = 7});
    EXPECT_EQ(heard, "inner 7");
}

TEST_F(EventManagerTest, AResetDuringADispatchEndsEveryListener) {
    int heard = 0;
    const Connection first = addEventListener<Outer>([] { Modules::reset(); });
    const Connection second = addEventListener<Outer>([&] { ++heard; });
    dispatchEvent(Outer{});
    dispatchEvent(Outer{});
    EXPECT_EQ(heard, 0);
    EXPECT_EQ(listenerCount(), 0u);
}
} // namespace
