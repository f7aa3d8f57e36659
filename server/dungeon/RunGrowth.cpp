// The choice of one ability after each room, and of an extra one for a price.
#include "app/messages_cn/login/LoginMessages.h"
#include "game/tables/Prices.h"
#include "server/dungeon/Run.h"

namespace server {
namespace {

constexpr size_t OfferSize = 3;
constexpr int ExtraOffer = 1;
constexpr int RoomsPerExtraOffer = 4;
constexpr int FireOrb = 5000023, GaleOrb = 5000026;
constexpr int PayGems = 1;

bool isOrb(const record::Buff& buff) { return buff.id >= FireOrb && buff.id <= GaleOrb; }

bool hasExtraOffer(const Run::Fighter& fighter) {
    return !fighter.offer.empty() && fighter.offer.front().baseType == ExtraOffer;
}

} // namespace

int Run::growthLevelOf(const Fighter& fighter) {
    const std::vector<int>& levels = tables().levelExp;
    return std::upper_bound(levels.begin(), levels.end(), fighter.exp) - levels.begin();
}

void Run::drawOffer(Fighter& fighter, bool extra) {
    fighter.offer.clear();
    fighter.paid = false;
    for (const GrowData& grow : tables().grows) {
        const auto picks = std::count_if(fighter.grown.begin(), fighter.grown.end(),
                                         [&](const record::Buff& buff) { return buff.id == grow.id; });
        if (picks < grow.maxPicks && grow.Fits(fighter.gun))
            fighter.offer.push_back({grow.id, extra ? ExtraOffer : 0, grow.type, grow.value});
    }
    _chance.shuffle(fighter.offer);
    // Orbs fit every gun. More than one would crowd out the gun's own abilities.
    const auto orb = std::find_if(fighter.offer.begin(), fighter.offer.end(), isOrb);
    if (orb != fighter.offer.end()) std::stable_partition(orb + 1, fighter.offer.end(), std::not_fn(isOrb));
    fighter.offer.resize(std::min(fighter.offer.size(), OfferSize));
}

void Run::showOffer(Fighter& fighter, const CG_PVE_BATTLE_BUFF&) {
    if (!isClear()) return;
    fighter.offered = true;
    fighter.player->send(GC_PVE_BATTLE_BUFF{_level, fighter.buffState, growthLevelOf(fighter), fighter.exp,
                                            fighter.offer, fighter.grown});
}

// An index outside the offer declines an extra one. A repeated choice finds no offer, or one that isn't paid for.
void Run::choose(Fighter& fighter, const CG_CHOICE_BUFF& request) {
    const bool extra = hasExtraOffer(fighter);
    const bool declines = request.index < 0 || request.index >= static_cast<int>(fighter.offer.size());
    // A player who declines after paying hasn't heard yet that the payment arrived.
    if (declines && extra && fighter.paid) return choose(fighter, {.index = 0});
    const bool paid = fighter.paid || (!request.advId.empty() && request.advId != "0");
    if (declines ? !extra : extra && !paid) return;

    const record::Buff taken = declines ? record::Buff{} : fighter.offer[request.index];
    if (!declines) fighter.grown.push_back(taken);
    fighter.offer.clear();
    if (!extra && _level % RoomsPerExtraOffer == 0 && !_room.isBossRoom) drawOffer(fighter, true);
    tell(GC_CHOICE_BUFF{fighter.id(), growthLevelOf(fighter), fighter.exp, ++fighter.buffState, fighter.offer, taken});
}

void Run::buyChoice(Fighter& fighter, const CG_COST_ADV_ADD_BUFF& request) {
    record::UserInfo& info = fighter.player->account.info;
    const bool inGems = request.Costtype == PayGems;
    int64_t& purse = inGems ? info.gems : info.gold;
    const int price = fighter.paid ? 0 : inGems ? Prices::CardInGems : Prices::CardInGold;
    std::string refusal = purse >= price ? "" : inGems ? "NotEnoughGems" : "NotEnoughGold";
    if (!hasExtraOffer(fighter)) refusal = "InvalidRequest";
    if (refusal.empty()) {
        purse -= price;
        fighter.paid = true;
    }
    fighter.player->send(GC_COST_ADV_ADD_BUFF{refusal, toInt(info.gems), toInt(info.gold)});
}

void Run::earnChoice(Fighter& fighter, const CG_WATCH_ADV_ADD_BUFF& request) {
    fighter.paid = hasExtraOffer(fighter);
    fighter.player->send(GC_WATCH_ADV_ADD_BUFF{request.advId});
}

// A player who hasn't chosen when the team moves on gets the first ability.
void Run::closeOffer(Fighter& fighter) {
    if (fighter.offer.empty()) return;
    if (!hasExtraOffer(fighter)) choose(fighter, {.index = 0});
    choose(fighter, {.index = -1});
}

} // namespace server
