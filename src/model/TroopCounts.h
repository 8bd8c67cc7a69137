#pragma once

class Troop;

/// The grain that a troop eats in an hour; more while it marches or fights.
float getTroopPerHourConsume(const Troop& troop);
