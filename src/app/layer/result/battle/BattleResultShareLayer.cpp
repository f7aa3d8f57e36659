#include "app/layer/result/battle/BattleResultShareLayer.h"

#include "app/events/PlayerEvents.h"
#include "app/sdk/Sharing.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/NineSlice.h"
#include "engine/Pictures.h"
#include "engine/Scene.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

namespace classic {
namespace {
constexpr int LayerZ = 2010;
constexpr float PictureScale = 0.72F, PictureLift = 40, FrameEdge = 30;
constexpr float ButtonBand = 1003, ButtonHeight = 76;

std::string capture() { return Files::writableFolder() + std::string(ShareCaptureFile); }
} // namespace

BattleResultShareLayer::BattleResultShareLayer() {
    setSize({}); // placed by its center
    addChild(ButtonFactory::shade(0.6f, [this] { close(); }));
    _picture = Sprite::create(capture());
    _picture->setScale(PictureScale);
    const Size frame{_picture->width() * PictureScale + FrameEdge, _picture->height() * PictureScale + FrameEdge};
    addChild(NineSlice::create("#pb_white_rounded.png", frame), Vec2{0, PictureLift});
    addChild(ButtonFactory::touchButton(frame), Vec2{0, PictureLift});
    addChild(_picture, Vec2{0, PictureLift});
    addButtons();
    pushEventListener<SHARE_SUCESS>([this] { close(); });
    onBackKey(*this, [this] { close(); });
}

void BattleResultShareLayer::addButtons() {
    const float y = 50 - Director::size().height / 2;
    const auto add = [&](const auto& button, float left) { addChild(button, Vec2{left + button->width() / 2, y}); };
    constexpr float Gap = 20, PlatformWidth = 180;
    add(ButtonFactory::createNormalGreenIconButton({210, ButtonHeight}, "保存本地", "#pb_save_local.png",
                                                   [] { saveShareScreenImage(); }),
        -ButtonBand / 2);
    add(ButtonFactory::createNormalYellowIconButton({PlatformWidth, ButtonHeight}, "微信", "#pb_share_wechat_1.png",
                                                    [] { shareQRImage(SharePlatform::WeChat); }),
        ButtonBand / 2 - 2 * PlatformWidth - Gap);
    add(ButtonFactory::createNormalYellowIconButton({PlatformWidth, ButtonHeight}, "朋友圈", "#pb_share_wechat_2.png",
                                                    [] { shareQRImage(SharePlatform::WeChatCircle); }),
        ButtonBand / 2 - PlatformWidth);
}

void BattleResultShareLayer::popup() {
    setPosition(Director::center());
    Director::runningScene()->addChild(shared_from_this(), LayerZ);
}

void BattleResultShareLayer::close() {
    const auto kept = shared_from_this();
    removeFromParent();
    // The next capture has the same file name, so this texture must go.
    _picture->removeFromParent();
    _picture.reset();
    Pictures::releaseTexture(capture());
}

} // namespace classic
