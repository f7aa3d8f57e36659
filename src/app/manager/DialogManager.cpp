#include "app/manager/DialogManager.h"

#include <vector>

#include "app/layer/SceneOrder.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Scene.h"
#include "game/ui/Popup.h"

namespace {
struct Entry {
    std::string name;
    Weak<Node> dialog;
};

struct State {
    std::vector<Entry> stack;
    Signal<const std::string&> removed;
};

// First drops the dialogs that were removed in another way, for example with their scene.
std::vector<Entry>& openDialogs() {
    auto& stack = Modules::get<State>().stack;
    std::erase_if(stack, [](const Entry& entry) { return !entry.dialog || !entry.dialog->parent(); });
    return stack;
}
} // namespace

Node* DialogManager::pushDialog(std::shared_ptr<Node> dialog, Node* parent, bool isHide, bool mustBeAnswered) {
    const std::string name = className(typeid(*dialog));
    if (!Director::runningScene()) {
        logError("[DialogManager] no scene to show {} on", name);
        return nullptr;
    }
    auto& stack = openDialogs();
    if (isHide && !stack.empty()) stack.back().dialog->setVisible(false);
    if (mustBeAnswered) {
        Director::runningScene()->addChild(dialog, {.z = SceneOrder::Answer, .name = name});
    } else if (parent && !dynamic_cast<Scene*>(parent)) {
        parent->addChild(dialog, {.z = SceneOrder::Dialog, .name = name});
    } else {
        Popup::Add(dialog, name);
    }
    // A dialog may close itself as it enters.
    if (!dialog->parent()) return nullptr;
    openDialogs().push_back({name, dialog});
    return dialog.get();
}

void DialogManager::showDialog(std::shared_ptr<Node> dialog) {
    if (!toTop(className(typeid(*dialog)))) pushDialog(std::move(dialog), nullptr, false);
}

Node* DialogManager::toTop(std::string_view dialogName) {
    auto& stack = openDialogs();
    const auto found = std::find_if(stack.begin(), stack.end(), [&](const Entry& e) { return e.name == dialogName; });
    if (found == stack.end()) return nullptr;
    std::rotate(found, found + 1, stack.end());
    return stack.back().dialog.get();
}

void DialogManager::closeDialog(Node* dialog) {
    if (!dialog) return;
    const std::string name = className(typeid(*dialog));
    if (toTop(name)) openDialogs().pop_back();
    sendRemoveEvent(name);
    dialog->removeFromParent();
    if (auto& stack = openDialogs(); !stack.empty()) stack.back().dialog->setVisible(true);
}

void DialogManager::closeAllDialog() {
    for (const Entry& entry : std::exchange(openDialogs(), {})) {
        if (entry.dialog) entry.dialog->removeFromParent();
    }
}

void DialogManager::closeDialogByName(std::string_view dialogName) {
    if (Node* dialog = toTop(dialogName)) {
        openDialogs().pop_back();
        dialog->removeFromParent();
    }
}

Connection DialogManager::addRemoveListener(std::function<void(const std::string&)> removeDialogCallBack) {
    return Modules::get<State>().removed.connect(std::move(removeDialogCallBack));
}

void DialogManager::sendRemoveEvent(const std::string& dialogName) { Modules::get<State>().removed.emit(dialogName); }
