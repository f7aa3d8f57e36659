// The guide character with a speech bubble that grows with its text: lobby guides and the tutorial speak through it.
// Its position is the middle of the character.
#pragma once

#include "engine/Node.h"
#include "varogame/LocalText.h"

class NineSlice;
class RichLabel;

class GameGuideNPC : public Node {
public:
    static constexpr float UsualSpeed = 10; // characters a second

    // The text may hold markup (RichLabel.h).
    static std::shared_ptr<GameGuideNPC> Create(const LocalText& text = {});

    explicit GameGuideNPC(const LocalText& text);

    void SetText(const LocalText& text);
    // Moves the bubble from the right side of the character to the left.
    void Left();
    void PlayAnimation(float wordpersec = UsualSpeed, std::function<void()> callFunc = {});
    // Moves the text inside the bubble; a new text undoes it.
    void OffsetLabel(Vec2 pos);

private:
    void _Fit();

    std::string _text;
    std::shared_ptr<Node> _bubble;
    std::shared_ptr<NineSlice> _bg;
    std::shared_ptr<RichLabel> _descLabel;
};
