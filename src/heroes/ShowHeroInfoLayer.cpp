#include "heroes/ShowHeroInfoLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "heroes/SkillTile.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroCard.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/HeroPage.h"

namespace {

constexpr int kCardGrades = 5;

// Places in the window, by fractions of its size.
constexpr float kCardY = 0.585f;
constexpr float kGradeY = 0.85f;
constexpr float kSkillsTop = 0.825f;
constexpr float kSlotsTitleX = 0.045f;
constexpr float kSlotsTitleY = 0.215f;
constexpr float kSkillsStep = 0.187f;
constexpr Size kSkill{0.372f, 0.178f};
constexpr float kSlotsWidth = 0.945f;
constexpr float kSlotsY = 0.11f;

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
    uiAddPage(this, {.cover = Cover::Heroes, .title = kind != nullptr ? kind->getName() : std::string()});
    if (HeroCard* card = HeroCard::addTo(this, hero, subject.worn)) card->setPositionY(kCardY * getHeight());
    const int quality = HeroLook(hero.getNewId()).quality;
    const TextStyle style{.font = "Title",
                          .size = 28,
                          .color = kOnBoard.ofQuality(std::clamp(quality, 1, kCardGrades)),
                          .maxWidth = heroPage::kWidth * getWidth()};
    add(Label::create(getGradeName(quality), style), {.at = at(heroPage::kLeft, kGradeY), .anchor = {0, 0.5f}});
    addSkills(hero);
    addSlots(subject);
    return true;
}

void ShowHeroInfoLayer::addSkills(const Hero& hero) {
    const Size size{kSkill.width * getWidth(), kSkill.height * getHeight()};
    for (int slot = 1; slot <= kSkillSlots; ++slot)
        add(createSkillTile(hero, slot, size),
            {.at = at(heroPage::kMiddle, kSkillsTop - kSkillsStep * (static_cast<float>(slot) - 0.5f)),
             .anchor = {0.5f, 0.5f}});
}

void ShowHeroInfoLayer::addSlots(const DressedHero& subject) {
    const TextStyle style{.font = "Title", .size = 28, .color = kOnCloth.caption};
    add(Label::create(TranslateUI(Text::HeroTab + 1), style),
        {.at = at(kSlotsTitleX, kSlotsTitleY), .anchor = {0, 0.5f}});
    for (int slot = 1; slot <= kEquipmentSlots; ++slot) {
        const float x = 0.5f + kSlotsWidth * ((static_cast<float>(slot) - 0.5f) / kEquipmentSlots - 0.5f);
        Sprite* holder = add(Sprite::create(getSlotPicture(slot)), {.at = at(x, kSlotsY)});
        const Point middle = holder->at(0.5f, 0.5f);
        if (subject.hero->getLevel() < getSlotLevel(slot))
            holder->add(createLock(formatStr("Lv %d", getSlotLevel(slot))), {.at = middle});
        const Weapon* piece = findFor(slot, subject.worn);
        if (piece != nullptr) holder->add(createPiece(*piece), {.at = middle});
    }
}
