#include "engine/NineSlice.h"

#include <array>

namespace {
using Cuts = std::array<float, 4>;

// The places of the cuts in a box of this length. Ends that don't fit shrink in proportion.
Cuts stretch(const Cuts& cuts, float length) {
    const float first = cuts[1] - cuts[0];
    const float last = cuts[3] - cuts[2];
    const float shrink = first + last > length ? length / (first + last) : 1;
    return {0, first * shrink, length - last * shrink, length};
}
} // namespace

std::shared_ptr<NineSlice> NineSlice::create(std::string_view picture, Size size, Rect centre) {
    return std::make_shared<NineSlice>(picture, size, centre);
}

NineSlice::NineSlice(std::string_view picture, Size size, Rect centre) : Sprite(picture), _centre(centre) {
    if (size != Size{}) setSize(size);
}

void NineSlice::changePicture(std::string_view picture) {
    const Size kept = size();
    setPicture(picture);
    setSize(kept);
}

void NineSlice::draw(const DrawState& state) {
    if (!frame() || !(width() > 0 && height() > 0)) return;
    const Rect& all = frame()->pixels;
    Rect centre = _centre.intersection({{}, all.size()});
    if (centre.empty() || frame()->standIn) centre = Rect::around(all.size().center(), all.size() * (1.f / 3));

    const Cuts columns{0, centre.x, centre.right(), all.width};
    const Cuts rows{0, centre.y, centre.top(), all.height};
    const Cuts xs = stretch(columns, width());
    const Cuts fromTop = stretch(rows, height());
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect pixels{all.x + columns[column], all.y + rows[row], columns[column + 1] - columns[column],
                              rows[row + 1] - rows[row]};
            const Rect box{xs[column], height() - fromTop[row + 1], xs[column + 1] - xs[column],
                           fromTop[row + 1] - fromTop[row]};
            if (!box.empty()) drawPiece(pixels, box, state);
        }
    }
}
