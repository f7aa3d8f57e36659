// Checks that the system's events reach the game. The window is a real one, on a display that only SDL believes in.
#include "engine/Window.h"

#include <SDL.h>

#include <cstring>
#include <thread>

#include "engine/Modules.h"
#include "engine/Platform.h"
#include "engine/ui/EditBox.h"
#include "tests/support/StageTest.h"

namespace {

class WindowTest : public StageTest {
protected:
    WindowTest() {
        Director::close();
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "dummy", SDL_HINT_OVERRIDE);
        SDL_SetHintWithPriority(SDL_HINT_RENDER_DRIVER, "software", SDL_HINT_OVERRIDE);
        opened = Director::open({.title = "Test", .pixels = {500, 375}, .designHeight = 750});
        Director::replaceScene(Scene::create());
        shield->setTouchHandler(
            {.began = [this](const Touch& touch) { return note("began", touch); },
             .moved = [this](const Touch& touch) { note("moved", touch); },
             .ended = [this](const Touch& touch) { note("ended", touch); },
             .cancelled = [this](const Touch& touch) { note("cancelled", touch); },
             .wheel = [this](Vec2 at, float steps) { return note("wheel", {.location = at}, steps); }});
        show(shield);
        keys = Input::onKey([this](const KeyEvent& event) {
            diary.push_back(name(event.key, event.pressed ? "+" : "-") + (event.repeated ? " again" : ""));
        });
    }
    ~WindowTest() override {
        shield->setTouchHandler({}); // otherwise the stage's end would report canceled touches
        SDL_ResetHint(SDL_HINT_VIDEODRIVER);
        SDL_ResetHint(SDL_HINT_RENDER_DRIVER);
    }

    bool note(const char* what, const Touch& touch, float steps = 0) {
        diary.push_back(fmt::format("{}{} {:.0f},{:.0f}", what, steps == 0 ? "" : fmt::format(" {}", steps),
                                    touch.location.x, touch.location.y));
        return true;
    }

    static std::string name(Key key, const char* way) { return fmt::format("{}{}", way, static_cast<int>(key)); }

    // What the game hears of these events.
    std::vector<std::string> hear(std::vector<SDL_Event> events) {
        diary.clear();
        for (SDL_Event& event : events) SDL_PushEvent(&event);
        Window::instance().pollEvents();
        return std::exchange(diary, {});
    }

    static SDL_Event mouse(Uint32 type, int x, int y, Uint8 button = SDL_BUTTON_LEFT) {
        SDL_Event event{.type = type};
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = x, event.motion.y = y;
        } else {
            event.button.x = x, event.button.y = y, event.button.button = button;
            event.button.state = type == SDL_MOUSEBUTTONDOWN ? SDL_PRESSED : SDL_RELEASED;
        }
        return event;
    }
    static SDL_Event key(Uint32 type, SDL_Scancode code, bool repeated = false) {
        SDL_Event event{.type = type};
        event.key.state = type == SDL_KEYDOWN ? SDL_PRESSED : SDL_RELEASED;
        event.key.repeat = repeated;
        event.key.keysym.scancode = code;
        event.key.keysym.sym = SDL_GetKeyFromScancode(code);
        return event;
    }
    static SDL_Event finger(Uint32 type, SDL_FingerID id, float x, float y) {
        SDL_Event event{.type = type};
        event.tfinger.fingerId = id, event.tfinger.x = x, event.tfinger.y = y;
        return event;
    }
    static SDL_Event window(Uint8 kind) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = kind;
        return event;
    }

    using Diary = std::vector<std::string>;

    bool opened = false;
    std::shared_ptr<Node> shield = Node::create();
    Diary diary;
    Connection keys;
};

TEST_F(WindowTest, TheMouseAndFingersTouchTheScreenAndTheWheelTurnsWhereTheMouseIs) {
    EXPECT_EQ(hear({mouse(SDL_MOUSEMOTION, 250, 100), mouse(SDL_MOUSEBUTTONDOWN, 250, 100),
                    mouse(SDL_MOUSEMOTION, 500, 0), mouse(SDL_MOUSEBUTTONUP, 500, 0)}),
              (Diary{"began 500,550", "moved 1000,750", "ended 1000,750"}));
    SDL_Event wheel{.type = SDL_MOUSEWHEEL};
    wheel.wheel.preciseY = -1;
    EXPECT_EQ(hear({wheel}), Diary{"wheel -1 1000,750"});
    EXPECT_EQ(hear({finger(SDL_FINGERDOWN, 1, 0, 1), finger(SDL_FINGERDOWN, 2, 0.5f, 0.5f),
                    finger(SDL_FINGERMOTION, 1, 0.5f, 1), finger(SDL_FINGERUP, 2, 0.5f, 0.5f)}),
              (Diary{"began 0,0", "began 500,375", "moved 500,0", "ended 500,375"}));
}

TEST_F(WindowTest, KeysAreKnownByTheirPlaceAndTheRightButtonIsOne) {
    EXPECT_EQ(hear({key(SDL_KEYDOWN, SDL_SCANCODE_W), key(SDL_KEYDOWN, SDL_SCANCODE_W, true),
                    key(SDL_KEYUP, SDL_SCANCODE_W), key(SDL_KEYDOWN, SDL_SCANCODE_F5)}),
              (Diary{name(Key::W, "+"), name(Key::W, "+") + " again", name(Key::W, "-")}));
    EXPECT_EQ(hear({mouse(SDL_MOUSEBUTTONDOWN, 0, 0, SDL_BUTTON_RIGHT)}), Diary{name(Key::MouseRight, "+")});
}

