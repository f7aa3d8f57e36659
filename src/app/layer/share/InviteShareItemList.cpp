#include "app/layer/share/InviteShareItemList.h"

#include "app/layer/share/InviteShareModule.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/ItemTile.h"
#include "varogame/Look.h"

namespace {
constexpr float GiftSide = 92;
constexpr Size LadderRoom{590, 100};

std::shared_ptr<Node> createGift(const InviteShareItemData& gift) {
    const record::BoxItem& info = gift.getInfo();
    const auto place = Node::create({GiftSide, GiftSide});
    const auto tile = createItemTile(info.itemType, info.id, gift.getCount(), GiftSide);
    place->addChild(tile ? tile : createTile(nullptr, 0, GiftSide), {.at = place->size().center()});
    const Vec2 corner = place->size().at({0.8f, 0.88f});
    if (gift.getState() == InviteShareItemData::State::Receive) {
        place->addChild(Sprite::create("#main_invite_send.png"), {.at = corner, .z = 1});
    } else {
        const auto mark =
            place->addChild(NineSlice::create("#main_invite_progress.png", {58, 28}), {.at = corner, .z = 1});
        const std::string progress = fmt::format("{}/{}", gift.getNow(), gift.getProgress());
        mark->addChild(label(ReadyText(progress), {18}, 50), mark->size().center());
    }
    return place;
}
} // namespace

InviteShareItemList::InviteShareItemList(const InviteShareItemListData& data) {
    Nodes gifts;
    for (const InviteShareItemData& gift : data.list) gifts.push_back(createGift(gift));
    addChild(fit(row(gifts, 26), LadderRoom));
}
