// The two declarations of the protocol. A line such as
//     RECORD(Reward, (Int, id), (Int, count))
//     MESSAGE(CG_OPEN_BOX_MESSAGE, 101703, Logic, plain, (Int, boxType), (LIST(Reward), rewards))
// makes a plain struct; its codec, JSON form, registry entry and send function all follow from it.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// The link a message is sent on.
enum class MessageChannel { Login = 0, Logic = 0, Chat = 0, Battle = 1 };

// The wire types, each with the type that its fields have in memory. Bytes and Shorts are signed and are cut to their
// width only when sent.
namespace record {
struct Byte {
    using Value = int;
};
struct Short {
    using Value = int;
};
struct Int {
    using Value = int;
};
struct Long {
    using Value = int64_t;
};
struct Float {
    using Value = float;
};
struct Double {
    using Value = double;
};
struct String {
    using Value = std::string;
};
// Moments in the past, counted from the Unix epoch; Longs on the wire. When the clock has been corrected, the local
// server also corrects those that it has stored.
struct Seconds {
    using Value = int64_t;
};
struct Milliseconds {
    using Value = int64_t;
};
// In seconds: the end of a period that began at the `Seconds` field before it.
struct Until {
    using Value = int64_t;
};
// A String that dumps leave out: a key, a token, a phone or identity number.
struct Secret {
    using Value = std::string;
};
template <class Element>
struct List {
    using Value = std::vector<typename Element::Value>;
};

// The two kinds of delivery. The battle link resends only necessary messages.
constexpr bool necessary = true;
constexpr bool plain = false;
} // namespace record

// Every send function calls this. `fields` is the struct of the message with that id.
void sendDeclaredMessage(int id, const void* fields);

#define LIST(element) List<record::element>

#define RECORD(name, ...)        \
    namespace record {           \
    struct name {                \
        using Value = name;      \
        WIRE_FIELDS(__VA_ARGS__) \
    };                           \
    }

// `orderId` grows in the order in which the server sent its messages; it is 0 in a message made locally.
#define MESSAGE(name, id, channel, delivery, ...)                                \
    struct name {                                                                \
        static constexpr std::string_view Name{#name, sizeof #name - 1};         \
        static constexpr int MessageId = id;                                     \
        static constexpr MessageChannel SendTo = MessageChannel::channel;        \
        static constexpr bool Necessary = record::delivery;                      \
        WIRE_FIELDS(__VA_ARGS__)                                                 \
        int64_t orderId = 0;                                                     \
    };                                                                           \
    template <class Message = name>                                              \
    void Send##name(const std::type_identity_t<Message>& message = {}) {         \
        static_assert(Message::Name[0] == 'C', "The server sends this message"); \
        sendDeclaredMessage(id, &message);                                       \
    }                                                                            \
    WIRE_ENLIST(name)

// Only the registry's source file gives this a meaning.
#define WIRE_ENLIST(name)

#define WIRE_FIELDS(...)                                  \
    WIRE_EACH(WIRE_MEMBER, __VA_ARGS__)                   \
    template <class Visitor>                              \
    void visitFields([[maybe_unused]] Visitor& visitor) { \
        WIRE_EACH(WIRE_VISIT, __VA_ARGS__)                \
    }
#define WIRE_MEMBER(type, name) record::type::Value name{};
#define WIRE_VISIT(type, name) visitor.field(static_cast<record::type*>(nullptr), #name, this->name);

