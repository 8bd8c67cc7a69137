#pragma once

class Building;

/// What the player can raise now, the town hall first. Null when he has too little, or his mission needs that.
Building* findUpgradable();
