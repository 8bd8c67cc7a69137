/*
 * Adds one small fighter to the field and times his deeds from the moment of the blow. The timers
 * run on this node, while he is a child of the field, so leave has to take away both.
 */
#include "replay/Straggler.h"

namespace {

constexpr float kSmall = 0.9f;
/// Nearer to us than all others.
constexpr Point kBeyondTheEdge{-580, -50};
constexpr Point kStumbles{-340, -50};
/// In front of all others, as if all this were his work.
constexpr Point kCheers{-290, -50};

}  // namespace

bool Straggler::init(const Options& options) {
    constexpr float kLate = 0.75f;
    constexpr float kComes = 0.4f;
    constexpr float kGetsUp = 0.65f;
    constexpr float kLastSteps = 0.5f;
    m_pBoy = Ref(options.field->add(Fighter::create({.side = options.side,
                                                     .ground = options.ground,
                                                     .home = kBeyondTheEdge,
                                                     .looks = getLooks(options.looks),
                                                     .tall = kSmall,
                                                     .light = options.light})));
    Fighter* boy = m_pBoy.get();
    boy->prepare({Fighter::kRuns, Fighter::kTrembles});
    // Each wait counts from init, not from the deed before. With a blow at 2 s he comes at 2.75,
    // staggers at 3.15, runs on at 3.8 and cheers at 4.3.
    const auto follow = [&](float wait, const std::function<void()>& deed) {
        run(sequence(delay(options.blow + kLate + wait), call({boy, deed})));
    };
    const bool wins = options.wins;
    follow(0, [=] { boy->runTo(kStumbles, kComes, wins ? Fighter::kStands : Fighter::kTrembles); });
    // On the losing side he stays where he has run to, and nothing more is planned.
    if (!wins) return true;
    follow(kComes, [=] { boy->stagger(); });
    follow(kComes + kGetsUp, [=] { boy->runTo(kCheers, kLastSteps); });
    follow(kComes + kGetsUp + kLastSteps, [=] { boy->cheer(4); });
    return true;
}

void Straggler::leave() {
    // He goes first, as this node may not outlive its own removal.
    m_pBoy->removeFromParent();
    removeFromParent();
}
