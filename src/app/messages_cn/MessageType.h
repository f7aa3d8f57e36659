// The registry of all messages by id and by name, for the pump, the tools and the local server. Code that knows which
// message it means uses that message's struct instead.
#pragma once

#include <memory>
#include <span>

#include "app/messages_cn/Declare.h"

class FieldVisitor;

struct MessageType {
    int id;
    std::string_view name;
    // The folder that declares it.
    std::string_view feature;
    MessageChannel channel;
    bool necessary;

    // The message's struct, behind a void pointer.
    void* (*create)();
    void (*destroy)(void* fields);
    void (*visit)(void* fields, FieldVisitor& visitor);
    int64_t& (*orderId)(void* fields);

    bool fromClient() const { return name.starts_with("CG_"); }

    // Null when there is no such message.
    static const MessageType* find(int id);
    static const MessageType* find(std::string_view name);
    // In the order of their ids.
    static std::span<const MessageType> all();
};

// A message whose type is known only at run time. Copies share their fields.
class AnyMessage {
public:
    // Every field zero or empty.
    explicit AnyMessage(const MessageType& type);

    template <class Message, int Id = Message::MessageId>
    AnyMessage(Message message) : AnyMessage(*MessageType::find(Id)) {
        *static_cast<Message*>(fields()) = std::move(message);
    }

    const MessageType& type() const { return *_type; }
    std::string_view name() const { return _type->name; }
    void* fields() { return _fields.get(); }
    const void* fields() const { return _fields.get(); }
    int64_t orderId() const { return _type->orderId(_fields.get()); }
    void setOrderId(int64_t orderId) { _type->orderId(_fields.get()) = orderId; }

    // Null when it is another message.
    template <class Message>
    const Message* as() const {
        return _type->id == Message::MessageId ? static_cast<const Message*>(fields()) : nullptr;
    }

private:
    const MessageType* _type;
    std::shared_ptr<void> _fields;
};
