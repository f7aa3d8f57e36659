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

void showInsisted() {
    if (!insisted().create || (insisted().shown && insisted().shown->parent() == currentQueue())) return;
    const auto dialog = insisted().create();
    insisted().shown = dialog;
    Popup::Enqueue(dialog);
}

void logPassing(const Dialog& dialog) {
    logInfo("[Popup] dialogName: {}/{}", className(typeid(dialog)), dialog.Name());
}
} // namespace

std::shared_ptr<Popup> Popup::Create() {
    auto popup = std::make_shared<Popup>();
    popup->setName("Popup");
    Globe::lend(popup);
    if (insisted().create) popup->after(0, showInsisted);
    return popup;
}

void Popup::Enqueue(std::shared_ptr<Dialog> dialog) {
    Popup* queue = currentQueue();
    if (!queue && Director::runningScene()) {
        queue = Director::runningScene()->addChild(Create(), SceneOrder::Dialog).get();
    }
    if (!queue) {
        logError("[Popup] no scene to show {} on", dialog->Name());
        return;
    }
    queue->_array.emplace_back(dialog);
    queue->addChild(dialog, {.name = dialog->Name()});
    dialog->PopUp();
}

void Popup::Insist(std::function<std::shared_ptr<Dialog>()> create) {
    insisted().create = std::move(create);
    showInsisted();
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
    std::erase_if(queue->_array, [&](const Weak<Dialog>& dialog) { return !dialog || dialog->parent() != queue; });
    return {queue->_array.rbegin(), queue->_array.rend()};
}

bool Popup::_IsOpen(const Weak<Dialog>& dialog) {
    const auto open = _NewestFirst();
    return dialog && std::find(open.begin(), open.end(), dialog.get()) != open.end();
}
