// The hub: the ground of the lobby with its walls, buildings, signs, portals and the auto-team table. It is built once
// for each lobby scene, after the scene has set its roots.
#pragma once

#include "game/esc/BasePrefab.h"
#include "game/prefab/map/MapPieces.h"
#include "game/prefab/map/info/MapLayout.h"

class MainMapPrefab : public BasePrefab {
public:
    // Reads the hub's large pictures on another thread while the loading scene is running.
    static void ReadAhead(Node& loadingScene);
    static std::shared_ptr<MainMapPrefab> Create();

    // The layout must outlive the hub.
    explicit MainMapPrefab(const MapLayout& layout);

    int Id() const { return _layout.id; }
    void Point(float x, float y);
    // Removes the ground and everything that the hub has put on the roots, except for its badge.
    void Clean();
    void Destory();

private:
    struct Trigger {
        const MapTrigger* data;
        Weak<Node> node;
    };

    void _Listen();
    void _AddTriggerLayer();
    std::shared_ptr<Node> _CreateTrigger(const MapTrigger& entry) const;
    std::string _TextureName(int gid) const;
    // The first of that type in the layer, or null.
    const Trigger* _Find(int type) const;
    template <class T>
    T* _Get(int type) const;
    void _SetRedTip(int type, bool light);

    const MapLayout& _layout;
    Weak<Node> _tileMap;
    MapPieces _pieces;
    std::vector<Trigger> _triggers;
    Weak<Node> _promotion;
};
