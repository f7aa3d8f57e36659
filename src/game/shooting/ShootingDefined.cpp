#include "game/shooting/ShootingDefined.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/layer/weapon/vm/WeaponCellVM.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Arrange.h"
#include "game/shooting/ShootingShopModule.h"
#include "game/tables/RoleIds.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"
#include "varogame/Plate.h"
#include "varogame/UIBMLabel.h"

namespace ShootingDefined {
namespace {

struct Ticket {
    int type;
    const char* picture;
    const char* shortage;
    const char* amount;
    int (*count)();
};
constexpr Ticket Tickets[] = {
    {ItemTypes::IntergralTicket, "#shooting_tickets_3.png", "积分不足", "{1}积分", UserInfo::IntegralTicket},
    {ItemTypes::GoldTicket, "#shooting_tickets_1.png", "金奖券不足", "{1}金奖券", UserInfo::GoldTicket},
    {ItemTypes::SilverTicket, "#shooting_tickets_2.png", "银奖券不足", "{1}银奖券", UserInfo::SilverTicket},
};

const Ticket* findTicket(int type) {
    const auto found = std::ranges::find(Tickets, type, &Ticket::type);
    return found == std::end(Tickets) ? nullptr : found;
}

struct BoxLook {
    int id;
    const char* name;
    const char* picture;
};
constexpr BoxLook Boxes[] = {{ShopDefinition::SmallBox, "宝箱", "#main_box.png"},
                             {ShopDefinition::BigBox, "大宝箱", "#main_big_box.png"},
                             {ShopDefinition::SuperBox, "超级宝箱", "#main_super_box.png"}};

constexpr Size CellRoom{186, 130};
constexpr Vec2 NamePlace{0, 105};
constexpr float NameRoom = 190;

void addName(Node& item, const LocalText& name, float size) { item.addChild(label(name, {size}, NameRoom), NamePlace); }

// Gems and gold are shown as piles. The picture is that of the largest pile whose `least` the count reaches.
struct Pile {
    int least;
    const char* picture;
};
constexpr Pile GemPiles[] = {
    {201, "#shop_item_100010003.png"}, {101, "#shop_item_100010002.png"}, {0, "#shop_item_100010001.png"}};
constexpr Pile CoinPiles[] = {
    {2000, "#shop_item_30304.png"}, {800, "#shop_item_30303.png"}, {0, "#shop_item_30302.png"}};

template <size_t Count>
void addPile(Node& item, const Pile (&piles)[Count], int count) {
    const auto pile = std::ranges::find_if(piles, [count](const Pile& pile) { return count >= pile.least; });
    item.addChild(fit(Sprite::create((pile == std::end(piles) ? pile - 1 : pile)->picture), CellRoom));
    item.addChild(UIBMLabel::Create({.text = count, .font = NumberFont, .color = Color(108, 254, 255)}),
                  {.at = NamePlace, .scale = 0.5f});
}

void addHero(Node& item, int id) {
    const auto hero =
        item.addChild(Skeleton::create(fmt::format("spine/mainPlayer/{}", id)), {.at = Vec2{0, -84}, .scale = 0.45f});
    hero->setSkin("normal");
    hero->play("await", true);
    GiveWeapon(*hero, UserInfo::getEquipWeaponId());
    addName(item, ReadyText(i18n::getRoleName(id)), 24);
}

std::shared_ptr<Sprite> addPicture(Node& item, const std::string& picture, float scale) {
    return item.addChild(Sprite::create(picture), {.scale = scale});
}

void addWeaponPicture(Node& item, int id) { addPicture(item, WeaponPicture(id), 0.6f)->setFlippedX(true); }

void addWeapon(Node& item, int id) {
    logInfo("[ShootingDefined] CreateWeapon id: {}", id);
    addWeaponPicture(item, id);
    const auto weapon = GetWeaponModuleInstance().GetWeaponVM(id);
    if (!weapon) return;
    const auto& info = weapon->Info();
    constexpr int LeastBadge = 3, MostBadge = 6;
    if (info.rarity >= LeastBadge && info.rarity <= MostBadge)
        item.addChild(Sprite::create(fmt::format("#shop_weapon_rar_{}.png", info.rarity)), Vec2{70, 58});
    addName(item, ReadyText(info.name), 27);
}

void addFlag(Node& item, int id) {
    const auto flag =
        item.addChild(Skeleton::create(fmt::format("spine/mainFlag/{}", id)), {.at = Vec2{0, -60}, .scale = 0.45f});
    flag->setSkin("normal");
    flag->play("fly", true);
    addName(item, ReadyText(i18n::getFlagName(id)), 24);
}

void addParachute(Node& item, int id) {
    item.addChild(fit(Sprite::create(fmt::format("#skin_parachute_{}.png", id)), CellRoom));
    addName(item, ReadyText(i18n::getParachuteName(id)), 27);
}

// Says which hero can do the dance.
void addOwnerTag(Node& item, int dance) {
    constexpr float Height = 32, LeastWidth = 45, Margin = 15;
    const std::optional<int> owner = ShopDefined::BrawlerDance(dance);
    const auto text = owner ? label(ReadyText(i18n::getRoleInfo(*owner).name), {16}) : label("通用", {16});
    const Size size{std::max(LeastWidth, text->width() + Margin), Height};
    const auto tag =
        item.addChild(NineSlice::create("#shop_dance_tag.png", size), {.at = Vec2{55, -20}, .anchor = Anchor::Right});
    tag->setColor(owner ? Color(255, 108, 1) : Color(21, 95, 196));
    tag->addChild(text, size.center() - Vec2{0, 3});
}

void addDance(Node& item, int id) {
    item.addChild(fit(Sprite::create(fmt::format("#skin_action_{}.png", id)), CellRoom));
    addOwnerTag(item, id);
    addName(item, ReadyText(i18n::getItemInfo(id).name), 24);
}

void addPaint(Node& item, int id) {
    addWeaponPicture(item, id);
    addName(item, ReadyText(i18n::getWeaponInfo(id).name), 27);
}

void addBox(Node& item, int id) {
    const auto box = std::ranges::find(Boxes, id, &BoxLook::id);
    if (box == std::end(Boxes)) return;
    addPicture(item, box->picture, 0.5f);
    addName(item, box->name, 27);
}

void addPrize(Node& item, int id) { addPicture(item, fmt::format("#shooting_item_{}.png", id), 1); }

struct ItemPicture {
    int type;
    void (*add)(Node& item, int id);
};
constexpr ItemPicture ItemPictures[] = {
    {ItemTypes::Brawler, addHero}, {ItemTypes::Weapon, addWeapon},
    {ItemTypes::Flag, addFlag},    {ItemTypes::Parachute, addParachute},
    {ItemTypes::Dance, addDance},  {ItemTypes::Paint, addPaint},
    {ItemTypes::Box, addBox},      {ItemTypes::Virtual, addPrize},
};

bool ownsRole(int id) {
    const auto& heroes = BattleCaDataManager::getInstance().getSkinArray();
    return heroes.findIndex([id](const auto& hero) { return hero->goodsId == id - RoleIds && hero->isOwn.get(); }) > 0;
}

bool ownsDance(int id) {
    return std::ranges::any_of(DataManager::roleList().roleList, [id](const record::UserRoleInfo& role) {
        return std::ranges::count(role.ownAnimations, id, &record::RoleAnimation::animation) > 0;
    });
}

bool ownsParachute(int id) {
    const auto& parachutes = BattleCaDataManager::getInstance().getEqupeArray();
    return parachutes.findIndex([id](const auto& parachute) { return parachute->goodsId == id; }) > 0;
}

bool ownsWeapon(int id) {
    const auto weapon = GetWeaponModuleInstance().GetWeaponVM(id);
    return weapon && weapon->Info().level > 0;
}
} // namespace

const char* TicketPicture(int type) {
    const Ticket* ticket = findTicket(type);
    return ticket ? ticket->picture : "";
}

int TicketCount(int type) {
    const Ticket* ticket = findTicket(type);
    return ticket ? ticket->count() : 0;
}

LocalText TicketText(int type, int count) {
    const Ticket* ticket = findTicket(type);
    return {(ticket ? *ticket : Tickets[0]).amount, {count}};
}

std::shared_ptr<Node> CreatePrice(const ShootingShopItemVM& vm, float iconScale, float numberScale) {
    const Ticket* ticket = findTicket(vm.CostType());
    const auto icon = Sprite::create((ticket ? *ticket : Tickets[0]).picture);
    const auto number = UIBMLabel::Create({.text = vm.Price(), .font = NumberFont});
    icon->setScale(iconScale);
    number->setScale(numberScale);
    return row({icon, number}, 4);
}

void ShowNotEnoughTips(int type) {
    if (const Ticket* ticket = findTicket(type)) Toast::show(ticket->shortage);
}

const char* ShopTitle(int shopType) {
    if (shopType == ShopTypes::Silver) return "银奖券商店";
    return shopType == ShopTypes::Gold ? "金奖券商店" : "积分商店";
}

std::shared_ptr<Node> CreateBackdrop() {
    const auto backdrop = ColorRect::create(Palette::Midnight);
    const auto picture = cover(Sprite::create("ccb/bg_cn/bg_shooting.png"), Director::size());
    backdrop->addChild(picture, Director::center())->setOpacity(110);
    return backdrop;
}

std::shared_ptr<Node> CreateStage() {
    constexpr float DesignWidth = 1334;
    const auto stage = Node::create();
    stage->setPosition(Director::center());
    stage->setScale(std::min(1.f, Director::safeArea().width / DesignWidth));
    return stage;
}

std::shared_ptr<Node> createCountBar() { return plate({221, 36}, Palette::shade(0.2f)); }

ShopRoot CreateShopRoot(const LocalText& title) {
    constexpr Size Frame{1033, 663};
    const auto card = DialogFrame::create(Frame);
    DialogFrame::addBlueField(*card, {1014, 530}, -27);
    DialogFrame::addBar(*card, title, {1026, 81}, 289);
    ShopRoot root{Node::create(), DialogFrame::addClose(*card, {483, 289})};
    constexpr float Margin = 10, Purse = 72; // the purse above the dialog stays visible
    const Size screen = Director::size();
    const float scale = std::min({1.f, Director::safeArea().width / (Frame.width + 2 * Margin),
                                  (screen.height - Margin - Purse) / Frame.height});
    root.node->setScale(scale);
    root.node->setPosition({screen.width / 2, std::min(screen.height / 2, Margin + Frame.height * scale / 2)});
    root.node->addChild(card);
    return root;
}

std::shared_ptr<Node> CreateShopItem(const ShootingShopItemVM& vm) {
    const auto item = Node::create();
    if (vm.Type() == ItemTypes::Gems) {
        addPile(*item, GemPiles, vm.Count());
    } else if (vm.Type() == ItemTypes::Coins) {
        addPile(*item, CoinPiles, vm.Count());
    } else if (const auto picture = std::ranges::find(ItemPictures, vm.Type(), &ItemPicture::type);
               picture != std::end(ItemPictures)) {
        picture->add(*item, vm.ItemId());
    }
    if (!item->children().empty()) return item;
    logError("[ShootingDefined] no picture for item {} of type {}", vm.ItemId(), vm.Type());
    return nullptr;
}

bool IsOwn(const ShootingShopItemVM& vm) {
    switch (vm.Type()) {
        case ItemTypes::Brawler:
            return ownsRole(vm.ItemId());
        case ItemTypes::Dance:
            return ownsDance(vm.ItemId());
        case ItemTypes::Parachute:
            return ownsParachute(vm.ItemId());
        case ItemTypes::Weapon:
            return ownsWeapon(vm.ItemId());
        default:
            return false;
    }
}

} // namespace ShootingDefined
