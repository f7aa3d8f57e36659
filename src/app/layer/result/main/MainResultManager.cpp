#include "app/layer/result/main/MainResultManager.h"

#include "app/i18n/i18n.h"
#include "app/layer/profile/RankMatchData.h"
#include "app/layer/result/main/LevelUpLayer.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Modules.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/tables/RoleIds.h"
#include "game/ui/BattleCampsite/GoodsDisplayNode.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"
#include "varogame/Look.h"
#include "varogame/RankIcon.h"

namespace {

void addNextButton(Dialog& dialog) {
    dialog.AddAgreeButton("ok", [](Dialog& shown) {
        shown.OnClose();
        MainResultManager::getInstance().checkResult();
    });
}

std::shared_ptr<Dialog> createNewHero(int skinId) {
    const auto dialog = std::make_shared<Dialog>();
    dialog->SetName("newHero");
    dialog->InitRoot();
    dialog->AddBg("NewHeroJoins", {620, 600});
    dialog->AddToRoot(Sprite::create("#main_shadow.png"), {.at = Vec2{0, -76}});
    dialog->AddToRoot(GoodsDisplayNode::Create(), {.at = Vec2{0, -76}, .scale = 0.9f})->AddHeroSpine(skinId - RoleIds);
    dialog->AddToRoot(label(ReadyText(i18n::getRoleName(skinId)), Style::Heading, 480), {.at = Vec2{0, -122}});
    addNextButton(*dialog);
    return dialog;
}

// An arrow leads from the old badge to the new one.
std::shared_ptr<Dialog> createChange(std::string_view name, const LocalText& title, std::shared_ptr<Node> before,
                                     std::shared_ptr<Node> now) {
    const auto dialog = std::make_shared<Dialog>();
    dialog->SetName(name);
    dialog->InitRoot();
    dialog->AddBg(title, {620, 440});
    dialog->AddToRoot(fit(std::move(before), {90, 90}), {.at = Vec2{-130, 20}});
    dialog->AddToRoot(Sprite::create("#pb_arrow.png"), {.at = Vec2{-20, 20}})->setRotation(-90);
    dialog->AddToRoot(fit(std::move(now), {150, 150}), {.at = Vec2{120, 20}});
    addNextButton(*dialog);
    return dialog;
}

std::shared_ptr<Dialog> createNewSeasonLevel(int before, int now) {
    return createChange("seasonLevel", {"SeasonLevel", {now}}, LevelUpLayer::createBadge(before),
                        LevelUpLayer::createBadge(now));
}

std::shared_ptr<Dialog> createNewRank(int before, int now) {
    RankMatchData::init();
    const DanData* rank = getDanDataByDanIndex(now);
    return createChange("newRank", rank ? LocalText("RankReached", {rank->name}) : "Rank", RankIcon::create(before),
                        RankIcon::create(now));
}
} // namespace

MainResultManager& MainResultManager::getInstance() { return Modules::get<MainResultManager>(); }

void MainResultManager::addRoleSkin(int skinId) { _skins.push_back(skinId); }

void MainResultManager::addLevelUp(int from, int to) { add(_levelUp, from, to); }

void MainResultManager::addSeasonLevelUp(int from, int to) { add(_seasonLevelUp, from, to); }

void MainResultManager::addRankData(const GC_GAME_OVER_GRADE& data) { add(_rank, data.oldGrade, data.curGrade); }

void MainResultManager::add(std::optional<Change>& change, int from, int to) {
    if (change) from = change->from;
    change = from == to ? std::nullopt : std::optional(Change{from, to});
}

void MainResultManager::checkResult() {
    if (const auto level = std::exchange(_levelUp, {})) return LevelUpLayer::show(level->from, level->to);
    if (const auto level = std::exchange(_seasonLevelUp, {}))
        return Popup::Enqueue(createNewSeasonLevel(level->from, level->to));
    if (const auto rank = std::exchange(_rank, {})) return Popup::Enqueue(createNewRank(rank->from, rank->to));
    if (_skins.empty()) return;
    Popup::Enqueue(createNewHero(_skins.front()));
    _skins.pop_front();
}
