// Makes a bullet model that is in no slot yet.
// Nothing that runs uses it: bullets get theirs from the element factory.
#pragma once

#include <memory>

#include "game/esc/ElementTypes.h"

class BulletModel;

namespace BulletModelFactory {

// For Bullet and Chop; any other type is logged, with `id`, and gives null.
std::shared_ptr<BulletModel> Create(G_ELEMENT_TYPES type, int id);

} // namespace BulletModelFactory
