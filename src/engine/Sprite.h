// A node that shows one picture, by its center unless another anchor is set.
#pragma once

#include "engine/Node.h"
#include "engine/Pictures.h"
#include "engine/Renderer.h"

class Sprite : public Node {
public:
    // "#frame.png" or "folder/file.png"; without a name the sprite is empty.
    static std::shared_ptr<Sprite> create(std::string_view picture = {});
    static std::shared_ptr<Sprite> create(Frame frame);

    explicit Sprite(std::string_view picture = {});

    // The node takes the new picture's size; `setSize` afterwards stretches it.
    void setPicture(std::string_view picture);
    void setFrame(Frame frame);
    const Frame& frame() const { return _frame; }

    // Mirrors the picture inside its own box; children stay.
    void setFlippedX(bool flipped) { _flippedX = flipped; }
    void setFlippedY(bool flipped) { _flippedY = flipped; }
    bool isFlippedX() const { return _flippedX; }
    bool isFlippedY() const { return _flippedY; }
    void setBlend(Blend blend) { _blend = blend; }
    Blend blend() const { return _blend; }
    void setGrey(bool grey) { _grey = grey; }
    bool isGrey() const { return _grey; }

protected:
    void draw(const DrawState& state) override;
    // Draws `pixels` of the frame's texture onto `box` of the node, mirrored, blended and grayed as is set.
    void drawPiece(const Rect& pixels, Rect box, const DrawState& state) const;

private:
    Frame _frame;
    Blend _blend = Blend::Normal;
    bool _flippedX = false;
    bool _flippedY = false;
    bool _grey = false;
};
