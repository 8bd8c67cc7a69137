#pragma once

#include "engine/core/Callback.h"
#include "model/shop/Target.h"

struct TargetsOptions {
    /// Sends the claim, and tells the function the answer's status.
    Callback<Target, Callback<int>> claim;
    /// The rewards are the player's.
    Callback<Target> claimed = {};
    /// Another one is chosen, or a state has changed: whoever shows the targets shows them anew.
    Callback<> changed;
};

/// Goals of which one is chosen, and claimed when it is reached. How they look is the screen's.
class Targets final : public Object {
public:
    static constexpr int kNone = -1;

    static Ref<Targets> create(const TargetsOptions& options) { return Ref<Targets>::adopt(new Targets(options)); }

    /// What the server says of them now. None is chosen.
    void set(std::vector<Target> targets);
    const std::vector<Target>& getAll() const { return m_vecTargets; }

    /// Out of range, none.
    void choose(int index);
    /// One that waits to be claimed, or else one to strive for. When all are done, it is the one given.
    void chooseBest(int whenAllAreDone = 0);
    int getChosen() const { return m_iChosen; }
    /// Null when none is chosen.
    const Target* getChosenTarget() const;

    /// Claims the chosen one if it is ready. Then it is the next one's turn.
    void claim();

private:
    explicit Targets(const TargetsOptions& options) : m_oOptions(options) {}
    void answered(const Target& target, int status);

    TargetsOptions m_oOptions;
    std::vector<Target> m_vecTargets;
    int m_iChosen = kNone;
};

/// How far a way leads along goals that stand in a row, each in the middle of a step, for whoever has reached so much
/// of what they ask for.
float countSteps(const std::vector<int64_t>& goals, int64_t reached);
