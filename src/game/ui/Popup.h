// The layer that holds a scene's open dialogs, the newest on top. The static functions act on the layer that was
// created last, as long as its scene lives. It also keeps a queue of the `Dialog`s among them, and sends the event
// `CloseDialog` when one of these closes.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/Node.h"

class Dialog;

class Popup : public Node {
public:
    // Makes the new queue the current one. The caller adds it to the scene.
    static std::shared_ptr<Popup> Create();

    // Shows the dialog; a scene without a queue gets one.
    static void Enqueue(std::shared_ptr<Dialog> dialog);
    // Shows a dialog that the player can leave only by going to the loading scene. Until then it lies above everything,
    // `PopAll` doesn't close it, and every new queue shows it again.
    static void Insist(std::function<std::shared_ptr<Dialog>()> create);
    // Takes the dialog off the list without touching its node; part of `Dialog::OnClose`.
    static void Pop(Dialog* dialog);
    // These two close dialogs, the newest first.
    static void PopByName(std::string_view name);
    static void PopAll();
    // The newest of that name, or null.
    static Dialog* GetDialogByName(std::string_view name);
    static int Count();

    // --- For every kind of dialog.

    // Shows a dialog that closes itself. False if there is no scene.
    static bool Add(std::shared_ptr<Node> dialog, std::string_view name = {});
    // Hides the open dialogs until `page` has left.
    static void Cover(Node& page);
    // Whether the player sees any dialog.
    static bool IsAnyShown();

private:
    // The current queue's dialogs, the newest first.
    static std::vector<Weak<Dialog>> _NewestFirst();
    static bool _IsOpen(const Weak<Dialog>& dialog);
    static void _ShowInsisted();
    // The level for new dialogs. Dialogs that a page covers stay on a level of their own.
    Node& _TopLevel();
    void _Open(const std::shared_ptr<Dialog>& dialog, Node& parent, int z);

    std::vector<Weak<Dialog>> _array;
};
