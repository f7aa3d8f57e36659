#include "tests/support/ClientTest.h"

#include "MyApp.h"
#include "Settings.h"
#include "app/init.h"
#include "app/layer/Toast.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/scenes/LoginScene.h"
#include "engine/Platform.h"
#include "engine/Scheduler.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "varogame/LocalText.h"

namespace {
constexpr float PopUpTime = 0.45f;

// Does what every scene of the game does for its screens.
class ClientScene : public Scene {
public:
    ViewRoute& route() {
        if (!_route) {
            _route = ViewRoute::Create();
            _route->Run(*_screens);
        }
        return *_route;
    }

protected:
    void onEnterTransitionFinish() override {
        _screens = addChild(Node::create());
        addChild(Popup::Create());
        scheduleUpdate([](float dt) {
            GameManager::addTime(dt);
            NetworkManager::updateMessage();
        });
    }

    void onExit() override {
        if (_route) _route->Exit();
    }

private:
    std::shared_ptr<Node> _screens;
    std::shared_ptr<ViewRoute> _route;
};
} // namespace

ClientTest::ClientTest() {
    Settings::current() = Settings::defaults();
    Settings::current().configUrl = "https://start.test";
    begin();
}

// Scenes may send as they leave, so the engine closes while the doubles still live.
ClientTest::~ClientTest() { _sandbox.reopen(); }

void ClientTest::begin() {
    _link = &FakeTransport::install();
    _web.install();
    MyApp::_InitLocalPB();
    Init::loadModules();
    NetworkManager::InitMsg();
    NetworkManager::InitTcpIp("127.0.0.1", 7000);
    NetworkManager::ConnectTcp();
    enterScene();
}

void ClientTest::enterScene() {
    Director::replaceScene(std::make_shared<ClientScene>());
    Director::step(0);
    NetworkManager::updateMessage();
}

void ClientTest::deliver(const AnyMessage& message) {
    _link->deliver(message);
    NetworkManager::updateMessage();
}

void ClientTest::raise(MessageChannel channel, LinkReport::Kind kind) {
    _link->report(channel, kind);
    NetworkManager::updateMessage();
}

void ClientTest::enqueue(std::shared_ptr<Dialog> dialog) {
    Popup::Enqueue(std::move(dialog));
    wait(PopUpTime);
}

void ClientTest::goTo(std::string_view key, const ViewArgs& args) {
    auto* own = dynamic_cast<ClientScene*>(&scene());
    (own ? own->route() : ViewRoute::current()).GoTo(key, args);
}

bool ClientTest::toasted(const LocalText& text) const {
    const std::string wanted = text.resolve();
    const auto all = nodes();
    return std::any_of(all.begin(), all.end(), [&](const Node* node) {
        return node->parent() && node->parent()->name() == Toast::NodeName && node->shownText() == wanted;
    });
}

void ClientTest::useScreen(Size pixels) {
    Director::resize(pixels);
    enterScene();
}

Json ClientTest::configuration() {
    return Json::object({{"version", "1.0.0"},
                         {"serverIP", "game.test"},
                         {"serverPort", 7100},
                         {"checkServerState", ServerStateUrl},
                         {"loginMode", "visitor"},
                         {"pvpOpenTime", "00:00_24:00"}});
}

void ClientTest::serveStart(const Json& data) {
    _web.serve("/V/", Json::object({{"data", data}}).dump());
    _web.serve(ServerStateUrl, R"({"isClose": 0})");
}

void ClientTest::startApp(const Json& data) {
    serveStart(data);
    // From inside a frame, so that the scene enters at its end and has had no reply yet.
    Scheduler::post(MyApp::start);
    Director::step(0);
}

void ClientTest::waitForLogin() {
    if (waitUntil([this] { return findOfType<LoginScene>() && NetworkManager::isConnecting(); })) return;
    fail("the login layer did not come; the screen shows: " + screenTexts());
}

void ClientTest::restart() {
    const Platform::Kind device = Platform::kind();
    _sandbox.reopen();
    Platform::pretend(device);
    begin();
}
