#include "game/ui/battle/info/BattleGameInfoLayer.h"

#include <numeric>

#include "app/events/BattleEvents.h"
#include "app/i18n/i18n.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/ui/battle/BattleWidgets.h"
#include "game/ui/battle/info/BattleBanners.h"
#include "game/ui/battle/info/BattleCounter.h"
#include "game/ui/battle/info/BattleKillFeed.h"
#include "varogame/Look.h"

namespace {

// On a screen narrower than this, kill lines with long names reach past the middle.
constexpr float NarrowScreen = 1200;
constexpr Vec2 BelowMiniMap{82, 236};
constexpr int AirDropLanded = 11; // a notice that isn't shown: the announcement came with the drop's start

std::shared_ptr<Node> pictureBanner(std::string_view picture) {
    auto banner = Node::create();
    banner->addChild(Sprite::create(i18n::getSpriteName(picture)));
    return banner;
}

} // namespace

BattleGameInfoLayer::BattleGameInfoLayer() {
    const float width = Director::size().width, height = Director::size().height;
    _AddGasCountdown();
    addChild(std::make_shared<BattleDelayLabel>(), Vec2{width - 430, height - 44});
    _banners = addChild(std::make_shared<BattleBanners>(), Vec2{width / 2, height - 130});
    _feed = addChild(std::make_shared<BattleKillFeed>(), Vec2{width - 7, height - 75});
    _kills = addChild(std::make_shared<BattleCounter>(BattleCounter::Kills), Vec2{width - 314, height - 40});
    _left = addChild(std::make_shared<BattleCounter>(BattleCounter::Alive), Vec2{width - 95, height - 40});
    _Listen();
    _TellCounts();
}

void BattleGameInfoLayer::_AddGasCountdown() {
    const Size screen = Director::size();
    const Vec2 place = screen.width < NarrowScreen ? BelowMiniMap : Vec2{screen.width / 2 - 70, 50};
    _gas = addChild(Node::create(), Vec2{place.x, screen.height - place.y});
    _gas->addChild(Sprite::create("#gas_icon.png"), Vec2{-55, 0});
    _gasLabel =
        _gas->addChild(UIBMLabel::Create({.size = 22, .color = {19, 236, 42}, .anchor = Anchor::Left}), Vec2{-15, 0});
    _gas->setVisible(false);
}

void BattleGameInfoLayer::_Listen() {
    using Self = BattleGameInfoLayer;
    const auto announce = [this](std::string_view picture) {
        return [this, picture] { _banners->showSystemMessage(pictureBanner(picture)); };
    };
    pushEventListener<GC_KILL_PLAYER>(this, &Self::receiveKillPlayer);
    pushEventListener<SHOW_DEAD_MESSAGE>(
        [this](const SHOW_DEAD_MESSAGE& event) { _feed->Show(event.left, event.center, event.right); });
    pushEventListener<SHOW_COMBO_MESSAGE>([this](const SHOW_COMBO_MESSAGE& event) {
        _banners->ShowCombo(event.userName, event.comboNumber, "music/battle");
    });
    pushEventListener<GC_NOTICE>(this, &Self::receiveShowServerMessage);
    pushEventListener<GC_GAS_READY>(this, &Self::receiveShowGasCountDown);
    pushEventListener<GC_SYN_GAS>([this](const GC_SYN_GAS& gas) { _StartGasCountdown(gas.countDown); });
    pushEventListener<GC_GAS_SPREAD>([this] {
        const auto banner = pictureBanner("#tipText_2.png");
        const float left = -banner->children().front()->width() / 2;
        banner->addChild(Sprite::create("#gas_icon.png"), Vec2{left - 45, 0});
        _banners->showSystemMessage(banner);
    });
    pushEventListener<GC_BOMB_AREA_READY>(announce("#tipText_1.png"));
    pushEventListener<GC_START_AIRBOX>(announce("#tipText_4.png"));
    pushEventListener<BattleLeftNumber>([this](const BattleLeftNumber& event) { _left->Set(event.count); });
    pushEventListener<CHANGE_KILL_NUMBER>([this](const CHANGE_KILL_NUMBER& event) { _kills->Set(event.killNumber); });
}

void BattleGameInfoLayer::_TellCounts() {
    EventManager::dispatchEvent(BattleLeftNumber{.count = BattleGameModule::Current()->Brawlers().Left()});
    const auto* selfC = EntityManager::GetComponent<component::SelfTag>();
    const auto* killC = selfC ? selfC->Entity()->Get<component::Kill>() : nullptr;
    if (killC) EventManager::dispatchEvent(CHANGE_KILL_NUMBER{.killNumber = killC->number});
}

int BattleGameInfoLayer::LeftNumber() const { return _left->Get(); }

bool BattleGameInfoLayer::checkSkillNum() {
    int kills = 0;
    for (const auto& killC : EntityManager::GetComponentArray<component::Kill>()) kills += killC.number;
    return kills == 1;
}

void BattleGameInfoLayer::receiveKillPlayer(const GC_KILL_PLAYER& message) {
    using Roster = BattleBrawlerManager;
    BattleGameModule& game = *BattleGameModule::Current();
    const auto* dead = game.Brawlers().GetData(message.deadUserId);
    if (!dead) return;
    if (message.killWeaponId == Roster::GasDeath || message.killWeaponId == Roster::BombDeath) {
        const char* end = message.killWeaponId == Roster::GasDeath ? "diedradiation" : "diedbombed";
        EventManager::dispatchEvent(SHOW_DEAD_MESSAGE{dead->nickname, i18n::text(end), " "});
        return;
    }
    // Without a killer the downed player has bled out.
    const BattleBrawlerPrefab* killer = message.userId != 0 ? game.Brawlers().Get(message.userId) : nullptr;
    if (!killer) return logInfo("[BattleGameInfoLayer] nobody is shown who killed {}", message.deadUserId);

    const std::string& name = killer->GetComponent<component::Brawler>()->name;
    const bool isOwnDeath = message.deadUserId == UserInfo::getUserId();
    if (message.killNumber >= 2 && !isOwnDeath)
        EventManager::dispatchEvent(SHOW_COMBO_MESSAGE{name, message.killNumber});
    EventManager::dispatchEvent(SHOW_DEAD_MESSAGE{name, i18n::text("kills"), dead->nickname});
    if (message.isFirstKill == 1 && !isOwnDeath) game.PlayAudio("music/battle/effect_firstBlood.wav");
}

void BattleGameInfoLayer::receiveShowServerMessage(const GC_NOTICE& message) {
    if (message.notice.id == AirDropLanded) return;
    const auto banner = Node::create();
    banner->addChild(BattleWidgets::words(LocalText(message.notice.content), 22));
    _banners->showSystemMessage(banner);
}

void BattleGameInfoLayer::receiveShowGasCountDown(const GC_GAS_READY& message) {
    _StartGasCountdown(message.countDown);
    _banners->showSystemMessage(pictureBanner("#tipText_3.png"));
}

void BattleGameInfoLayer::_StartGasCountdown(int seconds) {
    stopAction(_gasTimer);
    _gasSeconds = seconds;
    _gas->setVisible(seconds > 0);
    _gasLabel->Set(i18n::text("PoisonTime", {seconds}));
    if (seconds > 0) _gasTimer = every(1, [this] { _CountGas(); });
}

void BattleGameInfoLayer::_CountGas() {
    if (--_gasSeconds >= 0) return _gasLabel->Set(i18n::text("PoisonTime", {_gasSeconds}));
    _gas->setVisible(false);
    stopAction(_gasTimer);
}
