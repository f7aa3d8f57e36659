#include "app/ui/Layout.h"

#include "config.h"
#include "engine/Director.h"
#include "engine/Node.h"
#include "engine/Platform.h"

namespace {

constexpr float NotchAspect = 1.8f;
constexpr float NotchMargin = 63;
constexpr float NotchUsableShare = 0.926f;
constexpr float NotchOffsetShare = 0.04f;

Size scaledSize(const Node& node) { return {node.width() * node.scaleX(), node.height() * node.scaleY()}; }

} // namespace

bool isIphoneX() {
    const Size pixels = Director::pixelSize();
    return (Platform::isIos() || Platform::kind() == Platform::Kind::Mac) && pixels.width / pixels.height > NotchAspect;
}

SafeMargin safeMargin() { return isIphoneX() ? SafeMargin{.left = NotchMargin, .right = NotchMargin} : SafeMargin{}; }

Size iPhoneXSafeArea() {
    const Size screen = Director::size();
    return {screen.width * (isIphoneX() ? NotchUsableShare : 1), screen.height};
}

float iPhoneXSafeX() { return isIphoneX() ? Director::size().width * NotchOffsetShare : 0; }

float getRealCorrdX(float x) { return getRealCorrdX(x, Director::size().width); }
float getRealCorrdX(float x, float screen_w) { return x * screen_w / CONFIG_SCREEN_WIDTH; }
float getRealCorrdY(float y) { return getRealCorrdY(y, Director::size().height); }
float getRealCorrdY(float y, float screen_h) { return y * screen_h / CONFIG_SCREEN_HEIGHT; }

void updateTwoNodePos(Node& label1, Node& label2, float offset) {
    if (!label2.isVisible()) return label1.setX(0);
    label1.setX(-scaledSize(label2).width / 2 - offset);
    label2.setX(scaledSize(label1).width / 2 + offset);
}

void setSpriteCenterPos(Node& sprite, const Node& parent) { sprite.setPosition(scaledSize(parent).center()); }
void setSpriteRightUpPos(Node& sprite, const Node& parent) {
    sprite.setPosition(scaledSize(parent).at(Anchor::TopRight));
}

std::shared_ptr<Node> getLayerInfoBg() { return Node::create(); }
