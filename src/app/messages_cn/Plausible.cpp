#include "app/messages_cn/Plausible.h"

#include <algorithm>
#include <utility>

#include "app/messages_cn/FieldVisitor.h"
#include "engine/Log.h"

namespace {
// `remainTime` counts as an id: an offer may last for weeks, in milliseconds, and the time is only counted down.
bool namesAnId(std::string_view name) {
    constexpr std::string_view Endings[] = {"id", "Id", "ID", "Ids", "key", "Key", "remainTime"};
    return std::ranges::any_of(Endings, [name](std::string_view ending) { return name.ends_with(ending); });
}

class PlausibleFields final : public FieldVisitor {
public:
    bool wereCut = false;

    void integer(const char* name, int& value, int) override {
        if (std::abs(int64_t{value}) > MostPlausible) cut(value, isId(name) ? LastPlausibleId : MostPlausible);
    }
    void number(const char* name, int64_t& value) override {
        if (!isId(name)) cut(value, MostPlausibleLong);
    }
    void number(const char*, float& value) override { cut(value, static_cast<float>(MostPlausible)); }
    void number(const char*, double& value) override { cut(value, static_cast<double>(MostPlausible)); }
    void text(const char*, std::string&, bool) override {}
    size_t beginList(const char* name, size_t size, size_t) override {
        if (name) _list = name;
        return size;
    }

private:
    bool isId(const char* name) const { return namesAnId(name ? name : _list); }

    template <class Number>
    void cut(Number& value, Number most) {
        const Number kept = std::clamp(value, -most, most);
        wereCut |= std::exchange(value, kept) != kept;
    }

    std::string_view _list; // begun last; its elements have no names
};
} // namespace

void keepPlausible(AnyMessage& message) {
    PlausibleFields fields;
    message.type().visit(message.fields(), fields);
    if (fields.wereCut) logError("[NetworkManager] {} had a number beyond all reason", message.name());
}
