// The boy-or-girl choice that follows the name dialog at a registration. Add it to any node; it centers itself.
#pragma once

#include <array>

#include "game/ui/dialog/Dialog.h"

class RegisterGenderDialog : public Dialog {
public:
    // Not the numbers of the profile, where a girl is 2.
    static constexpr int Girl = 0;
    static constexpr int Boy = 1;

    static std::shared_ptr<RegisterGenderDialog> Create() { return std::make_shared<RegisterGenderDialog>(); }
    RegisterGenderDialog();

    // Without one the dialog can't be confirmed.
    void registerSelectHandler(std::function<void(int gender)> func) { _selectHandler = std::move(func); }

private:
    void _AddFigure(int gender, std::string_view name, const LocalText& caption);
    void _Select(int gender);
    void _OnClickAgree() override;

    int _gender = Boy;
    std::array<std::shared_ptr<Node>, 2> _selected; // by gender
    std::shared_ptr<Node> _mark;
    std::function<void(int)> _selectHandler;
};
