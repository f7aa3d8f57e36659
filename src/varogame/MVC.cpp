#include "varogame/MVC.h"

#include <deque>
#include <map>
#include <string>

#include "engine/Modules.h"

namespace {
struct Queue {
    struct Posted {
        std::type_index type;
        std::shared_ptr<const void> message;
    };

    int makers = 0;
    bool delivering = false;
    std::deque<Posted> waiting;
    std::map<std::type_index, Signal<const void*>> receivers;
};

struct State {
    std::map<std::string, std::shared_ptr<Queue>> queues;
};

// Shared, because a receiver may reset the modules.
std::shared_ptr<Queue> queueNamed(std::string_view name) {
    auto& queue = Modules::get<State>().queues[std::string(name)];
    if (!queue) queue = std::make_shared<Queue>();
    return queue;
}
} // namespace

void MVC::CreateQueue(std::string_view queue) { ++queueNamed(queue)->makers; }

void MVC::RemoveQueue(std::string_view name) {
    const auto queue = queueNamed(name);
    if (queue->makers > 0 && --queue->makers == 0) queue->waiting.clear();
}

bool MVC::HasQueue(std::string_view queue) { return queueNamed(queue)->makers > 0; }

void MVC::post(std::string_view name, std::type_index type, std::shared_ptr<const void> message) {
    const auto queue = queueNamed(name);
    if (queue->makers == 0) return;
    queue->waiting.push_back({type, std::move(message)});
    if (queue->delivering) return;

    queue->delivering = true;
    while (!queue->waiting.empty()) {
        const Queue::Posted posted = std::move(queue->waiting.front());
        queue->waiting.pop_front();
        queue->receivers[posted.type].emit(posted.message.get());
    }
    queue->delivering = false;
}

Connection MVC::listen(std::string_view queue, std::type_index type, std::function<void(const void*)> receiver) {
    return queueNamed(queue)->receivers[type].connect(std::move(receiver));
}
