// The kit's button, placed by its center. It takes the size of the face that one of the `init` calls gives it, and
// passes its color and opacity on to its children. `ButtonFactory` has the ready-made kinds:
//   addChild(ButtonFactory::pictureButton("#main_close.png", [this] { OnClose(); }), corner);
#pragma once

#include "engine/ui/Control.h"
#include "varogame/UILanguageLabel.h"

class UIButton;

// A function that takes the button, or nothing.
class TapHandler {
public:
    TapHandler() = default;
    TapHandler(std::nullptr_t) {}
    TapHandler(std::function<void()> handler);
    template <std::invocable<> Handler>
    TapHandler(Handler handler) : TapHandler(std::function<void()>(std::move(handler))) {}
    template <std::invocable<UIButton&> Handler>
    TapHandler(Handler handler) : _call(std::move(handler)) {}

    // The handler may replace itself meanwhile.
    void operator()(UIButton& button) const;
    explicit operator bool() const { return _call != nullptr; }

private:
    std::function<void(UIButton&)> _call;
};

struct ButtonLabel {
    LocalText text;
    float size = Label::DefaultSize;
    Color color;
    Vec2 offset; // from the button's center
    Outline outline;
};

class UIButton : public Control {
public:
    enum class ActionType { Scale, None };
    using PhaseHandler = std::function<void(const Touch&)>;

    static std::shared_ptr<UIButton> create(TapHandler onTap = {});

    UIButton();

    // --- Faces. A label shrinks to stay inside the face.

    void initSprite(std::string_view picture, Vec2 offset = {});
    void init9Sprite(std::string_view picture, Size size, Rect centre = {});
    void initSpriteLabel(std::string_view picture, const ButtonLabel& label);
    void init9SpriteLabel(std::string_view picture, Size size, const ButtonLabel& label);
    void initLabel(const ButtonLabel& label);
    // The node's box, at its scale, becomes the button's; an empty node makes an invisible button.
    void initNode(std::shared_ptr<Node> face);
    // The second face shows while the button is pressed.
    void initMuchNode(std::shared_ptr<Node> normal, std::shared_ptr<Node> pressed);
    void initMuchSprite(std::string_view normal, std::string_view pressed);
    std::shared_ptr<UILanguageLabel> addNormalLabel(const ButtonLabel& label);
    std::shared_ptr<UILanguageLabel> addSelectLabel(const ButtonLabel& label);

    // Null where the button has none.
    Node* getNormalNode() const { return _normal.get(); }
    Node* getSelectNode() const { return _selected.get(); }
    UILanguageLabel* getLabel() const { return _label.get(); }
    // Changes the picture of a picture face; a nine-slice keeps its size.
    void setSpriteFrame(std::string_view picture);
    // These two act on the label; the text is looked up.
    void setMyString(const LocalText& text);
    void enableOutline(Color color, float width);

    // The touch area; the face stays in its middle.
    void setSize(Size size) override;
    void setButtonSize(float width, float height) { setSize({width, height}); }
    // Scales the face, not the touch area.
    void setNodeScale(float scale);
    // By default the button shrinks a little while pressed.
    void setActionType(ActionType type) { _actionType = type; }
    void enableEffect(bool enabled) { setActionType(enabled ? ActionType::Scale : ActionType::None); }

    // --- Handlers. The end of a touch is told before the tap, wherever it ends.

    void registerControlEventHandler(TapHandler handler) { _onTap = std::move(handler); }
    void registerBeganEventHandler(PhaseHandler handler) { _onBegan = std::move(handler); }
    void registerMoveEventHandler(PhaseHandler handler) { _onMoved = std::move(handler); }
    void registerEndEventHandler(PhaseHandler handler) { _onEnded = std::move(handler); }
    void registerCancelledEventHandler(PhaseHandler handler) { _onCancelled = std::move(handler); }

    // --- Lists. A scroll view takes its drags from the buttons inside it even without these.

    // For a button in a list: any drag, also across the list, gives no tap.
    void setEnableScroll(bool enabled) { _inList = enabled; }
    // The button is touched only within that list's box.
    void setTouchParent(Weak<Node> list) { _touchParent = list; }

protected:
    bool covers(Vec2 world) const override;
    void pressChanged() override;
    void touchDown(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchUp(const Touch& touch, Release release) override;
    void animate(float dt) override;
    void drawContents(const DrawState& state) override;

    virtual void tapped();
    virtual bool showsSecondFace() const { return isPressed(); }
    void showFace();
    // Holds the faces; its origin is the button's center.
    Node& content() const { return *_content; }

private:
    std::shared_ptr<UILanguageLabel> addLabel(Node& parent, Vec2 centre, const ButtonLabel& label);

    std::shared_ptr<Node> _content;
    std::shared_ptr<Node> _normal;
    std::shared_ptr<Node> _selected;
    std::shared_ptr<UILanguageLabel> _label;
    Weak<Node> _touchParent;
    ActionType _actionType = ActionType::Scale;
    float _pressScale = 1;
    bool _inList = false;
    TapHandler _onTap;
    PhaseHandler _onBegan, _onMoved, _onEnded, _onCancelled;
};

// Every button's label is localized.
using UILanguageButton = UIButton;
