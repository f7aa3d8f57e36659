#include "engine/ui/CheckBox.h"

#include "engine/Sprite.h"

std::shared_ptr<CheckBox> CheckBox::create(Params params) { return std::make_shared<CheckBox>(std::move(params)); }

CheckBox::CheckBox(Params params) : _onChanged(std::move(params.onChanged)) {
    const auto box = Sprite::create(params.box);
    setSize(box->size());
    addChild(box, size().center());
    _tick = addChild(Sprite::create(params.tick), size().center());
    setSelected(params.selected);
}

void CheckBox::touchUp(const Touch&, Release release) {
    if (release != Release::Inside) return;
    answerTap([this] {
        setSelected(!isSelected());
        if (_onChanged) _onChanged(isSelected());
    });
}
