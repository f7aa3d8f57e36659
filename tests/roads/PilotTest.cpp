#include "tests/pilot/Pilot.h"

#include <gmock/gmock.h>

#include "engine/Files.h"
#include "tests/support/Checkout.h"

using testing::HasSubstr;

namespace {

TEST(PilotTest, AFailingStepIsReportedWithItsLineAndTheScreen) {
    Pilot pilot;
    const std::string report =
        pilot.play("# The server is down.\nserver stop\nstart\nwait 5\nexpect \"No such thing\" 1\nwait 1\n");
    EXPECT_THAT(report, HasSubstr("line 5: expect \"No such thing\""));
    ASSERT_NE(pilot.screenTexts(), "");
    EXPECT_THAT(report, HasSubstr(pilot.screenTexts()));
}

TEST(PilotTest, AMisspeltStepFailsInsteadOfDoingNothing) {
    const std::pair<const char*, const char*> cases[] = {{"tpa play", "no such step"},
                                                         {"wait", "wait SECONDS"},
                                                         {"tap Try again", "tap WHERE"},
                                                         {"wait soon", "not a number"},
                                                         {"key w+x", "is none of"},
                                                         {"type Ann", "no field"},
                                                         {"server lose GC_NOTHING", "no message"},
                                                         {"server cut logic", "nobody is logged in"}};
    for (const auto& [road, reason] : cases) EXPECT_THAT(Pilot().play(road), HasSubstr(reason)) << road;
}

TEST(PilotTest, EveryStepIsDocumented) {
    const std::string page = Files::read(checkoutFolder() + "docs/pilot.md").value_or("");
    for (const Pilot::Step& step : Pilot::steps()) {
        EXPECT_THAT(page,
                    HasSubstr(fmt::format("`{}{}{}`", step.name, step.arguments.empty() ? "" : " ", step.arguments)));
    }
}

} // namespace
