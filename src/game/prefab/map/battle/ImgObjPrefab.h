// A tree, rock or the like on a battle map. It holds a sprite only while the view grid shows it.
#pragma once

#include "game/esc/BasePrefab.h"
#include "game/prefab/map/info/MapLayout.h"

class Sprite;

class ImgObjPrefab : public BasePrefab {
public:
    static std::shared_ptr<ImgObjPrefab> Create(const MapImageTable::Object& data);
    explicit ImgObjPrefab(const MapImageTable::Object& data);

private:
    void _OnExit() override { _SetShown(false); }
    void _SetShown(bool shown);

    MapImageTable::Object _data;
    std::shared_ptr<Sprite> _sprite;
};
