// The frame of every full page over the hub: it covers the map, stops touches and the hero's movement there, shows the
// title on a back button and fades the page in. It is the first child of the page's full-screen root; `PageView` adds
// it by itself, other pages with `addChild(PageFrame::create("mail", [this] { removeFromParent(); }))`. Anything that
// blocks touches on the page, but must leave the back button working, is added to the frame instead of the page.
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
    // Replaces the plain ground with a picture that covers the screen.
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
