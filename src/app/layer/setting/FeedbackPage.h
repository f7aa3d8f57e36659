// The player's questions to customer service: the list, and over it the form for a new question or one conversation.
#pragma once

#include "app/utility/BusyHold.h"
#include "engine/Node.h"

class ListView;
class StackView;
struct GC_FEEDBACK_LIST;

class FeedbackPage : public Node {
public:
    // The same as a page for the first generation's view stack.
    static std::shared_ptr<StackView> CreateStacked();

    explicit FeedbackPage(std::function<void()> onBack);

    // 0 asks for the list of questions, any other id for the conversation about that question.
    void Ask(int64_t feedBackId = 0);
    // The form for a new question.
    void OpenForm();

private:
    void onExit() override;
    void AddRow(const std::string& text, bool isNew, std::function<void()> onTap);
    void ShowList(const GC_FEEDBACK_LIST& reply);
    void OnList(const GC_FEEDBACK_LIST& reply);
    // Shows `layer` in place of the list until it is closed.
    void Open(std::shared_ptr<Node> layer);

    std::shared_ptr<Node> _content;
    std::shared_ptr<ListView> _list;
    BusyHold _busy;
    ActionId _patience{};
};
