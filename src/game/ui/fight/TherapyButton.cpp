#include "game/ui/fight/TherapyButton.h"

#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/dungeon/DungeonGame.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr float ResendDelay = 1;

// The client proposes the next value of the server's count of rescues.
int nextSupportState() {
    const auto* game = GameObject::Current<DungeonGame>();
    return (game ? game->SupportState() : 0) + 1;
}
} // namespace

std::shared_ptr<TherapyButton> TherapyButton::Create() { return std::make_shared<TherapyButton>(); }

TherapyButton::TherapyButton() {
    const auto face = Node::create({100, 100});
    for (const char* picture : {"#joystick_attack1.png", "#main_medicine.png"}) {
        face->addChild(Sprite::create(picture), {.at = Vec2{50, 50}, .scale = 0.6f});
    }
    const auto button = addChild(ButtonFactory::faceButton(face, [this] { _OnClickPotion(); }), {.name = "potion"});
    button->setVisible(false);
    DesktopKeys::AddShortcut(*button, Key::E, {88, 12}, [this] { _OnClickPotion(); });
    _button = button;

    listen<GC_SUPPORT_PARTNER>(this, [this] { stopAction(_resend); });
    // The rescue's beginning may have been lost with the link. First the server must learn where the rescuer stands.
    listen<BattleLinkBack>(this, [this] {
        after(ResendDelay, [this] {
            const BrawlerData* own = ControllerMove::ControlledData();
            if (own && own->HasState(AllStateIndex::ShowHand)) Show();
        });
    });
}

void TherapyButton::Show() {
    const auto* dyingC = EntityManager::GetComponent<component::Dying>();
    const BrawlerData* own = ControllerMove::ControlledData();
    if (!dyingC || !own) return;
    if (own->GetMedicine() > 0) {
        using namespace Actions;
        _button->setVisible(true);
        if (!isRunning(_pulse)) _pulse = runAction(forever(sequence({scaleTo(0.2f, 1.2f), scaleTo(0.2f, 1)})));
    }
    _partnerId = dyingC->userId;
    sendWithResend(Start);
}

void TherapyButton::Hide() { _button->setVisible(false); }

void TherapyButton::Cancel() { sendWithResend(Stop); }

void TherapyButton::FakeReply() const {
    GC_SUPPORT_PARTNER reply{.playerId = UserInfo::getUserId() + 1, .cure = _cure};
    reply.player.playerCombatInfo.userId = _partnerId;
    reply.player.teamSupportState = _state;
    EventManager::dispatchEvent(reply);
}

void TherapyButton::_OnClickPotion() {
    const auto* dyingC = EntityManager::GetComponent<component::Dying>();
    if (dyingC) SendCG_SUPPORT_PARTNER({.cure = Potion, .state = nextSupportState(), .partnerId = dyingC->userId});
}

void TherapyButton::sendWithResend(Cure cure) {
    _cure = cure;
    _state = nextSupportState();
    send();
    stopAction(_resend);
    _resend = after(ResendDelay, [this] { send(); });
}

void TherapyButton::send() const { SendCG_SUPPORT_PARTNER({.cure = _cure, .state = _state, .partnerId = _partnerId}); }
