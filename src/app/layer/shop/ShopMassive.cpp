#include "app/layer/shop/ShopMassive.h"

#include "app/events/ShopEvents.h"
#include "app/layer/shop/ShopCDTimeBar.h"
#include "app/layer/shop/ShopItem.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "engine/Clock.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"

namespace {
constexpr int CardsInRow = 3;
constexpr float CardGap = 32, RowPitch = 275;
constexpr float PackageGap = 20;
constexpr float TitleHeight = 60, TitleLine = 25;
constexpr float TimeBelowTop = 82;
constexpr float CardsBelowMiddle = 48;
constexpr float EmptyHeight = 110, RowHeight = 290, BigHeight = 420, PackagesMargin = 130;

int rowsOf(int count) { return (count + CardsInRow - 1) / CardsInRow; }

// The centers of `count` cards, relative to the middle of the group. A last row that isn't full is aligned left.
std::vector<Vec2> getPointsBy(float itemWidth, float xOffset, int count, float yOffset) {
    if (count == 1) return {{}};
    const float ofPair = itemWidth / 2 + xOffset; // two cards stand a little further apart
    if (count == 2) return {{-ofPair, 0}, {ofPair, 0}};
    const float pitch = itemWidth + xOffset;
    const float top = static_cast<float>(rowsOf(count) - 1) * yOffset / 2;
    std::vector<Vec2> points;
    for (int i = 0; i < count; ++i) {
        points.push_back(
            {static_cast<float>(i % CardsInRow - 1) * pitch, top - static_cast<float>(i / CardsInRow) * yOffset});
    }
    return points;
}
} // namespace

ShopMassive::ShopMassive(std::shared_ptr<ShopMassiveData> data, float width) : _data(std::move(data)) {
    const auto cards = Node::create();
    setSize({width, addCards(*cards, width)});
    setAnchor(Anchor::Center);
    addChild(NineSlice::create("#shop_time_bg.png", size()), size().center())->setOpacity(150);
    addChild(cards, size().center() - Vec2{0, CardsBelowMiddle});
    addTitle();
    if (_data->cutDown.get() > 0) addCutDown();
    keep(_data->visible.bind([this](bool) { EventManager::dispatchEvent(REMOVE_SHOP_SCROLLVIEW_ITEM{this}); }));
}

float ShopMassive::addCards(Node& shelf, float width) const {
    const auto& items = _data->getShopDataList();
    if (_data->IsForPackages()) {
        Nodes packages;
        for (const ShopMassiveData::Item& item : items)
            packages.push_back(std::make_shared<ShopPackageItem>(item, width - 2 * PackageGap));
        return shelf.addChild(column(packages, PackageGap), Vec2{})->height() + PackagesMargin;
    }
    if (_data->Source().title->independent) {
        if (!items.isEmpty()) shelf.addChild(std::make_shared<ShopBigItem>(items.at(1)), Vec2{});
        return BigHeight;
    }
    const int count = items.length();
    const auto points = getPointsBy(ShopItem::CardSize.width, CardGap, count, RowPitch);
    for (int i = 0; i < count; ++i) shelf.addChild(std::make_shared<ShopItem>(items.at(i + 1)), points[i]);
    return EmptyHeight + RowHeight * static_cast<float>(rowsOf(count));
}

void ShopMassive::addTitle() {
    const ShopDefinition::Title& title = *_data->Source().title;
    const Size bar{width(), TitleHeight};
    const auto ground = addChild(NineSlice::create(title.titleSrc, bar), Vec2{width() / 2, height() - TitleHeight / 2});
    constexpr TextStyle Lettering{30, Colors::White, 2, Colors::Black};
    ground->addChild(label(title.name, Lettering, width() - 240), Vec2{width() / 2, TitleLine});
    const auto tag = ground->addChild(Sprite::create("#shop_tag.png"), Vec2{50, TitleLine});
    tag->addChild(label("新", Lettering, tag->width() - 20), tag->size().center());
    keep(_data->isNew.watch([tag = tag.get()](bool isNew) { tag->setVisible(isNew); }));
}

void ShopMassive::addCutDown() {
    const auto bar = addChild(ShopCDTimeBar::Create(), Vec2{width() / 2, height() - TimeBelowTop});
    bar->SetEndCallFunc([this] { endCutDown(); });
    bar->Run(Clock::nowSeconds() + _data->cutDown.get());
}

void ShopMassive::endCutDown() {
    _data->cutDown.set(-1);
    SendCG_GET_SHOPPING_ITEMS();
    EventManager::dispatchEvent(SHOP_CHECK_LAYOUT{});
}
