// The first generation's match.
#include "app/layer/chat/PlayerChatLayer.h"
#include "app/layer/chat/QuickChatLayer.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/debug/screens/ClassicMatches.h"
#include "game/debug/screens/Rows.h"

namespace DebugScreens {

namespace {

using EventManager::dispatchEvent;

void say(int64_t userId, std::string text) {
    dispatchEvent(GC_CHAT_MESSAGE{.senderId = userId, .content = std::move(text)});
}

void openClassicChat() {
    openClassicMatch(ClassicSolo, InWaitingArea, [] {
        Director::runningScene()->addChild(classic::PlayerChatLayer::Create(), 1)->Show();
        say(404, "Hi!");
        say(ClassicMate,
            "最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊");
        say(ClassicFoe, "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW");
        say(UserInfo::getUserId(), "<div>gold | one</div>");
        say(ClassicMate, "gold");
    });
}

constexpr Row ClassicMatchRows[] = {
    {"classic_chat", openClassicChat, OlderLobby},
    {"classic_chat_empty",
     [] {
         openClassicMatch(ClassicSolo, InWaitingArea,
                          [] { Director::runningScene()->addChild(classic::PlayerChatLayer::Create(), 1)->Show(); });
     },
     OlderLobby},
    {"classic_chat_phrases",
     [] {
         openClassicMatch(ClassicSolo, InWaitingArea, [] {
             Node& scene = *Director::runningScene();
             scene.addChild(classic::PlayerChatLayer::Create(), 1)->Show();
             scene.addChild(classic::QuickChatLayer::Create(), Vec2{434, 80}, 2);
         });
     },
     OlderLobby},
};

} // namespace

std::span<const Row> classicMatchRows() { return ClassicMatchRows; }

} // namespace DebugScreens
