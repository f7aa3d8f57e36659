#include "game/ui/main/ProfileView.h"

#include "app/dialog/SignatureDialog.h"
#include "app/events/PlayerEvents.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/manager/DialogManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/ui/Arrange.h"
#include "game/ui/EditProfileView.h"
#include "game/ui/Popup.h"
#include "game/ui/StandingHero.h"
#include "game/ui/equipment/EquipmentIcon.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Plate.h"

namespace {
constexpr Size CardPanel{940, 590};
constexpr float OutfitX = -212;
constexpr float PersonX = 205;
constexpr float PersonWidth = 380;
constexpr float NameRoom = 272;
constexpr Vec2 HeroFeet{OutfitX, -162};
constexpr float HeroScale = 0.72f;
constexpr float WornSide = 92;
constexpr float WornX = 160;
constexpr float WornTop = 106;
constexpr float WornPitch = 118;
constexpr int WornPlaces = 6;

// The first three stand at the hero's right hand.
Vec2 wornPlace(int location) {
    const int index = location - 1;
    return {OutfitX + (index < 3 ? -WornX : WornX), WornTop - static_cast<float>(index % 3) * WornPitch};
}

int heroInUse(const record::UserInfo& user) {
    for (const record::UserOwnHero& hero : user.ownedHeros) {
        if (hero.state == 1) return hero.heroId;
    }
    return 1;
}

std::shared_ptr<Node> createFigure(const LocalText& caption, int64_t value) {
    constexpr Size Tile{118, 76};
    const auto tile = plate(Tile, Palette::Ink);
    tile->addChild(label(caption, Style::Note, Tile.width - 16), Vec2{Tile.width / 2, 54});
    tile->addChild(label(value, Style::Body.in(Palette::Gold), Tile.width - 16), Vec2{Tile.width / 2, 25});
    return tile;
}
} // namespace

ProfileView::ProfileView(int64_t userId) : _userId(userId) {
    InitRoot();
    AddBg("profile_record", CardPanel);
    AddClose("#main_close.png");
    _notice = AddToRoot(label({}, Style::Heading, CardPanel.width - 120));
}

void ProfileView::onEnter() {
    const auto onReply = [view = Weak<ProfileView>(this)](const GC_USER_INFO& reply) {
        if (view && view->_notice) view->_Show(reply.user);
    };
    const auto close = [view = Weak<ProfileView>(this)] {
        if (view) view->OnClose();
    };
    // An unknown player's card is empty.
    const auto isAsked = answerWith<GC_USER_INFO>(
        [id = _userId](const GC_USER_INFO& card) { return card.user.userId == id || card.user.userId == 0; });
    askServer<GC_USER_INFO>(CG_GET_USER_INFO{_userId}, onReply, {.isAnswer = isAsked, .onGivenUp = close});
}

void ProfileView::_Show(const record::UserInfo& user) {
    if (user.userId != _userId) return _notice->setStringByKey("PlayerNotFound");
    std::exchange(_notice, nullptr)->removeFromParent();
    _AddOutfit(user);
    _AddPerson(user);
    if (_userId != UserInfo::getUserId()) return;
    _AddSignatureButton();
    _AddEditButton();
}

void ProfileView::_AddOutfit(const record::UserInfo& user) {
    AddToRoot(Sprite::create("#main_shadow.png"), {.at = HeroFeet});
    AddToRoot(createStandingHero(heroInUse(user)), {.at = HeroFeet, .scale = HeroScale});
    for (int place = 1; place <= WornPlaces; ++place) {
        AddToRoot(EquipmentIcon::CreateEmptyPlace(place, WornSide), {.at = wornPlace(place)});
    }
    auto* equipment = Globe::get<EquipModule>();
    if (!equipment) return;
    // The details of a piece depend on that player's hero and suits.
    if (const auto* gun = findIn(user.ownedWeapons, 1, &record::UserOwnWeapon::state))
        SkinDataManager::getInstance().SetOtherHero(gun->weaponId, gun->level);
    std::vector<record::UserOwnEquip> worn = user.ownedEquips;
    std::erase_if(worn, [](const record::UserOwnEquip& equip) { return !equip.used; });
    equipment->SetOtherEquips(worn);
    for (const auto& equip : equipment->OtherEquips()) _AddWorn(equip);
}

