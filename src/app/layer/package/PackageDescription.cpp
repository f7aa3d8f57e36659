#include "app/layer/package/PackageDescription.h"

#include "app/dialog/WeaponTrialDialog.h"
#include "app/i18n/i18n.h"
#include "app/layer/package/PackageItem.h"
#include "app/layer/weapon/data/WeaponManager.h"
#include "app/manager/DialogManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/ui/ItemIcons.h"
#include "app/utility/AskServer.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"
#include "varogame/UIButton.h"

namespace {
constexpr Size ActionSize{125, 70};
constexpr float ActionGap = 13;
constexpr float NameRoom = 156;
constexpr Size DescriptionRoom{250, 140};
constexpr TextStyle ActionText{26, Colors::Black, 0};

std::shared_ptr<UIButton> actionButton(std::string_view picture, const char* text) {
    const auto button = UIButton::create();
    button->init9SpriteLabel(picture, ActionSize, {.text = text, .size = ActionText.size, .color = ActionText.color});
    button->setName(text);
    return button;
}
} // namespace

PackageDescription::PackageDescription(Size size) {
    setSize(size);
    setAnchor(Anchor::Center);
    addChild(NineSlice::create("#main_panel.png", size), size.center());
    _hint = addChild(paragraph("BagHint", Style::Body.in(Palette::Silver), {size.width - 100, 0}, Align::Center),
                     size.center());
    _content = addChild(Node::create(size));
    addTexts();
    addPrice();
    addButtons();
    const auto& selected = PackageDataManager::getInstance().selectItemData.selectData;
    keep(selected.bind([this](const PackageDataManager::Entry& entry) { updateUIByData(entry); }));
    _content->setVisible(false);
}

void PackageDescription::addTexts() {
    const float middle = width() / 2;
    const auto tile = _content->addChild(Sprite::create("#ui_item_bg.png"), Vec2{middle, height() - 100});
    _icon = tile->addChild(Sprite::create(), {.at = tile->size().center(), .scale = PackageItem::IconScale});
    _name = _content->addChild(label("", Style::Heading.in(Palette::Gold), NameRoom),
                               {.at = Vec2{middle, height() - 196}, .anchor = Anchor::Center});
    _count = _content->addChild(label("", Style::Note, width() - 40),
                                {.at = Vec2{middle, height() - 230}, .anchor = Anchor::Center, .name = "count"});
    _description = _content->addChild(paragraph("", Style::Note.in(Colors::White), DescriptionRoom, Align::Center),
                                      {.at = Vec2{middle, height() - 256}, .anchor = Anchor::Top});
}

void PackageDescription::addPrice() { _priceLine = _content->addChild(Node::create(), Vec2{width() / 2, 130}); }

void PackageDescription::addButtons() {
    _use = actionButton("#pb_btn_03.png", "use");
    _sell = actionButton("#pb_btn_05.png", "sell");
    _details = actionButton("#pb_btn_01.png", "details");
    _use->registerControlEventHandler([this] { useSelector(); });
    _sell->registerControlEventHandler([this] { sellSelector(); });
    _details->registerControlEventHandler([this] { detailsSelector(); });
    // Each button keeps its place, so that no other one appears under the finger after the last item of a kind.
    const auto buttons = row({_details, _sell, _use}, ActionGap);
    _content->addChild(fit(buttons, {width() - 30, ActionSize.height}),
                       {.at = Vec2{width() / 2, 62}, .anchor = Anchor::Center});
}

void PackageDescription::updateUIByData(const PackageDataManager::Entry& entry) {
    _countLink.disconnect();
    _content->setVisible(entry != nullptr);
    _hint->setVisible(!entry);
    if (!entry) return;
    _itemId = entry->id.get();
    updateIconSpriteById(*_icon, _itemId);
    _name->setMyString(entry->name.get());
    _description->setMyString(entry->description.get());
    showPrice(*entry);
    showButtons(*entry);
    _countLink = entry->count.watch([this](int count) { updateUICountByData(count); });
}

void PackageDescription::updateUICountByData(int count) {
    _count->setMyString(fmt::format("{}: {}", i18n::text("has_count"), count));
}

void PackageDescription::showPrice(const PackageItemData& item) {
    _priceLine->removeAllChildren();
    const auto line =
        item.canSell() ? row({label(ReadyText(i18n::text("sell_label") + ": "), Style::Body),
                              fit(Sprite::create("#pb_gold.png"), {34, 34}), label(item.sellPrice.get(), Style::Body)},
                             6)
                       : row({label("can_not_sold", Style::Body.in(Palette::Steel))});
    line->setAnchor(Anchor::Center);
    _priceLine->addChild(fit(line, {width() - 40, 40}));
}

void PackageDescription::showButtons(const PackageItemData& item) {
    _details->setVisible(item.hasContents());
    _sell->setVisible(item.canSell());
    _use->setVisible(item.canUse());
    for (const auto& button : {_details, _sell, _use}) button->setSubject(_itemId);
}

void PackageDescription::useSelector() {
    const auto send = [id = _itemId, button = Weak<Control>(_use.get())] { PackageDataManager::useItem(id, button); };
    const std::optional<int> weapon = getWeaponIdByWeaponTrialId(_itemId);
    if (!weapon) return send();
    const auto [isRunning, name] = WeaponManager::isExperience(*weapon);
    if (!isRunning) return send();
    DialogManager::openDialog<WeaponTrialDialog>(
        {.content = i18n::text("trial_again_tips", {name}), .sureCallback = [send](BaseDialog&) { send(); }});
}

void PackageDescription::sellSelector() { PackageDataManager::sellItem(_itemId, _sell.get()); }

// The page shows the reply.
void PackageDescription::detailsSelector() {
    askServer<GC_BOX_DETAIL>(CG_GET_BOX_DETAIL{_itemId}, [] {}, {.control = _details.get()});
}