// Applies a macro to each of up to 48 fields. Spelled out, because the recursive form rescans every declaration
// dozens of times, in each of the hundreds of files that include one.
// clang-format off
#define WIRE_EACH(m, ...) __VA_OPT__(WIRE_EACH1(m, __VA_ARGS__))
#define WIRE_EACH1(m, f, ...) m f __VA_OPT__(WIRE_EACH2(m, __VA_ARGS__))
#define WIRE_EACH2(m, f, ...) m f __VA_OPT__(WIRE_EACH3(m, __VA_ARGS__))
#define WIRE_EACH3(m, f, ...) m f __VA_OPT__(WIRE_EACH4(m, __VA_ARGS__))
#define WIRE_EACH4(m, f, ...) m f __VA_OPT__(WIRE_EACH5(m, __VA_ARGS__))
#define WIRE_EACH5(m, f, ...) m f __VA_OPT__(WIRE_EACH6(m, __VA_ARGS__))
#define WIRE_EACH6(m, f, ...) m f __VA_OPT__(WIRE_EACH7(m, __VA_ARGS__))
#define WIRE_EACH7(m, f, ...) m f __VA_OPT__(WIRE_EACH8(m, __VA_ARGS__))
#define WIRE_EACH8(m, f, ...) m f __VA_OPT__(WIRE_EACH9(m, __VA_ARGS__))
#define WIRE_EACH9(m, f, ...) m f __VA_OPT__(WIRE_EACH10(m, __VA_ARGS__))
#define WIRE_EACH10(m, f, ...) m f __VA_OPT__(WIRE_EACH11(m, __VA_ARGS__))
#define WIRE_EACH11(m, f, ...) m f __VA_OPT__(WIRE_EACH12(m, __VA_ARGS__))
#define WIRE_EACH12(m, f, ...) m f __VA_OPT__(WIRE_EACH13(m, __VA_ARGS__))
#define WIRE_EACH13(m, f, ...) m f __VA_OPT__(WIRE_EACH14(m, __VA_ARGS__))
#define WIRE_EACH14(m, f, ...) m f __VA_OPT__(WIRE_EACH15(m, __VA_ARGS__))
#define WIRE_EACH15(m, f, ...) m f __VA_OPT__(WIRE_EACH16(m, __VA_ARGS__))
#define WIRE_EACH16(m, f, ...) m f __VA_OPT__(WIRE_EACH17(m, __VA_ARGS__))
#define WIRE_EACH17(m, f, ...) m f __VA_OPT__(WIRE_EACH18(m, __VA_ARGS__))
#define WIRE_EACH18(m, f, ...) m f __VA_OPT__(WIRE_EACH19(m, __VA_ARGS__))
#define WIRE_EACH19(m, f, ...) m f __VA_OPT__(WIRE_EACH20(m, __VA_ARGS__))
#define WIRE_EACH20(m, f, ...) m f __VA_OPT__(WIRE_EACH21(m, __VA_ARGS__))
#define WIRE_EACH21(m, f, ...) m f __VA_OPT__(WIRE_EACH22(m, __VA_ARGS__))
#define WIRE_EACH22(m, f, ...) m f __VA_OPT__(WIRE_EACH23(m, __VA_ARGS__))
#define WIRE_EACH23(m, f, ...) m f __VA_OPT__(WIRE_EACH24(m, __VA_ARGS__))
#define WIRE_EACH24(m, f, ...) m f __VA_OPT__(WIRE_EACH25(m, __VA_ARGS__))
#define WIRE_EACH25(m, f, ...) m f __VA_OPT__(WIRE_EACH26(m, __VA_ARGS__))
#define WIRE_EACH26(m, f, ...) m f __VA_OPT__(WIRE_EACH27(m, __VA_ARGS__))
#define WIRE_EACH27(m, f, ...) m f __VA_OPT__(WIRE_EACH28(m, __VA_ARGS__))
#define WIRE_EACH28(m, f, ...) m f __VA_OPT__(WIRE_EACH29(m, __VA_ARGS__))
#define WIRE_EACH29(m, f, ...) m f __VA_OPT__(WIRE_EACH30(m, __VA_ARGS__))
#define WIRE_EACH30(m, f, ...) m f __VA_OPT__(WIRE_EACH31(m, __VA_ARGS__))
#define WIRE_EACH31(m, f, ...) m f __VA_OPT__(WIRE_EACH32(m, __VA_ARGS__))
#define WIRE_EACH32(m, f, ...) m f __VA_OPT__(WIRE_EACH33(m, __VA_ARGS__))
#define WIRE_EACH33(m, f, ...) m f __VA_OPT__(WIRE_EACH34(m, __VA_ARGS__))
#define WIRE_EACH34(m, f, ...) m f __VA_OPT__(WIRE_EACH35(m, __VA_ARGS__))
#define WIRE_EACH35(m, f, ...) m f __VA_OPT__(WIRE_EACH36(m, __VA_ARGS__))
#define WIRE_EACH36(m, f, ...) m f __VA_OPT__(WIRE_EACH37(m, __VA_ARGS__))
#define WIRE_EACH37(m, f, ...) m f __VA_OPT__(WIRE_EACH38(m, __VA_ARGS__))
#define WIRE_EACH38(m, f, ...) m f __VA_OPT__(WIRE_EACH39(m, __VA_ARGS__))
#define WIRE_EACH39(m, f, ...) m f __VA_OPT__(WIRE_EACH40(m, __VA_ARGS__))
#define WIRE_EACH40(m, f, ...) m f __VA_OPT__(WIRE_EACH41(m, __VA_ARGS__))
#define WIRE_EACH41(m, f, ...) m f __VA_OPT__(WIRE_EACH42(m, __VA_ARGS__))
#define WIRE_EACH42(m, f, ...) m f __VA_OPT__(WIRE_EACH43(m, __VA_ARGS__))
#define WIRE_EACH43(m, f, ...) m f __VA_OPT__(WIRE_EACH44(m, __VA_ARGS__))
#define WIRE_EACH44(m, f, ...) m f __VA_OPT__(WIRE_EACH45(m, __VA_ARGS__))
#define WIRE_EACH45(m, f, ...) m f __VA_OPT__(WIRE_EACH46(m, __VA_ARGS__))
#define WIRE_EACH46(m, f, ...) m f __VA_OPT__(WIRE_EACH47(m, __VA_ARGS__))
#define WIRE_EACH47(m, f, ...) m f __VA_OPT__(WIRE_EACH48(m, __VA_ARGS__))
#define WIRE_EACH48(m, f) m f
// clang-format on
