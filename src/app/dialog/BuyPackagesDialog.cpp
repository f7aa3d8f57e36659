#include "app/dialog/BuyPackagesDialog.h"

#include "app/dialog/BuyRules.h"
#include "app/i18n/i18n.h"
#include "app/layer/main/sales/SalesPackagesModule.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "varogame/DialogFrame.h"
#include "varogame/RichLabel.h"

namespace {
// Items without a name aren't listed.
std::string ownedNames(const SalesPackages& package) {
    std::string names;
    for (const SalesPackagesDefine::ItemInfo* item : package.checkOwnItems()) {
        const std::string name = SalesPackagesDefine::nameOf(*item);
        if (!name.empty()) names += (names.empty() ? "" : i18n::text("、")) + name;
    }
    return names;
}

std::string question(const SalesPackages& package) {
    return fmt::format("<div>{}</div><div fontcolor=#953822>\n{}</div><div>\n{}</div>", i18n::text("已拥有:"),
                       RichLabel::escape(ownedNames(package)), i18n::text("是否继续购买礼包？"));
}
} // namespace

BuyPackagesDialog::BuyPackagesDialog(const Data& package) {
    addPanel({530, 160}, {0, 25}, DialogFrame::Panel);
    const auto text =
        RichLabel::create({.text = question(*package), .fontSize = 30, .fontColor = Colors::Black, .maxWidth = 500});
    scaleToFit(*text, {500, 144});
    _bg->addChild(text, {.at = Vec2{46, _bgSize.height - 96}, .anchor = Anchor::TopLeft, .name = "question"});
    addPanel({143, 32}, {0, 104 - _cy}, DialogFrame::Panel);
    _bg->addChild(BuyParts::price("#pb_gem.png", 0.5f, package->getPrice(), 20),
                  {.at = Vec2{_cx, 104}, .anchor = Anchor::Center});
    addBuyBtn(200, {0, 48 - _cy},
              {.currency = ItemType::GEM, .price = package->getPrice(), .buy = [package] { package->buy(); }});
}
