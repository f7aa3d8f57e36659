#include "app/ui/PackageScrollView.h"

std::shared_ptr<PackageScrollView> PackageScrollView::create(Size viewSize, Direction direction) {
    return std::make_shared<PackageScrollView>(viewSize, direction);
}

void PackageScrollView::fill(const std::vector<std::shared_ptr<Node>>& nodes, PackageGrid params) {
    if (nodes.empty() || Rect({}, params.itemSize).empty()) return;
    const bool vertical = direction() == Direction::Vertical;
    const float room = vertical ? width() : height();
    const float item = vertical ? params.itemSize.width : params.itemSize.height;
    const int given = vertical ? params.cellCount : params.rowCount;
    const int across = std::max(params.autoTable ? static_cast<int>(room / item) : given, 1);
    const int along = (static_cast<int>(nodes.size()) + across - 1) / across;
    if (params.autoGap) params.widthGap = params.heightGap = std::max((room - across * item) / (across + 1), 0.f);

    const Size pitch{params.itemSize.width + params.widthGap, params.itemSize.height + params.heightGap};
    const Size content = vertical ? Size{width(), std::max(pitch.height * along + params.heightGap, height())}
                                  : Size{std::max(pitch.width * along + params.widthGap, width()), height()};
    cleanData();
    setContainerSize(content);
    for (int index = 0; const auto& node : nodes) {
        const int column = vertical ? index % across : index / across;
        const int row = vertical ? index / across : index % across;
        const Vec2 corner{params.widthGap + column * pitch.width, content.height - (row + 1) * pitch.height};
        container().addChild(node, corner + node->size().at(node->anchor()));
        ++index;
    }
    setToTop();
}
