// A tile of grass on a battle map. It holds a sprite only while the view grid shows it.
#pragma once

#include "game/esc/BasePrefab.h"

class Sprite;

class MapGreenPrefab : public BasePrefab {
public:
    // The tile that holds the point: its column * ColumnStep + its row.
    static int Key(Vec2 point);
    static constexpr int ColumnStep = 256;

    static std::shared_ptr<MapGreenPrefab> Create();
    MapGreenPrefab();

    // The tile's lower-left corner.
    void Start(float x, float y, int key);
    // A viewer has come near, or the last one has left.
    void InView();
    void OutView();

private:
    void _OnExit() override { _SetShown(false); }
    void _SetShown(bool shown);
    void _FadeTo(float share);

    int _opacity = 255;
    std::shared_ptr<Sprite> _sprite;
};
