// Lists where to get fragments and gold for a hero's next level. Each entry leads there; a tap beside them closes it.
#pragma once

#include "game/ui/dialog/Dialog.h"

class ListView;

class SkinChipAcquire : public Dialog {
public:
    // What the player is short of.
    enum class Kind { Wheel = 1, Fragments = 2, Gold = 3 };

    static std::shared_ptr<SkinChipAcquire> Create(Kind kind) { return std::make_shared<SkinChipAcquire>(kind); }

    explicit SkinChipAcquire(Kind kind);

private:
    void addBg();
    void addUI(Kind kind);
    void ItemClick(const char* route);
    void _OnClickSpace() override { OnClose(); }
};
