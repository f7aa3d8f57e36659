// The conversation with customer service about one question, with a field for another message.
#pragma once

#include "engine/Node.h"

class EditBox;
class ListView;
class UIButton;
struct GC_FEEDBACK_LIST;

class FeedbackChatLayer : public Node {
public:
    // `ask` fetches the conversation with that id, or the list of questions for 0.
    FeedbackChatLayer(const GC_FEEDBACK_LIST& talk, std::function<void(int64_t feedBackId)> ask);

private:
    void AddReplyField();
    void AddMessage(const std::string& userName, const std::string& content);
    void Send();
    void OnSent(const std::string& content);

    int64_t _feedBackId = 0;
    std::function<void(int64_t feedBackId)> _ask;
    std::shared_ptr<ListView> _list;
    std::shared_ptr<EditBox> _field;
    std::shared_ptr<UIButton> _send;
};
