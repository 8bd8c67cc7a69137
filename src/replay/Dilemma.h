#pragma once

#include <cstdint>
#include <optional>

/// What the player's foes are about to do before the last clash.
enum class Menace : uint8_t { Charge, Volley, Weariness, Shields };

/// What he has his men do.
enum class Command : uint8_t { Hold, Shoot, Charge };

/// How long the player's foes have fought: they are out of breath after a round, and out of arrows in the last one.
enum class Vigour : uint8_t { Fresh, Weary, Spent };

/// Two commands, of which one answers what his foes do.
struct Dilemma {
    Menace menace;
    Command right;
    Command wrong;

    bool operator==(const Dilemma&) const = default;
};

/// Follows from the kinds of soldiers that meet, and from how many dilemmas he has had: no two after each other are
/// alike where there is a choice. Nothing where no command would fit.
std::optional<Dilemma> findDilemma(int ownType, int foesType, Vigour foes, int number);

/// Every second fight brings one, and the others the drum.
std::optional<Dilemma> takeDilemma(int ownType, int foesType, Vigour foes);
