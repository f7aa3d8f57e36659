#include "app/layer/honor/OwnRewardDialog.h"

#include "app/i18n/i18n.h"
#include "app/layer/honor/module/HonorDefine.h"
#include "app/ui/FrameRuns.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/ui/Arrange.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float SlideTime = 0.1f;

std::string ownedName(int id) {
    const HonorDefine::Item* info = HonorDefine::GetItemInfo(id);
    if (!info) return {};
    switch (info->type) {
        using enum HonorDefine::Types;
        case Role:
            return i18n::getRoleInfo(id).name;
        case Weapon:
        case Painting:
            return i18n::getWeaponInfo(id).name;
        case Dance:
        case PublicDance:
        case Face:
        case Flag:
        case Parachute:
            return i18n::getItemInfo(id).name;
        default:
            return {};
    }
}
} // namespace

OwnRewardDialog::OwnRewardDialog(const Params& params) {
    addChild(ButtonFactory::shade(0.8f, [this] { _OnClickClose(); }));
    onBackKey(*this, [this] { _OnClickClose(); });
    playEffect("music_cn/effect_reward_dialog.wav");
    _SlideIn(params);
}

void OwnRewardDialog::_SlideIn(const Params& params) {
    using namespace Actions;
    const float width = Director::size().width;
    for (const int side : {1, -1}) {
        const auto banner = addChild(Sprite::create("#ui_activity_bg.png"));
        const float half = banner->height() / 2;
        banner->setScale(width / banner->width(), static_cast<float>(side));
        banner->setPosition({static_cast<float>(side) * width, static_cast<float>(side) * half});
        banner->runAction(sequence({moveTo(SlideTime, {0, static_cast<float>(side) * half}), call([this, side, params] {
                                        if (side < 0) _AddContent(params);
                                    })}));
    }
}

void OwnRewardDialog::_AddContent(const Params& params) {
    const auto bar = addChild(Sprite::create("#main_conver_item_bar.png"), Vec2{0, 62});
    bar->addChild(label({"已拥有%s，转换为以下奖励", {ownedName(params.id)}}, Style::Body, bar->width() - 40),
                  bar->size().center());
    const bool isGems = params.type == Type::Gems;
    addChild(column({fit(Sprite::create(isGems ? "#prop_icon_1.png" : "#prop_icon_2.png"), {100, 100}),
                     label(params.number, {35})},
                    2),
             Vec2{0, -38});
    _AddTitle();
}

void OwnRewardDialog::_AddTitle() {
    using namespace Actions;
    const Vec2 place{0, 178};
    const auto title = addChild(Sprite::create("#receive_success_title.png"), {.at = place, .scale = 2.5f});
    title->setOpacity(128);
    title->runAction(parallel({scaleTo(0.1f, 1), fadeIn(0.1f)}));

    const auto light = addChild(Sprite::create(), place);
    const Action hint = call([this] {
        _canClose = true;
        const auto text = addChild(label("click_screen_continue_game", Style::Body), Vec2{0, -240});
        text->setOpacity(0);
        text->runAction(forever(sequence({fadeIn(0.5f), delay(0.5f), fadeOut(0.5f)})));
    });
    light->runAction(sequence({playRun("receive_success_title_effect", 0.1f), hint, removeSelf()}));
}

void OwnRewardDialog::_OnClickClose() {
    if (!std::exchange(_canClose, false)) return;
    removeFromParent();
    if (_onClose) _onClose();
}
