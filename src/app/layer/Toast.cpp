#include "app/layer/Toast.h"

#include "app/layer/SceneOrder.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Modules.h"
#include "engine/NineSlice.h"
#include "engine/Scene.h"
#include "game/ui/Popup.h"
#include "varogame/UILanguageLabel.h"

namespace {
constexpr Size PanelSize{650, 70};
constexpr Size LargestText{610, 400};
constexpr float TextMargin = 18;
constexpr float FromTop = 24;
constexpr float OverHero = 165;

struct ToastState {
    Weak<Scene> match;
};

std::shared_ptr<Node> makeToastNode(const LocalText& text) {
    auto label = UILanguageLabel::create({.text = text,
                                          .size = 22,
                                          .align = Align::Center,
                                          .maxSize = {LargestText.width, 0},
                                          .outline = {Colors::Black, 1}});
    if (label->height() > LargestText.height) label->setDimensions(LargestText);
    const Size panel{PanelSize.width, std::max(PanelSize.height, label->height() + 2 * TextMargin)};

    auto node = Node::create();
    node->addChild(NineSlice::create("#ui_layer_info_bg.png", panel))->setOpacity(219);
    node->addChild(label);
    node->setCascadeOpacity(true);
    return node;
}

float usualHeight() {
    const Scene* match = Modules::get<ToastState>().match.get();
    return Director::center().y + (match && match == Director::runningScene() ? OverHero : 0);
}

// A dialog may also open under a toast that is already shown.
void keepClearOfDialogs(Node& toast) {
    const float top = Director::size().height - FromTop - toast.children().front()->height() / 2;
    const auto place = [&toast, top](float) { toast.setY(Popup::IsAnyShown() ? top : usualHeight()); };
    place(0);
    toast.scheduleUpdate(place);
}
} // namespace

void Toast::show(const LocalText& text, float duration, Node* scene) {
    Node* parent = scene ? scene : Director::runningScene();
    if (!parent) return;
    using namespace Actions;
    const auto toast = parent->addChild(
        makeToastNode(text), {.at = Director::center(), .scale = 0, .z = SceneOrder::Notice, .name = NodeName});
    toast->runAction(sequence({ease(Ease::BackOut, scaleTo(0.25f, 1)), delay(duration), fadeOut(0.5f), removeSelf()}));
    keepClearOfDialogs(*toast);
}

void Toast::keepMiddleFree(Scene& match) { Modules::get<ToastState>().match = &match; }

void G_ToastShow(const LocalText& text, float duration, Node* scene) { Toast::show(text, duration, scene); }
