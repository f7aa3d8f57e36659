// The controls of the first generation's match: the stick that walks, the one that shoots, and the slots around it.
#pragma once

#include "app/layer/BaseLayer.h"

struct CHANGE_SLOT;
struct GRENADE_CD;
enum class SlotLocation;

namespace classic {

class CancelZone;
class JoystickAttack;
class JoystickButton;
class MoveStick;
class Slot;

class RockerLayer : public BaseLayer {
public:
    explicit RockerLayer(Node* scene = nullptr);
    ~RockerLayer() override;

    // The phases: the waiting area, the jump, the ground.
    void setPrepare();
    void setJump();
    void setFight();
    // Brings the slots up to date with what the local player carries.
    void Syn();
    void EnableAttack(bool enabled);
    void EnableMove(bool enabled);
    // Releases everything that is held, and ignores all touches and keys from now on.
    void Stop();

    // For the tutorial's hand.
    JoystickAttack& Attack() const { return *_joystickAttack; }
    Slot& Treat() const { return *_slotTreat; }
    Slot& Skill() const { return *_slotSkill; }
    JoystickButton& Grenade() const { return *_grenades[0]; }

private:
    void listen();
    void showControls(bool shown);
    void leavePhase();
    void cancelAims();

    // The telescope.
    void eyesBtnTouchDown();
    void eyesBtnTouchUp();
    void blockAims(bool blocked);

    Slot* slotAt(SlotLocation location) const;
    void receiveChangeSlot(const CHANGE_SLOT& change);
    void receiveChangeGrenade();
    void receiveShowGrenadeCD(const GRENADE_CD& thrown);
    void switchGrenadeList(size_t button);
    void showGrenadeListByBtn(size_t button);
    void closeGrenadeList();

    std::shared_ptr<MoveStick> _moveStick;
    std::shared_ptr<CancelZone> _cancel;
    std::shared_ptr<Node> _eyesBtn;
    std::shared_ptr<JoystickAttack> _joystickAttack;
    std::shared_ptr<Slot> _slotWeapon;
    std::shared_ptr<Slot> _slotSkill;
    std::shared_ptr<Slot> _slotTreat;
    std::array<std::shared_ptr<JoystickButton>, 2> _grenades;
    std::shared_ptr<Node> _grenadeListNode;
    std::optional<size_t> _listedFor; // the button whose list is open
    bool _isEying = false;
};

} // namespace classic
