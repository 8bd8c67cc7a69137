#include "replay/Straggler.h"

#include "replay/BattleField.h"

namespace {

constexpr float kSmall = 0.9f;
/// Nearer to us than all others.
constexpr Point kCorner{-322, -22};
constexpr Point kBeyondTheEdge{-560, -22};
constexpr Point kFallsThere{-226, -26};
/// Before the leader, as if all this were his work.
constexpr Point kInTheMiddle{-6, -30};

}  // namespace

bool Straggler::init(const Options& options) {
    constexpr float kComes = 0.9f;
    constexpr float kUntilComing = 0.6f;
    constexpr float kRuns = 0.5f;
    constexpr float kGetsUp = 0.9f;
    m_pBoy = Ref(options.field->add(Fighter::create({.side = options.side,
                                                     .ground = options.ground,
                                                     .home = options.comes ? kBeyondTheEdge : kCorner,
                                                     .looks = getLooks(options.looks),
                                                     .tall = kSmall,
                                                     .light = options.light})));
    Fighter* boy = m_pBoy.get();
    boy->prepare({Fighter::kRuns, Fighter::kParries, Fighter::kTrembles});
    const auto follow = [&](float wait, const std::function<void()>& deed) {
        run(sequence(delay(wait), call({boy, deed})));
    };
    if (options.comes) follow(kUntilComing, [boy] { boy->runTo(kCorner, kComes); });
    follow(options.begins + 0.2f, [boy] { boy->take(Fighter::kParries); });
    if (!options.wins) {
        follow(options.blow, [boy] { boy->take(Fighter::kTrembles); });
        return true;
    }
    // When it is over he wants to help, and stumbles.
    follow(options.blow + 0.1f, [boy] { boy->runTo(kFallsThere, kRuns); });
    follow(options.blow + 0.1f + kRuns, [boy] { boy->stagger(); });
    follow(options.blow + 0.1f + kRuns + kGetsUp, [boy] { boy->runTo(kInTheMiddle, kRuns); });
    follow(options.blow + 0.1f + 2 * kRuns + kGetsUp, [boy] { boy->cheer(4); });
    return true;
}

void Straggler::leave() {
    m_pBoy->removeFromParent();
    removeFromParent();
}
