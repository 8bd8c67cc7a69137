#include <algorithm>
#include <cmath>
#include <set>

#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseVip.h"
#include "model/world/MarchTime.h"
#include "sandbox/world/Counts.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kOffers = 3;
constexpr int kRefreshPrice = 5;
constexpr int kHeroTitle = 6;

constexpr FreeAction kFreeRefreshes{.counter = 2, .most = 6, .period = 3'600'000};

/// A hero of whom there can be many in the realm: the better, the rarer. Whoever has just begun meets those whom he can
/// pay, and whose every star is one that he sees.
const BaseHeroEx* findGuest(World& world, const Lord& lord) {
    const auto& heroes = rowsOf<BaseHero>().getRows();
    const BaseHero& hero = *heroes[static_cast<size_t>(world.random(static_cast<int>(heroes.size())))];
    int grade = 1;
    while (lord.getRole().level() >= kExperienced && grade < 5 && world.random(3) == 0) ++grade;
    return hero.getHeroSoulId() != 0 ? rowsOf<BaseHeroEx>().find(100 * hero.getHeroId() + 10 * grade + 1) : nullptr;
}

int getPerson(int variant) {
    return variant / 100;
}

bool serves(const Lord& lord, int person) {
    return std::ranges::any_of(lord.state.getheroesinfo().heroinfo(),
                               [=](const auto& hero) { return getPerson(hero.newid()) == person; });
}

/// What somebody can do when he comes, however fine he is.
int getTalent(int skill) {
    return skill % 100;
}

/// Three others than those who sit there. As long as there are any, they are strangers, and each can do something that
/// neither his neighbours nor the lord's own heroes can.
void invite(World& world, Lord& lord) {
    auto* offers = lord.getLogin().mutable_drunkeryinfo();
    std::set<int> known;
    std::set<int> talents;
    for (const auto& offer : *offers) known.insert(getPerson(offer.baseheroid()));
    for (const auto& hero : lord.state.getheroesinfo().heroinfo()) talents.insert(getTalent(hero.skillid1()));
    offers->Clear();
    int strangersSought = 100;
    while (offers->size() < kOffers) {
        const BaseHeroEx* guest = findGuest(world, lord);
        if (guest == nullptr) continue;
        const int person = getPerson(guest->getNewId());
        const int talent = getTalent(guest->getInitSkill1());
        if (known.contains(person)) continue;
        if ((serves(lord, person) || talents.contains(talent)) && --strangersSought > 0) continue;
        known.insert(person);
        talents.insert(talent);
        auto& offer = *offers->Add();
        offer.set_baseheroid(guest->getNewId());
        offer.set_status(0);
        offer.set_initgrowth(guest->getGrowth() + static_cast<float>(world.random(21) - 10) / 100);
    }
}

/// The operands: the lord, and whether diamonds pay.
int refreshOffers(const Ask& ask, drunkery& reply) {
    Lord& lord = ask.lord();
    if (ask.flag(1)) {
        if (!lord.pay({.diamonds = kRefreshPrice})) return kTooPoor;
    } else if (countFree(lord, kFreeRefreshes, ask.world.now()) == 0) {
        return kNotYet;
    } else {
        useFree(lord, kFreeRefreshes, ask.world.now());
    }
    invite(ask.world, lord);
    for (const auto& offer : lord.getLogin().drunkeryinfo()) {
        auto& hero = *reply.add_heroinfo();
        hero.set_baseheroid(offer.baseheroid());
        hero.set_initgrowth(offer.initgrowth());
    }
    return kDone;
}

bool canLeadMore(const Lord& lord) {
    const BaseRoleCfg* level = rowsOf<BaseRoleCfg>().find(lord.getRole().level());
    const BaseVip* vip = rowsOf<BaseVip>().find(lord.getRole().viplevel());
    const int most = (level != nullptr ? level->getHeroCount() : 0) + (vip != nullptr ? vip->getCountHero() : 0) +
                     (lord.hasTitle(kHeroTitle) ? 2 : 0);
    return lord.state.getheroesinfo().heroinfo_size() < most;
}

/// What the hero costs when diamonds pay, or when coins do.
Price getPrice(const BaseHeroEx& hero, bool byDiamonds) {
    const int coins = hero.getCoinCosts();
    if (!byDiamonds) return {.coin = coins};
    return {.diamonds =
                coins == 0 ? hero.getMoneyCosts() : static_cast<int64_t>(std::ceil(exchangeCoinToDiamond(coins)))};
}

/// The operands: the lord, the hero, and whether diamonds pay.
int recruit(const Ask& ask, conscribeHero& reply) {
    Lord& lord = ask.lord();
    auto* offer = findIn(lord.getLogin().mutable_drunkeryinfo(),
                         [&ask](const auto& one) { return one.status() == 0 && one.baseheroid() == ask.number(1); });
    const BaseHeroEx* row = rowsOf<BaseHeroEx>().find(ask.number(1));
    if (offer == nullptr || row == nullptr) return kUnknown;
    if (row->getCoinCosts() == 0 && !ask.flag(2)) return kRefused;
    if (!canLeadMore(lord)) return kTooManyHeroes;
    if (!lord.pay(getPrice(*row, ask.flag(2)))) return kTooPoor;
    offer->set_status(1);
    reply.set_roleheroid(addHero(ask.world, lord, *row, offer->initgrowth()));
    return kDone;
}

}  // namespace

int64_t addHero(World& world, Lord& lord, const BaseHeroEx& variant, float growth) {
    if (!canLeadMore(lord)) return 0;
    auto* heroes = lord.state.mutable_getheroesinfo()->mutable_heroinfo();
    auto& hero = *heroes->Add();
    hero.set_id(world.makeId());
    hero.set_newid(variant.getNewId());
    hero.set_level(1);
    hero.set_skillid1(variant.getInitSkill1());
    hero.set_skilllv1(1);
    hero.set_skillid2(variant.getInitSkill2());
    hero.set_skilllv2(1);
    hero.set_skillid3(variant.getInitSkill3());
    hero.set_skilllv3(1);
    hero.set_mastername(lord.getRole().name());
    hero.set_millisrecruit(world.now());
    hero.set_initgrowth(growth);
    lord.getRole().set_herocount(heroes->size());
    return hero.id();
}

void addTavern(World& world) {
    world.on(refreshOffers);
    world.on(recruit);
}
