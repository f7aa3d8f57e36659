#include "game/ui/equipment/EquipmentIcon.h"

#include "app/events/InventoryEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/ui/Popup.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/equipment/EquipmentDetailPopup.h"
#include "game/ui/equipment/EquipmentDetailView.h"
#include "game/ui/equipment/PropertyRows.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Plate.h"

namespace {
constexpr float IconPictureSide = 66;
constexpr float HoldTime = 0.25f;
constexpr float HoldSlip = 4; // a touch that moves farther no longer holds
constexpr int TickShade = 102;

// Puts `node` in the place of the former mark; null removes it.
void replaceMark(Node& icon, std::shared_ptr<Node>& mark, std::shared_ptr<Node> node, const Placement& place = {}) {
    if (mark) mark->removeFromParent();
    mark = std::move(node);
    if (mark) icon.addChild(mark, place);
}

std::shared_ptr<Node> localisedMark(std::string_view name) { return Sprite::create(i18n::getSpriteName(name)); }
} // namespace

std::shared_ptr<Node> EquipmentIcon::CreateEmptyPlace(int location, float side) {
    const auto place = NineSlice::create("#equip_bg3.png", {side, side});
    place->addChild(Sprite::create(fmt::format("#equip_pos_{}.png", location)), place->size().center());
    return place;
}

EquipmentIcon::EquipmentIcon() {
    setSize({Side, Side});
    setAnchor(Anchor::Center);
    setCascadeOpacity(true);
    const Vec2 middle = size().center();
    _quality = addChild(PropsIconCache::GetEquipQuality(EquipDefined::QualityTypes::None), middle);
    _quality->setSize(size());
    _selected = addChild(NineSlice::create("#equip_s1.png", {Side + 12, Side + 12}), middle);
    _selected->setVisible(false);
    _picture = addChild(Sprite::create(), middle);

    _button = addChild(ButtonFactory::touchButton(size(), [this] { _OnClick(); }), middle, 10);
    const auto release = [this](const Touch&) { stopAction(_holding); };
    _button->registerBeganEventHandler([this](const Touch&) { _OnBegan(); });
    _button->registerMoveEventHandler([this](const Touch& touch) {
        if (touch.location.distanceTo(touch.start) >= HoldSlip) stopAction(_holding);
    });
    _button->registerEndEventHandler(release);
    _button->registerCancelledEventHandler(release);
}

void EquipmentIcon::SetData(std::shared_ptr<EquipData> data, bool isBind) {
    _links.clear();
    _data = std::move(data);
    PropsIconCache::SetEquipTexture(*_picture, _data->Model());
    _picture->setSize({IconPictureSide, IconPictureSide});
    replaceMark(*this, _stage, EquipDefined::CreateStage(*_data), {.at = Vec2{17, Side - 13}});
    _UpdateLevel();
    _UpdateLock(_data->IsLock());
    _UpdateUsed(_data->IsUsed());
    _UpdateNew(_data->IsNew());
    _selected->setVisible(false);
    _UpdateResolve(false);
    if (isBind) bind();
}

void EquipmentIcon::bind() {
    const auto select = [this](bool selected) { _selected->setVisible(selected); };
    _links.push_back(_data->lock.bind([this](bool locked) { _UpdateLock(locked); }));
    _links.push_back(_data->isNew.bind([this](bool isNew) { _UpdateNew(isNew); }));
    _links.push_back(_data->level.bind([this](int) { _UpdateLevel(); }));
    _links.push_back(_data->used.bind([this](bool used) { _UpdateUsed(used); }));
    _links.push_back(_data->up.bind([this](bool) { _UpdateUp(); }));
    if (_mode == ViewMode::Upgrade) _links.push_back(_data->select2.watch(select));
    if (_mode == ViewMode::Steel) _links.push_back(_data->select4.watch(select));
    if (_mode == ViewMode::Damage)
        _links.push_back(_data->select3.watch([this](bool ticked) { _UpdateResolve(ticked); }));
}

void EquipmentIcon::SetMode(ViewMode type) {
    _mode = type;
    if (showsState()) return;
    replaceMark(*this, _new, nullptr);
    replaceMark(*this, _used, nullptr);
    RemoveGreenUp();
}

