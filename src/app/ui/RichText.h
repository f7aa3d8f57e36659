// The first generation's block of colored text runs: one label for each character, wrapped by character. The first
// row's center line is the node's origin, and the block extends downward; ask the getters for its size.
#pragma once

#include <vector>

#include "engine/Node.h"

class Shapes;
class Sprite;

class RichText : public Node {
public:
    struct Run {
        std::string txt;
        std::optional<Color> color;
        float fontSize = 25;
        std::optional<std::string> data; // if set, a tap on the characters passes it to the callback
    };
    // `gmnotice` puts each character by its own height and reports no height.
    enum class DrawType { auto_ = 1, gmnotice = 2 };
    using Callback = std::function<void(const std::string& data)>;

    static std::shared_ptr<RichText> create();
    static std::vector<std::string> getChars(std::string_view text);
    static Color getNeedColor(std::optional<Color> preferred, std::optional<Color> fallback);
    // A frame of that name if there is one, else the file.
    static std::shared_ptr<Sprite> getImage(std::string_view name, Callback callback = {}, std::string callParam = {});

    // These two are read by the next `init`.
    void setDrawType(DrawType type) { _drawType = type; }
    void setRowSpace(float space) { _rowSpace = space; }
    // Replaces the content.
    void init(const std::vector<Run>& runs, float maxWidth = 400, const Callback& globalCallBack = {});

    float getRenderWidth() const { return width(); }
    int getRenderLine() const { return _renderLine; }
    // The sum of the rows' half-heights.
    float getRenderHeight() const { return _renderHeight; }
    float getHeight() const { return 2 * _renderHeight; }
    // Puts the top of the first row at the point.
    void setPos(Vec2 point) { setPosition(point - Vec2{0, _firstHalfHeight}); }
    // Made once, under the parent of the first call.
    std::shared_ptr<Shapes> getDrawNode(Node& parent);

private:
    using Row = std::vector<Node*>;

    void placeRows(const std::vector<Row>& rows);

    DrawType _drawType = DrawType::auto_;
    float _rowSpace = 0;
    int _renderLine = 1;
    float _renderHeight = 0;
    float _firstHalfHeight = 0;
    std::shared_ptr<Shapes> _drawNode;
};
