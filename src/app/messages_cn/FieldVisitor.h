// The one walk over a message's or record's fields, in wire order. The codec and the JSON forms derive from it, so
// each declaration is compiled once, whatever is done with it.
#pragma once

#include "app/messages_cn/Declare.h"

class FieldVisitor {
public:
    // `name` is null for an element of a list.
    virtual void integer(const char* name, int& value, int bytes) = 0;
    virtual void number(const char* name, int64_t& value) = 0;
    virtual void number(const char* name, float& value) = 0;
    virtual void number(const char* name, double& value) = 0;
    virtual void text(const char* name, std::string& value, bool secret) = 0;
    // Returns how many elements the list is to have. Each takes at least `elementBytes` on the wire.
    virtual size_t beginList(const char* name, size_t size, size_t elementBytes) = 0;
    virtual void beginRecord(const char*) {}
    // `second` is the length of a second in the unit of the value.
    virtual void moment(const char* name, int64_t& value, [[maybe_unused]] int second) { number(name, value); }
    virtual void until(const char* name, int64_t& value) { number(name, value); }
    // Closes the list or record begun last.
    virtual void end() {}

    // The declarations call these.
    void field(record::Byte*, const char* name, int& value) { integer(name, value, 1); }
    void field(record::Short*, const char* name, int& value) { integer(name, value, 2); }
    void field(record::Int*, const char* name, int& value) { integer(name, value, 4); }
    void field(record::Long*, const char* name, int64_t& value) { number(name, value); }
    void field(record::Seconds*, const char* name, int64_t& value) { moment(name, value, 1); }
    void field(record::Milliseconds*, const char* name, int64_t& value) { moment(name, value, 1000); }
    void field(record::Until*, const char* name, int64_t& value) { until(name, value); }
    void field(record::Float*, const char* name, float& value) { number(name, value); }
    void field(record::Double*, const char* name, double& value) { number(name, value); }
    void field(record::String*, const char* name, std::string& value) { text(name, value, false); }
    void field(record::Secret*, const char* name, std::string& value) { text(name, value, true); }

    template <class Record>
    void field(Record*, const char* name, Record& value) {
        beginRecord(name);
        value.visitFields(*this);
        end();
    }

    template <class Element>
    void field(record::List<Element>*, const char* name, std::vector<typename Element::Value>& list) {
        static const size_t elementBytes = wireSize([](FieldVisitor& visitor) {
            typename Element::Value blank{};
            visitor.field(static_cast<Element*>(nullptr), nullptr, blank);
        });
        const size_t size = beginList(name, list.size(), elementBytes);
        if (size != list.size()) list = std::vector<typename Element::Value>(size);
        for (auto& element : list) field(static_cast<Element*>(nullptr), nullptr, element);
        end();
    }

    // For `MessageType::visit` and the like.
    template <class Declared>
    static void walk(void* fields, FieldVisitor& visitor) {
        static_cast<Declared*>(fields)->visitFields(visitor);
    }

protected:
    ~FieldVisitor() = default;

private:
    static size_t wireSize(void (*walk)(FieldVisitor&));
};
