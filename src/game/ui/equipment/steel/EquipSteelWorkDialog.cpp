#include "game/ui/equipment/steel/EquipSteelWorkDialog.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/onekeyclear/OnekeyclearMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/DialogParts.h"
#include "game/ui/equipment/EquipmentIcon.h"
#include "game/ui/equipment/PropertyRows.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/equipment/steel/SteelOffer.h"
#include "game/ui/equipment/strengthen/EquipPanel.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace {
constexpr Size WorkDialogSize{697, 546};
constexpr float WorkColumnX = 158;
constexpr float WorkColumnTop = 176;
constexpr float WorkColumnScale = 0.88f;
constexpr Size WorkPowerSize{220, 34};
constexpr Vec2 WorkArrowsPlace{0, 130};
constexpr Vec2 SavePlace{157, -169}; // below the properties it saves
constexpr Vec2 AgainPlace{-157, -169};
constexpr Color NewPropColor{254, 204, 32};
constexpr float SteelFlashDelay = 0.1f;
constexpr float SteelSoundDelay = 0.2f;

// Asks whether to save, if a re-roll would replace more properties than the piece has. The cross re-rolls; the back key
// only closes the question.
class SaveTip : public Dialog {
public:
    SaveTip(std::function<void()> onSave, const std::function<void()>& onAgain) {
        InitText("提示", "是否保存3条附加属性");
        const auto closeAnd = [](const std::function<void()>& act) {
            return [act](Dialog& self) {
                self.OnClose();
                act();
            };
        };
        AddAgreeButton("保存", closeAnd(onSave));
        AddClose("#pb_close.png");
        if (auto* cross = dynamic_cast<UIButton*>(_root->childByName("close")))
            cross->registerControlEventHandler([this, again = closeAnd(onAgain)] { again(*this); });
    }
};

std::shared_ptr<Node> workRow(const PropertyRecord& prop, int index, bool isNew) {
    const auto line = EquipDefined::CreateProp(prop, index);
    Node* name = line->childByName("name");
    if (!isNew || !name) return line;
    name->setColor(NewPropColor);
    const auto tag = fit(Sprite::create(i18n::getSpriteName("#equip_ic_2.png")), {40, 18});
    line->addChild(tag, {.at = Vec2{name->boundingBox().right() + 4, line->height() / 2}, .anchor = Anchor::Left});
    return line;
}

// A power of 0 is blank until a re-roll has come.
std::shared_ptr<Node> workPower(int power, bool isUp) {
    const auto bar = Sprite::create("#equip_bar1.png");
    bar->setSize(WorkPowerSize);
    const auto number = EquipDefined::CreatePower(power);
    number->children().back()->setVisible(power != 0);
    bar->addChild(isUp ? row({number, EquipDefined::CreateRiseArrow(0.6f)}, 10) : number, pinTo(*bar, Anchor::Center));
    return bar;
}

void fillColumn(Node& panel, const std::vector<PropertyRecord>& props, size_t newProps,
                const std::shared_ptr<Node>& power) {
    panel.removeAllChildren();
    Nodes rows;
    for (const PropertyRecord& prop : props)
        rows.push_back(workRow(prop, static_cast<int>(rows.size()) + 1, rows.size() + newProps >= props.size()));
    panel.addChild(column(rows), pinTo(panel, Anchor::Top));
    panel.addChild(power, pinTo(panel, Anchor::Bottom));
}
} // namespace

EquipSteelWorkDialog::EquipSteelWorkDialog(std::shared_ptr<EquipData> equip) : _equip(std::move(equip)) {
    InitRoot();
    AddBg("equipRefining", WorkDialogSize);
    AddClose();
    const auto* module = Globe::get<EquipModule>();
    const auto present = _AddColumn(-WorkColumnX);
    fillColumn(*present, _equip->GetAddProps().items(), 0, workPower(module->GetPower(*_equip), false));
    _offered = _AddColumn(WorkColumnX);
    _ShowOffered();
    AddToRoot(EquipPanel::CreateArrows(), {.at = WorkArrowsPlace, .anchor = Anchor::Center});

    _saveButton = AddToRoot(
        ButtonFactory::createNormalGreenLabelButton(SteelOffer::ButtonSize, "saveEquip", [this] { _OnClickSave(); }),
        {.at = SavePlace});
    _offer = AddToRoot(SteelOffer::Create("refineContinue", [this] { _OnClickSteel(); }), {.at = AgainPlace});
    _offer->Update(_equip.get());
    keep(_equip->steel.connect([this] { _OnSteel(); }));
}

// Adds icon, name and heading. Returns the node for what follows below them.
std::shared_ptr<Node> EquipSteelWorkDialog::_AddColumn(float x) {
    const auto icon = EquipmentIcon::Create();
    icon->SetData(_equip, false);
    icon->Disable();
    icon->RemoveGreenUp();
    const auto head = row({icon, EquipDefined::ValueText(i18n::getEquip(_equip->NameId()), 190, 24)}, 12);
    const auto body = Node::create({EquipDefined::PropsWidth, 130});
    const auto title = EquipDefined::CreatePropTitle(ReadyText(i18n::getPropType(EquipDefined::PropTitles::Add)));
    AddToRoot(column({head, title, body}, 4),
              {.at = Vec2{x, WorkColumnTop}, .anchor = Anchor::Top, .scale = WorkColumnScale});
    return body;
}

void EquipSteelWorkDialog::_ShowOffered() {
    const auto* module = Globe::get<EquipModule>();
    const auto& offered = _equip->GetTempSteelProps().items();
    const int power = offered.empty() ? 0 : module->GetSteelPower(*_equip);
    const int gained = std::max(0, static_cast<int>(offered.size()) - _equip->GetAddLength());
    fillColumn(*_offered, offered, static_cast<size_t>(gained), workPower(power, power > module->GetPower(*_equip)));
}

void EquipSteelWorkDialog::_OnSteel() {
    using namespace Actions;
    _ShowOffered();
    const auto flash = _offered->addChild(Sprite::create(), {.at = _offered->size().center(), .z = 1});
    const Animation frames = Animation::numbered("equip_strengthen_eff2_%d.png", 1, 11, DialogParts::EffectFrameTime);
    flash->setOpacity(0);
    flash->runAction(sequence({delay(SteelFlashDelay), fadeIn(0.1f)}));
    flash->runAction(sequence({delay(SteelFlashDelay), Actions::animate(frames), removeSelf()}));
    after(SteelSoundDelay, [] { playEffect("music_cn/effect_levelup_weapon.wav"); });
}

void EquipSteelWorkDialog::_OnClickSteel() {
    if (_equip->GetTempSteelProps().length() <= _equip->GetAddLength()) return _SendSteel();
    const Weak<EquipSteelWorkDialog> work = this;
    const auto onSave = [work] {
        if (work) work->_OnClickSave();
    };
    const auto onAgain = [work] {
        if (work) work->_SendSteel();
    };
    Popup::Enqueue(std::make_shared<SaveTip>(onSave, onAgain));
}

void EquipSteelWorkDialog::_SendSteel() {
    _offer->Send(*_equip, [work = Weak<Dialog>(this)] {
        if (work) work->OnClose();
    });
}

void EquipSteelWorkDialog::_OnClickSave() {
    askServer<GC_ONEKEYCLEAREQUIP_SAVE>(CG_ONEKEYCLEAREQUIP_SAVE{.equipId = _equip->Uuid()}, [] {},
                                        {.control = _saveButton});
}
