#include "app/layer/result/main/TreasureItem.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/ui/ItemTile.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
using SeasonDefine::PrizesTypes;

constexpr float TileSide = 128;
constexpr float NameRoom = 220;

PrizesTypes prizeType(int itemType) {
    switch (itemType) {
        case ItemType::FLAG:
            return PrizesTypes::Flag;
        case ItemType::SKYDIVING:
            return PrizesTypes::Umbrella;
        case ItemType::WEAPONS_PIECE:
        case ItemType::SKIN_PIECE:
            return PrizesTypes::Fragment;
        case ItemType::WEAPON_TRIAL:
            return PrizesTypes::Trial;
    }
    return PrizesTypes::None;
}

std::string_view lightOf(const record::BoxItem& reward) {
    if (reward.itemType == ItemType::GOLD) return "gold";
    return reward.itemType == ItemType::GEM || reward.itemType == ItemType::ORE ? "purple" : "blue";
}

void fadePart(const std::shared_ptr<Node>& part, float pause = 0) {
    if (part) part->runAction(Actions::sequence({Actions::delay(pause), Actions::fadeIn(0.4f)}));
}
} // namespace

TreasureItem::TreasureItem(const record::BoxItem& reward) : _reward(reward), _color(lightOf(reward)) {
    _showCase = _AddHidden(Sprite::create(fmt::format("#treasure_stand_{}.png", _color)), {0, -10});
    const auto tile = createItemTile(reward.itemType, reward.id, reward.count, TileSide);
    _item = _AddHidden(tile ? tile : Node::create(), {0, 10});
    _name =
        _AddHidden(label(LocalText(itemLook(reward.itemType, reward.id).name), Style::Heading, NameRoom), {0, -172});
    if (reward.owned) _own = _AddHidden(Sprite::create("#treasure_owned.png"), {62, 72});
    if (const PrizesTypes type = prizeType(reward.itemType); type != PrizesTypes::None) _AddDetail({type, reward.id});
}

std::shared_ptr<Node> TreasureItem::_AddHidden(std::shared_ptr<Node> part, Vec2 at) {
    part->cascadeOpacityThroughout();
    part->setOpacity(0);
    return addChild(std::move(part), {.at = at, .anchor = Anchor::Center});
}

void TreasureItem::_AddDetail(const Info& info) {
    const auto button = ButtonFactory::pictureButton("#treasure_detail.png", [this, info] {
        if (_onGoto) _onGoto(_reward, info);
    });
    button->setName("detail");
    _detail = _AddHidden(button, {76, -100});
}

void TreasureItem::removeDetail() {
    if (_detail) std::exchange(_detail, nullptr)->removeFromParent();
}

void TreasureItem::fadeInShowCase() { fadePart(_showCase); }

void TreasureItem::fadeInItem(float delay) {
    using namespace Actions;
    fadePart(_item, delay);
    _item->setScale(0.3f);
    _item->runAction(sequence({Actions::delay(delay), ease(Ease::BackOut, scaleTo(0.4f, 1))}));
    _item->runAction(sequence(
        {Actions::delay(delay + 0.4f),
         forever(sequence({ease(Ease::SineInOut, moveBy(1, {0, 10})), ease(Ease::SineInOut, moveBy(1, {0, -10}))}))}));
}

void TreasureItem::fadeInName() { fadePart(_name); }
void TreasureItem::fadeInDetail() { fadePart(_detail); }
void TreasureItem::fadeInOwn() { fadePart(_own); }
