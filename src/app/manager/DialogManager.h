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
    // Shows the dialog, or adds it to `parent` if that is no scene; `isHide` hides the dialog on top meanwhile. If one
    // of the class is open already it gets the data through its `setData`; where it has none, the answer is null.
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

    // For one that is made already; a second one of its class is dropped.
    static void showDialog(std::shared_ptr<Node> dialog);

    // Moves the open dialog of that class to the top of the stack, though not of the screen; null if there is none.
    static Node* toTop(std::string_view dialogName);
    // How dialogs close themselves, also those that were shown without the manager.
    static void closeDialog(Node* dialog);
    // These two tell no listener and show no hidden dialog again.
    static void closeAllDialog();
    static void closeDialogByName(std::string_view dialogName);

    // Hears the class name of every dialog that goes through `closeDialog`.
    static Connection addRemoveListener(std::function<void(const std::string& dialogName)> removeDialogCallBack);
    static void sendRemoveEvent(const std::string& dialogName);

private:
    static Node* pushDialog(std::shared_ptr<Node> dialog, Node* parent, bool isHide, bool mustBeAnswered = false);
};
