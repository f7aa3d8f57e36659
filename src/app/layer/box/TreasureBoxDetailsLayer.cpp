#include "app/layer/box/TreasureBoxDetailsLayer.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/RewardRecords.h"
#include "app/ui/ItemIcons.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/ItemTile.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float ContentsWidth = 700;
constexpr Size ContentsRoom{620, 230};
constexpr size_t Columns = 5;
} // namespace

TreasureBoxDetailsLayer::TreasureBoxDetailsLayer(int boxId, const std::vector<record::BoxItem>& items,
                                                 std::function<void()> onOpen) {
    setSize(Director::size());
    addChild(ColorRect::create(Palette::Midnight.withAlpha(190)));
    addChild(ButtonFactory::touchFullScreenButton([this] { removeFromParent(); }));

    Nodes tiles;
    for (const record::BoxItem& item : items) tiles.push_back(createItemTile(item.itemType, item.id, item.count));
    const auto contents = tiles.empty() ? label("no_item", Style::Body.in(Palette::Silver)) : grid(tiles, Columns, 14);
    const auto open = ButtonFactory::createNormalYellowLabelButton(220, "OpenBox", [this, onOpen = std::move(onOpen)] {
        removeFromParent();
        onOpen();
    });
    open->setName("openBox");
    if (contents->height() > ContentsRoom.height) scaleToFit(*contents, ContentsRoom);
    const auto heading = label(ReadyText(i18n::getItemInfo(boxId).name), Style::Title, ContentsWidth - 120);
    const auto note = label("BoxMayHold", Style::Note, ContentsWidth - 80);
    const auto content = column({heading, fit(getIconSpriteById(boxId), {110, 110}), note, contents, open}, 14);

    const Size size{ContentsWidth, content->height() + 50};
    const auto panel = addChild(NineSlice::create("#main_panel.png", size), Director::center());
    panel->addChild(ButtonFactory::touchButton(size), size.center());
    panel->addChild(content, pinTo(*panel, Anchor::Center));
    const auto close = panel->addChild(ButtonFactory::pictureButton("#main_close.png", [this] { removeFromParent(); }),
                                       {.at = size.at(Anchor::TopRight) - Vec2{20, 20}, .name = "close"});
    onBackKey(*this, [this] { removeFromParent(); });
}
