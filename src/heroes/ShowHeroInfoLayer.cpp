#include "heroes/ShowHeroInfoLayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroCard.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/SkillIcon.h"

namespace {

constexpr int kCardGrades = 5;
constexpr int kSlotsInRow = 3;

// Places in the window, by fractions of its size.
constexpr float kCardX = 0.36f;
constexpr float kSkillX = 0.82f;

std::string getGradeName(int quality) {
    return TranslateUI(Text::QualityCommon + (quality >= 1 && quality <= kCardGrades ? quality - 1 : 0));
}

/// Of several the last one counts.
const Weapon* findFor(int slot, const std::vector<Ref<Weapon>>& worn) {
    const Weapon* found = nullptr;
    for (const Ref<Weapon>& weapon : worn) {
        const BaseWeapon* kind = weapon->getBaseWeapon();
        if (kind != nullptr && kind->getType() == slot) found = weapon.get();
    }
    return found;
}

}  // namespace

bool ShowHeroInfoLayer::init(const DressedHero& subject) {
    if (!Layer::init()) return false;
    if (subject.hero == nullptr) {
        LOG_ERROR("There is no hero");
        return false;
    }
    const Hero& hero = *subject.hero;
    const BaseHeroEx* variant = hero.getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    uiAddPage(this, {.title = kind != nullptr ? kind->getName() : std::string()});
    add(HeroCard::create(hero, subject.worn), {.at = at(kCardX, 0.63f)});
    const TextStyle style{.font = "Helvetica-Bold", .size = 24, .maxWidth = 0.28f * getWidth()};
    add(Label::create(getGradeName(HeroLook(hero.getNewId()).quality), style), {.at = at(kSkillX, 0.83f)});
    addSkills(hero);
    add(Sprite::create("SecondUIBG/fengexianlan02.png"), {.at = at(0.5f, 0.36f)});
    addSlots(subject);
    return true;
}

void ShowHeroInfoLayer::addSkills(const Hero& hero) {
    for (int slot = 1; slot <= kSkillSlots; ++slot)
        add(createSkillIcon(hero, slot), {.at = at(kSkillX, 0.87f - 0.13f * static_cast<float>(slot))});
}

void ShowHeroInfoLayer::addSlots(const DressedHero& subject) {
    for (int slot = 1; slot <= kEquipmentSlots; ++slot) {
        const float x = 0.2f + 0.3f * static_cast<float>((slot - 1) % kSlotsInRow);
        Sprite* holder = add(Sprite::create(getSlotPicture(slot)), {.at = at(x, slot <= kSlotsInRow ? 0.27f : 0.12f)});
        const Point middle = holder->at(0.5f, 0.5f);
        if (subject.hero->getLevel() < getSlotLevel(slot))
            holder->add(createLock(formatStr("Lv %d", getSlotLevel(slot))), {.at = middle});
        const Weapon* piece = findFor(slot, subject.worn);
        if (piece != nullptr) holder->add(createPiece(*piece), {.at = middle});
    }
}
