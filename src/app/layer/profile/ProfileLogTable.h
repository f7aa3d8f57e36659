// The table of a player's latest matches: captions over its columns, and the rows to scroll. Until it has been filled
// it shows a waiting text.
#pragma once

#include <span>

#include "app/layer/profile/ProfileFormats.h"
#include "engine/ui/ScrollView.h"

class ProfileLogTable : public Node {
public:
    static constexpr float RowWidth = 924;

    struct Column {
        float at; // of the row's width
        const char* caption;
        float width;
    };

    // The columns must outlive the table.
    explicit ProfileLogTable(std::span<const Column> columns);

protected:
    // Puts the node into the middle of the row's cell.
    void addCell(Node& row, size_t column, const std::shared_ptr<Node>& node) const;
    // From the top.
    void setRows(const Nodes& rows);

private:
    void showNote(const char* text);

    std::span<const Column> _columns;
    std::shared_ptr<ScrollView> _list;
};
