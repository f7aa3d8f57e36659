// Celebrates a weapon's new level. Any tap closes it.
#pragma once

#include "game/ui/dialog/Dialog.h"

namespace record {
struct UserOwnWeapon;
}

class HeroLvUpDialog : public Dialog {
public:
    static std::shared_ptr<HeroLvUpDialog> Create(const record::UserOwnWeapon& data);

    explicit HeroLvUpDialog(const record::UserOwnWeapon& data);

private:
    void _OnShowEnd() override;
    void _OnClickSpace() override { OnClose(); }
    void _AddEffect();
};
