#pragma once

#include <string>

#include "replay/BattleField.h"

class battleEnd;

/// The land where a battle is fought, and what stands far behind in it: the attackers' camp, and the town or the place
/// that they have come for.
class BattleLand final : public Node {
public:
    struct Options {
        const battleEnd& battle;
        /// Null where nobody fought.
        const BattlePiece* first;
        BattleSide own;
        FieldLook look;
        /// The picture of what stands there, where the report names no place.
        const std::string& place;
    };
    static Ref<BattleLand> create(const Options& options) { return make<BattleLand>(options); }
    bool init(const Options& options);
    /// All of it, as one comes nearer.
    Node* getView() const { return m_pView; }

    /// As it is seen in a round: from one to the next all come nearer to it. Nothing burns yet.
    void approach(int round);
    /// More and more of a walled town burns after each of all rounds, where it falls in the end.
    void burnTown(size_t rounds, size_t allRounds, bool falls);
    /// Somebody breaks out of the camp: its beams fly past all others, in a node before them.
    void burstGate(Node& before);
    /// The attackers have won, and burn what they have come for.
    void sack();
    /// Theirs, where the others' flags sink.
    void raise(const Ref<Sprite>& banner);

private:
    Sprite* stand(const std::string& picture);
    /// Shows what stands on a side's half of the field.
    Sprite* addHalf(BattleSide side, const Ref<Sprite>& picture);

    FieldLook m_eLook = FieldLook::Meadow;
    Node* m_pView = nullptr;
    /// Below the horizon it comes nearer.
    Node* m_pGround = nullptr;
    /// The defenders', before what they hold; null where there are none.
    Sprite* m_pFlags = nullptr;
    /// What they fight for, where it stands there.
    Sprite* m_pPlace = nullptr;
    /// Its picture while it isn't burnt.
    std::string m_oStrPlace;
    /// The flames above a walled town; null in the wilds.
    Node* m_pTown = nullptr;
};
