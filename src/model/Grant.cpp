/*
 * Turns a list of rewards into changes of the player's model. grant goes through the list and
 * visits each entry that is there with Granting, whose overloads take a prop, a resource, a piece
 * of equipment or a hero. Equipment and heroes become new records in DataModel, props go to the
 * Backpack.
 */
#include "model/Grant.h"

#include <algorithm>
#include <limits>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/Weapon.h"
#include "model/shop/Backpack.h"
#include "model/shop/PropKinds.h"
#include "net/Notices.h"

namespace {

/// As he begins with the player.
Ref<Hero> makeHero(const HeroReward& given, const BaseHeroEx& variant) {
    auto hero = Hero::create();
    // Two numbers: the id names this one hero, the new id comes from the variant's row.
    hero->setId(given.id);
    hero->setNewId(variant.getNewId());
    hero->setLevel(1);
    hero->setSkillId1(variant.getInitSkill1());
    hero->setSkillLv1(1);
    hero->setSkillId2(variant.getInitSkill2());
    hero->setSkillLv2(1);
    hero->setSkillId3(variant.getInitSkill3());
    hero->setSkillLv3(1);
    hero->setMillisRecruit(getMillisServer());
    hero->setInitialGrowth(given.growth);
    return hero;
}

// The type held in Reward::what picks the overload. Only props and resources read the amount:
// equipment and heroes come one to a reward.
struct Granting {
    int64_t amount;
    bool flies;

    void operator()(int prop) const {
        // Cut before the cast, so that 3000000000 becomes 2147483647 and doesn't wrap to a
        // negative count.
        const int count = static_cast<int>(std::min<int64_t>(amount, std::numeric_limits<int>::max()));
        Backpack& backpack = *Backpack::sharedInstance();
        // When saveProperty returns false, the prop is neither marked as new nor announced.
        if (!backpack.saveProperty(prop, count, {.animate = flies})) return;
        backpack.getNew().insert(prop);
        // They don't stay in the bag.
        const BaseProperty* kind = rowsOf<BaseProperty>().find(prop);
        if (kind != nullptr && kind->getType() == kSoldierProp) post("event_refresh_property");
    }
    void operator()(RsType resource) const { changeResoure(resource, amount); }
    void operator()(const EquipmentReward& piece) const {
        if (piece.id == 0) return LOG_ERROR("Equipment of the kind %d has no number", piece.kind);
        DataModel& model = *DataModel::sharedInstance();
        // After a new login the list of all pieces may come before what brought this one is told.
        if (std::ranges::any_of(model.getWeaponArray(),
                                [&piece](const auto& one) { return one->getId() == piece.id; })) {
            return;
        }
        const auto weapon = Weapon::create();
        weapon->setId(piece.id);
        weapon->setBaseId(piece.kind);
        weapon->setIsNew(true);
        model.add(weapon, flies);
    }
    void operator()(const HeroReward& given) const {
        const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(given.variant);
        // Tested before makeHero, which reads the variant through a reference.
        if (given.id == 0 || variant == nullptr) {
            return LOG_ERROR("Hero %lld of the variant %d can't be given", given.id, given.variant);
        }
        DataModel::sharedInstance()->add(makeHero(given, *variant));
        HeroHelper::heroesChanged();
    }
};

}  // namespace

void grant(const Rewards& rewards, Gain gain) {
    // The overloads for equipment and heroes use the model without a test of their own.
    if (DataModel::sharedInstance() == nullptr) return;
    for (const Reward& reward : rewards) {
        if (isThere(reward)) std::visit(Granting{reward.amount, gain == Gain::Flies}, reward.what);
    }
}
