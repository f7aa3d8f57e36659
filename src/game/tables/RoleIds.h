#pragma once

// Heroes are numbered from 1.
constexpr int HeroCount = 11;
// Their roles, skins, figures and heads are numbered from here: those of hero 5 are 100005.
constexpr int RoleIds = 100000;
