// A bare list of what the battle camp's data holds, to be compared with the camp's own screen.
#pragma once

#include "engine/Node.h"

class TestTableView : public Node {
public:
    static std::shared_ptr<TestTableView> Create() { return std::make_shared<TestTableView>(); }

    TestTableView();
};
