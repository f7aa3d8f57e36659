// The scrolling grid of the backpack, with a sign for an empty list. Placed by its lower-left corner.
#pragma once

#include "app/layer/package/PackageItem.h"
#include "varogame/BindTableView.h"

class PackageTableViewBoard : public Node {
public:
    using Entry = PackageItem::Entry;
    using Entries = BindArray<Entry>;

    // `callback` is called for a tapped cell. Until the grid has a list, it shows nothing, not even the sign.
    PackageTableViewBoard(Size viewSize, std::function<void(const Entry&)> callback);

    void setDataSource(const Entries& list);
    void onCellClick(const Entry& entry) { _callback(entry); }

private:
    std::function<void(const Entry&)> _callback;
    std::shared_ptr<BindTableView<Entry, PackageItem>> _table;
    std::shared_ptr<Node> _emptySign;
    Connection _changes;
};
