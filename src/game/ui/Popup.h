// The layer that holds a scene's open dialogs, the newest on top. The static functions act on the layer that was
// created last, as long as its scene lives. It also keeps the queue of the `Dialog`s among them, each of whose
// departures is told by the event `CloseDialog`.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/Node.h"

class Dialog;

class Popup : public Node {
public:
    // The new queue is the current one from now on; its maker adds it to the scene.
    static std::shared_ptr<Popup> Create();

    // Shows the dialog; a scene without a queue gets one.
    static void Enqueue(std::shared_ptr<Dialog> dialog);
    // For a dialog that is the player's only way on, and leads to the loading scene: it lies above everything, and
    // until then `PopAll` spares it, and every later queue shows it again.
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

    // Shows one that closes itself. False without a scene.
    static bool Add(std::shared_ptr<Node> dialog, std::string_view name = {});
    // Hides what is open now until the page, which was opened from there, has left.
    static void Cover(Node& page);
    // Whether the player sees any.
    static bool IsAnyShown();

private:
    // The current queue's dialogs, the newest first.
    static std::vector<Weak<Dialog>> _NewestFirst();
    static bool _IsOpen(const Weak<Dialog>& dialog);
    static void _ShowInsisted();
    // Where new ones go: what a page covers lies on a level of its own.
    Node& _TopLevel();
    void _Open(const std::shared_ptr<Dialog>& dialog, Node& parent, int z);

    std::vector<Weak<Dialog>> _array;
};
