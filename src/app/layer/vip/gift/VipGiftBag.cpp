#include "app/layer/vip/gift/VipGiftBag.h"

#include "app/layer/vip/gift/VipGiftBagDescribeLayer.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Scene.h"
#include "engine/ui/ScrollView.h"
#include "varogame/Look.h"
#include "varogame/TouchNode.h"

namespace {
constexpr Size BagCard{113, 150};
constexpr int DescriptionZ = 9999;

std::shared_ptr<Node> createBagCard(const VipGiftBagData& data) {
    const auto card = Node::create(BagCard);
    card->addChild(NineSlice::create("#vip_card.png", BagCard), BagCard.center());
    card->addChild(label(ReadyText(data.name), {18}, BagCard.width - 20), pinTo(*card, Anchor::Top, {0, 12}));
    if (!data.icon.empty()) card->addChild(fit(Sprite::create(data.icon), {60, 60}), BagCard.center());
    const Vec2 foot{BagCard.width / 2, 28};
    card->addChild(NineSlice::create("#vip_strip.png", {BagCard.width - 18, 30}), foot);
    card->addChild(label(data.count, {18}, BagCard.width - 26), foot);
    return card;
}
} // namespace

VipGiftBag::VipGiftBag(const VipGiftBagData& data) : _data(data) {
    setSize(BagCard);
    addChild(createBagCard(data));
    const auto touch = addChild(TouchNode::create(BagCard), {.name = "giftBag"});
    touch->registerTouchHandler([this, touch = touch.get()](TouchPhase phase, const Touch&) {
        if (phase == TouchPhase::Began) return openDescription();
        if (phase != TouchPhase::Moved || touch->moveSpace() > DragLimit) closeDescription();
    });
}

void VipGiftBag::openDescription() {
    if (_describe || _data.name.empty()) return;
    // A copy of the card lies above the layer that keeps touches, so the card itself never leaves its place.
    const auto layer = std::make_shared<VipGiftBagDescribeLayer>(_data.name, _data.description, worldBox());
    layer->addChild(createBagCard(_data), {.at = worldBox().origin(), .scale = worldBox().width / BagCard.width});
    _describe = Director::runningScene()->addChild(layer, DescriptionZ);
}

void VipGiftBag::closeDescription() {
    if (_describe) _describe->removeFromParent();
}
