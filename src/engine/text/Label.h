// A text in the game's outline font, placed by its center. Its size is right as soon as any setter returns.
// Screens use the kit's `UILanguageLabel`, which looks its text up first.
#pragma once

#include "engine/Node.h"

class Texture;

enum class Align { Left, Center, Right };
enum class VAlign { Top, Center, Bottom };

struct Outline {
    Color color = Colors::Black;
    float width = 0;
};

// Without an offset, no shadow is drawn.
struct Shadow {
    Color color = Colors::Black;
    Vec2 offset;
};

class Label : public Node {
public:
    static constexpr float DefaultSize = 24;

    struct Params {
        std::string text;
        float size = DefaultSize;
        Color color;
        Align align = Align::Left;
        VAlign valign = VAlign::Top;
        Size dimensions; // see `setDimensions`
        Size maxSize;    // see `setMaxSize`
        Outline outline;
        Shadow shadow;
    };

    static std::shared_ptr<Label> create(const Params& params);
    // The size that the text would have in a label, wrapped at `maxWidth` if that is above 0.
    static Size measure(std::string_view text, float fontSize, float maxWidth = 0);

    explicit Label(const Params& params);
    ~Label() override;

    virtual void setString(std::string_view text);
    const std::string& getString() const { return _style.text; }
    std::string shownText() const override { return _style.text; }

    void setFontSize(float size);
    float fontSize() const { return _style.size; }
    // The node takes this size, and the text is wrapped and aligned in it; if the lines don't fit the height, the text
    // shrinks. A side of 0 follows the text.
    void setDimensions(Size box);
    // The node stays as small as its text, and within this size: with a height of 0 the text wraps at the width,
    // otherwise it shrinks until it fits.
    void setMaxSize(Size limit);
    // Shrinks the text, without wrapping it, whenever it is wider than this; 0 ends that.
    void shrinkToWidth(float width);
    void setAlignment(Align align, VAlign valign = VAlign::Top);
    void setAdditionalKerning(float points);
    // Lets lines end inside words.
    void setLineBreakWithoutSpace(bool anywhere);

    // The node's color tints the letters only; outline and shadow keep theirs.
    void enableOutline(Color color, float width = 1);
    void disableEffect();
    const Outline& outline() const { return _style.outline; }

    // Draws only the first `count` characters, each where it stands in the whole text.
    void setVisibleCharacters(size_t count);
    int lineCount() const { return _lineCount; }
    // The font size after shrinking.
    float shownFontSize() const { return _shownSize; }
    // The upper end of a caret before character `index` (from 0), and the index nearest to a point of the node.
    Vec2 caretPosition(size_t index) const;
    size_t caretIndexAt(Vec2 local) const;

protected:
    struct Letter {
        char32_t character;
        Vec2 corner; // on the pen, at the top of its line
    };

    virtual float advanceOf(char32_t character, char32_t next, float size) const;
    virtual float lineHeightOf(float size) const;
    void draw(const DrawState& state) override;

    void layOut();
    const std::vector<Letter>& letters() const { return _letters; }
    size_t visibleLetters() const;

private:
    struct Wrapped;
    struct Quad;

    Wrapped wrap(std::u32string_view text, float size) const;
    bool fits(const Wrapped& wrapped) const;
    void place(std::u32string_view text, const Wrapped& wrapped);
    void rasterise(float density);

    Params _style;
    float _shrinkWidth = 0;
    float _kerning = 0;
    bool _breakAnywhere = false;
    size_t _visibleCharacters = SIZE_MAX;

    float _shownSize = 0;
    int _lineCount = 0;
    std::vector<Letter> _letters; // one for each character, and one for the end of the text
    float _density = 0;           // pixels a point of the quads below; 0 when they are out of date
    std::vector<Quad> _fills;
    std::vector<Quad> _rims;
};
