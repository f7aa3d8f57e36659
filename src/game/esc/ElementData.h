// The description of one element, as the catalogues, the launcher data and the brawler managers hand it to a slot:
// either a bare type, or one of the records of elements/BrawlerRecords.h and elements/BulletRecords.h.
//     G_SlotUtility::AddElement(G_ELEMENT_TYPES::Touch, slotC);
//     G_SlotUtility::AddElement(element::HpBar{.pos = 120}, slotC);
#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "game/esc/ElementTypes.h"

template <class R>
concept ElementRecord = std::same_as<decltype(R::Type), const G_ELEMENT_TYPES>;

// A value: copies are cheap, and a change to one never reaches another.
class ElementData {
public:
    ElementData(G_ELEMENT_TYPES type = G_ELEMENT_TYPES::None) : _type(type) {}
    template <ElementRecord R>
    ElementData(R record) : _type(R::Type), _record(std::make_shared<Holding<R>>(std::move(record))) {}

    G_ELEMENT_TYPES Type() const { return _type; }
    // What stacking and the look-ups by id compare.
    std::optional<int64_t> Id() const { return _record ? _record->id() : std::nullopt; }
    // Chooses the class within the type; 0 where there is no choice.
    int SubKind() const { return _record ? _record->subKind() : 0; }
    G_ELEMENT_STACKS Stack() const { return _record ? _record->stack() : G_ELEMENT_STACKS::NONE; }
    bool HasRecord() const { return _record != nullptr; }

    // Null when this is not an R.
    template <ElementRecord R>
    const R* As() const {
        return _record && _type == R::Type ? &static_cast<const Holding<R>&>(*_record).record : nullptr;
    }
    // Like `As`, for changes. Don't keep the pointer: ask again for each change.
    template <ElementRecord R>
    R* Edit() {
        const R* record = As<R>();
        if (!record) return nullptr;
        if (_record.use_count() > 1) _record = std::make_shared<Holding<R>>(*record);
        return &static_cast<Holding<R>&>(*_record).record;
    }

private:
    struct Holder {
        virtual ~Holder() = default;
        virtual std::optional<int64_t> id() const = 0;
        virtual int subKind() const = 0;
        virtual G_ELEMENT_STACKS stack() const = 0;
    };

    template <class R>
    struct Holding final : Holder {
        explicit Holding(R value) : record(std::move(value)) {}
        std::optional<int64_t> id() const override {
            if constexpr (requires { record.Id(); })
                return record.Id();
            else if constexpr (requires { record.id; })
                return record.id;
            else
                return std::nullopt;
        }
        int subKind() const override {
            if constexpr (requires { record.SubKind(); })
                return record.SubKind();
            else
                return 0;
        }
        G_ELEMENT_STACKS stack() const override {
            if constexpr (requires { record.stack; })
                return record.stack;
            else
                return G_ELEMENT_STACKS::NONE;
        }
        R record;
    };

    G_ELEMENT_TYPES _type;
    std::shared_ptr<Holder> _record;
};

using ElementArray = std::vector<ElementData>;

// The first R of a list, or null.
template <ElementRecord R>
const R* FindElement(const ElementArray& array) {
    for (const ElementData& data : array) {
        if (const R* record = data.As<R>()) return record;
    }
    return nullptr;
}
