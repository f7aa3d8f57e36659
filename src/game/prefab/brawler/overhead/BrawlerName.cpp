#include "game/prefab/brawler/overhead/BrawlerName.h"

#include "app/i18n/i18n.h"
#include "engine/text/Label.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "varogame/UIBMLabel.h"

namespace {

namespace Force = G_GameDefined::BrawlerForceTypes;

constexpr Vec2 AboveBar{0, 18};

Color colorOf(int force) {
    if (force == Force::Self) return {50, 205, 50};
    return force == Force::Hero ? Color{0, 191, 255} : Colors::White;
}

} // namespace

void BrawlerName::_Build(BrawlerData& brawler) {
    const auto& data = Data<element::NickName>();
    _PlaceAt(data.pos);
    if (data.brawlerType == Force::Monster || data.brawlerType == Force::Boss) {
        addChild(UIBMLabel::Create({.text = i18n::getMonsterName(brawler.Name()), .font = "monster_name"}),
                 {.at = AboveBar, .scale = 0.7f});
        return;
    }
    addChild(
        Label::create(
            {.text = brawler.Name(), .size = 15, .color = colorOf(data.brawlerType), .outline = {Colors::Black, 1}}),
        AboveBar);
}
