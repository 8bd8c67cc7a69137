/*
 * Draws the icon of a skill and writes out its effect. The plain icon is a frame with a picture in
 * it, and the hero's icon adds to it the level of a known skill or a lock on an empty slot.
 * Whether a skill is known depends on its row in the BaseSkill table.
 */
#include "uikit/panels/SkillIcon.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseSkill.h"
#include "model/heroes/Skill.h"
#include "uikit/panels/EquipmentLook.h"

namespace {

/// The grades of a skill follow each other.
std::string getSkillTexture(int skillId) {
    // Skill 1204 gives 4 % 3 + 1 = 2, and so the second picture.
    return formatStr("SecondUIBG/jinengpinzhi0%d.png", skillId % 100 % 3 + 1);
}

}  // namespace

Ref<Sprite> createPlainSkillIcon(int skillId) {
    const Ref<Sprite> holder = Sprite::create("SecondUIBG/jinengkuang.png");
    if (holder == nullptr) return nullptr;
    const Point middle = holder->at(0.5f, 0.5f);
    const bool isKnown = rowsOf<BaseSkill>().find(skillId) != nullptr;
    const Ref<Sprite> icon = isKnown ? Sprite::create(formatStr("%d.png", skillId)) : nullptr;
    // Numbers below 1 mean an empty slot, which is no error and isn't logged.
    if (icon == nullptr && skillId >= 1) LOG_ERROR("Nobody knows the skill %d", skillId);
    holder->add(icon != nullptr ? icon : Sprite::create("kongbaijineng.png"), {.at = middle});
    if (icon != nullptr) holder->add(Sprite::create(getSkillTexture(skillId)), {.at = middle});
    return holder;
}

Ref<Sprite> createSkillIcon(const Hero& hero, int slot) {
    const HeroSkill skill = getSkill(hero, slot);
    Ref<Sprite> icon = createPlainSkillIcon(skill.id);
    if (icon == nullptr) return nullptr;
    if (rowsOf<BaseSkill>().find(skill.id) != nullptr) {
        icon->add(Label::create(std::to_string(skill.level), {.font = "Helvetica-Bold", .size = 22}),
                  {.at = icon->at(0.8f, 0.2f)});
    } else if (const int grade = getGradeOfSkill(slot); skill.id < 1 && grade > 1) {
        // For grade 3 this is the second text after Text::Common, so the texts of the grades must
        // stay in order.
        icon->add(createLock(TranslateUI(Text::Common + (grade - 1)), kOnBoard.ofQuality(grade)),
                  {.at = icon->at(0.5f, 0.5f)});
    }
    return icon;
}

std::string describeEffect(const Skill& skill, int64_t level) {
    // The first level has the initial effect alone. With 500 at first and 50 more for each level,
    // level 11 has 1000, which is told as 10.
    const int64_t effect = skill.getInitEffect() + int64_t{skill.getEffectIncrease()} * (level - 1);
    return formatStr(skill.getDesc(), effect / 100);
}
