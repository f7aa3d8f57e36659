// Roles, skins, figures and heads of heroes are numbered from here: those of hero 5 are 100005.
#pragma once

constexpr int RoleIds = 100000;
