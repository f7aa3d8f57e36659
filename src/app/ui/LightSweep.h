// A band of light that crosses an emblem once.
#pragma once

#include <string_view>

class Node;

// `silhouette` is the picture that bounds the light, at that scale around the emblem's origin.
void sweepLight(Node& emblem, std::string_view silhouette, float scale);
