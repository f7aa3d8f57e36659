// What every full page over the hub has: it covers the map, keeps touches and the hero's steps from it, shows the title
// on a back button and fades the page in. It is the first child of the page's full-screen root; `PageView` adds it by
// itself, other pages with `addChild(PageFrame::create("mail", [this] { removeFromParent(); }))`. What is added to the
// frame instead of the page lies under the back button, which then works whatever keeps touches from the page.
#pragma once

#include "engine/Node.h"

class BackView;
struct LocalText;

class PageFrame : public Node {
public:
    // `close` answers the back button, which is named "back", and the back key.
    static std::shared_ptr<PageFrame> create(const LocalText& title, std::function<void()> close);

    PageFrame(const LocalText& title, std::function<void()> close);

    // What is left of the screen for the page's content: under the title and within the safe area.
    static Rect body();

    void setTitle(const LocalText& title);
    // In the place of the plain ground; the picture covers the screen.
    void setBackdrop(std::string_view picture);
    // Whatever else belongs behind the title and the content.
    Node& ground() const { return *_ground; }

protected:
    void onEnter() override;
    void drawContents(const DrawState& state) override;

private:
    std::shared_ptr<Node> _ground;
    std::shared_ptr<BackView> _bar;
};
