#include "app/ui/TabButton.h"

#include "engine/Sprite.h"
#include "engine/text/Label.h"

namespace {

constexpr int OnButtonZ = 99;

std::string frameNamed(std::string_view name) {
    return fmt::format("{}{}{}", name.starts_with('#') ? "" : "#", name, name.ends_with(".png") ? "" : ".png");
}

} // namespace

std::shared_ptr<TabButton> creatBtn(std::string_view fileName, std::function<void()> callback, Size size) {
    const std::string frame = frameNamed(fileName);
    const auto button = std::make_shared<TabButton>(ControlButton::Faces{.normal = frame, .disabled = frame}, size);
    button->setHandler(ControlButton::Event::TouchUpInside, std::move(callback));
    return button;
}

void setBtnFrame(ControlButton& btn, std::string_view frameName) {
    const std::string frame = frameNamed(frameName);
    btn.setFaces({frame, frame, frame});
}

void setBtnTitle(TabButton& btn, std::string_view title) {
    if (btn.title) return btn.title->setString(title);
    const auto label = Label::create({.text = std::string(title)});
    btn.title = label;
    setBtnNode(btn, label);
}

void setBtnNode(Node& btn, std::shared_ptr<Node> node, float x, float y) {
    btn.addChild(std::move(node), btn.size().at({x, y}), OnButtonZ);
}

void setControlBtnSprite(TabButton& btn, std::string_view spriteFrameName) {
    if (spriteFrameName.empty()) return;
    if (btn.textSp) return btn.textSp->setPicture(frameNamed(spriteFrameName));
    const auto sprite = Sprite::create(frameNamed(spriteFrameName));
    btn.textSp = sprite;
    setBtnNode(btn, sprite);
}

void setControlBtnByData(TabButton& btn, TabFrames data) {
    setControlBtnSprite(btn, data.normal);
    btn.selectedData = std::move(data);
}

void setSelectControlState(Control& btn, bool selected) {
    btn.setEnabled(!selected);
    auto* tab = dynamic_cast<TabButton*>(&btn);
    if (!tab) return;
    if (tab->selectedData)
        setControlBtnSprite(*tab, selected ? tab->selectedData->disabled : tab->selectedData->normal);
    if (tab->selectedBg) tab->selectedBg->setVisible(selected);
    if (selected && tab->label) {
        tab->label->setColor(Colors::White);
        tab->label->setOpacity(255);
    }
}

void cleanAllBtnChild(const Node& btnParent) {
    for (const std::shared_ptr<Node>& child : btnParent.children()) {
        if (auto* button = dynamic_cast<Control*>(child.get())) setSelectControlState(*button, false);
    }
}
