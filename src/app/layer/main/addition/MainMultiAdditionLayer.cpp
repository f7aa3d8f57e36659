#include "app/layer/main/addition/MainMultiAdditionLayer.h"

#include "app/i18n/i18n.h"
#include "app/ui/Layout.h"
#include "app/utility/TimeTexts.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/ControlButton.h"
#include "varogame/RichLabel.h"

namespace {
constexpr Size IconSize{60, 60};
constexpr float IconSpace = 50;
constexpr float FirstIcon = 190; // below the player's head and cups
constexpr float FromTop = 148;
constexpr float PanelFromTop = 190;

struct Boosts {
    const char* heading;
    const char* word;
    int doubleTimes, onehalfTimes, doubleDate, onehalfDate;
    double vip;
};

std::string describe(const Boosts& boosts) {
    const std::string word = i18n::text(boosts.word);
    std::string text = "<div fontsize=24>" + i18n::text("{1}：", {i18n::text(boosts.heading)}) + "</div>\n";
    const auto add = [&](const char* key, const std::string& amount) {
        text += i18n::text(key, {word, amount}) + "\n";
    };
    if (boosts.doubleTimes > 0) add("double_addition_times", std::to_string(boosts.doubleTimes));
    if (boosts.onehalfTimes > 0) add("onepointfive_addition_times", std::to_string(boosts.onehalfTimes));
    if (boosts.doubleDate > 0) add("double_addition_date", getTimeBySecond(boosts.doubleDate));
    if (boosts.onehalfDate > 0) add("onepointfive_addition_date", getTimeBySecond(boosts.onehalfDate));
    if (boosts.vip > 1) add("vip_addition", fmt::format("{:.6g}", (boosts.vip - 1) * 100));
    text.pop_back();
    return text;
}
} // namespace

MainMultiAdditionLayer::MainMultiAdditionLayer() {
    _expIcon = _AddIcon("#main_exp_icon.png", &MainMultiAdditionLayer::showExpDetailsLayer);
    _goldIcon = _AddIcon("#main_gold_icon.png", &MainMultiAdditionLayer::showGoldDetailsLayer);
    keep(MultiAdditionData::getInstance().showIcons.watch([this](const auto& icons) { updateIcons(icons); }));
}

std::shared_ptr<ControlButton> MainMultiAdditionLayer::_AddIcon(const char* picture,
                                                                void (MainMultiAdditionLayer::*showDetails)()) {
    using Event = ControlButton::Event;
    const auto icon = addChild(ControlButton::create({.normal = picture}, IconSize));
    icon->setHandler(Event::TouchDown, [this, showDetails] { (this->*showDetails)(); });
    icon->setHandler(Event::TouchUpInside, [this] { removeDetailsLayer(); });
    icon->setHandler(Event::TouchUpOutside, [this] { removeDetailsLayer(); });
    const auto glow = icon->addChild(Sprite::create("#main_addition_effect_1.png"), IconSize.center());
    glow->runAction(
        Actions::forever(Actions::animate(Animation::numbered("main_addition_effect_%d.png", 1, 13, 0.1f))));
    return icon;
}

void MainMultiAdditionLayer::updateIcons(const MultiAdditionData::ShowIcons& iconsData) {
    const Vec2 first{safeMargin().left + FirstIcon, height() - FromTop};
    _expIcon->setVisible(iconsData.showExp);
    _expIcon->setPosition(first);
    _goldIcon->setVisible(iconsData.showGold);
    _goldIcon->setPosition(first + Vec2{iconsData.showExp ? IconSpace : 0, 0});
}

void MainMultiAdditionLayer::showExpDetailsLayer() {
    const MultiAdditionData& data = MultiAdditionData::getInstance();
    showDetailsLayerByText(
        describe({"vip_exp_addition", "person_exp", data.doubleExpTimes.get(), data.onehalfExpTimes.get(),
                  data.doubleExpDate.get(), data.onehalfExpDate.get(), data.vipExpAddition.get()}));
}

void MainMultiAdditionLayer::showGoldDetailsLayer() {
    const MultiAdditionData& data = MultiAdditionData::getInstance();
    showDetailsLayerByText(
        describe({"vip_gold_addition", "gold", data.doubleGoldTimes.get(), data.onehalfGoldTimes.get(),
                  data.doubleGoldDate.get(), data.onehalfGoldDate.get(), data.vipGoldAddition.get()}));
}

void MainMultiAdditionLayer::showDetailsLayerByText(const std::string& text) {
    removeDetailsLayer();
    const auto content = RichLabel::create(
        {.text = text, .fontSize = 16, .fontColor = {178, 224, 255}, .maxWidth = 316, .lineSpace = 4});
    const auto panel = addChild(
        NineSlice::create("#pb_black_rounded.png", {content->width() + 15, content->height() + 30}),
        {.at = Vec2{_expIcon->position().x - IconSize.width / 2, height() - PanelFromTop}, .anchor = Anchor::TopLeft});
    panel->addChild(content, panel->size().center());
    _details = panel;
}

void MainMultiAdditionLayer::removeDetailsLayer() {
    if (_details) _details->removeFromParent();
}
