#include "game/ui/shop/ShopBuyFactory.h"

#include "engine/ui/Arrange.h"
#include "game/ui/ItemTile.h"
#include "game/ui/shop/ShopUtility.h"
#include "varogame/DialogFrame.h"

namespace ShopBuyFactory {
namespace {
constexpr Size PanelSize{832, 562};
}

BgRoot::BgRoot() { closeButton = DialogFrame::addClose(*addChild(DialogFrame::create(PanelSize))); }

std::shared_ptr<BgRoot> CreateBgRoot() { return std::make_shared<BgRoot>(); }

std::shared_ptr<Node> CreateItem(int itemType, int itemId, int count) {
    return createItemTile(itemType, itemId, count > 1 ? count : 0, 200);
}

std::shared_ptr<Node> CreateBigDesc(int itemType, int itemId, int count) {
    const ItemTextInfo info = G_ShopUtility::GetInfo(itemType, itemId);
    const std::string title = count > 1 ? fmt::format("{} x{}", info.name, count) : info.name;
    const auto texts = column({label(ReadyText(title), DialogFrame::Heading, 340),
                               paragraph(ReadyText(info.description), DialogFrame::Body, {340, 160})},
                              12, Align::Left);
    texts->setPosition({190, 40});
    return texts;
}

} // namespace ShopBuyFactory
