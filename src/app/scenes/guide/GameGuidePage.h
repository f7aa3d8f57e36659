// The pages that open a step of the tutorial battle: leafed through with their buttons, each with a picture and the
// owl's tip. Placed by the screen's center, it covers everything.
#pragma once

#include <functional>

#include "app/scenes/guide/GameGuideDefined.h"
#include "engine/Node.h"

class GameGuideNPC;
class Sprite;
class UIButton;

namespace classic {

class GameGuidePage : public Node {
public:
    using GuideTypes = GameGuideDefined::GuideTypes;

    // Null for a step without pages.
    static std::shared_ptr<GameGuidePage> Create(GuideTypes type);
    GameGuidePage(GuideTypes type, const GameGuideDefined::PageData& data);

    // Runs when the player has read all pages; the page then closes by itself.
    void RegisterEndCallFunc(std::function<void()> func) { _endCallFunc = std::move(func); }
    // Runs when the player has confirmed that he wants no tutorial; the page stays.
    void RegisterSkipCallFunc(std::function<void()> func) { _skipCallFunc = std::move(func); }
    // Hides the page for that many seconds.
    void RunDelay(float time);

protected:
    void onExit() override;

private:
    void addButtons(Node& root);
    void addSkipButton(Node& root);
    void show(size_t index);
    void finish();
    void askToSkip();
    std::string pictureOf(size_t index) const;

    GuideTypes _type;
    GameGuideDefined::PageData _data;
    size_t _index = 0;
    std::function<void()> _endCallFunc;
    std::function<void()> _skipCallFunc;
    std::shared_ptr<Sprite> _content;
    std::shared_ptr<GameGuideNPC> _npc;
    std::shared_ptr<UIButton> _previous;
    std::shared_ptr<UIButton> _next;
    std::shared_ptr<UIButton> _finish;
};

} // namespace classic
