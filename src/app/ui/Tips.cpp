#include "app/ui/Tips.h"

#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/RichLabel.h"

namespace {

constexpr std::string_view RedTipName = "redTip";
constexpr int RedTipZ = 999;
constexpr int BubbleZ = 9999;

// How far a bubble of this width moves aside from `x` to stay on the screen.
float shiftOntoScreen(float x, float width) {
    constexpr float Nearest = 10, Margin = 20;
    const float screen = Director::size().width;
    if (x - width / 2 < Nearest) return width / 2 - x + Margin;
    if (x + width / 2 + Nearest > screen) return screen - (x + width / 2) - Margin;
    return 0;
}

class TipBubble : public Node {
public:
    TipBubble(Vec2 pos, const std::string& content, int direction, std::function<void()> closed)
        : _closed(std::move(closed)) {
        using namespace Actions;
        addChild(ButtonFactory::touchFullScreenButton([this] { close(); }));
        onBackKey(*this, [this] { close(); });
        _bubble = addChild(Node::create(), {.scale = 0.f});
        fill(pos, content, direction);
        _bubble->cascadeOpacityThroughout();
        _bubble->runAction(sequence(
            {ease(Ease::BackOut, parallel({scaleTo(0.2, 1), fadeIn(0.2)})), call([this] { _moving = false; })}));
    }

protected:
    void onEnter() override { G_ViewManager::EnableController(false); }
    void onExit() override { G_ViewManager::EnableController(true); }

private:
    void fill(Vec2 pos, const std::string& content, int direction) {
        const auto text = RichLabel::create(
            {.text = content, .fontSize = 18, .fontColor = Colors::Black, .maxWidth = 270, .charSpace = 1});
        const Size panel{text->width() + 50, text->height() + 50};
        const float x = shiftOntoScreen(pos.x, panel.width);
        _bubble->addChild(text, Vec2{x, (53 + text->height() / 2) * direction}, 2);
        _bubble->addChild(NineSlice::create("#main_intro_bg.png", panel),
                          Vec2{x, (50 + text->height() / 2) * direction});
        const auto arrow = _bubble->addChild(Sprite::create("#main_intro_arrow.png"));
        arrow->setFlippedY(direction < 0);
        arrow->setY(direction * (32 - arrow->height() / 2));
    }

    void close() {
        using namespace Actions;
        if (std::exchange(_moving, true)) return;
        _bubble->runAction(sequence({ease(Ease::BackIn, parallel({scaleTo(0.15, 0), fadeOut(0.15)})), call([this] {
                                         removeFromParent();
                                         if (_closed) _closed();
                                     })}));
    }

    std::shared_ptr<Node> _bubble;
    std::function<void()> _closed;
    bool _moving = true;
};

} // namespace

void showRedTip(Node* node, bool enableShow, float widthPos, float heightPos) {
    if (!node) return;
    if (!enableShow) return node->removeChildByName(RedTipName);
    if (node->childByName(RedTipName)) return;
    node->addChild(Sprite::create("#main_ui_new.png"),
                   {.at = node->size().at({widthPos, heightPos}), .z = RedTipZ, .name = RedTipName});
}

void showIntroduction(Vec2 pos, const std::string& content, Node& target, int direction,
                      std::function<void()> callFunc) {
    target.addChild(std::make_shared<TipBubble>(pos, content, direction, std::move(callFunc)), pos, BubbleZ);
}
