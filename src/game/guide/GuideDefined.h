// The key points: moments in a new player's first games that `GuideModule` explains, each of them once.
#pragma once

#include <map>
#include <string>
#include <vector>

namespace GuideDefined {

enum class Scene { None, Main = 1, Game = 2 };

// A type's value is the upper limit of its points: those of Role are 10 to 19.
enum class Types { None = 0, Lottery = 10, Role = 20, Battle = 30 };
inline constexpr Types TypesValue[] = {Types::Lottery, Types::Role, Types::Battle};

// The numbers are saved on the server.
enum KeyPoint { Lottery1 = 1, Role1 = 11, Role2 = 12, Battle1 = 21 };
inline constexpr int KeyPoints[] = {Lottery1, Role1, Role2, Battle1};

// Points by type, each in the order they came.
using Groups = std::map<Types, std::vector<int>>;

// With an empty group for each type.
Groups CreateKeyPoints();
// Returns `None` and logs a line for a point beyond the last type.
Types GetTypeByPoint(int point);
// Counts from 1. Returns 0 if the point isn't in the group.
int IndexOfPoint(const std::vector<int>& group, int point);
Scene GetSceneByType(Types type);

// --- For the log.
std::string ConverSceneType(Scene scene);
std::string ConverType(Types type, const std::string& suffix = {});
std::string ConverPoint(int point);
void DumpPoints(const Groups& finished, const Groups& all);

} // namespace GuideDefined
