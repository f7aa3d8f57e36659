#include "app/layer/fight/info/FightInfoRevival.h"

#include "app/belongings/Belongings.h"
#include "app/dialog/FightBuyDialog.h"
#include "app/dialog/RespawnDialog.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/fight/controls/ControlColumn.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/ui/NumberInText.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "varogame/ButtonFactory.h"

namespace classic {
namespace {

constexpr int RespawnSeconds = 20;

// If the player fell a while ago, his record says how long he still has to wait.
int waitOf(int64_t userId) {
    const Player* fallen = GameManager::getPlayer(userId);
    const int waits = fallen ? static_cast<int>(fallen->data.cdTime / 1000) : 0;
    return waits > 0 ? waits : RespawnSeconds;
}

void discard(Weak<Node>& node) {
    if (node) node->removeFromParent();
    node.reset();
}

} // namespace

FightInfoRevival::FightInfoRevival() {
    setZ(2); // its shade covers the emotes, too
    listen<PARTNER_IS_DEAD>(this, [this](const PARTNER_IS_DEAD& event) { receivePartnerDead(event.userId); });
    listen<REMOVE_RESPAWN_TIPS>(this, [this](const REMOVE_RESPAWN_TIPS& event) { removeTips(event.userId); });
    listen<CHANGE_ALIVE_NUMBER>(this, [this] { showTips(); });
    listen<SHOW_RESULT>(this, [this] { _isOver = true; });
    listen<GC_RESPAWN>(this, &FightInfoRevival::receiveRespawn);
}

void FightInfoRevival::receivePartnerDead(int64_t userId) {
    if (!GameManager::IsDungeonDouble()) return;
    CreateRespawnTips(userId);
    showTips();
}

// The dead can come back only while a partner is alive.
void FightInfoRevival::showTips() {
    const bool isHopeless = std::ranges::none_of(GameManager::getPartnersInfo(), [](const auto& member) {
        const Player* player = GameManager::getPlayer(member.first);
        return player && player->IsAlive();
    });
    for (const auto& [id, tips] : _tips) {
        if (tips) tips->setVisible(!isHopeless);
    }
}

void FightInfoRevival::CreateRespawnTips(int64_t userId) {
    const bool isSelf = userId == UserInfo::getUserId();
    const float partnersRow = isNarrowScreen() ? 170 : 130;
    const float row = isSelf ? 90 : partnersRow; // below the screen's top
    discard(_tips[userId]);
    const auto tips = addChild(
        std::make_shared<NumberInText>(isSelf ? "您还有        秒复活" : "您的队友还有        秒复活",
                                       TextStyle{32, Colors::White}, NumberInText::NumberStyle{42, Colors::White}),
        Vec2{Director::center().x, Director::size().height - row});
    RunRespawnCountdown(*tips, waitOf(userId), [tips = tips.get()](int left) { tips->setNumber(left); });
    _tips[userId] = tips;
}

void FightInfoRevival::ShowRespawnTips(const RespawnOffer& offer) {
    const int left = offer.maxReLives - offer.useReLives;
    if (!GameManager::IsDungeon() || left <= 0 || _isOver) return;
    _costGems = offer.costGems;
    discard(_offer);
    if (GameManager::IsDungeonSolo()) {
        _offer = addChild(RespawnDialog::Create(_costGems, waitOf(UserInfo::getUserId())));
    } else {
        _offer = addChild(CreateBuyRespawnButton(left), Director::center() - Vec2{0, 141});
    }
}

std::shared_ptr<Node> FightInfoRevival::CreateBuyRespawnButton(int left) {
    const auto panel = Node::create();
    const auto words = panel->addChild(
        std::make_shared<NumberInText>("本场剩余       次", TextStyle{24, Colors::White, 2, Color{84, 48, 16}},
                                       NumberInText::NumberStyle{30, Color{12, 255, 0}}),
        Vec2{0, 32});
    words->setNumber(left);
    panel->addChild(ButtonFactory::createRespawnButton(_costGems, [this] { _OnClickBuyRespawn(); }),
                    {.at = Vec2{0, -38}, .name = "buyRespawn"});
    return panel;
}

void FightInfoRevival::_OnClickBuyRespawn() {
    if (_costGems <= UserInfo::getUserGem()) return SendCG_RESPAWN();
    if (!GameInfo::getEnableIAP()) return Toast::show("NotEnoughGems");
    discard(_packs);
    _packs = addChild(FightBuyDialog::Create());
}

void FightInfoRevival::receiveRespawn(const GC_RESPAWN& respawn) {
    if (!respawn.errMsg.empty()) Toast::show(LocalText(respawn.errMsg));
}

// Removes the tips of one player, or with 0 of everybody.
void FightInfoRevival::removeTips(int64_t userId) {
    for (auto& [id, tips] : _tips) {
        if (userId == 0 || userId == id) discard(tips);
    }
    showTips();
    if (userId != 0 && userId != UserInfo::getUserId()) return;
    // A player who is back may have paid, even if no answer to the payment has come.
    if (_offer) Belongings::askAnew();
    discard(_offer);
    discard(_packs);
}

} // namespace classic