TEST_F(WindowTest, AFieldTakesWhatIsTypedAndPasted) {
    const auto field = show(EditBox::create({.size = {300, 50}}));
    hear({});
    EXPECT_FALSE(SDL_IsTextInputActive());
    field->beginEditing();
    hear({});
    EXPECT_TRUE(SDL_IsTextInputActive());

    SDL_Event typed{.type = SDL_TEXTINPUT};
    std::strcpy(typed.text.text, "\xC3\xA9");
    SDL_SetClipboardText("b\nc");
    SDL_Event paste = key(SDL_KEYDOWN, SDL_SCANCODE_V);
    paste.key.keysym.mod = KMOD_LCTRL;
    EXPECT_EQ(hear({typed, paste, key(SDL_KEYDOWN, SDL_SCANCODE_BACKSPACE)}), Diary{});
    EXPECT_EQ(field->text(),
              "\xC3\xA9"
              "b");
}

TEST_F(WindowTest, ALetterKeyIsNamedAsThePlayersKeyboardShowsIt) {
    const auto movers = [](const std::u32string& keyboard) {
        Platform::pretendKeyboard(keyboard);
        std::string names;
        for (const char letter : {'Q', 'W', 'A', 'S', 'D'}) names += Platform::letterOn(letter);
        return names;
    };
    EXPECT_EQ(movers({}), "QWASD");
    EXPECT_EQ(movers(U"qbcdefghijkl,noparstuvzxyw"), "AZQSD") << "French";
    EXPECT_EQ(movers(U"αβψδεφγηιξκλμνοπ;ρστθωςχυζ"), "QWASD") << "Greek, which also shows the Latin letters";
}

TEST_F(WindowTest, OnARussianKeyboardCtrlVPastesAndTypesNoLetter) {
    const auto field = show(EditBox::create({.size = {300, 50}}));
    field->beginEditing();
    hear({});
    const auto typed = [](const char* text) {
        SDL_Event event{.type = SDL_TEXTINPUT};
        std::strcpy(event.text.text, text);
        return event;
    };
    SDL_SetClipboardText("+");
    SDL_Event letter = key(SDL_KEYDOWN, SDL_SCANCODE_V);
    letter.key.keysym.sym = U'м';
    SDL_Event paste = letter;
    paste.key.keysym.mod = KMOD_LCTRL;
    hear({letter, typed("м"), paste, typed("м"), letter, typed("м")});
    EXPECT_EQ(field->text(), "м+м");
}

TEST_F(WindowTest, AReshapedWindowShowsTheWholeSceneInItsMiddle) {
    SDL_SetWindowSize(SDL_RenderGetWindow(Window::instance().device()), 600, 375);
    EXPECT_EQ(hear({mouse(SDL_MOUSEBUTTONDOWN, 50, 0), mouse(SDL_MOUSEBUTTONUP, 550, 375)}),
              (Diary{"began 0,750", "ended 1000,0"}));
    Director::draw();
    Director::replaceScene(Scene::create());
    frames();
    EXPECT_EQ(Director::size(), Size(1200, 750)) << "the next scene fills it";
}

TEST_F(WindowTest, WhoLooksElsewhereLetsGoOfEverything) {
    hear({mouse(SDL_MOUSEBUTTONDOWN, 0, 375), key(SDL_KEYDOWN, SDL_SCANCODE_W)});
    EXPECT_EQ(hear({window(SDL_WINDOWEVENT_FOCUS_LOST)}), (Diary{"cancelled 0,0", name(Key::W, "-")}));
}

TEST_F(WindowTest, InAFightTheClickThatBringsTheWindowToTheFrontCounts) {
    const auto counts = [this] {
        hear({});
        return SDL_GetHintBoolean(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, SDL_FALSE) == SDL_TRUE;
    };
    const auto passesNone = [](const Node&) { return false; };
    Connection fight = Input::aimClicks([] { return true; }, passesNone);
    EXPECT_TRUE(counts());
    fight.disconnect();
    EXPECT_FALSE(counts());
}

// A thread may wait for a host name that no name server knows.
TEST_F(WindowTest, AClosedWindowIsGoneWhileTheGameWaitsForItsThreads) {
    static bool isGone;
    isGone = false;
    struct Waiting {
        ~Waiting() { isGone = (SDL_GetWindowFlags(SDL_GetWindowFromID(id)) & SDL_WINDOW_HIDDEN) != 0; }
        Uint32 id = 0;
    };
    SDL_Window* shown = SDL_RenderGetWindow(Window::instance().device());
    ASSERT_FALSE(SDL_GetWindowFlags(shown) & SDL_WINDOW_HIDDEN);
    Modules::lasting<Waiting>().id = SDL_GetWindowID(shown);
    Director::close();
    EXPECT_TRUE(isGone);
}

TEST_F(WindowTest, TheGameStandsStillWhileItIsMinimisedAndEndsWithTheWindow) {
    int steps = 0, stepsBefore = 0;
    const Connection stepped = Director::afterUpdate([&](float) {
        SDL_Event event = window(++steps == 3 ? SDL_WINDOWEVENT_MINIMIZED : SDL_WINDOWEVENT_SHOWN);
        SDL_PushEvent(&event);
    });
    std::jthread player;
    const Connection away = Director::onEnterBackground([&] {
        stepsBefore = steps;
        player = std::jthread([] {
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            SDL_Event quit{.type = SDL_QUIT};
            SDL_PushEvent(&quit);
        });
    });
    Director::run();
    EXPECT_GE(stepsBefore, 3);
    EXPECT_EQ(steps, stepsBefore);
}

} // namespace
