// The card that explains a battle's item: its name, its picture and what it does. The panel's center is 152.5 to the
// left of the card's position, as the waiting area's boards need it.
#pragma once

#include "engine/Node.h"

class PropGuideDescribe : public Node {
public:
    static std::shared_ptr<PropGuideDescribe> create(int id) { return std::make_shared<PropGuideDescribe>(id); }
    explicit PropGuideDescribe(int id);

    int getId() const { return _id; }
    Size getSize() const { return _size; }

private:
    int _id;
    Size _size;
};
