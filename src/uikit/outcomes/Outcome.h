#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "model/ModelTypes.h"
#include "model/shop/Reward.h"
#include "uikit/maps/WildLook.h"

/// What became of the player's own soldiers.
struct Casualties {
    int home = 0;
    int wounded = 0;
    int fallen = 0;
    /// Of those who were to be injured: the player's order has saved them.
    int saved = 0;
    /// Those who are well hold what they have fought for.
    bool areGuards = false;

    int getLost() const { return wounded + fallen; }
    int getAll() const { return home + getLost(); }
    /// So many that nobody laughs.
    bool areMany() const { return getLost() > 0 && 4 * getLost() >= getAll(); }
};

/// What has decided a lost battle most, and so what helps.
enum class DefeatCause : uint8_t { WeakHero, NoHero, FewSoldiers };

/// Whom the player's orders have saved from being injured in a battle, and what the healers were paid for it.
struct SavedMen {
    int count = 0;
    int coins = 0;
};

/// What the player's merit buys next.
struct MeritGoal {
    std::string name;
    int64_t price;
    /// All that he has, and what of it he has just won.
    int64_t merit;
    int64_t won;
};

/// A wonder that is the player's now, and who held it before: nobody that is known where he is empty.
struct TakenWonder {
    int nodeId = 0;
    std::string name;
    std::string holder = {};
    RaceType house = {};
};

/// Land that is the player's now, and what it gives him.
struct TakenLand {
    std::string picture;
    std::string gain;
    /// Beside it; empty where words tell enough.
    std::string sign = {};
    /// On the region's map; 0 for land near home.
    int nodeId = 0;
    /// A lord's castle, and not land with people who are glad.
    bool isCastle = false;
};

/// What a battle came to for the player, before he reads all its numbers.
struct Outcome {
    /// Tells this battle from others.
    int64_t battle = 0;
    bool hasWon = true;
    DefeatCause cause = DefeatCause::WeakHero;
    /// Who has led it, as the number of his variant, and his name.
    int hero = 0;
    std::string name = {};
    /// What he can be trained with after it, where nothing else tells of it.
    int64_t medals = 0;
    /// Who led the beaten, as the number of his variant: he is caught, and stands beside the winner.
    int captive = 0;
    bool wasAsleep = false;
    /// Who led those who have beaten the player, in the same way.
    int victor = 0;
    /// Whose city has fallen, and the looks of his soldiers.
    std::string lord = {};
    int defender = 0;
    FieldLook land = FieldLook::Meadow;
    /// The picture of what they fought for, if it stands there.
    std::string place = {};
    /// Rebels sat in this village: now its people celebrate with them.
    bool hasFreed = false;
    /// It is a city that they have set on fire.
    bool burns = false;
    /// They came to the player's own gate: there he leads himself, and his people are with him.
    bool isAtOwnGate = false;
    /// The pictures of his soldiers, by their numbers.
    std::vector<int> soldiers = {};
    Casualties men = {};
    std::optional<TakenLand> conquest = {};
    std::optional<TakenWonder> wonder = {};
    /// What they fought for comes first.
    Rewards loot = {};
    std::optional<MeritGoal> merit = {};
    SavedMen saved = {};
    /// What the player's choice before the battle has led to, in a few words.
    std::string feat = {};
    /// What he should know of his men after a defeat.
    std::string hint = {};
    /// What else there is to say, quietly.
    std::vector<std::string> lines = {};
    /// Opens all its numbers; without it there is no button for them.
    Callback<> report = {};
    /// The player has sent it away; it isn't called where it goes by itself, as nobody may have been there.
    Callback<> seen = {};
    /// It follows the battle at once: what lies below isn't seen between them.
    bool endsBattle = false;
    /// People run to meet them, after all this.
    bool areWelcomed = false;
    /// The winners themselves cheer below it.
    bool isOnField = false;
};
