// The real-name form. It hands the server's reply to the main screen's module, and doesn't close itself.
#pragma once

#include <array>

#include "game/ui/dialog/real/RealNameStep.h"

class InputPanel;

class RealNameEditBox : public RealNameStep {
public:
    static std::shared_ptr<RealNameEditBox> Create() { return std::make_shared<RealNameEditBox>(); }
    RealNameEditBox();

private:
    void _AddRow(size_t row);
    // If the row isn't valid, a toast shows its hint.
    bool _CheckRow(size_t row) const;
    void _OnClickAgree() override;

    std::array<std::shared_ptr<InputPanel>, 3> _boxes; // name, identity card, phone
};
