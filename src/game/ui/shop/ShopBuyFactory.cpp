#include "game/ui/shop/ShopBuyFactory.h"

#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/ItemTile.h"
#include "game/ui/shop/ShopUtility.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace ShopBuyFactory {
namespace {
constexpr Size PanelSize{832, 562};
}

BgRoot::BgRoot() {
    const auto panel = NineSlice::create("#dialog_bg.png", PanelSize);
    addChild(panel, {.at = Vec2{}, .anchor = Anchor::Center});
    closeButton = addChild(ButtonFactory::pictureButton("#main_close.png"), Vec2{372, 238});
}

std::shared_ptr<BgRoot> CreateBgRoot() { return std::make_shared<BgRoot>(); }

std::shared_ptr<Node> CreateItem(int itemType, int itemId, int count) {
    return createItemTile(itemType, itemId, count > 1 ? count : 0, 200);
}

std::shared_ptr<Node> CreateBigDesc(int itemType, int itemId, int count) {
    const ItemTextInfo info = G_ShopUtility::GetInfo(itemType, itemId);
    const std::string title = count > 1 ? fmt::format("{} x{}", info.name, count) : info.name;
    const auto texts = column({label(ReadyText(title), {32, Palette::Ink, 0}, 340),
                               paragraph(ReadyText(info.description), {24, Palette::Ink, 0}, {340, 160})},
                              12, Align::Left);
    texts->setPosition({190, 40});
    return texts;
}

} // namespace ShopBuyFactory
