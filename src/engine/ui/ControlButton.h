// A button with a stretched picture for each of its states, as the first generation's screens use it.
#pragma once

#include "engine/ui/Control.h"

class NineSlice;

class ControlButton : public Control {
public:
    enum class Event { TouchDown, TouchUpInside, TouchUpOutside };

    // A state without a picture shows the normal one: darker when pressed, gray when disabled.
    struct Faces {
        std::string normal, pressed, disabled;
    };

    // Without a size the button takes the normal picture's.
    static std::shared_ptr<ControlButton> create(Faces faces, Size size = {}, std::function<void()> onTap = {});

    ControlButton(Faces faces, Size size);

    // One handler for each event.
    void setHandler(Event event, std::function<void()> handler);
    void setFaces(Faces faces);
    NineSlice& face() const { return *_face; }
    void setSize(Size size) override;
    void setEnabled(bool enabled) override;

protected:
    void pressChanged() override { showState(); }
    void touchDown(const Touch& touch) override;
    void touchUp(const Touch& touch, Release release) override;

private:
    void showState();
    void tell(Event event);

    Faces _faces;
    std::shared_ptr<NineSlice> _face;
    std::function<void()> _handlers[3];
};
