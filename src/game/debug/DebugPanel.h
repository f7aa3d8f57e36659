// What the developers' panels share: operations that are known by name, and a menu of buttons for some of them. The
// pilot's step `panel` runs any of them. The lobby has MainDebugView, a battle BattleDebugGameView.
#pragma once

#include <map>
#include <span>

#include "game/ui/ViewContext.h"

class DebugPanel : public ViewContext {
public:
    // A table of these is handed to `_Offer`.
    template <class Panel>
    struct Operation {
        std::string_view name;
        void (*run)(Panel& panel);
    };

    // The one on the screen, or null.
    static DebugPanel* Current();

    explicit DebugPanel(std::string key) : ViewContext(std::move(key)) {}

    void OnEnterContext(const ViewArgs& args) override;

    // False, with a line in the log, when the panel has no operation of that name.
    bool Run(std::string_view operation);

protected:
    struct Button {
        const char* label;
        std::string_view operation;
    };

    // Below the screen's upper edge: five in the first row, six in every other. They pass the menu's opacity on.
    std::shared_ptr<Node> _AddButtons(std::span<const Button> buttons);

    template <class Panel>
    void _Offer(Panel& panel, std::span<const Operation<Panel>> operations) {
        for (const auto& [name, run] : operations) _Offer(name, [&panel, run = run] { run(panel); });
    }
    void _Offer(std::string_view name, std::function<void()> run) { _operations[name] = std::move(run); }

private:
    std::map<std::string_view, std::function<void()>> _operations;
};
