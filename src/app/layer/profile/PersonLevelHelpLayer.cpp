#include "app/layer/profile/PersonLevelHelpLayer.h"

#include "app/ui/PersonLevelIcon.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/ui/Popup.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size HelpPanel{594, 470};
constexpr Size HelpTile{246, 144};

struct LevelStep {
    int level; // the badge changes at the next one
    const char* explanation;
};
constexpr LevelStep LevelSteps[] = {
    {1, "level_help_tips_1"}, {5, "level_help_tips_2"}, {25, "level_help_tips_3"}, {125, "level_help_tips_4"}};
} // namespace

PersonLevelHelpLayer::PersonLevelHelpLayer() {
    const auto close = [this] { removeFromParent(); };
    addChild(ButtonFactory::touchButton(Director::size(), close));
    onBackKey(*this, close);
    _panel = addChild(NineSlice::create("#ui_layer_info_bg.png", HelpPanel));
    const Vec2 middle = HelpPanel.center();
    _panel->addChild(ButtonFactory::touchButton(HelpPanel), middle);
    _panel->addChild(label("level_instruction", Style::Heading, 480), Vec2{middle.x, HelpPanel.height - 42});
    const Vec2 divider{middle.x, HelpPanel.height - 74};
    _panel->addChild(Sprite::create("#season_line.png"), {.at = divider, .anchor = Anchor::Right});
    _panel->addChild(Sprite::create("#season_line.png"), {.at = divider, .anchor = Anchor::Right})->setScale(-1, 1);
    _panel->addChild(Sprite::create("#season_line_point.png"), divider);
    for (int i = 0; i < 4; ++i) {
        const Vec2 place{middle.x + (i % 2 ? 1.f : -1.f) * (HelpTile.width / 2 + 10), i < 2 ? 292.f : 124.f};
        addTile(place, LevelSteps[i].level, LevelSteps[i].explanation);
    }
}

void PersonLevelHelpLayer::addTile(Vec2 at, int level, const char* explanation) {
    const auto tile = _panel->addChild(NineSlice::create("#public_white_fillet.png", HelpTile), at);
    tile->setColor(Palette::Ink);
    const Vec2 middle{HelpTile.width / 2, 100};
    tile->addChild(PersonLevelIcon::create(level), {.at = middle - Vec2{72, 0}, .scale = 0.7f});
    tile->addChild(Sprite::create("#weapon_up_arrow.png"), {.at = middle, .scale = 0.6f});
    tile->addChild(PersonLevelIcon::create(level + 1), {.at = middle + Vec2{72, 0}, .scale = 0.7f});
    tile->addChild(paragraph(explanation, {24, Colors::White, 1}, {HelpTile.width - 16, 50}, Align::Center),
                   Vec2{middle.x, 30});
}

void PersonLevelHelpLayer::popup() {
    const auto layer = std::make_shared<PersonLevelHelpLayer>();
    layer->setPosition(Director::center());
    Popup::Add(layer);
}
