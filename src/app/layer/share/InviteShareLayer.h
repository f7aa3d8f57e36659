// The page from which players invite their friends: their code, what friends and shared battles bring, and the button
// that shares the link. It covers either lobby; placed at the center of the screen.
//     GetInviteShareInstance().open();
#pragma once

#include "engine/Node.h"

class InviteShareLayer : public Node {
public:
    static std::shared_ptr<InviteShareLayer> create();

    InviteShareLayer();

    void popup();

protected:
    // For the older look, which shares these parts.
    explicit InviteShareLayer(std::string_view background);
    void _AddRows(Vec2 top);
    void _AddInviteButton(Vec2 at);
    // Adds a hint that pulses until the first share.
    void _AddFirstTips(std::shared_ptr<Node> tips, Vec2 at);

    std::shared_ptr<Node> _page; // what the page shows, around its middle

private:
    void _AddCode(Vec2 at);
    void _AddHero(Vec2 at);
    void _AddLight(Vec2 at);
    void _OnClickInvite();
    void _OnShared();

    Weak<Node> _firstTips;
};
