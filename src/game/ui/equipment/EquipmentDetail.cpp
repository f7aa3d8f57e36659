#include "game/ui/equipment/EquipmentDetail.h"

#include "app/events/InventoryEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "app/sdk/EventDataStatistics.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "game/ClientConfig.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/ui/ItemTile.h"
#include "game/ui/Popup.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/equipment/EquipmentMainView.h"
#include "game/ui/equipment/EquipmentResolveDialog.h"
#include "game/ui/equipment/PropertyRows.h"
#include "game/ui/equipment/SuitSection.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/main/MainViewModule.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Plate.h"

namespace {
namespace Defined = EquipDefined;

constexpr float HeaderHeight = 150;
constexpr float FrameHeight = 173; // all but the contents
constexpr float ContentHeight = 505;
constexpr float TileSide = 112;
constexpr float HeaderRight = 324;
constexpr float MenuX = EquipmentDetail::FullSize.width + 56;
constexpr float MenuPitch = 80;
constexpr float MenuTop = 66;
constexpr int FirstSlotLevel = 4;

void closeDetails() { ViewRoute::current().Cancel("EquipmentDetailView"); }

const EquipModule& module() { return *Globe::get<EquipModule>(); }

int powerOf(const EquipData& equip) {
    return equip.IsSelf() ? module().GetPower(equip) : module().GetOtherPower(equip);
}

// The sections with the piece's properties. Unlike a preview, they don't list the slots that are still to open.
Nodes createSections(const EquipData& equip) {
    const auto rowsOf = [](const Defined::PropertyList& props) {
        Nodes rows;
        for (const PropertyRecord& prop : props)
            rows.push_back(Defined::CreateProp(prop, static_cast<int>(rows.size()) + 1));
        return rows;
    };
    Nodes sections{Defined::CreateSection(Defined::PropTitles::Base, rowsOf(equip.GetBaseProp()))};
    if (equip.GetAddLength() > 0)
        sections.push_back(Defined::CreateSection(Defined::PropTitles::Add, rowsOf(equip.GetAddProps().items())));
    if (equip.MaxLv() >= FirstSlotLevel) {
        Nodes rows = rowsOf(equip.GetStrengthenProps().items());
        if (rows.empty()) rows.push_back(Sprite::create("#equip_ic_6.png"));
        sections.push_back(Defined::CreateSection(Defined::PropTitles::Strengthen, rows));
    }
    return sections;
}

std::shared_ptr<Node> createNewTag() {
    using namespace Actions;
    const auto tag = Sprite::create(i18n::getSpriteName("#equip_ic_2.png"));
    tag->setScale(0.7f);
    tag->runAction(forever(sequence({delay(2.1f), rotateTo(0.1f, 7), rotateTo(0.1f, -7), rotateTo(0.1f, 7),
                                     rotateTo(0.1f, -7), rotateTo(0.1f, 0), delay(0.9f)})));
    return tag;
}

// A button that waits for the server lets taps through, and a tap beside the panel would close it.
void addTapGuard(Node& menu, Size size, Vec2 place) { menu.addChild(ButtonFactory::touchButton(size), place); }
} // namespace

EquipmentDetail::EquipmentDetail(std::shared_ptr<EquipData> data, const EquipData* compareEquip)
    : _data(std::move(data)) {
    setSize(FullSize);
    setAnchor(Anchor::Center);
    _AddContents(compareEquip);
    _AddHeader(compareEquip);
    if (_data->IsUsed())
        addChild(Sprite::create(i18n::getSpriteName("#equip_ic_5.png")), Vec2{40, FullSize.height - 4});
    _AddMenu();
    _AddLock();
    _Follow();
}

void EquipmentDetail::_AddContents(const EquipData* compareEquip) {
    Nodes parts = createSections(*_data);
    parts.push_back(CreateSuitSection(*_data, CountSuit(*_data, compareEquip)));
    const auto contents = column(parts);
    const float window = std::min(contents->height(), ContentHeight);
    const Size box{FullSize.width, window + FrameHeight};

    const Placement hung{.at = Vec2{box.width / 2, FullSize.height}, .anchor = Anchor::Top};
    addChild(ButtonFactory::touchButton(box), hung);
    addChild(NineSlice::create("#equip_bg3.png", box), hung);
    addChild(plate({box.width - 28, box.height - 28}, Palette::Slate.withAlpha(70)),
             {.at = hung.at.value() - Vec2{0, 14}, .anchor = Anchor::Top});

    const auto list =
        addChild(ScrollView::create({box.width, window}), Vec2{0, FullSize.height - HeaderHeight - window});
    list->setContent(contents);
    list->setTouchEnabled(contents->height() > window);
}

