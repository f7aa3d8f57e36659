#include "app/layer/box/TreasureBoxDetailsLayer.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/RewardRecords.h"
#include "app/ui/ItemIcons.h"
#include "engine/Director.h"
#include "engine/ui/Arrange.h"
#include "game/ui/ItemTile.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"

namespace {
constexpr float ContentsWidth = 700;
constexpr Size ContentsRoom{620, 230};
constexpr size_t Columns = 5;
} // namespace

TreasureBoxDetailsLayer::TreasureBoxDetailsLayer(int boxId, const std::vector<record::BoxItem>& items,
                                                 std::function<void()> onOpen) {
    setSize(Director::size());
    addChild(ButtonFactory::shade(0.6f, [this] { removeFromParent(); }), Director::center());

    Nodes tiles;
    for (const record::BoxItem& item : items) tiles.push_back(createItemTile(item.itemType, item.id, item.count));
    const auto contents = tiles.empty() ? label("no_item", DialogFrame::Body) : grid(tiles, Columns, 14);
    const auto open = ButtonFactory::createNormalYellowLabelButton(220, "OpenBox", [this, onOpen = std::move(onOpen)] {
        removeFromParent();
        onOpen();
    });
    open->setName("openBox");
    if (contents->height() > ContentsRoom.height) scaleToFit(*contents, ContentsRoom);
    const auto note = label("BoxMayHold", DialogFrame::Note, ContentsWidth - 80);
    const auto content = column({fit(getIconSpriteById(boxId), {110, 110}), note, contents, open}, 14);

    const Size size{ContentsWidth, content->height() + 120};
    const auto card = addChild(DialogFrame::create(size, ReadyText(i18n::getItemInfo(boxId).name)), Director::center());
    card->addChild(ButtonFactory::touchButton(size), size.center());
    card->addChild(content, {.at = size.center() + DialogFrame::field(size).center(), .anchor = Anchor::Center});
    DialogFrame::addClose(*card, [this] { removeFromParent(); });
    onBackKey(*this, [this] { removeFromParent(); });
}
