#include <gtest/gtest.h>

#include <set>

#include "app/events/BattleEvents.h"
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/GameEvents.h"
#include "app/events/InventoryEvents.h"
#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/ShopEvents.h"
#include "app/events/SocialEvents.h"
#include "app/events/VideoEvents.h"
#include "app/messages_cn/MessageType.h"
#include "engine/Files.h"
#include "tests/support/Checkout.h"

// The bus knows events only by name: if two had the same name, listeners would get the wrong payload.
TEST(EventNames, AreDistinctFromEachOtherAndFromMessages) {
    const std::string folder = checkoutFolder() + "src/app/events/";
    const std::string_view opening = "\nEVENT(";
    std::set<std::string> names;
    for (const std::string& file : Files::list(folder)) {
        const std::string text = Files::read(folder + file).value();
        for (size_t at = text.find(opening); at != text.npos; at = text.find(opening, at)) {
            at += opening.size();
            const std::string name = text.substr(at, text.find_first_of(",)", at) - at);
            EXPECT_TRUE(names.insert(name).second) << name;
            EXPECT_EQ(MessageType::find(name), nullptr) << name;
        }
    }
    EXPECT_TRUE(names.contains(std::string(CHANGE_GOLD::Name)));
}
