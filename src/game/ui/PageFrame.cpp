#include "game/ui/PageFrame.h"

#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/BackView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

std::shared_ptr<PageFrame> PageFrame::create(const LocalText& title, std::function<void()> close) {
    return std::make_shared<PageFrame>(title, std::move(close));
}

PageFrame::PageFrame(const LocalText& title, std::function<void()> close) {
    addChild(ButtonFactory::touchFullScreenButton());
    _ground = addChild(ColorRect::create(Palette::Midnight.withAlpha(242)));
    _bar = addChild(BackView::create(title, close), 1);
    onBackKey(*this, std::move(close));
    keep(G_ViewManager::HoldController());
}

Rect PageFrame::body() {
    const Rect area = Director::safeArea();
    const float top = std::min(area.top(), Director::size().height - BackView::Height);
    return {area.x, area.y, area.width, top - area.y};
}

void PageFrame::setTitle(const LocalText& title) { _bar->setTitle(title); }

void PageFrame::setBackdrop(std::string_view picture) {
    _ground->addChild(cover(Sprite::create(picture), Director::size()), Director::center());
}

void PageFrame::onEnter() {
    parent()->cascadeOpacityThroughout();
    parent()->setOpacity(0);
    parent()->runAction(Actions::fadeIn(0.15f));
}

// Nodes that are added to the page while it fades in fade in with it.
void PageFrame::drawContents(const DrawState& state) {
    if (parent()->opacity() < 255) parent()->cascadeOpacityThroughout();
    Node::drawContents(state);
}
