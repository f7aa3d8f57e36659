#include "game/esc/ElementFactory.h"

#include <map>

#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/esc/elements/BulletRecords.h"

namespace {

using enum G_ELEMENT_TYPES;

constexpr float ClipBarRise = -8;
constexpr float OverheadTextRise = 55;

struct State {
    State() {
        for (const auto table :
             {ElementFactory::BrawlerRows, ElementFactory::LauncherRows, ElementFactory::BulletRows}) {
            add(table());
        }
    }

    void add(const std::vector<ElementRow>& added) {
        for (const ElementRow& row : added) rows.insert_or_assign({row.type, row.subKind}, row);
    }

    const ElementRow* find(const ElementData& data) const {
        auto row = rows.find({data.Type(), data.SubKind()});
        if (row == rows.end()) row = rows.find({data.Type(), ElementRow::AnyKind});
        return row == rows.end() ? nullptr : &row->second;
    }

    std::map<std::pair<G_ELEMENT_TYPES, std::optional<int>>, ElementRow> rows;
    int counter = 0;
};

State& state() { return Modules::get<State>(); }

bool makesElements(G_ELEMENT_TYPES type) {
    const int id = static_cast<int>(type);
    const bool assigned = id > 0 && id <= static_cast<int>(MainGun) && id != 21 && id != 28 && (id < 43 || id > 49);
    return assigned && type != Locking && type != BuffIcon && type != Box;
}

G_ELEMENT_TYPES listedAs(G_ELEMENT_TYPES type) {
    if (type == Tail) return Warn;
    return type == BulletB ? Bullet : type;
}

// What a bare type stands for; nothing when the type can't do without its record.
std::optional<ElementData> completed(G_ELEMENT_TYPES type) {
    switch (type) {
        case BrawlerInfo:
            return element::BrawlerInfo{};
        case BrawlerMessage:
            return element::BrawlerMessage{};
        case BrawlerHelpArea:
            return element::BrawlerHelpArea{};
        case BrawlerDead:
            return element::BrawlerDead{};
        case SendEffect:
            return element::SendEffect{};
        case Flash:
            return element::Flash{};
        case Touch:
        case BrawlerBattleInfo:
        case BrawlerStateEvent:
        case MonsterCreate:
        case BrawlerSkillRange:
        case BrawlerPropRange:
        case PropsThrow:
        case BrawlerGuideArrow:
        case Expression:
        case GuideIcon:
        case PersonalBarrage:
            return type;
        default:
            return std::nullopt;
    }
}

// The record as the element will read it.
std::optional<ElementData> prepared(ElementData data) {
    if (!data.HasRecord()) return completed(data.Type());
    if (auto* clip = data.Edit<element::Clip>()) clip->pos += ClipBarRise;
    if (auto* reload = data.Edit<element::LoadingBullet>()) reload->pos += OverheadTextRise;
    if (auto* gain = data.Edit<element::EquipProperty>()) gain->pos += OverheadTextRise;
    if (auto* laser = data.Edit<element::Laser>()) laser->speedRad = toRadians(laser->speedRad);
    return data;
}

} // namespace

namespace ElementFactory {

Made CreateElement(const ElementData& data) {
    if (!makesElements(data.Type())) {
        logInfo("ElementFactory.CreateElement(data) fail! type: {}", static_cast<int>(data.Type()));
        return {};
    }
    Made made{.elementC = EntityManager::Make<component::Element>(listedAs(data.Type()))};
    std::optional<ElementData> own = prepared(data);
    if (!own) return made;
    made.elementC->data = std::move(*own);
    if (const ElementRow* row = state().find(made.elementC->data)) {
        made.elementC->zoder = row->zoder;
        made.element = row->create(made.elementC->data);
    } else if (data.Type() == Warn) {
        logError("[ElementFactory] CreateWarn error! id: {}", data.SubKind());
    } else {
        logError("[ElementFactory] no row for type {} of kind {}", static_cast<int>(data.Type()), data.SubKind());
    }
    return made;
}

bool AddElementToSlot(const std::shared_ptr<BaseElement>& element, component::Element& elementC,
                      component::Slot& slotC) {
    if (!element) {
        logInfo("[ElementFactory] AddElementToSlot() fail! (element == nil)");
        return false;
    }
    if (!slotC.root || slotC.root->HasEnded() || !slotC.Declares(elementC.type)) {
        logInfo("[ElementFactory] AddElementToSlot() fail! ({} not defined element type: {})",
                slotC.root ? slotC.root->Key() : "nil", static_cast<int>(elementC.type));
        element->Destroy();
        return false;
    }
    slotC.root->addChild(element, elementC.zoder);
    elementC.slot = &slotC;
    elementC.id = state().counter++;
    element->Attach(elementC);
    if (element->HasEnded()) return false;
    slotC.List(elementC);
    return true;
}

component::Element* AddElementByData(const ElementData& data, component::Slot& slotC) {
    if (data.Stack() == G_ELEMENT_STACKS::STACK) {
        if (BaseElement* shown = G_SlotUtility::GetElement(slotC, data.Type(), data.Id())) {
            shown->OnStack(data);
            return nullptr;
        }
    }
    const Made made = CreateElement(data);
    return made.elementC && AddElementToSlot(made.element, *made.elementC, slotC) ? made.elementC.get() : nullptr;
}

void AddElementArrayByData(const ElementArray& elementArray, component::Slot& slotC) {
    for (const ElementData& data : elementArray) AddElementByData(data, slotC);
}

void AddRows(const std::vector<ElementRow>& rows) { state().add(rows); }

} // namespace ElementFactory
