#include "app/messages_cn/Codec.h"

#include <bit>
#include <cmath>

#include "app/messages_cn/Bytes.h"
#include "app/messages_cn/FieldVisitor.h"
#include "engine/Log.h"

namespace {

constexpr size_t MaxTextBytes = 0xFFFF;
constexpr size_t MaxListSize = 0x7FFF;

class Writer final : public FieldVisitor {
public:
    std::string body;
    bool fits = true;
    // The first field whose number didn't fit and lost its upper bytes.
    std::string_view cutField;

    void integer(const char* name, int& value, int bytes) override {
        // A peer may read the bytes as unsigned.
        const int64_t half = int64_t{1} << (8 * bytes - 1);
        if (cutField.empty() && (value < -half || value >= 2 * half)) cutField = name ? name : _list;
        Bytes::append(body, value, bytes);
    }
    void number(const char*, int64_t& value) override { Bytes::append(body, value, 8); }
    void number(const char*, float& value) override { Bytes::append(body, std::bit_cast<uint32_t>(value), 4); }
    void number(const char*, double& value) override { Bytes::append(body, std::bit_cast<uint64_t>(value), 8); }

    void text(const char*, std::string& value, bool) override {
        fits = fits && value.size() <= MaxTextBytes;
        Bytes::append(body, value.size(), 2);
        body += value;
    }

    size_t beginList(const char* name, size_t size, size_t) override {
        if (name) _list = name;
        fits = fits && size <= MaxListSize;
        Bytes::append(body, size, 2);
        return size;
    }

private:
    std::string_view _list; // begun last; its elements have no names
};

// After the first fault everything reads as zero or empty.
class Reader final : public FieldVisitor {
public:
    explicit Reader(std::string_view body) : _rest(body) {}

    const char* fault() const { return _fault; }

    void integer(const char*, int& value, int bytes) override {
        value = static_cast<int>(Bytes::toSigned(take(bytes)));
    }
    void number(const char*, int64_t& value) override { value = Bytes::toSigned(take(8)); }

    void number(const char*, float& value) override {
        value = std::bit_cast<float>(static_cast<uint32_t>(Bytes::toUnsigned(take(4))));
        if (!std::isfinite(value)) fail("a number is not finite");
    }

    void number(const char*, double& value) override {
        value = std::bit_cast<double>(Bytes::toUnsigned(take(8)));
        if (!std::isfinite(value)) fail("a number is not finite");
    }

    void text(const char*, std::string& value, bool) override { value = take(Bytes::toUnsigned(take(2))); }

    size_t beginList(const char*, size_t, size_t elementBytes) override {
        const int64_t count = Bytes::toSigned(take(2));
        if (count >= 0 && count * elementBytes <= _rest.size()) return count;
        fail("a list's count is impossible");
        return 0;
    }

private:
    std::string_view take(size_t bytes) {
        if (bytes > _rest.size()) {
            fail("the body ends early");
            return {};
        }
        const std::string_view taken(_rest.data(), bytes);
        _rest.remove_prefix(bytes);
        return taken;
    }

    void fail(const char* fault) {
        if (!_fault) _fault = fault;
        _rest = {};
    }

    std::string_view _rest;
    const char* _fault = nullptr;
};

} // namespace

size_t FieldVisitor::wireSize(void (*walk)(FieldVisitor&)) {
    Writer writer;
    walk(writer);
    return writer.body.size();
}

std::optional<WireFrame> Codec::encode(const MessageType& type, const void* fields) {
    // The visitor also serves readers, so its fields aren't const. The writer changes nothing.
    void* const visited = const_cast<void*>(fields);
    Writer writer;
    type.visit(visited, writer);
    if (!writer.fits || writer.body.size() > MaxBodyBytes) {
        logError("[Codec] {} is too long to send", type.name);
        return std::nullopt;
    }
    if (!writer.cutField.empty()) logError("[Codec] {}: {} is too large and was cut", type.name, writer.cutField);
    return WireFrame{type.id, type.orderId(visited), std::move(writer.body)};
}

std::optional<WireFrame> Codec::encode(const AnyMessage& message) { return encode(message.type(), message.fields()); }

std::optional<AnyMessage> Codec::decode(const WireFrame& frame) {
    const MessageType* type = MessageType::find(frame.id);
    if (!type) return std::nullopt;
    AnyMessage message(*type);
    Reader reader(frame.body);
    type->visit(message.fields(), reader);
    if (reader.fault()) {
        logError("[Codec] {} dropped: {}", type->name, reader.fault());
        return std::nullopt;
    }
    message.setOrderId(frame.orderId);
    return message;
}
