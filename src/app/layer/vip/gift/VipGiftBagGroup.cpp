#include "app/layer/vip/gift/VipGiftBagGroup.h"

#include "app/layer/vip/data/VipLevelData.h"
#include "app/layer/vip/gift/VipGiftBag.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"

VipGiftBagGroup::VipGiftBagGroup(const VipGiftBagGroupData& data) {
    constexpr Size Extent{521, 220};
    setSize(Extent);
    addChild(NineSlice::create("#vip_bags.png", Extent), Extent.center());
    const auto title = addChild(label(ReadyText(data.title), {18}, 190), pinTo(*this, Anchor::TopLeft, {18, 14}));
    addChild(label(ReadyText(data.description), {18, Palette::Silver, 1}, Extent.width - title->width() - 56),
             pinTo(*this, Anchor::TopRight, {18, 14}));
    Nodes bags;
    for (const VipGiftBagData& bag : data.group) bags.push_back(std::make_shared<VipGiftBag>(bag));
    if (!bags.empty()) addChild(row(bags, 8), pinTo(*this, Anchor::BottomLeft, {18, 14}));
}