void EquipmentDetail::_AddHeader(const EquipData* compareEquip) {
    const auto header = addChild(Node::create({FullSize.width, HeaderHeight}), Vec2{0, FullSize.height - HeaderHeight});
    const auto tile = createTile(PropsIconCache::GetEquip(_data->Model()), _data->Quality(), TileSide);
    header->addChild(tile, Vec2{20 + TileSide / 2, HeaderHeight / 2});
    if (const auto level = Defined::CreateLevel(*_data, 30))
        tile->addChild(level, {.at = Vec2{TileSide - 8, 4}, .anchor = Anchor::BottomRight});

    const float left = 28 + TileSide;
    const auto bar =
        header->addChild(Sprite::create("#equip_bar1.png"), {.at = Vec2{left, 116}, .anchor = Anchor::Left});
    const auto name = Defined::ValueText(i18n::getEquip(_data->NameId()), 0, 22);
    name->setAdditionalKerning(1);
    name->shrinkToWidth(180);
    bar->addChild(name, {.at = Vec2{8, 15}, .anchor = Anchor::Left});

    float y = 85;
    const auto addRow = [&](std::string_view key, const std::string& value) {
        const auto right = Defined::ValueText(value, 100);
        header->addChild(Defined::NameText(i18n::text(key) + ":", 80),
                         {.at = Vec2{left + 8, y}, .anchor = Anchor::Left});
        header->addChild(right, {.at = Vec2{HeaderRight, y}, .anchor = Anchor::Right});
        y -= 23;
    };
    addRow("Slot", i18n::getEquip(_data->Location() * 1000));
    addRow("Rank", Defined::ConverStage(_data->Stage()));

    const int power = powerOf(*_data);
    const int difference = compareEquip ? power - module().GetPower(*compareEquip) : 0;
    std::shared_ptr<Node> arrow;
    if (difference != 0)
        arrow = fit(Sprite::create(difference > 0 ? "#main_force_up.png" : "#main_force_down.png"), {24, 24});
    header->addChild(fit(Defined::CreatePower(power, arrow), {HeaderRight - left - 8, 30}),
                     {.at = Vec2{left + 8, y - 4}, .anchor = Anchor::Left});
}

void EquipmentDetail::_AddMenu() {
    using Tap = std::function<void(UIButton&)>;
    struct Entry {
        const char* text;
        std::string_view picture;
        float scale;
        float raised;
        Tap onTap;
        bool isNew = false;
    };
    const Entry wear{"Equip", "#equip_btn_4.png", 1, 16, [this](UIButton& button) { _OnClickWear(button); }};
    const Entry strengthen{"Enhance", "#equip_btn_2.png", 0.8f, 16, [this](UIButton&) { _OnClickStrengthen(); }};
    const Entry steel{"Refine", "#equip_btn_6.png", 0.8f, 9, [this](UIButton&) { _OnClickSteel(); }, true};
    const Entry salvage{"Salvage", "#equip_btn_3.png", 0.8f, 9, [this](UIButton&) { _OnClickResolve(); }};

    const bool worn = _data->IsUsed();
    const bool locked = MainViewModule::get().checkUnlockState(MainViewModule::TeammatchTimes, true);
    std::vector<Entry> entries;
    if (!worn) entries.push_back(wear);
    if (!locked) entries.push_back(strengthen);
    if (!locked && _data->CanBeRefined() && !G_ClientConfig::IsBaseAPK()) entries.push_back(steel);
    if (!locked && !worn) entries.push_back(salvage);

    _menu = addChild(Node::create());
    Vec2 place{MenuX, FullSize.height - MenuTop};
    for (const Entry& entry : entries) {
        const auto face = Sprite::create("#equip_btn_bg3.png");
        const Vec2 middle = face->size().center();
        face->addChild(Sprite::create(entry.picture), {.at = middle + Vec2{0, entry.raised}, .scale = entry.scale});
        addTapGuard(*_menu, face->size(), place);
        const auto button =
            _menu->addChild(ButtonFactory::faceButton(face, entry.onTap), {.at = place, .name = entry.text});
        button->addNormalLabel({.text = entry.text, .size = 24, .offset = {0, -22}, .outline = {Colors::Black, 2}});
        if (entry.isNew) button->addChild(createNewTag(), Vec2{84, 64});
        place.y -= MenuPitch;
    }
}

void EquipmentDetail::_AddLock() {
    const Vec2 corner = FullSize.at(Anchor::TopRight) - Vec2{12, 6};
    _lock = ButtonFactory::pictureButton(
        "#equip_lock1.png", [this](UIButton& button) { _data->SendLockState(!_data->IsLock(), {.control = &button}); });
    addTapGuard(*_menu, _lock->size(), corner);
    _menu->addChild(_lock, {.at = corner, .name = "lock"});
    _lock->setNodeScale(0.85f);
    _UpdateLock(_data->IsLock());
}

void EquipmentDetail::_UpdateLock(bool locked) {
    _lock->setSpriteFrame(locked ? "#equip_lock1.png" : "#equip_lock2.png");
}

void EquipmentDetail::_Follow() {
    keep(_data->lock.bind([this](bool locked) { _UpdateLock(locked); }));
    keep(_data->used.bind([](bool) { closeDetails(); }));
    keep(_data->resolve.bind([](bool) { closeDetails(); }));
}

void EquipmentDetail::setPoints(Vec2 start, Vec2 end) {
    setPosition(start);
    _end = end;
}

void EquipmentDetail::PopUp() {
    constexpr float Time = 0.2f;
    setScale(0.5f);
    runAction(Actions::parallel({Actions::moveTo(Time, _end), Actions::scaleTo(Time, 1)}));
}

void EquipmentDetail::HideMenu() { _menu->setVisible(false); }

void EquipmentDetail::_OnClickWear(UIButton& button) {
    _data->SendUse({.control = &button});
    if (GuideLayerViewData::getInstance().passStep(GuideLayerViewData::ViewStepID::EquipmentStep4))
        EventDataStatistics::event("guide_equip");
}

void EquipmentDetail::_OnClickStrengthen() {
    EventManager::dispatchEvent(EquipmentChangeView{EquipmentMainView::ForgeTab, _data.get()});
    closeDetails();
}

// The page has no tab for re-rolls. They are switched off here, and nobody sees the button.
void EquipmentDetail::_OnClickSteel() {
    EventManager::dispatchEvent(EquipmentChangeView{EquipmentMainView::SalvageTab, _data.get()});
    closeDetails();
}

void EquipmentDetail::_OnClickResolve() {
    if (!_data->IsLock()) Popup::Enqueue(EquipmentResolveDialog::Create(_data));
}
