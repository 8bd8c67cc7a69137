/*
 * Copies the server's entries for heroes, weapons and hero training into the model's records,
 * field by field and without any reckoning. Weapons and trainings refer to their hero by id alone,
 * so the order in which the lists are read does not matter here.
 */
#include "session/snapshot/HeroRecords.h"

void read(const getHeroesInfo_HeroInfo& entry, Hero& hero) {
    hero.setId(entry.id());
    hero.setNewId(entry.newid());
    hero.setExperience(entry.experience());
    hero.setLevel(entry.level());
    hero.setIsGroup(entry.isgroup());
    hero.setSkillId1(entry.skillid1());
    hero.setSkillLv1(entry.skilllv1());
    hero.setSkillId2(entry.skillid2());
    hero.setSkillLv2(entry.skilllv2());
    hero.setSkillId3(entry.skillid3());
    hero.setSkillLv3(entry.skilllv3());
    hero.setRank(entry.rank());
    hero.setMillisRecruit(entry.millisrecruit());
    hero.setInitialGrowth(entry.initgrowth());
    hero.setFaliedTimes(entry.failtimes());
}

void read(const getEquipmentsInfo_EquipInfo& entry, Weapon& weapon) {
    weapon.setId(entry.id());
    weapon.setBaseId(entry.baseequipmentid());
    weapon.setLevel(entry.reinforcelevel());
    weapon.setHeroId(entry.heroid());
}

void read(const loginToCp_HeroTrainInfo& entry, HeroTraining& training) {
    // The hero's id serves as the training's own. readList matches by getId, so a hero's training
    // stays the same object from one login to the next.
    training.setId(entry.heroid());
    training.setTimeType(entry.traintimes());
    training.setBeganTime(entry.starttime());
}
