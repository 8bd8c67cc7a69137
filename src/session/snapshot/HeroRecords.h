/*
 * Declares the read() overloads through which readList fills heroes, weapons and trainings, chosen
 * by their types.
 */
#pragma once

#include "model/heroes/Hero.h"
#include "model/heroes/HeroTraining.h"
#include "model/heroes/Weapon.h"
#include "protocol/VLProtocol.pb.h"

void read(const getHeroesInfo_HeroInfo& entry, Hero& hero);
void read(const getEquipmentsInfo_EquipInfo& entry, Weapon& weapon);
void read(const loginToCp_HeroTrainInfo& entry, HeroTraining& training);
