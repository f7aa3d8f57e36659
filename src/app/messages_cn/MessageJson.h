// Messages and records as JSON objects keyed by their field names, for dumps, fixtures and the local server's files.
#pragma once

#include <optional>

#include "app/messages_cn/FieldVisitor.h"
#include "app/messages_cn/MessageType.h"
#include "engine/Json.h"

namespace MessageJson {

enum class Secrets { Hidden, Kept };

using Walk = void (*)(void* fields, FieldVisitor& visitor);
Json write(const void* fields, Walk walk, Secrets secrets);
void read(const Json& json, void* fields, Walk walk);

// Any message or record.
template <class Declared>
Json toJson(const Declared& value, Secrets secrets = Secrets::Hidden) {
    return write(&value, FieldVisitor::walk<Declared>, secrets);
}

// A field that is missing or of the wrong type is zero or empty; unknown keys are ignored.
template <class Declared>
Declared fromJson(const Json& json) {
    Declared value;
    read(json, &value, FieldVisitor::walk<Declared>);
    return value;
}

// With `necessary`, `messageType`, `messageName` and `orderId` before the fields.
Json dump(const AnyMessage& message, Secrets secrets = Secrets::Hidden);
// Also reads `orderId`. Returns nothing if no message has that name.
std::optional<AnyMessage> load(std::string_view name, const Json& json);

} // namespace MessageJson
