#pragma once

#include "replay/BattleField.h"
#include "replay/Dilemma.h"
#include "replay/Fighter.h"
#include "replay/Herald.h"

class GroovedBar;

/// All stand still while the player's foes are about to do something, as he sees, and he answers it with a
/// command. Only the first time he has as long as he likes.
class OrderCall final : public Node {
public:
    struct Options {
        Dilemma dilemma;
        BattleSide own;
        /// Of his soldiers' pictures.
        int looks;
        /// Where they meet.
        FieldLook ground;
        Ref<Herald> herald;
        /// The wrong one is as good as none.
        Callback<std::optional<Command>> answered;
    };
    static constexpr float kPatience = 10;
    /// Of the player's settings: he has given one.
    static constexpr const char* kHasOrdered = "hasOrdered";

    static Ref<OrderCall> create(const Options& options) { return make<OrderCall>(options); }
    bool init(const Options& options);
    /// He has tapped somewhere else.
    void remind();

private:
    void addCards();
    void keepTime(float seconds);
    void end(std::optional<Command> given);

    Options m_oOptions;
    /// Since the cards have come.
    float m_fTime = 0;
    Node* m_pCards = nullptr;
    /// How much time is left; null where that doesn't matter.
    GroovedBar* m_pTime = nullptr;
};
