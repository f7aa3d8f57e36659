#include "app/layer/result/main/MainResultWeaponLayer.h"

#include "app/layer/box/layer/ItemCards.h"
#include "engine/Director.h"

MainResultWeaponLayer::MainResultWeaponLayer(int weaponId) {
    constexpr float TimeToLook = 1.5f;
    const auto card = addChild(GetNewWeapons::Create(weaponId), Director::center());
    card->SetCloseCallBack([this](BaseOpenBox&) { _OnClickClose(); });
    card->OnCloseSwitch(TimeToLook);
    after(TimeToLook, [this] { _finishAllActions(); });
}
