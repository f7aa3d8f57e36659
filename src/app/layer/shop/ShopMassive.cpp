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
constexpr size_t CardsInRow = 3;
constexpr float CardGap = 20;
constexpr float TitleHeight = 60;
constexpr float FootMargin = 22;
constexpr float TimeRoom = 50;

std::shared_ptr<Node> createCards(const ShopMassiveData& data, float width) {
    const auto& items = data.getShopDataList();
    if (data.IsForPackages()) {
        Nodes packages;
        for (const ShopMassiveData::Item& item : items)
            packages.push_back(std::make_shared<ShopPackageItem>(item, width - 2 * CardGap));
        return column(packages, CardGap);
    }
    if (data.Source().title->independent && !items.isEmpty()) return std::make_shared<ShopBigItem>(items.at(1));
    Nodes cards;
    for (const ShopMassiveData::Item& item : items) cards.push_back(std::make_shared<ShopItem>(item));
    return grid(cards, CardsInRow, CardGap);
}
} // namespace

ShopMassive::ShopMassive(std::shared_ptr<ShopMassiveData> data, float width) : _data(std::move(data)) {
    const auto cards = createCards(*_data, width);
    const float header = TitleHeight + (_data->cutDown.get() > 0 ? TimeRoom : CardGap);
    setSize({width, header + cards->height() + FootMargin});
    setAnchor(Anchor::Center);
    addChild(NineSlice::create("#shop_time_bg.png", size()), size().center())->setOpacity(150);
    addChild(cards, Vec2{width / 2, FootMargin + cards->height() / 2});
    addTitle();
    if (_data->cutDown.get() > 0) addCutDown();
    keep(_data->visible.bind([this](bool) { EventManager::dispatchEvent(REMOVE_SHOP_SCROLLVIEW_ITEM{this}); }));
}

void ShopMassive::addTitle() {
    const ShopDefinition::Title& title = *_data->Source().title;
    const Size bar{width(), TitleHeight};
    const auto ground = addChild(NineSlice::create(title.titleSrc, bar), Vec2{width() / 2, height() - TitleHeight / 2});
    ground->addChild(label(title.name, Style::Heading, width() - 240), bar.center() + Vec2{0, 2});
    const auto tag = ground->addChild(Sprite::create("#shop_tag.png"), Vec2{52, TitleHeight / 2});
    tag->addChild(label("新", Style::Body, 66), tag->size().center() - Vec2{4, 0});
    keep(_data->isNew.watch([tag = tag.get()](bool isNew) { tag->setVisible(isNew); }));
}

void ShopMassive::addCutDown() {
    const auto bar = addChild(ShopCDTimeBar::Create(), Vec2{width() / 2, height() - TitleHeight - TimeRoom / 2});
    bar->SetEndCallFunc([this] { endCutDown(); });
    bar->Run(Clock::nowSeconds() + _data->cutDown.get());
}

void ShopMassive::endCutDown() {
    _data->cutDown.set(-1);
    SendCG_GET_SHOPPING_ITEMS();
    EventManager::dispatchEvent(SHOP_CHECK_LAYOUT{});
}
