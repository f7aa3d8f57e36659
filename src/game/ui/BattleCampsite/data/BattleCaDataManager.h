// What the player can take into the battle mode, and which of it is in use. The hero in use is also the player's figure
// in the hub. The camp shows these lists; rewards reach them through `AddItem`.
#pragma once

#include <vector>

#include "game/ui/BattleCampsite/data/BattleCaItemData.h"
#include "varogame/BindArray.h"

struct GC_GET_USER_PACKAGE;
struct GC_WEAR_NEW_EQUIPMENTS;
namespace record {
struct UserOwnBagItem;
struct UserOwnFlags;
struct UserOwnHero;
struct UserOwnParachutes;
} // namespace record

class BattleCaDataManager {
public:
    using Items = BindArray<BattleCaItem>;

    enum class ViewMode { BattleCaSkin = 1, BattleCaEqupe, BattleCaGoods };
    // What one stack of flags or props holds at most.
    static constexpr int MAXITEMNUMBER = 9999;

    // Reads the tables at the first use after a reset.
    static BattleCaDataManager& getInstance();
    BattleCaDataManager();

    // --- From the server. A login empties the lists and brings the heroes, the package brings the rest.

    void initData();
    void initHeroSkinData(const std::vector<record::UserOwnHero>& ownedHeros);
    // Marks the heroes that are owned now. Records and selection stay, since the camp may be showing them.
    void renewHeroes(const std::vector<record::UserOwnHero>& owned);
    void initPackage(const GC_GET_USER_PACKAGE& package);
    // Before the package has come, only the heroes are known.
    bool hasPackage() const { return _hasPackage; }
    void initEqupeSkinData(const std::vector<record::UserOwnParachutes>& ownParachutes, int usingParachute);
    void initFlagData(const std::vector<record::UserOwnFlags>& ownFlags, int usingFlag);
    void initPropData(const std::vector<record::UserOwnBagItem>& ownItems);

    // A reward of the types FLAG, PVP_PROP, SKYDIVING, SKIN or HERO; any other is ignored.
    void AddItem(int itemType, int id, int count);

    // --- What is in use.

    void SetUserHero(int heroId);
    void SetUserEquip(int parachuteId);
    void SetUserFlag(int flagId);
    int getUsingHeroId() const { return _usingHeroId; }
    int getUsingEquipId() const { return _usingEquipId; }
    int getUsingFlagId() const { return _usingFlagId; }
    // Null when no hero of the list is in use.
    BattleCaItem getUsingHeroSkin() const;
    // Puts a parachute or flag in use and tells the server.
    void Wear(const BattleCaItemData& item);
    // `reply` names the item that is worn now. If it isn't the one that was asked for last, the selection follows the
    // reply, and this returns false.
    bool OnWorn(const GC_WEAR_NEW_EQUIPMENTS& reply);

    // --- What the camp shows.

    void setViewMode(ViewMode mode) { _ViewMode = mode; }
    ViewMode getViewMode() const { return _ViewMode; }
    // Selects the present mode's entry in use. Among the goods this is a flag, which is also put in use.
    void setSelectItemDataByIndex();
    void setSelectItemData(BattleCaItem item) { _selectItemData.set(std::move(item)); }
    // Null while nothing is selected.
    const Property<BattleCaItem>& getSelectItemData() const { return _selectItemData; }

    const Items& getSkinArray() const { return _BattleCaSkinData; }
    const Items& getEqupeArray() const { return _BattleCaEqupe; }
    const Items& getFlagArray() const { return _BattleCaFlag; }
    const Items& getGoodsArray() const { return _BattleCaGoods; }
    // A text that tells the player how to get a hero; empty if there is no way.
    std::string getGoodsAccess(int heroId) const;

private:
    struct Goods {
        int goodsId = 0;
        int goodsType = 0;
        int level = 1;
        bool haveAni = false;
        std::string goodsGet; // heroes only: the numbers of the ways to get one
    };
    using Table = std::vector<Goods>;

    static Table readTable(std::string_view name);
    static const Goods* find(const Table& table, int goodsId);
    static BattleCaItem getItemData(const Goods& row, int number, bool isUsing, bool isOwn = false);
    static void renew(Items& list, const Items& told);
    static void appendStacks(Items& list, const Goods& row, int64_t count, bool isUsing);

    void addToStacks(Items& list, const Goods& row, int count);
    void addHero(int heroId);
    void addParachute(int id);
    void skinDataSort();
    void EqupeDataSort();
    void FlagDataSort();

    Table _heroes, _parachutes, _flags, _props;
    Items _BattleCaSkinData, _BattleCaEqupe, _BattleCaFlag, _BattleCaGoods;
    Property<BattleCaItem> _selectItemData;
    ViewMode _ViewMode = ViewMode::BattleCaSkin;
    int _usingHeroId = 1;
    int _usingEquipId = 0;
    int _usingFlagId = 0;
    bool _hasPackage = false;
    int _unansweredWears = 0;
    int _lastWear = 0; // the id last asked for
};
