#include "app/dialog/FortuneCatDialog.h"

#include "app/layer/weapon/view/WeaponMainView.h"
#include "app/manager/DialogManager.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr int Gun = 10014;
constexpr Vec2 LeftOfCentre{-80, 0};
constexpr Size WayOn{802, 577};
constexpr int64_t MostHours = 48;

void openGun() {
    WeaponMainView::OpenDetailsOf(Gun);
    DialogManager::closeAllDialog();
}
} // namespace

FortuneCatDialog::FortuneCatDialog(Data data) : EventDialog("#fortune_cat.png") {
    _bg->setPosition(Director::center() + LeftOfCentre);
    _bg->addChild(ButtonFactory::touchButton(WayOn, openGun), {.at = _bgSize.center(), .name = "go"});
    const int64_t endTime = data.expireTime / 1000;
    if ((endTime - Clock::nowSeconds()) / 3600 <= MostHours) addCountDown(endTime);
}
