#include "tests/roads/Garbler.h"

#include <climits>

#include "app/messages_cn/Codec.h"
#include "app/messages_cn/FieldVisitor.h"
#include "app/utility/UserInfo.h"

using server::Chance;

namespace {

class Garbler final : public FieldVisitor {
public:
    Garbler(Chance& chance, float share) : _chance(chance), _share(share) {}

    void integer(const char*, int& value, int bytes) override {
        if (!strikes()) return;
        const int most = bytes == 4 ? INT_MAX : (1 << (8 * bytes - 1)) - 1;
        const int odd = _chance.pick<int>(
            {0, 0, 1, 1, 2, 3, 7, 8, -1, 100, 10017, 10023, 700021, 6001000, 6001001, INT_MAX, INT_MIN});
        value = isAnySize() ? static_cast<int>(ofAnySize(8 * bytes)) : std::clamp(odd, -most - 1, most);
    }
    void number(const char*, int64_t& value) override {
        if (!strikes()) return;
        const int64_t own = UserInfo::getUserId();
        const auto odd = _chance.pick<int64_t>({own, own, own ^ 3, 0, 1, -1, -2, -3, INT64_MAX, INT64_MIN});
        value = isAnySize() ? ofAnySize(64) : odd;
    }
    void number(const char*, float& value) override {
        if (!strikes()) return;
        const auto odd = _chance.pick<float>({0, 1, -1, 500, 1e-30f, 1e9f, 3e38f, -3e38f});
        value = isAnySize() ? std::ldexp(_chance.real(-1, 1), _chance.between(-10, 127)) : odd;
    }
    void number(const char*, double& value) override {
        if (!strikes()) return;
        const auto odd = _chance.pick<double>({0, 1, -1, 500, 1e-300, 1e9, 1e300, -1e300});
        value = isAnySize() ? std::ldexp(_chance.real(-1, 1), _chance.between(-10, 1022)) : odd;
    }
    void text(const char*, std::string& value, bool) override {
        if (!strikes()) return;
        value = _chance.pick<std::string>({"", "", "", "1", "-1", "{}{0}%s%n", "<b><font size=", "\xff\xc3", "../..",
                                           "1_2:3,4|", "99999999999999999999", std::string(600, 'W')});
    }
    size_t beginList(const char*, size_t size, size_t) override { return strikes() ? _chance.between(0, 3) : size; }

private:
    bool strikes() { return _chance.happens(_share); }
    bool isAnySize() { return _chance.happens(0.5f); }
    int64_t ofAnySize(int bits) {
        const uint64_t any = uint64_t{_chance.next()} << 32 | _chance.next();
        return static_cast<int64_t>(any) >> (64 - _chance.between(2, bits));
    }

    Chance& _chance;
    float _share;
};

} // namespace

AnyMessage garbled(const AnyMessage& message, float share, Chance& chance) {
    AnyMessage copy = Codec::decode(Codec::encode(message).value()).value();
    Garbler garbler(chance, share);
    copy.type().visit(copy.fields(), garbler);
    return copy;
}
