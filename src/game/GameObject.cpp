#include "game/GameObject.h"

#include "varogame/Globe.h"

GameObject* GameObject::Current() { return Globe::get<GameObject>(); }