void ProfileView::_AddWorn(const std::shared_ptr<EquipData>& equip) {
    const auto icon = AddToRoot(EquipmentIcon::Create(),
                                {.at = wornPlace(equip->Location()), .scale = WornSide / (EquipmentIcon::Side + 1)});
    icon->SetMode(EquipmentIcon::ViewMode::See);
    icon->SetData(equip);
}

void ProfileView::_AddPerson(const record::UserInfo& user) {
    constexpr float HeadSide = 92;
    constexpr float Left = PersonX - PersonWidth / 2;
    AddToRoot(G_PhotoCache::CreateHead(user.photo, HeadSide), {.at = Vec2{Left, 116}, .anchor = Anchor::Left});
    constexpr float TextLeft = Left + HeadSide + 16;
    _nameLine = AddToRoot(Node::create(), {.at = Vec2{TextLeft, 131}});
    AddToRoot(label(ReadyText(fmt::format("ID {}", user.userId)), Style::Note, NameRoom),
              {.at = Vec2{TextLeft, 97}, .anchor = Anchor::Left});
    _sex = user.sex;
    _ShowName(user.nickName);

    AddToRoot(row({createFigure("weapon_level", user.level), createFigure("Trophies", user.cups),
                   createFigure("combatpower", user.force)},
                  13),
              {.at = Vec2{PersonX, 6}});
    const bool isDefault = user.signature.empty() || user.signature == "SignatureDefault";
    const LocalText motto = isDefault ? LocalText("SignatureDefault") : LocalText(ReadyText(user.signature));
    _signature = AddToRoot(paragraph(motto, Style::Note, {PersonWidth, 80}, Align::Center),
                           {.at = Vec2{PersonX, -86}, .name = "signature"});
}

void ProfileView::_ShowName(const std::string& name) {
    _nameLine->removeAllChildren();
    const auto text = label(ReadyText(name), Style::Heading, NameRoom - 40);
    _nameLine->addChild(row({text, G_PhotoCache::CreateSexSign(_sex)}, 6), {.anchor = Anchor::Left});
}

void ProfileView::_AddSignatureButton() {
    const auto edit = [] { DialogManager::openDialog<SignatureDialog>(); };
    const auto button = AddToRoot(ButtonFactory::pictureButton("#profile_edit.png", edit),
                                  {.at = Vec2{PersonX + PersonWidth / 2 + 21, -86}, .name = "editSignature"});
    button->setNodeScale(0.75f);
    listen<CHANGE_SIGNATURE_SUCCESS>(
        this, [this](const CHANGE_SIGNATURE_SUCCESS& event) { _signature->setMyString(event.signature); });
}

void ProfileView::_AddEditButton() {
    const auto edit = [this] {
        const auto editor = EditProfileView::Create({_sex, UserInfo::getUserName()});
        editor->RegisterChangeCallBack([view = Weak<ProfileView>(this)](auto, const EditProfileView::Data& now) {
            if (!view) return;
            view->_sex = now.sex;
            view->_ShowName(UserInfo::getUserName());
        });
        Popup::Enqueue(editor);
    };
    AddToRoot(ButtonFactory::createNormalYellowLabelButton(Size{230, 70}, "EditProfile", edit),
              {.at = Vec2{PersonX, -166}, .name = "edit"});
    AddToRoot(label({"ChangeNameMoney", {GameInfo::getChangeNameMoney()}}, Style::Note.in(Colors::White), PersonWidth),
              {.at = Vec2{PersonX, -215}});
    // The editor may be closed before the answer.
    listen<CHANGE_NAME>(this, [this] { _ShowName(UserInfo::getUserName()); });
}
