#include "app/layer/fight/info/FightInfoPartners.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/ui/Layout.h"
#include "app/ui/NameLabel.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Progress.h"
#include "varogame/Look.h"
#include "varogame/UINumbericalLabel.h"

namespace classic {
namespace {
constexpr Size HeadSize{120, 40};
constexpr float HeadSpace = 50, HeadColumn = 70, NameRoom = 103;
// In the fight the minimap is above the heads.
constexpr float WaitingFromTop = 134, FightFromTop = 260;
constexpr Color HeadGrey{114, 114, 114};
} // namespace

FightInfoPartners::FightInfoPartners() : _partners_node(addChild(Node::create())) {
    enterPhase(Phase::Prepare);
    if (!GameManager::isSingleMode()) {
        for (float y = 0; const auto& [userId, info] : GameManager::getPartnersInfo()) {
            _partners[userId] = createHead(info, y);
            y -= HeadSpace;
        }
    }
    listenToTeam();
}

void FightInfoPartners::enterPhase(Phase phase) {
    const float x = HeadColumn + (isIphoneX() ? iphonexBangHeight : 0);
    const float fromTop = phase == Phase::Prepare ? WaitingFromTop : FightFromTop;
    _partners_node->setPosition({x, Director::size().height - fromTop});
    if (phase != Phase::Jump) return;
    for (const auto& [userId, head] : _partners) head.hpProgress->setPercent(100);
}

Node* FightInfoPartners::HeadOf(int64_t userId) const {
    const auto head = _partners.find(userId);
    return head == _partners.end() ? nullptr : head->second.root.get();
}

FightInfoPartners::Head FightInfoPartners::createHead(const record::PartnerInfo& info, float y) const {
    Head head;
    head.root = _partners_node->addChild(Node::create(), Vec2{0, y});
    head.panel = head.root->addChild(NineSlice::create("#pb_black_rounded.png", HeadSize));
    head.name = head.root->addChild(nameLabel(info.nickname, {18}, NameRoom), Vec2{0, 8});
    const auto bar = head.root->addChild(Sprite::create("#hp_down.png"), Vec2{0, -10});
    head.hpProgress = bar->addChild(ProgressBar::create("#hp_up.png"), bar->size().center());
    head.hpProgress->setPercent(100);
    head.state = head.root->addChild(Sprite::create(), Vec2{HeadSize.width / 2 + 22, 0});
    if (GameManager::IsDungeonDouble()) addKillNumber(head);
    show(head, Look::Normal);
    return head;
}

void FightInfoPartners::addKillNumber(Head& head) {
    head.kills = head.root->addChild(Node::create(), Vec2{HeadSize.width / 2 + 88, 0});
    head.kills->addChild(Sprite::create("#fight_kill_title.png"), {.anchor = Anchor::Right});
    head.killNumber = head.kills->addChild(UINumbericalLabel::create({.font = "fonts/fight_font.fnt"}),
                                           {.at = Vec2{4, 0}, .anchor = Anchor::Left});
    head.killNumber->setMyScale(0.44F);
    head.killNumber->enabelScaleAction(1.5F, 0.2F);
    head.killNumber->setSkewX(20);
    head.kills->setVisible(false);
}

void FightInfoPartners::listenToTeam() {
    listen<CHANGE_PARTNER_HP>(this, [this](const CHANGE_PARTNER_HP& hp) {
        const auto head = _partners.find(hp.userId);
        if (head != _partners.end()) head->second.hpProgress->setPercent(hp.percent);
    });
    listen<GC_TEAMMATE_OUTLINE>(this, [this](const GC_TEAMMATE_OUTLINE& gone) { setLook(gone.userId, Look::Offline); });
    listen<PARTNER_IS_DEAD>(this, [this](const PARTNER_IS_DEAD& dead) { setLook(dead.userId, Look::Dead); });
    listen<GC_TEAMMATE_RECONNECT>(this,
                                  [this](const GC_TEAMMATE_RECONNECT& back) { receivePartnerReconnect(back.userId); });
    listen<PARTNER_IS_EXIT>(this, [this](const PARTNER_IS_EXIT& exit) { receivePartnerExit(exit.userId); });
    listen<ADD_KILL_NUMBER>(this, [this](const ADD_KILL_NUMBER& kill) { UpdateKillNumber(kill.userId); });
}

void FightInfoPartners::setLook(int64_t userId, Look look) {
    if (const auto head = _partners.find(userId); head != _partners.end()) show(head->second, look);
}

void FightInfoPartners::show(const Head& head, Look look) {
    const bool isNormal = look == Look::Normal;
    for (Node* part : {head.panel.get(), head.name.get()}) part->setColor(isNormal ? Colors::White : HeadGrey);
    head.hpProgress->setColor(isNormal ? Colors::Green : HeadGrey);
    head.state->setVisible(!isNormal);
    if (!isNormal) head.state->setPicture(look == Look::Dead ? "#ui_dead.png" : "#ui_outline.png");
}

void FightInfoPartners::receivePartnerReconnect(int64_t userId) {
    const Player* player = GameManager::getPlayer(userId);
    if (!player) return;
    setLook(userId, player->IsAlive() ? Look::Normal : Look::Dead);
    // No message tells the health of a player who has come back from death.
    const auto head = _partners.find(userId);
    if (head != _partners.end() && player->data.maxHp > 0)
        head->second.hpProgress->setPercent(100 * static_cast<float>(player->data.hp) /
                                            static_cast<float>(player->data.maxHp));
}

void FightInfoPartners::receivePartnerExit(int64_t userId) {
    if (const auto head = _partners.extract(userId)) head.mapped().root->removeFromParent();
}

void FightInfoPartners::UpdateKillNumber(int64_t userId) {
    const auto head = _partners.find(userId);
    const Player* player = GameManager::getPlayer(userId);
    if (head == _partners.end() || !head->second.kills || !player) return;
    head->second.killNumber->setNumber(player->data.killNum);
    head->second.kills->setVisible(player->data.killNum > 0);
}

} // namespace classic
