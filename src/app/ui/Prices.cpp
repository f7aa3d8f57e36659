#include "app/ui/Prices.h"

#include "app/ui/Layout.h"
#include "engine/ColorRect.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "varogame/Look.h"
#include "varogame/UILanguageLabel.h"

namespace {

constexpr Outline PriceOutline{Colors::Black, 3};
constexpr Vec2 Lowered{0, -10};

LocalText inYuan(double price) { return {"{1} 元", {ReadyText(price).text}}; }

void addLabel(PriceNode& node, const UILanguageLabel::Params& label, Vec2 at = {}) {
    node.priceLabel = node.addChild(UILanguageLabel::create(label), at);
}

void addIconAndNumber(PriceNode& node, double price, PriceType priceType, const std::string& font, bool showIcon) {
    node.sp = node.addChild(Sprite::create(priceType == PriceType::Gold ? "#main_gold.png" : "#main_gem.png"),
                            {.scale = 0.66f});
    node.sp->setVisible(showIcon);
    node.priceLabel = node.addChild(BitmapLabel::create({.text = ReadyText(price).text, .font = font}));
    if (showIcon) updateTwoNodePos(*node.sp, *node.priceLabel);
}

} // namespace

std::shared_ptr<PriceNode> getPriceNodeBy(double price, PriceType priceType) {
    const auto node = std::make_shared<PriceNode>();
    node->setScale(0.6f);
    if (price == 0) {
        addLabel(*node, {.text = "免费", .size = 45, .color = Color::hex(0xabe657), .outline = PriceOutline}, Lowered);
    } else if (priceType == PriceType::Rmb) {
        addLabel(*node, {.text = inYuan(price), .size = 45, .outline = PriceOutline}, Lowered);
    } else if (priceType == PriceType::UnLock) {
        addLabel(*node, {.text = "解锁", .size = 60, .outline = PriceOutline});
    } else {
        addIconAndNumber(*node, price, priceType, NumberFont, true);
    }
    return node;
}

std::shared_ptr<PriceNode> getOriginPriceNodeBy(double price, PriceType priceType, bool needIcon) {
    const auto node = std::make_shared<PriceNode>();
    node->setScale(0.42f);
    if (priceType == PriceType::Rmb) {
        addLabel(*node, {.text = inYuan(price), .size = 45});
    } else {
        addIconAndNumber(*node, price, priceType, "fonts/white.fnt", needIcon);
    }
    const Label& label = *node->priceLabel;
    const auto strike =
        ColorRect::create(Colors::Red, {label.width() * (priceType == PriceType::Rmb ? 1.1f : 1.3f), 6});
    node->addChild(strike, {.at = label.position(), .anchor = Anchor::Center})->setRotation(10);
    return node;
}
