// The stack of the first generation's modal dialogs, at most one of each class:
//
//     DialogManager::openDialog<PublicDialog>({.type = PublicDialogType::micAccredit, .sureCallback = ...});
//
// A dialog is any node that is constructed from its class's `Data` record, or from nothing. It lies on the layer that
// `Popup` keeps; a class with the constant `MustBeAnswered` lies above everything.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "app/utility/ClassName.h"
#include "engine/Node.h"

class DialogManager {
public:
    // Shows the dialog, or adds it to `parent` if that isn't a scene. `isHide` hides the dialog on top meanwhile. If a
    // dialog of the class is open, it gets the data through its `setData`; without a `setData` the result is null.
    template <class T>
    static T* openDialog(typename T::Data data = {}, Node* parent = nullptr, bool isHide = false) {
        if ([[maybe_unused]] auto* open = static_cast<T*>(toTop(className(typeid(T))))) {
            if constexpr (requires { open->setData(data); }) {
                open->setData(std::move(data));
                open->setVisible(true);
                return open;
            }
            return nullptr;
        }
        return static_cast<T*>(pushDialog(
            std::make_shared<T>(std::move(data)), parent, isHide, requires { T::MustBeAnswered; }));
    }

    template <class T>
    requires(!requires { typename T::Data; }) static T* openDialog(Node* parent = nullptr, bool isHide = false) {
        if (toTop(className(typeid(T)))) return nullptr;
        return static_cast<T*>(pushDialog(std::make_shared<T>(), parent, isHide));
    }

    // Shows an existing dialog. Does nothing if one of its class is open.
    static void showDialog(std::shared_ptr<Node> dialog);

    // Moves the open dialog of that class to the top of the stack, though not of the screen; null if there is none.
    static Node* toTop(std::string_view dialogName);
    // Dialogs close themselves with this, also those that were shown without the manager.
    static void closeDialog(Node* dialog);
    // These two notify no listener, and don't show hidden dialogs again.
    static void closeAllDialog();
    static void closeDialogByName(std::string_view dialogName);

    // The callback gets the class name of every dialog that `closeDialog` closes.
    static Connection addRemoveListener(std::function<void(const std::string& dialogName)> removeDialogCallBack);
    static void sendRemoveEvent(const std::string& dialogName);

private:
    static Node* pushDialog(std::shared_ptr<Node> dialog, Node* parent, bool isHide, bool mustBeAnswered = false);
};
