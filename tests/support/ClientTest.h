// The fixture for the game's screens and modules. A test begins on an empty scene with a popup queue, the modules
// started and the logic link up, and plays the server itself:
//
//     open<BuyDialog>({.price = 100});
//     tap("sure");
//     EXPECT_EQ(sent<CG_BUY_ITEM>().size(), 1u);
//     deliver(GC_BUY_ITEM{.errMsg = "NotEnoughGold"});
//     EXPECT_TRUE(toasted("NotEnoughGold"));
#pragma once

#include "app/manager/DialogManager.h"
#include "app/manager/EventManager.h"
#include "engine/Json.h"
#include "game/ui/ViewContext.h"
#include "tests/support/FakeTransport.h"
#include "tests/support/FakeWeb.h"
#include "tests/support/StageTest.h"
#include "varogame/LocalText.h"

class Dialog;

class ClientTest : public StageTest {
protected:
    using Names = std::vector<std::string>;

    // Where the fake web has the server's state; the configuration is under any address with "/V/".
    static constexpr const char* ServerStateUrl = "https://start.test/state";

    ClientTest();
    ~ClientTest() override;

    // --- The game server.

    const std::vector<AnyMessage>& sent() const { return _link->sent(); }
    template <class Message>
    std::vector<Message> sent() const {
        return _link->sent<Message>();
    }
    Names sentNames() const { return _link->sentNames(); }
    void clearSent() { _link->clearSent(); }
    // These two reach the listeners before they return; no time passes.
    void deliver(const AnyMessage& message);
    void raise(MessageChannel channel, LinkReport::Kind kind);
    FakeTransport& link() const { return *_link; }
    FakeWeb& web() { return _web; }

    // Collects these events until the modules are reset: `const auto& changes = heard<CHANGE_GOLD>();`
    template <class Event>
    const std::vector<Event>& heard() {
        const auto events = std::make_shared<std::vector<Event>>();
        _heard.push_back(events);
        _listeners += EventManager::addEventListener<Event>([events](const Event& event) { events->push_back(event); });
        return *events;
    }

    // --- Screens.

    // A first-generation dialog.
    template <class T>
    T* open(typename T::Data data = {}) {
        return DialogManager::openDialog<T>(std::move(data));
    }
    // A second-generation one; waits until it takes touches.
    template <class T>
    std::shared_ptr<T> popUp(std::shared_ptr<T> dialog) {
        enqueue(dialog);
        return dialog;
    }
    // A screen of the route table, with its ancestors. The fixture's scene gets a route at the first call.
    void goTo(std::string_view key, const ViewArgs& args = {});
    // Whether a toast with this text, or with this key's text, is shown; it may still be popping in.
    bool toasted(const LocalText& text) const;
    // Begins again with the fixture's scene, in a window of this size.
    void useScreen(Size pixels);

    // --- Whole starts.

    // `data` of a configuration document that leads to the login layer, for a test to change.
    static Json configuration();
    // Puts that document and the state of an open server on the fake web.
    void serveStart(const Json& data = configuration());
    // The same, and starts the application; the loading scene is then running.
    void startApp(const Json& data = configuration());
    // Fails the test unless the loading scene gets as far as the login layer with the link up.
    void waitForLogin();
    // As if the process ended and began again with the same writable folder; then as at the test's beginning.
    void restart();

private:
    void begin();
    void enterScene();
    void enqueue(std::shared_ptr<Dialog> dialog);

    FakeTransport* _link = nullptr;
    FakeWeb _web;
    Connections _listeners;
    std::vector<std::shared_ptr<void>> _heard;
};
