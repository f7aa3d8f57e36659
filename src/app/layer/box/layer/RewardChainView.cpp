#include "app/layer/box/layer/RewardChainView.h"

#include "app/layer/box/item/BonusesRemaining.h"
#include "app/layer/box/layer/CurrencyCards.h"
#include "app/layer/box/layer/GetPowerPoints.h"
#include "app/layer/box/layer/ItemCards.h"
#include "app/utility/ClassName.h"
#include "app/utility/Sound.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/ui/Arrange.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

namespace {
using OpenBoxDefined::ItemTypes;

// A card that is worth more has a higher chime.
int worth(ItemTypes type) {
    switch (type) {
        case ItemTypes::Coins:
            return 1;
        case ItemTypes::PowerPoints:
            return 2;
        case ItemTypes::Gems:
        case ItemTypes::Doubleler:
            return 3;
        case ItemTypes::Brawlers:
        case ItemTypes::Weapon:
            return 5;
        default:
            return 4;
    }
}
} // namespace

RewardChainView::RewardChainView(const OpenBoxDefined::RewardMessage& message)
    : StackView("hide"), _data(OpenBoxDefined::CreateItemsData(message)) {
    addChild(ButtonFactory::touchFullScreenButton(), Director::center());
    addChild(OpenBoxDefined::CreateBg("#icon_bg_box.png"), Director::center());
    // The back key works on the cards and the summary, and never leaves this page.
    onBackKey(*this, [] { return true; });
}

void RewardChainView::Show() {
    StackView::Show();
    after(0, [this] {
        if (isVisible() && !std::exchange(_isBegun, true)) _Begin();
    });
}

void RewardChainView::ShowBonusesLayer() {
    _counter =
        addChild(std::make_shared<BonusesRemaining>(), pinTo(Director::safeArea(), Anchor::BottomRight, {60, 55}));
    _counter->setZ(CounterZ);
    CallNext();
}

void RewardChainView::CallNext(BaseOpenBox* card) {
    if (card) card->Close();
    while (_index < std::ssize(_data.all)) {
        const RewardItem& item = _data.all[_index++];
        const std::shared_ptr<BaseOpenBox> next = _CreateLayer(item);
        if (!next) {
            logError("[{}] CreateLayer(data) fail ! type: {}, id: {}", className(typeid(*this)),
                     static_cast<int>(item.type), item.id);
            continue;
        }
        next->SetCloseCallBack([this](BaseOpenBox& closed) { CallNext(&closed); });
        addChild(next, Director::center(), CardZ);
        _counter->Update(_data, _index);
        playEffect(fmt::format("music/reveal_{}.wav", worth(item.type)));
        return _OnCard(item);
    }
    _counter->setVisible(false);
    _OnEnd();
}

std::shared_ptr<BaseOpenBox> RewardChainView::_CreateLayer(const RewardItem& item) const {
    switch (item.type) {
        case ItemTypes::Coins:
            return GetCoins::Create(item.count);
        case ItemTypes::Gems:
            return GetGems::Create(item.count);
        case ItemTypes::Doubleler:
            return GetDoubles::Create(item.count);
        case ItemTypes::PowerPoints:
            return GetPowerPoints::Create(item.id, item.count);
        case ItemTypes::Brawlers:
            return GetNewBrawlers::Create(item.id);
        case ItemTypes::Weapon:
            return GetNewWeapons::Create(item.id);
        case ItemTypes::Dance:
            return GetNewDance::Create(item.id);
        case ItemTypes::Flag:
            return GetNewFlag::Create(item.id);
        case ItemTypes::Parachute:
            return GetNewParachute::Create(item.id);
        case ItemTypes::Paint:
            return GetNewWeaponPaint::Create(item.id);
        case ItemTypes::None:
            break;
    }
    return nullptr;
}
