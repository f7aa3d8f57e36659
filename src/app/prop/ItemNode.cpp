#include "app/prop/ItemNode.h"

#include "app/game/prefab/map/items/ItemLogic.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerEffects.h"
#include "app/ui/FrameRuns.h"
#include "engine/Actions.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "varogame/Look.h"

namespace classic {
namespace {

using namespace Actions;

constexpr int Airdrop = 4004, GoldBox = 4005, Fragments = 30401, Candy = 70002;
constexpr int DimOpacity = 120;
constexpr int BobTag = 1;
constexpr float RequestTime = 1;

std::shared_ptr<Node> createPicture(int id) {
    if (id == GoldBox) return createRun("item_4005_effect", 0.1F);
    if (id == Candy) return Sprite::create(fmt::format("#item_{}{}.png", id, Random::between(1, 7)));
    if (id == Fragments) {
        auto fragments = Sprite::create("#game_result_fragment_ag.png");
        fragments->setScale(0.7F);
        return fragments;
    }
    return Sprite::create(fmt::format("#item_{}.png", id));
}

} // namespace

ItemNode::ItemNode(const record::MapItem& item, bool isLanded) : _data(item) {
    if (const auto row = DataManager::getItemData(item.id, item.level)) {
        _data.id = row->id;
        _data.level = row->level;
        _data.itemType = row->itemType;
        _gunId = row->gunId;
        _stackNumber = row->stackNumber;
        _openTime = row->openTime;
    }
    if (_data.number == 0) _data.number = 1;
    setPosition(MapPoint());
    setCascadeOpacity(true);
    addShadow();
    addLight();
    if (const ItemLogic::EquipInfo* high = ItemLogic::IsHighEquip(_data.id)) {
        _data.level = static_cast<int16_t>(ItemLogic::HighEquipLevel(_data.id, *high));
        InitHeighEquip(*high);
    } else {
        initSprite();
    }
    addLevel();
    runToGroundAction(isLanded || _data.id == Airdrop);
}

void ItemNode::initSprite() {
    if (IsGun()) {
        const auto gun = Skeleton::create(fmt::format("spine/weapon/{}", _data.id));
        gun->setSkin(fmt::format("skin_{}", _gunId));
        gun->play("normal", true);
        _item = gun;
        _originPos = {-25, 35};
    } else {
        _item = createPicture(_data.id);
        _originPos = {0, 6};
    }
    addChild(_item, {.at = _originPos, .anchor = Anchor::Bottom, .z = 1});
}

void ItemNode::InitHeighEquip(const ItemLogic::EquipInfo& kind) {
    _item = addChild(Sprite::create(fmt::format("#{}", kind.highFrame)), {.anchor = Anchor::Bottom, .z = 1});
    const int raised = _data.id - kind.highFirst;
    if (raised <= 0) return;
    const TextStyle style{20, ItemLogic::HighEquipColor(raised), 1, Colors::Black};
    _item->addChild(label(ReadyText(fmt::format("+{}", raised)), style), Vec2{50, 50});
}

void ItemNode::addShadow() {
    _shadow = addChild(Sprite::create("#item_shadow.png"));
    _shadow->setVisible(false);
}

void ItemNode::addLight() {
    _light = addChild(ItemLogic::CreateLight());
    _light->setVisible(false);
}

void ItemNode::addLevel() {
    if (_data.level <= 0) return;
    const auto level = _item->addChild(ItemLogic::CreateLevel(_data.level), IsGun() ? Vec2{35, 20} : Vec2{35, 66});
    if (IsGun()) level->setColor(Colors::White);
}

void ItemNode::runToGroundAction(bool isLanded) {
    const auto land = [this] {
        _shadow->setVisible(true);
        isMarked = false;
    };
    if (isLanded) return land();
    setScale(0);
    runAction(sequence({scaleTo(0.08F, 1.5F), scaleTo(0.05F, 1), call(land)}));
}

void ItemNode::setCanbePickup(bool canbePickup) {
    if (std::exchange(_isCanbePickup, canbePickup) == canbePickup) return;
    _light->setVisible(canbePickup);
    _item->stopActionByTag(BobTag);
    _shadow->stopAllActions();
    _item->setPosition(_originPos);
    for (const auto& part : {_item, _shadow}) part->setOpacity(canbePickup ? 255 : DimOpacity);
    if (!canbePickup) return;
    _shadow->setScale(1.2F);
    _shadow->runAction(forever(sequence({scaleTo(0.5F, 1), scaleTo(0.5F, 1.2F)})));
    _item->runAction(forever(sequence({moveBy(0.5F, {0, 8}), moveBy(0.5F, {0, -8})})), BobTag);
}

void ItemNode::markRequested() {
    isMarked = true;
    after(RequestTime, [this] { isMarked = false; });
}

void ItemNode::opened(Player* player, const GC_OPEN_BOX& message) {
    isMarked = true;
    stopAllActions();
    _item->stopAllActions();
    const auto handOut = [this, message, player = Weak<Player>(player)] {
        if (message.isGold != 1) {
            EventManager::dispatchEvent(GC_ADD_ITEMS{.item = message.items});
        } else if (player && !message.items.empty()) {
            player->Effects().playAddGold(message.items.front().number);
        }
        removeFromParent();
    };
    _item->runAction(sequence({playRun(fmt::format("item_{}", _data.id), 0.1F), call(handOut)}));
}

} // namespace classic
