#include "app/messages_cn/MessageType.h"

#include <algorithm>
#include <unordered_map>
#include <utility>

#include "app/messages_cn/FieldVisitor.h"
#include "engine/Find.h"

// Each MESSAGE included below takes the next number, so that no list of them has to be kept by hand.
template <int Number>
struct Enlisted;

constexpr int FirstNumber = __COUNTER__ + 1;

// If two messages have the same id, this is a redefinition, and the compiler names both of them.
template <int MessageId>
struct MessageOfNumber;

#undef WIRE_ENLIST
#define WIRE_ENLIST(name)                             \
    template <>                                       \
    struct Enlisted<__COUNTER__ - FirstNumber> {      \
        using Message = name;                         \
        static constexpr const char* File = __FILE__; \
    };                                                \
    template <>                                       \
    struct MessageOfNumber<name::MessageId> {};

#include "app/messages_cn/activitypay/ActivitypayMessages.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/common/CommonMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/mission/MissionMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/newSign/NewSignMessages.h"
#include "app/messages_cn/onekeyclear/OnekeyclearMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "app/messages_cn/season/SeasonMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/title/TitleMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/messages_cn/userBound/UserBoundMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"

namespace {

constexpr int MessageCount = __COUNTER__ - FirstNumber;

std::string_view folderOf(std::string_view file) {
    file = file.substr(0, file.rfind('/'));
    return file.substr(file.rfind('/') + 1);
}

template <int Number, class Message = typename Enlisted<Number>::Message>
MessageType describe() {
    return {.id = Message::MessageId,
            .name = Message::Name,
            .feature = folderOf(Enlisted<Number>::File),
            .channel = Message::SendTo,
            .necessary = Message::Necessary,
            .create = []() -> void* { return new Message; },
            .destroy = [](void* fields) { delete static_cast<Message*>(fields); },
            .visit = FieldVisitor::walk<Message>,
            .orderId = [](void* fields) -> int64_t& { return static_cast<Message*>(fields)->orderId; }};
}

struct Registry {
    std::vector<MessageType> types;
    std::unordered_map<int, const MessageType*> byId;
    std::unordered_map<std::string_view, const MessageType*> byName;

    template <int... Number>
    explicit Registry(std::integer_sequence<int, Number...>) : types{describe<Number>()...} {
        std::sort(types.begin(), types.end(), [](const auto& a, const auto& b) { return a.id < b.id; });
        for (const MessageType& type : types) {
            byId[type.id] = &type;
            byName[type.name] = &type;
        }
    }
};

// Never freed: modules may still send while the program ends.
const Registry& registry() {
    static const Registry* const registry = new Registry(std::make_integer_sequence<int, MessageCount>());
    return *registry;
}

} // namespace

const MessageType* MessageType::find(int id) { return findIn(registry().byId, id); }

const MessageType* MessageType::find(std::string_view name) { return findIn(registry().byName, name); }

std::span<const MessageType> MessageType::all() { return registry().types; }

AnyMessage::AnyMessage(const MessageType& type) : _type(&type), _fields(type.create(), type.destroy) {}
