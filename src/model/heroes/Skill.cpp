/*
 * Builds a Skill from its configuration row, copying the values so that the skill can be read
 * without the table.
 */
#include "model/heroes/Skill.h"

#include "localdb/RowTable.h"
#include "localdb/rows/BaseSkill.h"

// Level isn't copied and keeps its default of 1; whoever knows the hero's real level has to set
// it. The row's level effect becomes EffectIncrease.
Ref<Skill> Skill::createById(int id) {
    const BaseSkill* row = rowsOf<BaseSkill>().find(id);
    if (row == nullptr) return nullptr;
    auto skill = Skill::create();
    skill->setId(row->getId());
    skill->setGrade(row->getGrade());
    skill->setName(row->getName());
    skill->setInitLevel(row->getInitLevel());
    skill->setMaxLevel(row->getMaxLevel());
    skill->setInitEffect(row->getInitEffect());
    skill->setEffectIncrease(row->getLevelEffect());
    skill->setCoinCost(row->getCoin());
    skill->setIconId(row->getIconId());
    skill->setEffectType(row->getEffectType());
    skill->setDesc(row->getDesc());
    return skill;
}
