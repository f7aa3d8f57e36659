#include "game/ui/battle/team/BattleMemberInfo.h"

#include "app/events/BattleEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Log.h"
#include "engine/ui/Progress.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleStates.h"
#include "game/esc/components/Carried.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/ui/fight/PartnerNews.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Size MemberNameRoom{103, 44}; // a long name takes two lines
constexpr Vec2 NewsPlace{-40, -144};    // below the longest name and the countdown
constexpr int FullStamina = 1000;

std::string heroPicture(int heroId) { return fmt::format("#head_round_10000{}.png", heroId); }
} // namespace

BattleMemberInfo::BattleMemberInfo(const BattleTeamModule::Member& member)
    : _userId(member.userId), _nickname(member.nickname) {
    if (member.heroId <= 0) logError("[BattleMemberInfo] {} has no hero", member.userId);
    setName("teamHead");
    _AddPieces(member);
    listen<BattleTeammateLv>(this, [this](const BattleTeammateLv& event) {
        if (event.userId == _userId) _level->Set(event.lv);
    });
    BattleBrawlerManager& roster = BattleGameModule::Current()->Brawlers();
    // A player in the air, or dead, has no figure: the roster knows the values.
    if (const auto* known = roster.GetData(_userId)) {
        _OnHp(known->hp, known->maxHp);
        _dead->setVisible(known->IsDead());
    }
    BindData(roster.Get(_userId));
}

void BattleMemberInfo::_AddPieces(const BattleTeamModule::Member& member) {
    const auto addRing = [this](Color color) {
        const auto ring = addChild(ProgressRing::create("#round_hp_bar.png", true));
        ring->setColor(color);
        return ring;
    };
    addChild(Sprite::create("#round_head_bg.png"));
    addChild(paragraph(ReadyText(member.nickname), {16}, MemberNameRoom, Align::Center),
             {.at = Vec2{0, -41}, .anchor = Anchor::Top})
        ->setLineBreakWithoutSpace(true);
    _stamina = addRing({247, 214, 6});
    _health = addRing({32, 255, 90});
    _hero = addChild(Sprite::create(heroPicture(member.heroId)));
    _dead = addChild(Sprite::create("#teammate_dead.png"));
    _dead->setVisible(false);
    // Over this head, since the next one stands beside it.
    _help = addChild(Sprite::create(i18n::getSpriteName("#battle_help_2.png")),
                     {.at = Vec2{0, -2}, .anchor = Anchor::Bottom});
    _help->setVisible(false);
    _offline = addChild(Sprite::create("#teammate_off.png"), {.at = Vec2{15, 0}, .anchor = Anchor::Left});
    _offline->setVisible(false);
    _levelRoot = addChild(Node::create());
    _levelRoot->addChild(Sprite::create("#lv_bg.png"), {.at = Vec2{-20, 25}, .anchor = Anchor::Right});
    _level = _levelRoot->addChild(UIBMLabel::Create({.size = 14}), Vec2{-34, 25});
    if (member.isLeader) addChild(Sprite::create("#battle_leader.png"), Vec2{36, -28});
}

void BattleMemberInfo::BindData(const BattleBrawlerPrefab* brawler) {
    if (!brawler) return;
    _links.clear();
    // The roster may have learned of the heroes only after the head was made.
    const auto* brawlerC = brawler->GetComponent<component::Brawler>();
    if (brawlerC && brawlerC->heroId > 0) _hero->setPicture(heroPicture(brawlerC->heroId));
    _stateC = brawler->GetComponent<component::StateSender>();
    _battleHpC = brawler->GetComponent<BattleHp>();
    if (_stateC && _stateC->HasState(AllStateIndex::Dead)) return _CheckDead();
    // No health while the player is still falling.
    if (!_battleHpC) return;
    _dead->setVisible(false);
    if (const auto* itemsC = brawler->GetComponent<component::EquipItems>()) _level->Set(itemsC->lv);
    _links += _battleHpC->hp.watch([this](int hp) { _OnHp(hp, _battleHpC->Max()); });
    _links += _battleHpC->max.bind([this](int max) { _OnHp(_battleHpC->Hp(), max); });
    if (const auto* staminaC = brawler->GetComponent<BattleStamina>())
        _links += staminaC->stamina.watch([this](int stamina) { _OnStamina(stamina); });
}

void BattleMemberInfo::Reset() {
    if (!_isLeave && _battleHpC) _OnHp(_battleHpC->Max(), _battleHpC->Max());
}

void BattleMemberInfo::OnLeave() {
    if (std::exchange(_isLeave, true)) return;
    _links.clear();
    _levelRoot->setVisible(false);
    _health->setPercent(0);
    const auto cover = addChild(Sprite::create("#battle_circular.png"), {.scale = 0.836f});
    cover->setColor(Colors::Black);
    cover->setOpacity(153);
    addChild(Sprite::create(i18n::getSpriteName("#teammate_leave.png")));
    _offline->setVisible(false);
    _StopHelp();
    PartnerNews::Say(*this, {"PartnerGone", {_nickname}}, NewsPlace);
}

void BattleMemberInfo::ShowLink(bool isOnline) {
    if (_isLeave || _offline->isVisible() == !isOnline) return;
    _offline->setVisible(!isOnline);
    PartnerNews::Say(*this, {isOnline ? "PartnerBack" : "PartnerOffline", {_nickname}}, NewsPlace);
}

void BattleMemberInfo::_OnHp(int hp, int max) {
    _health->setPercent(max > 0 ? 100.f * hp / max : 0);
    if (hp <= 0) return _CheckDead();
    if (_stamina->percent() > 0) {
        _StopHelp();
        _OnStamina(0);
    }
}

void BattleMemberInfo::_OnStamina(int stamina) {
    _stamina->setPercent(100.f * stamina / FullStamina);
    stamina > 0 ? _StartHelp() : _CheckDead();
}

void BattleMemberInfo::_CheckDead() {
    if (!_stateC || !_stateC->HasState(AllStateIndex::Dead)) return;
    _dead->setVisible(true);
    _stamina->setPercent(0);
    _StopHelp();
}

void BattleMemberInfo::_StartHelp() {
    using namespace Actions;
    if (_help->isVisible()) return;
    _help->setVisible(true);
    std::vector<Action> wag;
    for (const float degrees : {2.f, -2.f, 2.f, -2.f}) wag.push_back(rotateTo(0.1f, degrees));
    wag.push_back(delay(1));
    _help->runAction(forever(sequence(wag)));
}

void BattleMemberInfo::_StopHelp() {
    _help->stopAllActions();
    _help->setVisible(false);
}
