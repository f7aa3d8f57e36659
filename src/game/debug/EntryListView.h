// The page from which developers open the entries of `KestDebugCode`, a button for each.
#pragma once

#include "game/ui/main/StackView.h"

class EntryListView : public StackView {
public:
    static std::shared_ptr<EntryListView> Create() { return std::make_shared<EntryListView>(); }

    EntryListView();
};
