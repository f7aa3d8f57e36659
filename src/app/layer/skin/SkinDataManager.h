// The player's roster of dungeon heroes: which ones are owned, in use and selected, what each level gives, and how the
// server's replies change them. The login fills it.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/layer/skin/data/SkinDefinition.h"
#include "app/layer/skin/data/SkinItemData.h"
#include "engine/Signal.h"
#include "varogame/BindArray.h"

namespace record {
struct UserOwnWeapon;
}
struct GC_BUY_ROLE_ITEM;
struct GC_NEWUNLOCK_USER_WEAPON;
struct GC_SET_USER_WEAPON;
struct GC_UNLOCK_USER_HERO;
struct GC_UNLOCK_USER_WEAPON;
struct GC_USER_WEAPON_UP_LV;
struct GC_WATCH_ADV_UNLOCK_WEAPON;
struct VIDEO_UNLOCKHERO;

class SkinDataManager {
public:
    using Hero = std::shared_ptr<SkinItemData>;

    static SkinDataManager& getInstance();
    SkinDataManager();
    // The table of heroes, by gun.
    static std::map<int, HeroCampRow> readTable();

    // Makes the roster anew; heroes that the table lacks are left out.
    void initData(const std::vector<record::UserOwnWeapon>& ownArray);
    // Updates the heroes from the server. The records and the selection are kept, because a screen may be showing them.
    void renew(const std::vector<record::UserOwnWeapon>& owned);
    // The owned ones first, then by item id. The last place is kept for heroes to come.
    const BindArray<Hero>& getSkinData() const { return _skinDataList; }
    // Null for every kind but heroes: only they are kept here.
    const BindArray<Hero>* getItemDataListByIndex(SkinDefinition::SkinTypes type) const;
    // Null when there is none.
    Hero getHeroById(int id) const;
    // The frame that shows a dance, parachute or flag; "" for other kinds.
    static std::string getSkinIconBy(int skinId, SkinDefinition::SkinTypes type);

    // The number of levels of the hero who was in use when the roster was made.
    int MaxLv() const { return _maxLevel; }
    // 0 when there is none.
    int getUsingHeroId() const { return _usingHeroId; }
    void setSelectItemData(int skinId);
    SkinSelectItemData selectItemData;

    // 0 unless it is owned.
    int getLevelById(int id) const;
    // The properties of a hero at a level; empty if there is no such hero or level.
    const std::vector<HeroProp>& HeroProps(int id, int lv) const;
    const std::vector<HeroProp>& UsingHeroProps() const;
    // Those of the selected hero, `added` levels up.
    const std::vector<HeroProp>& SelectHeroProps(int added = 0) const;
    // What the selected hero adds to the worn equipment's power; 0 with none selected.
    int GetSelectLevelPower(int added = 0) const;
    // The hero of another player, whose equipment is being looked at.
    void SetOtherHero(int id, int lv) { _otherHero = HeroProps(id, lv); }
    const std::vector<HeroProp>& OtherHeroProps() const { return _otherHero; }

    void levelUpHero(int id, int level, int haveChipNumber);
    void updataSkinChipNumber(int id, int number);
    // The count may be negative.
    void addSkinChipNumberByRoleId(int id, int number);
    int getSkinChipNumberByRoleId(int id) const;
    void setSkinOwn(int roleId);
    // Whether the player can afford the next level of any hero.
    bool CheckHeroUnLockOrUp() const;

    // --- What a shop or a wardrobe of the first generation reports.
    void receiveBuyRoleItem(int itemId) { setSkinOwn(itemId); }
    // Shows what the player has bought, and asks for the new list of offers.
    void _OnReceiveBuySkinItem(const GC_BUY_ROLE_ITEM& reply);
    void receiveChangeEquipSkin(int skinId, SkinDefinition::SkinTypes type);

    // --- Marks of new heroes.
    int GetNewCount() const { return _newCount; }
    void receiveGetNewSkin(int id);
    void CloseNew(int id);

private:
    void _OnReceiveUnlockHero(const GC_UNLOCK_USER_HERO& reply);
    void _OnReceiveLevelUp(const GC_USER_WEAPON_UP_LV& reply);
    void _OnReceiveUseGun(const GC_SET_USER_WEAPON& reply);
    void _OnReceiveGetNewGun(const GC_UNLOCK_USER_WEAPON& reply);
    void _OnReceiveGetNewWeapon(const GC_NEWUNLOCK_USER_WEAPON& reply);
    void _OnReceiveUnlockGun(const GC_WATCH_ADV_UNLOCK_WEAPON& reply);
    void recieveUnlockHeroVideoComplete(const VIDEO_UNLOCKHERO& event);
    void _Own(int id, int pieceNum);
    void _Use(int id);
    void SendStatisticsEvent(int id) const;
    void sortData();

    std::map<int, HeroCampRow> _source;
    BindArray<Hero> _skinDataList;
    std::vector<HeroProp> _otherHero;
    int _maxLevel = 0;
    int _usingHeroId = 0;
    int _newCount = 0;
    Connections _events;
};
