// The first generation's match.
#include "app/layer/chat/PlayerChatLayer.h"
#include "app/layer/chat/QuickChatLayer.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/scenes/GameScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "game/debug/screens/Rows.h"

namespace DebugScreens {

namespace {

using EventManager::dispatchEvent;

constexpr int64_t Friend = 777'001, Stranger = -1001;
constexpr int Map = 1001;
constexpr int Solo = 3;

record::PlayerCombatInfo figureAt(int64_t userId, std::string name, Vec2 at) {
    return {.userId = userId,
            .nickname = std::move(name),
            .x = at.x,
            .y = at.y,
            .knifeId = 10001,
            .gunId = 10002,
            .speed = 300,
            .hp = 700,
            .maxHp = 1000,
            .isAlive = 1,
            .wearingEquipment = 100001,
            .collisionWidth = 50,
            .collisionHeight = 90,
            .sex = userId == Friend,
            .city = userId == Friend ? "乌鲁木齐市" : "",
            .headImage = "2",
            .sizeProp = 100,
            .heroId = 1};
}

class ShownClassicMatch : public classic::GameScene {
public:
    explicit ShownClassicMatch(std::function<void()> show) : _show(std::move(show)) {}

protected:
    void onEnterTransitionFinish() override {
        GameScene::onEnterTransitionFinish();
        const auto& self = UserInfo::getUserData();
        const Vec2 at{self.x, self.y};
        dispatchEvent(GC_ADD_ROLE{.playerInfos = {figureAt(Friend, ChineseName, at + Vec2{150, 0}),
                                                  figureAt(Stranger, LongName, at + Vec2{-200, 60})}});
        _show();
    }

private:
    std::function<void()> _show;
};

void say(int64_t userId, std::string text) {
    dispatchEvent(GC_CHAT_MESSAGE{.senderId = userId, .content = std::move(text)});
}

void openClassicChat() {
    openClassicMatch(1, [] {
        Director::runningScene()->addChild(classic::PlayerChatLayer::Create(), 1)->Show();
        say(404, "Hi!");
        say(Friend, "最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊");
        say(Stranger, "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW");
        say(UserInfo::getUserId(), "<div>gold | one</div>");
        say(Friend, "gold");
    });
}

constexpr Row ClassicMatchRows[] = {
    {"classic_chat", openClassicChat},
    {"classic_chat_empty",
     [] {
         openClassicMatch(1, [] { Director::runningScene()->addChild(classic::PlayerChatLayer::Create(), 1)->Show(); });
     }},
    {"classic_chat_phrases",
     [] {
         openClassicMatch(1, [] {
             Node& scene = *Director::runningScene();
             scene.addChild(classic::PlayerChatLayer::Create(), 1)->Show();
             scene.addChild(classic::QuickChatLayer::Create(), Vec2{434, 80}, 2);
         });
     }},
};

} // namespace

void openClassicMatch(int sceneState, std::function<void()> show) {
    const int64_t me = UserInfo::getUserId();
    GameManager::Battle({.mapId = Map, .sceneState = sceneState, .gameType = Solo});
    if (!GameManager::preloadMap()) return;
    UserInfo::setUserData(figureAt(me, LongName, GameManager::getMapContentSize().center()));
    Director::replaceScene(std::make_shared<ShownClassicMatch>(std::move(show)));
}

std::span<const Row> classicMatchRows() { return ClassicMatchRows; }

} // namespace DebugScreens
