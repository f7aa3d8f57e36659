#include "tests/support/SampleMessage.h"

#include "app/messages_cn/FieldVisitor.h"

namespace {

class Filler final : public FieldVisitor {
public:
    explicit Filler(size_t listSize) : _listSize(listSize) {}

    void integer(const char*, int& value, int bytes) override { value = next() * (1 << 8 * (bytes - 1)); }
    void number(const char*, int64_t& value) override { value = next() * 0x0102030405060708; }
    void number(const char*, float& value) override { value = next() + 0.25f; }
    void number(const char*, double& value) override { value = next() + 0.1; }
    void text(const char*, std::string& value, bool) override { value = "文本 " + std::to_string(next()); }
    size_t beginList(const char*, size_t, size_t) override { return _listSize; }

private:
    int next() {
        ++_count;
        return (_count % 100 + 1) * (_count % 2 ? 1 : -1);
    }

    size_t _listSize;
    int _count = 0;
};

} // namespace

AnyMessage sampleMessage(const MessageType& type, size_t listSize) {
    AnyMessage message(type);
    Filler filler(listSize);
    type.visit(message.fields(), filler);
    return message;
}
