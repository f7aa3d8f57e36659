// The list of all launchers, each with a button that edits it and one that tries it out in the offline game.
#pragma once

#include "engine/Json.h"
#include "varogame/BindTableView.h"

class ChooseShootTypeLayer : public Node {
public:
    ChooseShootTypeLayer();

    // Shows the launchers as they are now.
    void Refill() { _rows.assign(_Launchers()); }

private:
    static std::vector<Json> _Launchers();

    BindArray<Json> _rows;
};
