// Named message queues ("Controller", "Load" ...) between the parts of a scene. A message is any struct:
//   keep(MVC::receive<Enable>("Controller", [this](const Enable& message) { OnFMessage_Enable(message); }));
//   MVC::SendMsg("Controller", Enable{.enable = true});
#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <typeindex>

#include "engine/Signal.h"

class MVC {
public:
    // A new scene makes its queues before the old one removes its own, so a queue lives until every maker removed it.
    static void CreateQueue(std::string_view queue);
    static void RemoveQueue(std::string_view queue);
    static bool HasQueue(std::string_view queue);

    // Delivers at once; from inside a receiver of the same queue, right after the current message. Without the queue or
    // a receiver the message is dropped.
    template <class Message>
    static void SendMsg(std::string_view queue, Message message) {
        post(queue, typeid(Message), std::make_shared<Message>(std::move(message)));
    }

    // May be called before the queue is made.
    template <class Message>
    [[nodiscard]] static Connection receive(std::string_view queue, std::function<void(const Message&)> receiver) {
        return listen(queue, typeid(Message), [receiver = std::move(receiver)](const void* message) {
            receiver(*static_cast<const Message*>(message));
        });
    }

private:
    static void post(std::string_view queue, std::type_index type, std::shared_ptr<const void> message);
    static Connection listen(std::string_view queue, std::type_index type, std::function<void(const void*)> receiver);
};
