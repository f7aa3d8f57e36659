#include "varogame/UIRadioBoxButton.h"

std::shared_ptr<UIRadioBoxButton> UIRadioBoxButton::create(Size size) {
    return std::make_shared<UIRadioBoxButton>(size);
}

UIRadioBoxButton::UIRadioBoxButton(Size size) { UIButton::setSize(size); }

void UIRadioBoxButton::setHighlighted(bool highlighted) {
    if (std::exchange(_highlighted, highlighted) == highlighted) return;
    if (highlighted) {
        _pushedAction();
    } else {
        _releaseAction();
    }
}

void UIRadioBoxButton::tapped() {
    answerTap([this] {
        if (_group) {
            _group->setHighlightedByIndex(_index);
            if (const auto handler = _group->_onChosen) handler(_index);
        }
        UIButton::tapped();
    });
}

std::shared_ptr<UIRadioBoxButtonGroup> UIRadioBoxButtonGroup::create() {
    return std::make_shared<UIRadioBoxButtonGroup>();
}

UIRadioBoxButtonGroup::UIRadioBoxButtonGroup() {
    setAnchor(Anchor::Center);
    setCascadeOpacity(true);
}

void UIRadioBoxButtonGroup::setLayoutParams(Direction direction, float space) {
    _direction = direction;
    _space = space;
    arrange();
}

void UIRadioBoxButtonGroup::addRadioBoxButton(std::shared_ptr<UIRadioBoxButton> button) {
    _buttons.push_back(addChild(button));
    button->_group = this;
    button->_index = static_cast<int>(_buttons.size());
    arrange();
}

void UIRadioBoxButtonGroup::setHighlightedByIndex(int index) {
    for (const auto& button : _buttons) button->setHighlighted(button->getIndex() == index);
}

int UIRadioBoxButtonGroup::getHighlightedIndex() const {
    const auto found = std::find_if(_buttons.begin(), _buttons.end(), std::mem_fn(&UIRadioBoxButton::isHighlighted));
    return found == _buttons.end() ? 0 : (*found)->getIndex();
}

void UIRadioBoxButtonGroup::arrange() { setSize(lineUp({_buttons.begin(), _buttons.end()}, _direction, _space)); }
