/*
 * Shows a hero's skills as icons and in words. A plain icon is built from the skill's number; the
 * hero's slot then adds a level or a padlock, and a row puts the name and the effect beside it.
 * The numbers in the texts come from one linear formula, kept in hundredths until it is written
 * out. Missing pictures of the holder lead to null all the way up.
 */
#include "uikit/people/SkillIcon.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseSkill.h"
#include "model/heroes/Skill.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/people/EquipmentLook.h"

namespace {

/// In hundredths of a percent, or of what it adds at level 100.
int64_t getEffect(const Skill& skill, int64_t level) {
    // Level 1 gives the initial effect alone. With 500 at first and 50 more per level, level 10
    // gives 500 + 50 * 9 = 950. The increase is widened before it is multiplied, so that the
    // product can't overflow an int.
    return skill.getInitEffect() + int64_t{skill.getEffectIncrease()} * (level - 1);
}

}  // namespace

std::string getSkillFrame(int grade) {
    return formatStr("SecondUIBG/jinengpinzhi0%d.png", grade);
}

Ref<Sprite> createPlainSkillIcon(int skillId) {
    const Ref<Sprite> holder = Sprite::create("SecondUIBG/jinengkuang.png");
    if (holder == nullptr) return nullptr;
    const Point middle = holder->at(0.5f, 0.5f);
    const BaseSkill* skill = rowsOf<BaseSkill>().find(skillId);
    const Ref<Sprite> icon = skill != nullptr ? Sprite::create(formatStr("%d.png", skillId)) : nullptr;
    // A number below 1 stands for an empty slot and is no error. It gets the blank picture in
    // silence, while an unknown number above that is logged and looks the same.
    if (icon == nullptr && skillId >= 1) LOG_ERROR("Nobody knows the skill %d", skillId);
    holder->add(icon != nullptr ? icon : Sprite::create("kongbaijineng.png"), {.at = middle});
    if (icon != nullptr) holder->add(Sprite::create(getSkillFrame(skill->getGrade())), {.at = middle});
    return holder;
}

Ref<Sprite> createSkillIcon(const Hero& hero, int slot) {
    const HeroSkill skill = getSkill(hero, slot);
    Ref<Sprite> icon = createPlainSkillIcon(skill.id);
    if (icon == nullptr) return nullptr;
    if (rowsOf<BaseSkill>().find(skill.id) != nullptr) {
        uiAddLevel(*icon, skill.level);
    } else if (const int grade = getGradeOfSkill(slot); skill.id < 1 && grade > 1) {
        // The texts for the grades must follow Text::Common in their order, as grade 2 takes the
        // one right after it. An empty slot of grade 1 stays blank without a lock.
        icon->add(createLock(TranslateUI(Text::Common + (grade - 1)), kOnBoard.ofQuality(grade)),
                  {.at = icon->at(0.5f, 0.5f)});
    }
    return icon;
}

Ref<Node> createSkillRow(const Hero& hero, int slot, float width) {
    constexpr float kGap = 12;
    constexpr float kIcon = 0.82f;
    const HeroSkill known = getSkill(hero, slot);
    const Ref<Skill> skill = Skill::createById(known.id);
    const Ref<Sprite> icon = skill != nullptr ? createSkillIcon(hero, slot) : nullptr;
    if (icon == nullptr) return nullptr;
    const Ref<Node> row = Node::create();
    row->setContentSize({width, kIcon * icon->getHeight()});
    // Half of the scaled size puts the middle of the icon where its left and lower edges meet
    // those of the row.
    row->add(icon, {.at = Point{icon->getWidth(), icon->getHeight()} * (kIcon / 2), .scale = kIcon});
    const float left = kIcon * icon->getWidth() + BMLayout::toUnits(kGap);
    const TextStyle style{.size = 22, .color = kOnBoard.value, .box = {width - left, 0}, .align = Align::Left};
    Label* lines = row->add(Label::create(describeEffect(*skill, known.level, hero), style),
                            {.at = {left, row->getHeight() / 2}, .anchor = {0, 0.5f}});
    Label* name = row->add(Label::create(skill->getName(), {.font = "Title", .size = 24, .maxWidth = width - left}),
                           {.at = {left, (row->getHeight() + lines->getHeight()) / 2}, .anchor = {0, 0.5f}});
    changeSkillColorWithGrade(name, skill->getGrade());
    lines->setPositionY(lines->getPosition().y - name->getHeight() / 2);
    return row;
}

std::string describeEffect(const Skill& skill, int64_t level) {
    const int64_t effect = getEffect(skill, level);
    std::string text = formatStr(skill.getDesc(), effect / 100);
    // The tables' words take a whole number, which would hide that a slow skill has grown.
    const size_t percent = text.find('%');
    // An effect of 950 gives 9 for the table's text and 5 tenths, so "9%" becomes "9.5%".
    // Hundredths are dropped, and a text without a percent sign is left alone.
    const int64_t tenths = effect % 100 / 10;
    if (skill.getEffectIncrease() < 100 && tenths > 0 && percent != std::string::npos)
        text.insert(percent, formatStr(".%lld", tenths));
    return text;
}

std::string describeEffect(const Skill& skill, int64_t level, int64_t heroLevel) {
    // Two kinds strengthen himself, and grow with him.
    const int use = skill.getEffectType() % 10;
    if (use != 2 && use != 3) return describeEffect(skill, level);
    return formatStr("%s +%lld", TranslateUI(use == 2 ? Text::SoldierAttack : Text::SoldierDefence),
                     getEffect(skill, level) * heroLevel / 10'000);
}
