// The first generation's shorthands for a node's size, position and anchor. With a null node they read 0 and do
// nothing.
// Nothing that runs uses them.
#pragma once

#include "engine/Node.h"

inline Size SIZE(const Node* node) { return node ? node->size() : Size{}; }
inline float W(const Node* node) { return SIZE(node).width; }
inline float H(const Node* node) { return SIZE(node).height; }
inline float W2(const Node* node) { return W(node) / 2; }
inline float H2(const Node* node) { return H(node) / 2; }
inline void S_SIZE(Node* node, float w, float h) {
    if (node) node->setSize({w, h});
}
inline void S_W(Node* node, float w) { S_SIZE(node, w, H(node)); }
inline void S_H(Node* node, float h) { S_SIZE(node, W(node), h); }

inline Vec2 XY(const Node* node) { return node ? node->position() : Vec2{}; }
inline float X(const Node* node) { return XY(node).x; }
inline float Y(const Node* node) { return XY(node).y; }
inline void S_XY(Node* node, float x, float y) {
    if (node) node->setPosition({x, y});
}
inline void S_X(Node* node, float x) { S_XY(node, x, Y(node)); }
inline void S_Y(Node* node, float y) { S_XY(node, X(node), y); }
// At these fractions of the size of `nodeB`, its parent.
inline void SET_POS_BYP(Node* nodeA, const Node* nodeB, float xP, float yP) {
    if (nodeB) S_XY(nodeA, W(nodeB) * xP, H(nodeB) * yP);
}
// Center a node in its parent: the first a node anchored at its corner, the second one anchored at its middle.
inline void S_XY_C(Node* node) {
    if (node) S_XY(node, W2(node->parent()) - W2(node), H2(node->parent()) - H2(node));
}
inline void S_XY_C5(Node* node) {
    if (node) SET_POS_BYP(node, node->parent(), 0.5f, 0.5f);
}

inline Vec2 AXY(const Node* node) { return node ? node->anchor() : Vec2{}; }
inline float AX(const Node* node) { return AXY(node).x; }
inline float AY(const Node* node) { return AXY(node).y; }
inline void S_AXY(Node* node, float x, float y) {
    if (node) node->setAnchor({x, y});
}
inline void S_AX(Node* node, float x) { S_AXY(node, x, AY(node)); }
inline void S_AY(Node* node, float y) { S_AXY(node, AX(node), y); }
