// A sprite that takes any size by stretching its center and edges, but not its corners: panels, buttons, bars.
#pragma once

#include "engine/Sprite.h"

class NineSlice : public Sprite {
public:
    // `centre` is in the picture's pixels from its upper-left corner; the default is the middle third. Without a size
    // the node takes the picture's.
    static std::shared_ptr<NineSlice> create(std::string_view picture, Size size = {}, Rect centre = {});

    NineSlice(std::string_view picture, Size size, Rect centre);

    // Unlike `setPicture` it keeps the node's size.
    void changePicture(std::string_view picture);

protected:
    void draw(const DrawState& state) override;

private:
    Rect _centre;
};
