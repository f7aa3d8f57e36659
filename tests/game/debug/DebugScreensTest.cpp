#include "game/debug/DebugScreens.h"

#include <iterator>
#include <set>
#include <sstream>
#include <string>

#include "tests/support/StageTest.h"

namespace {

using DebugScreensTest = StageTest;

// If two rows had the same name, only the first could be opened.
TEST_F(DebugScreensTest, AWrongNameListsEveryScreenOnce) {
    EXPECT_FALSE(DebugScreens::has("list"));
    ASSERT_EQ(loggedErrors().size(), 1u);
    std::istringstream list(loggedErrors().front());
    const std::multiset<std::string> words{std::istream_iterator<std::string>(list), {}};
    for (const DebugScreens::Group& group : DebugScreens::groups()) {
        for (const DebugScreens::Row& row : group.rows) EXPECT_EQ(words.count(std::string(row.name)), 1u) << row.name;
    }
}

} // namespace
