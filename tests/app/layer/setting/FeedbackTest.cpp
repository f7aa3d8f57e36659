#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/ui/EditBox.h"
#include "tests/support/ClientTest.h"

namespace {

class FeedbackTest : public ClientTest {
protected:
    FeedbackTest() {
        UserInfo::setUserName("Ann");
        goTo("FeedbackLayer");
        frames(2);
        deliver(GC_FEEDBACK_LIST{0, {{.id = 4, .theme = "Lost hat"}, {.id = 5, .theme = "Thanks", .readed = 1}}});
        frames(2);
        clearSent();
    }
    void write(std::string_view field, std::string_view text) {
        auto* box = dynamic_cast<EditBox*>(find(field));
        ASSERT_TRUE(box) << field;
        box->setText(text);
    }
    const std::string& written(std::string_view field) { return dynamic_cast<EditBox&>(*find(field)).text(); }
    std::vector<int64_t> asked() const {
        std::vector<int64_t> ids;
        for (const auto& request : sent<CG_FEEDBACK_LIST>()) ids.push_back(request.feedBackId);
        return ids;
    }
    void openTalk() {
        tap("Lost hat");
        deliver(GC_FEEDBACK_LIST{
            4, {{.userName = "Ann", .content = "It is gone"}, {.userName = "Support", .content = "Oh"}}});
        deliver(GC_FEEDBACK_LIST{0, {{.id = 4, .theme = "Lost hat", .readed = 1}}});
        frames(2);
    }
};

TEST_F(FeedbackTest, AnAnswerIsMarkedUntilItIsRead) {
    UserInfo::setFeedback(1);
    deliver(GC_FEEDBACK_LIST{0, {{.id = 4, .theme = "Lost hat"}, {.id = 5, .theme = "Thanks", .readed = 1}}});
    clearSent();
    EXPECT_EQ(findAll("new").size(), 1u);
    openTalk();
    EXPECT_EQ(asked(), (std::vector<int64_t>{4, 0}));
    EXPECT_FALSE(UserInfo::getFeedback());
    EXPECT_TRUE(shown("Support:") && shown("Oh") && !shown("Lost hat"));
    deliver(GC_FEEDBACK_LIST{5, {{.userName = "Support", .content = "Other"}}});
    EXPECT_FALSE(shown("Other")) << "a talk is open already";
    tap("back");
    frames(2);
    EXPECT_TRUE(shown("Lost hat") && !shown("new"));
}

TEST_F(FeedbackTest, AnUpdatedListStaysInPlace) {
    GC_FEEDBACK_LIST list;
    for (int id = 1; id <= 30; ++id) list.feedBackList.push_back({.id = id, .theme = fmt::format("Question {}", id)});
    deliver(list);
    frames(2);
    drag({600, 100}, {600, 600});
    wait(3);
    ASSERT_FALSE(shown("Question 1"));
    deliver(list);
    frames(2);
    EXPECT_FALSE(shown("Question 1"));
}

TEST_F(FeedbackTest, AQuestionIsSentOnceAndARefusedOneStays) {
    tap("+ " + LocalText("NewQuest").resolve());
    frames(2);
    tap("submit");
    EXPECT_TRUE(toasted("TitleCannotBeNull"));
    write("theme", "Hello");
    wait(3);
    tap("submit");
    EXPECT_TRUE(toasted("ContentNoEmpty"));
    write("words", "How are you?");
    tap("account_question");
    wait(3);
    tap("submit");
    tap("submit");
    ASSERT_EQ(sent<CG_CREATE_FEEDBACK>().size(), 1u);
    EXPECT_EQ(sent<CG_CREATE_FEEDBACK>()[0].feedBackType, 3);
    deliver(GC_CREATE_FEEDBACK{0, "BlockedWord"});
    EXPECT_TRUE(toasted("BlockedWord"));
    EXPECT_EQ(written("words"), "How are you?");
    wait(3);
    clearSent();
    tap("submit");
    deliver(GC_CREATE_FEEDBACK{1});
    frames(2);
    EXPECT_TRUE(shown("Lost hat") && !shown("words"));
    EXPECT_EQ(asked(), std::vector<int64_t>{0});
}

TEST_F(FeedbackTest, WhatIsTypedDuringTheWaitIsKept) {
    openTalk();
    clearSent();
    write("reply", "It was red");
    tap("send");
    write("reply", "and blue");
    deliver(GC_CREATE_FEEDBACK{1});
    frames(2);
    EXPECT_TRUE(shown("It was red"));
    EXPECT_EQ(findAll("and blue").size(), 1u) << "only in the field";
    EXPECT_EQ(written("reply"), "and blue");
    EXPECT_EQ(asked(), (std::vector<int64_t>{4, 0}));
}

} // namespace
