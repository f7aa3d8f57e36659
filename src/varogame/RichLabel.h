// A text of several colors and sizes, placed by its center. Its markup has nested sections, whose inner values win:
//   <div fontcolor=#ffcc00 fontsize=24 outline=2,#000000 shadow=0,-2,1,#000000>Gold <div fontsize=30>x3</div></div>
// A color of eight digits begins with its alpha. Text that isn't such a tag shows as it is written.
#pragma once

#include "engine/text/Label.h"

struct TextLine;

class RichLabel : public Node {
public:
    struct Params {
        std::string text; // markup; nothing is looked up
        float fontSize = Label::DefaultSize;
        Color fontColor;
        float maxWidth = 0; // wraps the text, unless it is 0
        float lineSpace = 0;
        float charSpace = 0;
        Align align = Align::Left;
        Outline outline;
    };

    static std::shared_ptr<RichLabel> create(Params params);
    // For texts written by players: returns the markup that shows the text exactly as it is.
    static std::string escape(std::string_view text);

    explicit RichLabel(Params params);

    void setString(std::string_view markup);
    const std::string& getString() const { return _params.text; }
    Size getSize() const { return size(); }
    // Without the markup.
    std::string shownText() const override { return _plain; }

    // Types the text out; a new text ends that without calling `done`.
    void playAnimation(float charactersPerSecond, std::function<void()> done = {});

private:
    class Piece;
    struct Flow;

    void addPieces(const Flow& flow, const TextLine& line, Vec2 pen);
    void reveal(size_t characters);

    Params _params;
    std::string _plain;
    std::vector<std::shared_ptr<Piece>> _pieces;
    ActionId _typing{};
};
