#include "app/layer/promotion/FirstPayDialog.h"

#include "app/i18n/i18n.h"
#include "app/layer/promotion/FirstPay.h"
#include "app/layer/promotion/PromotionState.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/manager/DialogManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/NineSlice.h"
#include "engine/skeleton/Skeleton.h"
#include "game/utility/SceneRoots.h"
#include "varogame/Look.h"
#include "varogame/UIButton.h"

namespace {
constexpr int Gun = 10018;
constexpr Vec2 Feet{250, 96};
constexpr Vec2 ActionPlace{640, 84};

struct ActionLook {
    std::string_view face;
    const char* text;
    Color outline;
};
constexpr ActionLook PayLook{"#scale_btn_1.png", "fast_pay", {57, 130, 250}};
constexpr ActionLook GetLook{"#scale_btn_2.png", "fast_get", {255, 127, 1}};
} // namespace

FirstPayDialog::FirstPayDialog(Data data) {
    const std::string artwork = fmt::format("bg_{}/bg_first_pay.png", i18n::getLangageFolder());
    _blackLayer->setOpacity(Palette::shade(0.6f).a);
    _bg->changePicture(artwork);
    setBg(Sprite::create(artwork)->size());
    addHero();
    setCloseBtn();
    _closeBtn->initSprite("#ui_exit.png");
    _closeBtn->setNodeScale(0.7f);
    _closeBtn->setPosition(_bgSize.at(Anchor::TopRight) - Vec2{46, 60});
    addAction(data);
    pushEventListener<GC_GET_REWARD>([this] { DialogManager::closeDialog(this); });
}

void FirstPayDialog::addHero() {
    const auto hero =
        _bg->addChild(G_Utility::CreateSpineNoCache("spine/mainPlayer/100001"), {.at = Feet, .scale = 0.9f});
    hero->setSkin("100001");
    hero->play("await", true);
    GiveWeapon(*hero, Gun);
}

void FirstPayDialog::addAction(const Data& data) {
    if (data.state != PromotionState::NotDone && data.state != PromotionState::Claimable) return;
    const bool isPaid = data.state == PromotionState::Claimable;
    const ActionLook& look = isPaid ? GetLook : PayLook;
    const auto button = _bg->addChild(UIButton::create([this, isPaid, id = data.id](UIButton& tapped) {
                                          if (isPaid) return FirstPay::claim(id, tapped);
                                          DialogManager::closeDialog(this);
                                          FirstPay::openShop();
                                      }),
                                      {.at = ActionPlace, .name = "action"});
    button->initSpriteLabel(look.face,
                            {.text = look.text, .size = 39, .offset = {0, 10}, .outline = {look.outline, 1}});
}
