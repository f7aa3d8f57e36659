// The bullets of the first generation's weapons.
#pragma once

#include <memory>

class Node;

namespace classic::BulletFactory {

// Forgets which weapons' pictures this match has asked for; the scene's exit releases them.
void CleanPlist();

} // namespace classic::BulletFactory
