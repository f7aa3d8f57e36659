// What the scenes of a match have in common: the roots that everything on the map hangs from, the views and dialogs
// above them, the controls' queue and the order of a frame.
#pragma once

#include "engine/Scene.h"

class ViewRoute;
struct RouteTable;

class MatchScene : public Scene {
public:
    // What shows beyond the map.
    static constexpr Color Backdrop = Color::hex(0x1b1730);

protected:
    enum class Layer { Prefab, Roof, Air };

    explicit MatchScene(std::string_view name);

    // Makes this the game scene, and adds the backdrop and the roots to `parent`; the last layer is in front.
    void _BuildRoots(Node& parent, std::initializer_list<Layer> layers);
    void _BuildViews(const RouteTable& routes);
    // Updates the match clock and handles the server's messages. Call it after the game object's update.
    void _FinishFrame(float dt);
    // Exits the views and gives up the queue and the scene's slot.
    void _Release();

    std::shared_ptr<ViewRoute> _route;
};
