#include "app/layer/vip/VipLevelProgress.h"

#include "app/layer/vip/data/VipModule.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/Progress.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UINumbericalSprite.h"

namespace {
constexpr Size StripExtent{980, 96};
constexpr Size BarExtent{420, 34};
constexpr float HintWidth = 254;

// Chosen by the level that the player has as the view opens.
std::string_view badgeOf(int level) {
    if (level <= 3) return "#vip_level13.png";
    return level <= 6 ? "#vip_level46.png" : "#vip_level79.png";
}
} // namespace

VipLevelProgress::VipLevelProgress() {
    VipModule& vip = GetVipInstance();
    const float middle = StripExtent.height / 2;
    setSize(StripExtent);
    addChild(NineSlice::create("#main_vip_inner.png", StripExtent), StripExtent.center());
    const auto badge = addChild(fit(Sprite::create(badgeOf(vip.getLevel())), {104, 104}), Vec2{70, middle + 2});
    _number = badge->addChild(UINumbericalSprite::create("vip_", std::max(1, vip.getLevel())),
                              badge->size().center() - Vec2{0, 22});
    addChild(Sprite::create("#vip_progress_bg.png"), Vec2{140 + BarExtent.width / 2, middle});
    _bar = addChild(ProgressBar::create("#vip_progress_top.png"), Vec2{140 + BarExtent.width / 2, middle});
    _hint = addChild(paragraph("vip_to_top", {20, Palette::Gold, 1}, {HintWidth, 72}, Align::Right),
                     {.at = Vec2{836, middle}, .anchor = Anchor::Right});
    if (!vip.isMaxLevel())
        _next = addChild(label("", Style::Heading.in(Palette::Gold), 90),
                         {.at = Vec2{846, middle}, .anchor = Anchor::Left});
    addHelp();
    _bar->setPercent(vip.getProgress() * 100);
    if (_next) refresh();
    keep(vip.level.bind([this](int level) { setLevel(level); }));
    keep(vip.pay.bind([this](int64_t) { setPay(); }));
}

void VipLevelProgress::setLevel(int level) {
    _number->setNumber(level);
    refresh();
}

void VipLevelProgress::refresh() {
    const VipModule& vip = GetVipInstance();
    _bar->setPercent(vip.getProgress() * 100);
    if (vip.isMaxLevel()) {
        if (_next) _next->removeFromParent();
        _next = nullptr;
        return _hint->setStringByKey({"vip_is_top_tips"});
    }
    _hint->setStringByKey({"vip_recharge_tips", {vip.getLevel(), vip.getUpNeedPay()}});
    if (_next) _next->setMyString(ReadyText(fmt::format("VIP{}", vip.getLevel() + 1)));
}

void VipLevelProgress::addHelp() {
    const auto explain = [] {
        const auto dialog = Dialog::Create("vip_description", "vip_help_tips");
        dialog->AddClose();
        Popup::Enqueue(dialog);
    };
    addChild(ButtonFactory::pictureButton("#main_question.png", explain),
             {.at = Vec2{StripExtent.width - 34, StripExtent.height / 2}, .name = "vipHelp"});
}