void EquipmentIcon::SetTouchParent(Node& list) {
    _button->setTouchParent(&list);
    _button->setEnableScroll(true);
    _button->setSwallowTouches(false);
}

void EquipmentIcon::Disable() { _button->setEnabled(false); }

void EquipmentIcon::RemoveGreenUp() { replaceMark(*this, _up, nullptr); }

// Called for a rise in quality, too.
void EquipmentIcon::_UpdateLevel() {
    replaceMark(*this, _level, EquipDefined::CreateLevel(*_data, 20),
                {.at = Vec2{Side - 5, 3}, .anchor = Anchor::BottomRight});
    PropsIconCache::SetEquipQualityTexture(*_quality, _data->Quality());
    _quality->setSize(size());
}

void EquipmentIcon::_UpdateLock(bool locked) {
    if (locked == (_lock != nullptr)) return;
    replaceMark(*this, _lock, locked ? Sprite::create("#equip_ic_4.png") : nullptr, {.at = Vec2{15, 16}});
}

void EquipmentIcon::_UpdateUsed(bool used) {
    const bool shown = used && showsState();
    if (shown == (_used != nullptr)) return;
    replaceMark(*this, _used, shown ? localisedMark("#equip_ic_1.png") : nullptr,
                {.at = Vec2{Side - 24, Side - 12}, .scale = 0.72f});
    RemoveGreenUp();
}

void EquipmentIcon::_UpdateNew(bool isNew) {
    const bool shown = isNew && showsState();
    if (shown != (_new != nullptr))
        replaceMark(*this, _new, shown ? localisedMark("#equip_ic_2.png") : nullptr,
                    {.at = Vec2{Side - 20, Side - 10}, .scale = 0.7f});
    _UpdateUp();
}

void EquipmentIcon::_UpdateUp() {
    const bool shown = _data->IsUp() && !_data->IsUsed() && !_data->IsNew() && showsState();
    if (shown == (_up != nullptr)) return;
    replaceMark(*this, _up, shown ? EquipDefined::CreateRiseArrow(0.6f) : nullptr, {.at = Vec2{Side - 15, Side - 18}});
}

void EquipmentIcon::_UpdateResolve(bool ticked) {
    if (ticked == (_resolve != nullptr)) return;
    if (!ticked) return replaceMark(*this, _resolve, nullptr);
    const auto shade = plate(size(), Colors::Black.withAlpha(TickShade));
    replaceMark(*this, _resolve, shade, {.at = size().center()});
    const auto tick = _resolve->addChild(Sprite::create("#main_mode_check.png"), {.at = size().center(), .scale = 0.f});
    tick->runAction(Actions::scaleTo(0.1f, 0.8f));
}

void EquipmentIcon::_OnBegan() {
    _isShowDetail = false;
    stopAction(_holding);
    if (opensWhenHeld()) _holding = after(HoldTime, [this] { _ShowDetail(false); });
}

void EquipmentIcon::_OnClick() {
    const auto equip = _data; // the lists may reassign the icon meanwhile
    equip->DisableNew();
    switch (_mode) {
        case ViewMode::See:
            return _ShowOther();
        case ViewMode::Free:
        case ViewMode::Using:
            _ShowDetail(true);
            GuideLayerViewData::getInstance().passStep(GuideLayerViewData::ViewStepID::EquipmentStep3);
            return;
        case ViewMode::Upgrade:
            if (!_isShowDetail) EventManager::dispatchEvent(EquipmentStrengthenSelect{equip.get()});
            return;
        case ViewMode::Steel:
            return EventManager::dispatchEvent(EquipmentSteelSelect{equip.get()});
        case ViewMode::Damage:
            if (!_isShowDetail) Globe::get<EquipModule>()->UpdateResolveSelect(*equip);
            return;
    }
}

void EquipmentIcon::_ShowDetail(bool isOperable) {
    _isShowDetail = true;
    ViewRoute::current().GoTo("EquipmentDetailView", EquipmentDetailArgs{.data = _data,
                                                                         .from = toWorld(size().center()),
                                                                         .isOperable = isOperable,
                                                                         .isCompare = _mode == ViewMode::Free});
}

void EquipmentIcon::_ShowOther() { Popup::Enqueue(EquipmentDetailPopup::Create(_data, position().x)); }
