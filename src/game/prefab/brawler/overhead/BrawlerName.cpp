#include "game/prefab/brawler/overhead/BrawlerName.h"

#include "app/i18n/i18n.h"
#include "engine/text/Label.h"
#include "game/battle/BattleGameDefined.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "varogame/UIBMLabel.h"

namespace {

namespace Force = G_GameDefined::BrawlerForceTypes;
namespace Side = BattleGameDefined::BrawlerTypes;

constexpr Vec2 AboveBar{0, 18};
constexpr Color OwnNameColor{50, 205, 50}, MateNameColor{0, 191, 255};

std::shared_ptr<Label> playerName(const std::string& name, Color color) {
    return Label::create({.text = name, .size = 15, .color = color, .outline = {Colors::Black, 1}});
}

} // namespace

void BrawlerName::_Build() {
    const auto& data = Data<element::NickName>();
    const std::string name = Owner().Get<component::Brawler>()->data->Name();
    _PlaceAt(data.pos);
    if (data.brawlerType == Force::Monster || data.brawlerType == Force::Boss) {
        addChild(UIBMLabel::Create({.text = i18n::getMonsterName(name), .font = "monster_name"}),
                 {.at = AboveBar, .scale = 0.7f});
        return;
    }
    const Color color = data.brawlerType == Force::Self   ? OwnNameColor
                        : data.brawlerType == Force::Hero ? MateNameColor
                                                          : Colors::White;
    addChild(playerName(name, color), AboveBar);
}

void BattleBrawlerName::_Build() {
    const auto& data = Data<element::NickName>();
    _PlaceAt(data.pos);
    const Color color = data.brawlerType == Side::Self      ? OwnNameColor
                        : data.brawlerType == Side::Partner ? MateNameColor
                                                            : Colors::White;
    addChild(playerName(data.name, color), AboveBar);
}
