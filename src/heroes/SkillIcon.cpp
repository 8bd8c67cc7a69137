/*
 * Draws one place for a skill as sprites stacked on a frame. A skill with both a row and a picture
 * shows that picture, the mark of its grade and its level; otherwise the empty place appears,
 * locked if the slot needs a grade above 1. The result is null only when the frame can't be made.
 */
#include "heroes/SkillIcon.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseSkill.h"
#include "uikit/panels/EquipmentLook.h"

namespace {

/// The grades of a skill follow each other.
std::string getSkillTexture(int skillId) {
    // The mark runs through 1 to 3 and starts anew at each hundred: 105 gives 5 % 3 + 1 = 3, and
    // 112 gives 1.
    return formatStr("SecondUIBG/jinengpinzhi0%d.png", skillId % 100 % 3 + 1);
}

}  // namespace

Ref<Sprite> createSkillIcon(const Hero& hero, int slot) {
    Ref<Sprite> holder = Sprite::create("SecondUIBG/jinengkuang.png");
    if (holder == nullptr) return nullptr;
    const HeroSkill skill = getSkill(hero, slot);
    const Point middle = holder->at(0.5f, 0.5f);
    const bool isKnown = rowsOf<BaseSkill>().find(skill.id) != nullptr;
    const Ref<Sprite> icon = isKnown ? Sprite::create(formatStr("%d.png", skill.id)) : nullptr;
    if (icon != nullptr) {
        holder->add(icon, {.at = middle});
        holder->add(Sprite::create(getSkillTexture(skill.id)), {.at = middle});
        holder->add(Label::create(std::to_string(skill.level), {.font = "Helvetica-Bold", .size = 22}),
                    {.at = holder->at(0.8f, 0.2f)});
        return holder;
    }
    holder->add(Sprite::create("kongbaijineng.png"), {.at = middle});
    // An id from 1 upwards gets here when its row or its picture is missing, while a lower one
    // just means that he has no skill in this slot.
    if (skill.id >= 1) {
        LOG_ERROR("Nobody knows the skill %d", skill.id);
    } else if (const int grade = getGradeOfSkill(slot); grade > 1) {
        holder->add(createLock(TranslateUI(Text::Common + (grade - 1)), kOnBoard.ofQuality(grade)), {.at = middle});
    }
    return holder;
}
