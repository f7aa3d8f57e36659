// The waves of a watched challenge.
#pragma once

#include "app/layer/fight/info/WaveBar.h"

struct GC_ADD_ROLE;
struct GC_CHANGE_ROBOT_NUM;

namespace classic {

class SpectateDungeonInfo : public WaveBar {
public:
    static std::shared_ptr<SpectateDungeonInfo> Create() { return std::make_shared<SpectateDungeonInfo>(); }

    SpectateDungeonInfo();

private:
    void receiveAddRole(const GC_ADD_ROLE& wave);
    void receiveChangeNumber(const GC_CHANGE_ROBOT_NUM& wave);
    void update(int wave, int total, int left);

    int _wave = 0;
    int _total = 0;
};

} // namespace classic
