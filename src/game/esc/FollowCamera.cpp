#include "game/esc/FollowCamera.h"

FollowCamera::FollowCamera() : BasePrefab("FollowCamera") {
    AddComponent<component::Prefab>();
    auto& followerC = AddComponent<component::Follower>();
    followerC.type = "camera";
    _pointC = &AddComponent<component::Point>(followerC.target);
    AddComponent<component::FollowCamera>();
}

void FollowCamera::OnUpdate(float, float) { setPosition(_pointC->Get()); }
