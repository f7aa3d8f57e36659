#include "app/layer/fight/GameResultLayer.h"

#include <array>

#include "app/events/LobbyEvents.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/result/battle/BattleResultData.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/RankProgressBar.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/ui/FrameRuns.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/Pictures.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/debug/KestDebug.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/TouchLayer.h"
#include "varogame/UIBMLabel.h"
#include "varogame/UINumbericalLabel.h"

namespace classic {
namespace {

using namespace Actions;

constexpr float BandHeight = 190;
constexpr float RevealAfter = 0.35F, CupsTime = 1, GradeTime = 1.6F, DoublingTime = 1.2F;
constexpr float AnswerTime = 5; // for the server to confirm the exit
constexpr int CupsForBattles = 12;
constexpr float DoublerScale = 0.5F;
constexpr Color First{255, 204, 0}, Doubled{255, 201, 37}, Own{45, 232, 40};

bool countsCups() { return !GameManager::IsDungeon(); }

// A sparkle beside the weapon.
struct Sparkle {
    Vec2 at;
    float scale = 1;
};
constexpr std::array Sparkles{Sparkle{{-112, 40}, 0.6F}, Sparkle{{-60, 92}, 0.5F}, Sparkle{{64, 84}, 0.5F},
                              Sparkle{{108, 24}, 0.4F}, Sparkle{{84, -48}, 0.7F}};

Action popUp() { return sequence({scaleTo(0.2F, 1.2F), scaleTo(0.1F, 1)}); }

} // namespace

GameResultLayer::GameResultLayer() {
    addChild(TouchLayer::create());
    addChild(ColorRect::create(Colors::Black.withAlpha(153)));
    addBand();
    _back = addChild(ButtonFactory::createNormalBlueLabelButton({262, 82}, "返回大厅", [this] { _OnClickBack(); }),
                     Vec2{width() - 170, 70});
    _back->setName("backToTown");
    _back->setVisible(false);
    onBackKey(*this, [this] {
        if (_back->isVisible()) _OnClickBack();
    });
}

GameResultLayer::~GameResultLayer() {
    if (!_weaponSheet.empty()) Pictures::removeSheet(_weaponSheet);
}

void GameResultLayer::addBand() {
    _band = addChild(ColorRect::create(Palette::Midnight.withAlpha(210), {width(), BandHeight}),
                     Vec2{0, height() / 2 - BandHeight / 2});
    const std::string_view fragment =
        GameManager::IsDungeon() ? "#game_result_fragment_ag.png" : "#game_result_fragment_gold.png";
    const float left = width() * 0.34F;
    const float step = width() * 0.125F;
    _cups = addColumn("奖杯", left, "#game_result_cup.png");
    _kills = addColumn("击败", left + step, {});
    _gold = addColumn("金币奖励", left + 2 * step, {});
    _fragments = addColumn("碎片奖励", left + 3 * step, fragment);
    _total = addColumn("总计奖励", left + 4.3F * step, fragment);
    if (!GameManager::IsDungeon()) return;
    _cups.holder->removeAllChildren();
    _cups.number = nullptr;
    _cups.holder->addChild(label("挑战模式\n无杯数变化", {24, Colors::White, 1}, 150));
}

GameResultLayer::Column GameResultLayer::addColumn(const std::string& title, float x, std::string_view icon) {
    _band->addChild(label(LocalText(title), {24, Palette::Silver}, 150), Vec2{x, BandHeight - 40});
    Column column{_band->addChild(Node::create(), {.at = Vec2{x, 70}, .scale = 0})};
    const bool hasIcon = !icon.empty();
    if (hasIcon) column.holder->addChild(fit(Sprite::create(icon), {44, 44}), Vec2{-36, 0});
    column.number =
        column.holder->addChild(UINumbericalLabel::create({.font = NumberFont}), Vec2{hasIcon ? 26.F : 0.F, 0});
    column.number->setTimes(0.25F, 0.02F);
    column.number->setMyScale(0.811F);
    return column;
}

void GameResultLayer::SetData(const GC_GAME_OVER& result) {
    KestDebug::WriteTabelToFile(MessageJson::toJson(result), "GameOver");
    addPlace(result.rank);
    if (result.players.empty()) {
        logError("[GameResultLayer] a result without players");
        return showBackButton();
    }
    addHeads(result);
    const auto own = std::ranges::find(result.players, UserInfo::getUserId(), &record::PlayerFinishInfo::userId);
    const record::PlayerFinishInfo shown = own == result.players.end() ? result.players.front() : *own;
    if (own == result.players.end()) {
        logError("[GameResultLayer] a result without the own player");
    } else {
        // After a restart or an outage, the login has told the new cups already.
        const bool isKnown = shown.cups > 0 && shown.cups == UserInfo::getCups();
        showWeapon(shown, isKnown ? 0 : shown.addCups);
        // The gold is counted later, when the lobby gets the new balance.
        if (!isKnown) UserInfo::setCups(UserInfo::getCups() + shown.addCups);
    }
    after(RevealAfter, [this, shown] { reveal(shown); });
}

void GameResultLayer::addPlace(int rank) {
    const auto title = addChild(Sprite::create(rank == 1 ? "#result_title_1_1.png" : "#result_title_2.png"),
                                Vec2{220, height() - 110});
    if (rank == 1) {
        title->setScale(2);
        title->runAction(playRun("result_title_1", 0.072F));
    }
    if (GameManager::IsDungeon()) return;
    addChild(label({"第%d名", {rank}}, {60, rank == 1 ? First : Colors::White}, 300),
             Vec2{width() - 190, height() - 90});
}

void GameResultLayer::addHeads(const GC_GAME_OVER& result) {
    constexpr Size Ground{210, 190}; // for each player: the map shows through the page
    const bool isPair = result.players.size() == 2;
    addChild(NineSlice::create("#pb_black_rounded.png", {isPair ? 2 * Ground.width : Ground.width, Ground.height}),
             Vec2{width() / 2, 160});
    for (size_t i = 0; i < result.players.size(); ++i) {
        addHead(result.players[i], width() / 2 + (isPair ? (i == 0 ? -110.F : 110.F) : 0.F));
    }
}

void GameResultLayer::addHead(const record::PlayerFinishInfo& info, float x) {
    const Player* player = GameManager::getPlayer(info.userId);
    const Vec2 place{x, 165};
    addChild(G_PhotoCache::CreateHead(player ? player->data.headImage : "", 110), place);
    addChild(Sprite::create(fmt::format("#result_level_{}.png", BattleResultData::gradeOf(info.score))),
             place + Vec2{48, 42});
    const Color color = info.userId == UserInfo::getUserId() ? Own : Colors::White;
    addChild(label(ReadyText(info.nickname), {18, color, 1, Colors::Black}, 200), place - Vec2{0, 76});
}

void GameResultLayer::showWeapon(const record::PlayerFinishInfo& own, int newCups) {
    const int id = UserInfo::getEquipWeaponId();
    _weaponSheet = WeaponModule::GetAtlasName(id);
    Pictures::loadSheet(_weaponSheet);
    constexpr float HalfBooth = 140;
    const Vec2 place{std::max(width() * 0.13F, HalfBooth), height() / 2 + 10};
    addChild(Sprite::create("#weapon_booth.png"), place - Vec2{0, 60});
    const auto weapon = addChild(Sprite::create(fmt::format("#weapon_spine_main_{}.png", id)), place);
    weapon->setFlippedX(true);
    weapon->runAction(forever(sequence({moveBy(0.9F, {0, 10}), delay(0.1F), moveBy(0.9F, {0, -10})})));
    addSparkles(place);

    const auto former = GetWeaponModuleInstance().GetWeaponCupsInfo(id);
    if (!former) return;
    const int cups = former->cups + newCups;
    const record::WeaponGrade& grade = own.weaponGrade;
    GetWeaponModuleInstance().SetWeaponCupInfo({.id = GetWeaponModuleInstance().GetWeaponId(id), // id may be a paint's
                                                .cups = cups,
                                                .min = grade.cups,
                                                .max = grade.maxCups,
                                                .grade = grade.grade,
                                                .secondGrade = grade.secondGrade});
    if (!countsCups()) return;
    _cupsBar = addChild(RankProgressBar::CreateByWidth(184), place - Vec2{70, 130});
    _cupsBar->SetData(former->rank, former->cups, former->min, former->max);
    after(RevealAfter,
          [this, cups, grade] { _cupsBar->RunCupsTo(grade.secondGrade, cups, grade.cups, grade.maxCups); });
}

void GameResultLayer::addSparkles(Vec2 middle) {
    constexpr float Apart = 0.3F, Rise = 0.6F, Turn = 90;
    for (float wait = 0; const auto& [at, scale] : Sparkles) {
        const auto sparkle = addChild(Sprite::create("#game_result_start.png"), {.at = middle + at, .scale = 0});
        sparkle->runAction(
            sequence({delay(wait), forever(sequence({parallel({scaleTo(Rise, scale), rotateBy(Rise, Turn)}),
                                                     parallel({scaleTo(Rise, 0), rotateBy(Rise, Turn)})}))}));
        wait += Apart;
    }
}

void GameResultLayer::pop(const Column& column, float wait, int value) {
    constexpr float CountAfter = 0.15F;
    column.holder->runAction(sequence({delay(wait), popUp()}));
    if (column.number) column.number->setNumberDelay(value, wait + CountAfter);
}

void GameResultLayer::reveal(const record::PlayerFinishInfo& own) {
    float wait = countsCups() ? CupsTime : 0;
    if (own.gradeAddPatchNum > 0) {
        wait += GradeTime;
        showGradeReward(own.gradeAddPatchNum);
    }
    const int pieces = GameManager::IsDungeon() ? own.addBoxPatchNum : own.addCupBoxPatchNum;
    pop(_cups, wait, own.addCups);
    pop(_kills, wait + 0.8F, own.kills);
    pop(_gold, wait + 1.1F, own.gold);
    pop(_fragments, wait + 1.4F, pieces);
    pop(_total, wait + 1.7F, pieces + own.gradeAddPatchNum);
    float finish = wait + 2;
    if (own.addAllBoxPatchNum > 0 && (own.doublePatchCost > 0 || own.doubleBoxPatchNumLeft > 0)) {
        showDoubling(own, finish);
        finish += DoublingTime;
    }
    after(finish, [this] { showBackButton(); });
}

void GameResultLayer::showGradeReward(int pieces) {
    const auto panel = addChild(Sprite::create("#game_result_add_bg.png"),
                                {.at = Vec2{width() - 200, height() / 2 + 150}, .scale = 0});
    const Vec2 middle = panel->size().center();
    panel->addChild(label("升级奖励", {24}, 160), middle + Vec2{0, 26});
    panel->addChild(Sprite::create("#game_result_fragment_gold.png"), middle + Vec2{-40, -16});
    const auto number =
        panel->addChild(UINumbericalLabel::create({.font = NumberFont, .format = "+%d"}), middle + Vec2{30, -16});
    number->setMyScale(0.6F);
    panel->runAction(sequence({delay(2), scaleTo(0.2F, 1.1F), scaleTo(0.1F, 1)}));
    number->setNumberDelay(pieces, 2.3F);
}

void GameResultLayer::showDoubling(const record::PlayerFinishInfo& own, float wait) {
    const auto panel = addChild(Sprite::create("#game_result_double_bg.png"), Vec2{width() + 200, height() / 2 - 140});
    const Vec2 middle = panel->size().center();
    const auto icon = panel->addChild(Sprite::create("#game_result_doubleler.png"),
                                      {.at = middle - Vec2{110, 0}, .scale = DoublerScale});
    constexpr const char* Twice = "x2";
    const auto factor = panel->addChild(UIBMLabel::Create({.text = Twice, .font = NumberFont}),
                                        {.at = middle - Vec2{90, 20}, .scale = DoublerScale});
    panel->addChild(label("剩余双倍碎片:", {20}, 130), middle + Vec2{0, 14});
    const auto left = panel->addChild(
        UINumbericalLabel::create({.font = NumberFont, .number = own.doubleBoxPatchNumLeft + own.doublePatchCost}),
        middle + Vec2{100, 0});
    left->setMyScale(0.5F);
    panel->setVisible(false);
    panel->runAction(
        sequence({delay(wait), show(), ease(Ease::BackOut, moveTo(0.3F, {width() - 180, panel->position().y}))}));
    const Action pulse = sequence({scaleTo(0.2F, 1), scaleTo(0.2F, 0.4F), scaleTo(0.1F, DoublerScale)});
    icon->runAction(sequence({delay(wait + 0.4F), pulse}));
    factor->runAction(sequence({delay(wait + 0.6F), pulse}));
    after(wait + 0.5F, [this, left, own] {
        _total.number->setColor(Doubled);
        _total.number->setNumber(own.addAllBoxPatchNum);
        left->setNumber(std::max(own.doubleBoxPatchNumLeft, 0));
    });
}

void GameResultLayer::showBackButton() {
    _back->setVisible(true);
    _back->setOpacity(0);
    GuideManager::CheckBattle();
    GuideManager::CacheBattleResultCupsNode(_cups.holder.get());
    GuideManager::CacheBattleResultFragmentNode(_total.holder.get());
    GuideManager::Play();
    _back->runAction(fadeIn(0.25F));
}

void GameResultLayer::_OnClickBack() {
    // If the link is down, this waits for it; otherwise the lobby would lead back into the match.
    NetworkManager::sendAsyncMessage(CG_LEAVE_ROOM{.roomId = GameManager::getRoomId()});
    if (UserInfo::getCups() >= CupsForBattles) GetGuideInstance().SaveFinish(GuideDefined::Types::GoToSports);
    // The answer may not arrive, because nothing watches its link any more.
    after(AnswerTime, [] { EventManager::dispatchEvent(REPLACE_TO_MAINSCENE{}); });
}

} // namespace classic
