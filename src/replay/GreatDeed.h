#pragma once

#include <optional>
#include <vector>

#include "replay/BattleField.h"
#include "replay/Luggage.h"

/// What a lord has chosen for a battle, and what is seen to turn it.
enum class Choice : uint8_t { Horn, Banner, Spears, Bows, Riders, Charge, Shields };

/// What is seen in each round of a battle: each choice once, in the first one that it turns.
std::vector<std::optional<Choice>> planDeeds(const std::vector<BattlePiece>& battle, BattleSide side,
                                             const Luggage& luggage);
/// What soldiers do by themselves is seen in one of three battles at most, and once in each. It is remembered.
void keepRare(std::vector<std::optional<Choice>>& deeds);

/// The great moment of a choice: some of a team are seen large before all others, who stand in the dusk.
class GreatDeed final : public Node {
public:
    static constexpr float kSeconds = 1.25f;
    /// Of the first ranks behind it, as a share of the window's height: where they stand higher, so does it.
    static constexpr float kFeet = 0.055f;

    struct Options {
        Choice choice;
        BattleSide side;
        /// Of the soldiers who are seen.
        int looks;
        /// Of whoever gallops before them in a charge, if there is one.
        std::string leader = {};
        /// The kind of soldiers whose shots their shields stop.
        int foes = 0;
        /// All have seen it, or somebody has tapped it away.
        Callback<> ended = {};
    };
    static Ref<GreatDeed> create(const Options& options) { return make<GreatDeed>(options); }
    bool init(const Options& options);

    /// Somebody has seen enough of it. Until they stand there he means something else.
    void pass();

    /// What is shouted meanwhile, and the picture beside it.
    struct Call {
        Text words;
        const char* sign;
    };
    static Call getCall(Choice choice, const ItemPiece& team);

private:
    /// As the side sees it, by shares of the window.
    Point getPlace(BattleSide side, Point place) const;
    void begin(const Options& options);
    void addActor(const Options& options, size_t who);
    void addLeader(const Options& options);
    void blowHorn(BattleSide side);
    /// Arrows stick in their shields, and magic goes out there.
    void stopShots(const Options& options);
    void shine(BattleSide side);
    void end();

    std::vector<Weak<Sprite>> m_vecActors;
    Callback<> m_oEnded;
    bool m_bAreThere = false;
};
