#include "app/layer/HelpLayer.h"

#include "app/layer/weapon/details/WeaponDetailsDescribe.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "game/ui/Popup.h"
#include "varogame/BackKey.h"
#include "varogame/DialogFrame.h"

HelpLayer::HelpLayer(const LocalText& title, const std::string& describe) {
    constexpr Size Frame{852, 543};
    constexpr float Margin = 12, SideMargin = 30;
    addChild(ColorRect::create(Palette::shade(0.6f)))->setAnchor(Anchor::Center);
    const auto close = [this] { removeFromParent(); };
    DialogFrame::addClose(*addChild(DialogFrame::create(Frame, title)), close);
    onBackKey(*this, close);

    const Rect room = DialogFrame::field(Frame).grown(-Margin);
    const auto text = std::make_shared<WeaponDetailsDescribe>("<div>" + describe + "</div>", room.size(), Palette::Ink,
                                                              DialogFrame::Body.size);
    text->setMaxWidth(room.width - 2 * SideMargin);
    addChild(text, room.origin());
}

void HelpLayer::popup() {
    setPosition(Director::center());
    Popup::Add(shared_from_this());
}
