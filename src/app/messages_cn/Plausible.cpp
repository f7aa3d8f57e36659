#include "app/messages_cn/Plausible.h"

#include <algorithm>
#include <utility>

#include "app/messages_cn/FieldVisitor.h"
#include "engine/Log.h"

namespace {
class PlausibleFields final : public FieldVisitor {
public:
    bool wereCut = false;

    void integer(const char*, int& value, int) override {
        const int kept = std::clamp(value, -MostPlausible, MostPlausible);
        wereCut |= std::exchange(value, kept) != kept;
    }
    // These are ids, times and balances, which have room to spare.
    void number(const char*, int64_t&) override {}
    void number(const char*, float&) override {}
    void number(const char*, double&) override {}
    void text(const char*, std::string&, bool) override {}
    size_t beginList(const char*, size_t size, size_t) override { return size; }
};
} // namespace

void keepPlausible(AnyMessage& message) {
    PlausibleFields fields;
    message.type().visit(message.fields(), fields);
    if (fields.wereCut) logError("[NetworkManager] {} had a number beyond all reason", message.name());
}
