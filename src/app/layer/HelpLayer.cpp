#include "app/layer/HelpLayer.h"

#include "app/layer/weapon/details/WeaponDetailsDescribe.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/Popup.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size HelpFrame{852, 543};
constexpr Size HelpTitle{HelpFrame.width, 78};
constexpr Size HelpText{817.5f, 433.5f};
constexpr float HelpTextWidth = 750;
constexpr float HelpTextShift = -32;
} // namespace

HelpLayer::HelpLayer(const LocalText& title, const std::string& describe) {
    addChild(ColorRect::create(Palette::shade(0.6f)))->setAnchor(Anchor::Center);
    addChild(NineSlice::create("#pb_bg_02.png", HelpFrame));
    addTitle(title);

    const auto text = std::make_shared<WeaponDetailsDescribe>("<div>" + describe + "</div>", HelpText, Palette::Cream,
                                                              Style::Body.size);
    text->setMaxWidth(HelpTextWidth);
    text->setOffsetX(HelpTextShift);
    addChild(text, Vec2{-HelpText.width / 2, -(HelpTitle.height + HelpText.height) / 2});

    const auto close = [this] { removeFromParent(); };
    addChild(ButtonFactory::pictureButton("#main_close.png", close),
             {.at = HelpFrame.at(Anchor::TopRight) - HelpFrame.center(), .name = "close"});
    onBackKey(*this, close);
}

void HelpLayer::addTitle(const LocalText& title) {
    const auto strip =
        addChild(NineSlice::create("#pb_bg_04.png", HelpTitle), Vec2{0, (HelpFrame.height - HelpTitle.height) / 2});
    const auto clip = strip->addChild(Sprite::create("#pb_ui_clip.png"), pinTo(*strip, Anchor::Left, {14, 0}));
    strip->addChild(label(title, Style::Heading, HelpTitle.width - 4 * clip->width()), pinTo(*strip, Anchor::Center));
}

void HelpLayer::popup() {
    setPosition(Director::center());
    Popup::Add(shared_from_this());
}
