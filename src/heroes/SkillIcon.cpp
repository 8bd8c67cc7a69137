#include "heroes/SkillIcon.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseSkill.h"

namespace {

/// The grades of a skill follow each other.
std::string getSkillTexture(int skillId) {
    return formatStr("SecondUIBG/jinengpinzhi0%d.png", skillId % 100 % 3 + 1);
}

}  // namespace

Ref<Sprite> createSkillIcon(const HeroSkill& skill) {
    Ref<Sprite> slot = Sprite::create("SecondUIBG/jinengkuang.png");
    if (slot == nullptr) return nullptr;
    const Point middle = slot->at(0.5f, 0.5f);
    const bool isKnown = rowsOf<BaseSkill>().find(skill.id) != nullptr;
    const Ref<Sprite> icon = isKnown ? Sprite::create(formatStr("%d.png", skill.id)) : nullptr;
    if (icon == nullptr) {
        slot->add(Sprite::create("kongbaijineng.png"), {.at = middle});
        if (skill.id < 1) slot->add(Sprite::create("Skill/skillUnlock.png"), {.at = middle});
        if (skill.id >= 1) LOG_ERROR("Nobody knows the skill %d", skill.id);
        return slot;
    }
    slot->add(icon, {.at = middle});
    slot->add(Sprite::create(getSkillTexture(skill.id)), {.at = middle});
    slot->add(Label::create(std::to_string(skill.level), {.font = "Helvetica-Bold", .size = 22}),
              {.at = slot->at(0.8f, 0.2f)});
    return slot;
}
