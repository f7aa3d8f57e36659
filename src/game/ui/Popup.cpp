#include "game/ui/Popup.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/SceneOrder.h"
#include "app/manager/EventManager.h"
#include "app/utility/ClassName.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Scene.h"
#include "game/ui/dialog/Dialog.h"
#include "varogame/Globe.h"

namespace {
struct Insisted {
    std::function<std::shared_ptr<Dialog>()> create;
    Weak<Dialog> shown;
};

Insisted& insisted() { return Modules::get<Insisted>(); }

// A queue that was removed from its scene lingers to the end of the frame, but is of no use any more.
Popup* currentQueue() { return Weak<Popup>(Globe::get<Popup>()).get(); }

Popup* queueOfScene() {
    Popup* queue = currentQueue();
    if (queue || !Director::runningScene()) return queue;
    return Director::runningScene()->addChild(Popup::Create()).get();
}

void logPassing(const Dialog& dialog) {
    logInfo("[Popup] dialogName: {}/{}", className(typeid(dialog)), dialog.Name());
}
} // namespace

std::shared_ptr<Popup> Popup::Create() {
    auto popup = std::make_shared<Popup>();
    popup->setName("Popup");
    popup->setZ(SceneOrder::Dialog);
    Globe::lend(popup);
    if (insisted().create) popup->after(0, _ShowInsisted);
    return popup;
}

void Popup::Enqueue(std::shared_ptr<Dialog> dialog) {
    Popup* queue = queueOfScene();
    if (!queue) return logError("[Popup] no scene to show {} on", dialog->Name());
    queue->_Open(dialog, queue->_TopLevel(), 0);
}

void Popup::_Open(const std::shared_ptr<Dialog>& dialog, Node& parent, int z) {
    _array.emplace_back(dialog);
    parent.addChild(dialog, {.z = z, .name = dialog->Name()});
    dialog->PopUp();
}

void Popup::Insist(std::function<std::shared_ptr<Dialog>()> create) {
    insisted().create = std::move(create);
    _ShowInsisted();
}

void Popup::_ShowInsisted() {
    Popup* queue = queueOfScene();
    if (!queue || !queue->parent() || !insisted().create) return;
    if (insisted().shown && insisted().shown->parent() == queue->parent()) return;
    const auto dialog = insisted().create();
    insisted().shown = dialog;
    queue->_Open(dialog, *queue->parent(), SceneOrder::Answer);
}

void Popup::Pop(Dialog* dialog) {
    const Weak<Dialog> leaving = dialog;
    if (!_IsOpen(leaving)) return;
    const Weak<Popup> queue = currentQueue();
    EventManager::dispatchEvent(CloseDialog{.count = Count() - 1, .key = dialog->Name()});
    if (queue) std::erase_if(queue->_array, [&](const Weak<Dialog>& open) { return !open || open == dialog; });
}

void Popup::PopByName(std::string_view name) {
    logInfo("[Popup] PopByName{}", name);
    for (const auto& dialog : _NewestFirst()) {
        if (!_IsOpen(dialog)) continue;
        logPassing(*dialog);
        if (dialog->Name() == name) dialog->OnClose();
    }
}

void Popup::PopAll() {
    logInfo("[Popup] Popup:PopAll() l: {}", Count());
    for (const auto& dialog : _NewestFirst()) {
        if (!_IsOpen(dialog) || dialog == insisted().shown.get()) continue;
        logInfo("[Popup] dialog:OnClose()");
        dialog->OnClose();
    }
}

Dialog* Popup::GetDialogByName(std::string_view name) {
    logInfo("[Popup] GetDialogByName{}", name);
    for (const auto& dialog : _NewestFirst()) {
        logPassing(*dialog);
        if (dialog->Name() == name) return dialog.get();
    }
    return nullptr;
}

int Popup::Count() { return static_cast<int>(_NewestFirst().size()); }

std::vector<Weak<Dialog>> Popup::_NewestFirst() {
    Popup* queue = currentQueue();
    if (!queue) return {};
    std::erase_if(queue->_array, [](const Weak<Dialog>& dialog) { return !dialog || !dialog->parent(); });
    return {queue->_array.rbegin(), queue->_array.rend()};
}

bool Popup::_IsOpen(const Weak<Dialog>& dialog) {
    const auto open = _NewestFirst();
    return dialog && std::find(open.begin(), open.end(), dialog.get()) != open.end();
}

bool Popup::Add(std::shared_ptr<Node> dialog, std::string_view name) {
    Popup* queue = queueOfScene();
    if (queue) queue->_TopLevel().addChild(std::move(dialog), {.z = 0, .name = name});
    return queue;
}

Node& Popup::_TopLevel() {
    const bool isCovered = children().empty() || !children().back()->isVisible();
    return isCovered ? *addChild(Node::create()) : *children().back();
}

void Popup::Cover(Node& page) {
    const Popup* queue = currentQueue();
    if (!queue) return;
    for (const auto& level : queue->children()) {
        if (level->children().empty() || !level->isVisible()) continue;
        level->setVisible(false);
        page.whenExited([level = Weak<Node>(level)] {
            if (level) level->setVisible(true);
        });
    }
}

bool Popup::IsAnyShown() {
    const Popup* queue = currentQueue();
    return queue && std::ranges::any_of(queue->children(), [](const std::shared_ptr<Node>& level) {
               return level->isVisible() && !level->children().empty();
           });
}
