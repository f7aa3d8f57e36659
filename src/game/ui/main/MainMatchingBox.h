// Shows that the server is looking for a match, and for how long, until the search ends. The player may walk on
// meanwhile, and cancel. It places itself in a full-screen parent.
#pragma once

#include "engine/Node.h"

class UILanguageLabel;

class MainMatchingBox : public Node {
public:
    static std::shared_ptr<MainMatchingBox> Create() { return std::make_shared<MainMatchingBox>(); }

    MainMatchingBox();

private:
    void _Listen();
    void _MakeRoom();
    void _ShowSeconds();
    void _OnFound();

    std::shared_ptr<UILanguageLabel> _title;
    std::shared_ptr<UILanguageLabel> _time;
    std::shared_ptr<Node> _cancel;
    int _seconds = 0;
};
