// The form for a new question to customer service. It closes once the server has taken the question.
#pragma once

#include "engine/Node.h"

class EditBox;
class UIButton;

class FeedbackSubmitLayer : public Node {
public:
    // `onSent` is called even if the player has closed the form meanwhile.
    explicit FeedbackSubmitLayer(std::function<void()> onSent);

private:
    void Submit();

    std::function<void()> _onSent;
    int _feedbackType = 1;
    std::shared_ptr<EditBox> _theme;
    std::shared_ptr<EditBox> _words;
    std::shared_ptr<UIButton> _submit;
};
