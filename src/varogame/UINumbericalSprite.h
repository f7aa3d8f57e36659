// A number made of one sprite frame for each digit: with the prefix "vip_", 12 is "vip_1.png" and "vip_2.png".
// Placed by its center.
#pragma once

#include "engine/Node.h"

class UINumbericalSprite : public Node {
public:
    static std::shared_ptr<UINumbericalSprite> create(std::string prefix, int64_t number = 0);

    UINumbericalSprite(std::string prefix, int64_t number);

    // Numbers below 0 show as 0, since there are no pictures of signs.
    void setNumber(int64_t number);
    int64_t getNumber() const { return _number; }
    std::string shownText() const override { return std::to_string(_number); }

private:
    std::string _prefix;
    int64_t _number = 0;
};
