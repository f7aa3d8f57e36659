#include "engine/Sprite.h"

#include "engine/StandIn.h"
#include "engine/Texture.h"

std::shared_ptr<Sprite> Sprite::create(std::string_view picture) { return std::make_shared<Sprite>(picture); }

std::shared_ptr<Sprite> Sprite::create(Frame frame) {
    auto sprite = create();
    sprite->setFrame(std::move(frame));
    return sprite;
}

Sprite::Sprite(std::string_view picture) {
    setAnchor(Anchor::Center);
    setPicture(picture);
}

void Sprite::setPicture(std::string_view picture) { setFrame(picture.empty() ? nullptr : Pictures::get(picture)); }

void Sprite::setFrame(Frame frame) {
    _frame = std::move(frame);
    setSize(_frame ? _frame->size() : Size{});
}

void Sprite::draw(const DrawState& state) {
    if (!_frame) return;
    drawPiece(_frame->pixels, {{}, size()}, state);
    if (_frame->standIn) drawStandInName(_frame->name, size(), state);
}

void Sprite::drawPiece(const Rect& pixels, Rect box, const DrawState& state) const {
    if (_flippedX) box = {width() - box.x, box.y, -box.width, box.height};
    if (_flippedY) box = {box.x, height() - box.y, box.width, -box.height};
    const Texture* texture = _grey ? &_frame->texture->grey() : _frame->texture.get();
    Renderer::drawRect(texture, pixels, box, state.world, state.color, _blend);
}
