#include "game/ui/shop/ShowGetCommodity.h"

#include "app/i18n/i18n.h"
#include "engine/Sprite.h"
#include "engine/ui/ScrollView.h"
#include "game/Enums.h"
#include "game/ui/dialog/DialogParts.h"
#include "game/ui/dialog/RewardItem.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {

constexpr size_t GoodsInRow = 5;
constexpr Size GoodsCell{RewardItem::Side, 166};
constexpr float GoodsGap = 28;
constexpr float TwoRows = 2 * GoodsCell.height + GoodsGap;

std::shared_ptr<Node> createGoods(const Commodity& goods) {
    const auto item = RewardItem::Create();
    item->SetData({.itemType = goods.itemType, .id = goods.id, .count = goods.count});
    const auto place = Node::create(GoodsCell);
    place->addChild(item, Vec2{GoodsCell.width / 2, 83});
    if (goods.exchange == 0) return place;
    // The player owns it already.
    item->cascadeOpacityThroughout();
    item->setOpacity(120);
    const auto gems = row({fit(Sprite::create("#main_gem.png"), {26, 26}),
                           label(ReadyText(fmt::format("+{}", goods.exchange)), Style::Body.in(Palette::Sky))},
                          4);
    place->addChild(gems, {.at = Vec2{GoodsCell.width / 2, 12}, .anchor = Anchor::Center});
    return place;
}

} // namespace

ShowGetCommodity::ShowGetCommodity(const std::vector<Commodity>& items) {
    Nodes goods;
    for (const Commodity& item : items) goods.push_back(createGoods(item));
    const auto shelf = grid(goods, std::clamp<size_t>(goods.size(), 1, GoodsInRow), GoodsGap);
    // The texts are a little wider than their tiles.
    const Size window{shelf->width() + GoodsGap, std::min(shelf->height(), TwoRows)};

    InitRoot();
    AddCompactBg({}, {DefaultSize.width + 60, window.height + 200});
    AddTitlePicture(i18n::getSpriteName("#title_welfare.png"));
    DialogParts::AddTapToCloseHint(*_root, _bgSize);
    AddToRoot(ScrollView::create(window), {.at = Vec2{0, -6}, .anchor = Anchor::Center})->setContent(shelf);
    DialogParts::AddBurst(*_root, 0.2f);
}
