// The classes of bullet models, trails and warnings.
#include "game/esc/ElementFactory.h"
#include "game/prefab/bullet/model/BulletModelA.h"
#include "game/prefab/bullet/model/BulletModelB.h"
#include "game/prefab/bullet/model/ChopModel.h"
#include "game/prefab/bullet/model/ExplodeModel.h"
#include "game/prefab/bullet/model/FixedModelA.h"
#include "game/prefab/bullet/model/FixedWarnModel.h"
#include "game/prefab/bullet/model/LaserModel.h"
#include "game/prefab/bullet/model/LineWarnModel.h"
#include "game/prefab/bullet/model/MagmaModel.h"
#include "game/prefab/bullet/model/SectorBulletModel.h"
#include "game/prefab/bullet/model/TailModel.h"
#include "game/prefab/bullet/model/ThrowModelB.h"

std::vector<ElementRow> ElementFactory::BulletRows() {
    using enum G_ELEMENT_TYPES;
    constexpr auto Any = ElementRow::AnyKind;
    return {
        {Bullet, Any, 0, MakeElement<BulletModelA>},
        {BulletB, Any, 0, MakeElement<BulletModelB>},
        {FixedBullet, Any, 0, MakeElement<FixedModelA>},
        {Chop, Any, 0, MakeElement<ChopModel>},
        {SectorBullet, Any, 0, MakeElement<SectorBulletModel>},
        {Explode, ExplodeData::Blast, 0, MakeElement<ExplodeModel>},
        {Explode, ExplodeData::Magma, 0, MakeElement<MagmaModel>},
        {Laser, Any, 0, MakeElement<LaserModel>},
        {Warn, element::Warn::Circle, 0, MakeElement<FixedWarnModel>},
        {Warn, element::Warn::Line, 0, MakeElement<LineWarnModel>},
        {Warn, element::Warn::Thrown, 0, MakeElement<ThrowModelB>},
        {Tail, Any, 0, MakeElement<TailModel>},
    };
}
