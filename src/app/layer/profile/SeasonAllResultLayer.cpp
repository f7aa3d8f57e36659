#include "app/layer/profile/SeasonAllResultLayer.h"

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/ui/ItemTile.h"
#include "game/ui/Popup.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/RankIcon.h"

namespace {
constexpr Size ResultBoard{680, 460};

std::shared_ptr<Node> createBadge(int level) {
    auto badge = RankIcon::create(level);
    badge->setScale(2.2f);
    return badge;
}
} // namespace

SeasonResultStep::SeasonResultStep(const char* title) {
    const auto next = [this] {
        if (const auto done = std::exchange(_done, nullptr)) done();
    };
    addChild(ButtonFactory::touchFullScreenButton(next));
    onBackKey(*this, next);
    addChild(NineSlice::create("#ui_layer_info_bg.png", ResultBoard));
    addChild(label(title, Style::Banner.in(Palette::Gold), ResultBoard.width - 60), {.at = Vec2{0, 170}});
    addChild(label("TapToContinue", Style::Note), {.at = Vec2{0, -196}});
}

void SeasonResultStep::addContent(std::shared_ptr<Node> content) {
    content->setAnchor(Anchor::Center);
    addChild(std::move(content), Vec2{0, -16});
}

SeasonAllResultLastRank::SeasonAllResultLastRank(int level) : SeasonResultStep("SeasonOver") {
    addContent(createBadge(level));
}

SeaonAllResultReward::SeaonAllResultReward(const std::vector<Item>& list) : SeasonResultStep("SeasonRewards") {
    Nodes tiles;
    for (const Item& item : list) {
        if (item.count > 0) tiles.push_back(createItemTile(item.id, 0, item.count, 130));
    }
    addContent(row(tiles, 40));
}

SeasonAllResultNowRank::SeasonAllResultNowRank(int level) : SeasonResultStep("SeasonBegins") {
    addContent(createBadge(level));
}

SeasonAllResultLayer::SeasonAllResultLayer(const GC_COMPETITION_SEASON_OVER& season) {
    addChild(cover(Sprite::create("bg_layer.png"), Director::size()));
    const std::vector<SeaonAllResultReward::Item> rewards{{ItemType::GOLD, season.rewardGold},
                                                          {ItemType::FUNGIBLE, season.rewardFungible}};
    _steps = {[level = season.oldGrade] { return std::make_shared<SeasonAllResultLastRank>(level); },
              [rewards] { return std::make_shared<SeaonAllResultReward>(rewards); },
              [level = season.curGrade] { return std::make_shared<SeasonAllResultNowRank>(level); }};
    playNext();
}

void SeasonAllResultLayer::playNext() {
    if (_index == _steps.size()) return removeFromParent();
    const auto step = addChild(_steps[_index++]());
    step->registerCallFunc([this, step = step.get()] {
        step->removeFromParent();
        playNext();
    });
}

void SeasonAllResultLayer::popup(const GC_COMPETITION_SEASON_OVER& season) {
    const auto layer = std::make_shared<SeasonAllResultLayer>(season);
    layer->setPosition(Director::center());
    Popup::Add(layer);
}
