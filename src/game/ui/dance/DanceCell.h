// One emote of the picker.
#pragma once

#include <functional>

#include "engine/Node.h"

class UIButton;

class DanceCell : public Node {
public:
    static constexpr float Side = 90;

    struct Data {
        int id = 0;
        int figure = 0; // the hero who shows it, as numbered in `spine/player`
    };

    static std::shared_ptr<DanceCell> Create() { return std::make_shared<DanceCell>(); }

    DanceCell();
    void RegisterClickCallFunc(std::function<void(int id)> callback) { _onClick = std::move(callback); }
    void SetData(const Data& data);

private:
    Data _data;
    std::function<void(int id)> _onClick;
    std::shared_ptr<UIButton> _button;
};
