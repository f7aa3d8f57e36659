// A player's card: who it is, the hero in use and the equipment that the player wears. It opens for the id of any
// player. On their own card, players can change name, sex and signature.
//
//     Popup::Enqueue(ProfileView::Create(record.userId));
#pragma once

#include "game/ui/dialog/Dialog.h"

class EquipData;
namespace record {
struct UserInfo;
}

class ProfileView : public Dialog {
public:
    static std::shared_ptr<ProfileView> Create(int64_t userId) { return std::make_shared<ProfileView>(userId); }

    explicit ProfileView(int64_t userId);

protected:
    void onEnter() override;

private:
    void _Show(const record::UserInfo& user);
    void _AddOutfit(const record::UserInfo& user);
    void _AddWorn(const std::shared_ptr<EquipData>& equip);
    void _AddPerson(const record::UserInfo& user);
    void _ShowName(const std::string& name);
    void _AddSignatureButton();
    void _AddEditButton();

    int64_t _userId;
    int _sex = 0;
    std::shared_ptr<UILanguageLabel> _notice; // until the card has come: tells why it doesn't
    std::shared_ptr<Node> _nameLine;
    std::shared_ptr<UILanguageLabel> _signature;
};
