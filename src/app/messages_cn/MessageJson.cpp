#include "app/messages_cn/MessageJson.h"

namespace MessageJson {
namespace {

// A field whose name is a keyword is declared with an underscore after it.
std::string_view keyOf(std::string_view name) { return name.substr(0, name.size() - name.ends_with('_')); }

class Writer final : public FieldVisitor {
public:
    Writer(Json start, Secrets secrets) : _secrets(secrets) { _open.push_back({nullptr, std::move(start)}); }

    Json take() { return std::move(_open.back().json); }

    void integer(const char* name, int& value, int) override { add(name, value); }
    void number(const char* name, int64_t& value) override { add(name, value); }
    void number(const char* name, float& value) override { add(name, value); }
    void number(const char* name, double& value) override { add(name, value); }

    void text(const char* name, std::string& value, bool secret) override {
        add(name, secret && _secrets == Secrets::Hidden && !value.empty() ? "***" : value);
    }

    size_t beginList(const char* name, size_t size, size_t) override {
        _open.push_back({name, Json::array()});
        return size;
    }

    void beginRecord(const char* name) override { _open.push_back({name, Json::object()}); }

    void end() override {
        Level closed = std::move(_open.back());
        _open.pop_back();
        add(closed.name, std::move(closed.json));
    }

private:
    struct Level {
        const char* name;
        Json json;
    };

    void add(const char* name, Json value) {
        if (name)
            _open.back().json.set(keyOf(name), std::move(value));
        else
            _open.back().json.push(std::move(value));
    }

    std::vector<Level> _open;
    Secrets _secrets;
};

class Reader final : public FieldVisitor {
public:
    explicit Reader(const Json& json) : _open{{&json}} {}

    void integer(const char* name, int& value, int) override { value = next(name).asInt(); }
    void number(const char* name, int64_t& value) override { value = next(name).asLong(); }
    void number(const char* name, float& value) override { value = next(name).asFloat(); }
    void number(const char* name, double& value) override { value = next(name).asDouble(); }
    void text(const char* name, std::string& value, bool) override { value = next(name).asString(); }

    size_t beginList(const char* name, size_t, size_t) override {
        beginRecord(name);
        return _open.back().json->items().size();
    }

    void beginRecord(const char* name) override { _open.push_back({&next(name)}); }
    void end() override { _open.pop_back(); }

private:
    struct Level {
        const Json* json;
        size_t nextItem = 0;
    };

    const Json& next(const char* name) {
        Level& level = _open.back();
        return name ? (*level.json)[keyOf(name)] : (*level.json)[level.nextItem++];
    }

    std::vector<Level> _open;
};

Json writeAfter(Json start, const void* fields, Walk walk, Secrets secrets) {
    Writer writer(std::move(start), secrets);
    walk(const_cast<void*>(fields), writer);
    return writer.take();
}

} // namespace

Json write(const void* fields, Walk walk, Secrets secrets) { return writeAfter(Json::object(), fields, walk, secrets); }

void read(const Json& json, void* fields, Walk walk) {
    Reader reader(json);
    walk(fields, reader);
}

Json dump(const AnyMessage& message, Secrets secrets) {
    const MessageType& type = message.type();
    return writeAfter(Json::object({{"necessary", type.necessary},
                                    {"messageType", type.id},
                                    {"messageName", type.name},
                                    {"orderId", message.orderId()}}),
                      message.fields(), type.visit, secrets);
}

std::optional<AnyMessage> load(std::string_view name, const Json& json) {
    const MessageType* type = MessageType::find(name);
    if (!type) return std::nullopt;
    AnyMessage message(*type);
    read(json, message.fields(), type->visit);
    message.setOrderId(json["orderId"].asLong());
    return message;
}

} // namespace MessageJson
