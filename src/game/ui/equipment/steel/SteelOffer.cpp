#include "game/ui/equipment/steel/SteelOffer.h"

#include "app/layer/Toast.h"
#include "app/messages_cn/onekeyclear/OnekeyclearMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/CheckBox.h"
#include "game/ClientConfig.h"
#include "game/tables/Prices.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/dialog/BlueDialog.h"
#include "game/ui/equipment/data/EquipData.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr int KeptProps = 3;
constexpr float SteelLabelWidth = 165;
constexpr float KeepWidth = 236;
constexpr Vec2 KeepLinePlace{0, 62};

void offerGems(const std::function<void()>& onRecharge) {
    if (G_ClientConfig::IsBaseAPK()) return Toast::show("Insufficientgems");
    const auto dialog = BlueDialog::Create();
    dialog->setAgreeCallFunc([onRecharge](Dialog& self) {
        self.OnClose();
        if (onRecharge) onRecharge();
        ViewRoute::current().GoTo("PayView");
    });
    Popup::Enqueue(dialog);
}
} // namespace

std::shared_ptr<SteelOffer> SteelOffer::Create(const LocalText& words, std::function<void()> onTap) {
    return std::make_shared<SteelOffer>(words, std::move(onTap));
}

SteelOffer::SteelOffer(const LocalText& words, std::function<void()> onTap) : _words(words.resolve()) {
    _keepBox = CheckBox::create(
        {.box = "#privacy_bg.png", .tick = "#privacy_cross.png", .selected = true, .onChanged = [this](bool) {
             showPrice();
         }});
    _keepLine =
        addChild(row({_keepBox, label("2钻石保留当前附加属性条数", Style::Note.in(Colors::White), KeepWidth)}, 8),
                 {.at = KeepLinePlace, .anchor = Anchor::Center, .name = "keep"});

    const auto face = NineSlice::create("#pb_btn_03.png", ButtonSize);
    face->addChild(fit(Sprite::create("#main_gem.png"), {44, 44}), pinTo(*face, Anchor::Left, {26, 3}));
    _label = face->addChild(label("", Style::Body, SteelLabelWidth), {.at = Vec2{162, ButtonSize.height / 2 + 3}});
    _button = addChild(ButtonFactory::faceButton(face, std::move(onTap)), {.name = "steel"});
    showPrice();
}

void SteelOffer::Update(const EquipData* equip) {
    setVisible(equip != nullptr);
    _keepLine->setVisible(equip && equip->GetAddLength() >= KeptProps);
    showPrice();
}

bool SteelOffer::IsKeepOffered() const { return _keepLine->isVisible(); }
bool SteelOffer::IsKept() const { return IsKeepOffered() && _keepBox->isSelected(); }

void SteelOffer::Keep() {
    _keepBox->setSelected(true);
    showPrice();
}

int SteelOffer::price() const { return IsKept() ? Prices::KeepingReroll : Prices::Reroll; }
void SteelOffer::showPrice() { _label->setMyString(fmt::format("x{} {}", price(), _words)); }

bool SteelOffer::Send(const EquipData& equip, std::function<void()> onRecharge) {
    if (UserInfo::getUserGem() < price()) {
        offerGems(onRecharge);
        return false;
    }
    // The module applies the reply.
    return askServer<GC_ONEKEYCLEAREQUIP_INFO>(CG_ONEKEYCLEAREQUIP_INFO{.equipId = equip.Uuid(), .holddata = IsKept()},
                                               [] {}, {.control = _button});
}
