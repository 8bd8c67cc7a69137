/*
 * Moves a rider and six men from their camp before a gate up to it and then through it. join comes
 * first and only once: it keeps the gate's place and makes one member for each entry of kWays in
 * the same order, so that one index serves both lists. runToGate and runThrough only start the
 * actions and return the seconds for the caller to wait.
 */
#include "login/prologue/GateCompany.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"
#include "uikit/WindowArea.h"
#include "uikit/widgets/SheetAnimations.h"
#include "uikit/widgets/Steps.h"

namespace {

constexpr Color kOwnFlag{70, 120, 205};
constexpr float kRiderScale = 0.8f;
constexpr float kManScale = 0.4f;
constexpr int kBeforeGateZ = 3;
constexpr int kBehindGateZ = 0;

/// From the gate's foot, in pixels of the land.
struct Way {
    Point camp;
    Point gate;
    Point goal;
};
// The first way is the rider's.
constexpr Way kWays[] = {{{-88, -36}, {0, -40}, {0, 160}},    {{-114, -38}, {-26, -20}, {-30, 166}},
                         {{-139, -38}, {26, -20}, {30, 166}}, {{-164, -38}, {-46, -20}, {-58, 160}},
                         {{-121, -58}, {46, -20}, {58, 160}}, {{-171, -58}, {-66, -20}, {-84, 150}},
                         {{-146, -58}, {66, -20}, {84, 150}}};
constexpr Point kThreshold{0, -4};
/// Where it is dark.
constexpr Point kInside{0, 14};

constexpr float kPace = 0.15f;
constexpr float kPaceHeight = 10;

/// As he is seen from his left side, or from behind.
void mount(Node& rider, const std::string& heading) {
    // Only the figures are exchanged. The member itself stays, and with it its place and scale.
    rider.removeAll();
    rider.add(createAnimated("anim_hero_" + heading));
    if (Sprite* flag = rider.add(createAnimated("anim_flag_" + heading))) flag->setColor(kOwnFlag);
}

void march(Node& member, float seconds) {
    // The steps run on the figures and the journey on the member, so the two movements don't
    // disturb each other. Part of a step is cut off: 1.63 seconds give 10 steps.
    for (const Ref<Node>& figure : member.getChildren())
        figure->run(takeSteps(static_cast<int>(seconds / kPace), seconds, kPaceHeight));
}

}  // namespace

Point GateCompany::getPlace(Point fromGate) const {
    return m_oGate + fromGate * BMLayout::toUnits(1);
}

void GateCompany::join(Node& land, Point gate) {
    m_oGate = gate;
    for (const Way& way : kWays) {
        // Taken before the member is added: 0 is the rider, and 1 to 6 become guard_0 to guard_5.
        const size_t number = m_vecMembers.size();
        const Place place{.at = getPlace(way.camp), .z = kBeforeGateZ, .scale = number == 0 ? kRiderScale : kManScale};
        Node* member = land.add(Node::create(), place);
        // runThrough fades the member, but what is seen are its children.
        member->setPassesOpacity(true);
        m_vecMembers.push_back(member);
        if (number == 0)
            mount(*member, "ru");
        else
            member->add(Sprite::create(formatStr("story/guard_%d.png", static_cast<int>(number) - 1)),
                        {.anchor = {0.5f, 0.25f}});
    }
}

bool GateCompany::isAt(Point world) const {
    return std::ranges::any_of(m_vecMembers, [world](const Node* member) {
        return std::ranges::any_of(member->getChildren(), [world](const Ref<Node>& figure) {
            return getAreaInWindow(*figure).contains(world);
        });
    });
}

float GateCompany::runToGate() {
    constexpr float kSeconds = 0.9f;
    for (size_t i = 0; i < m_vecMembers.size(); ++i) {
        m_vecMembers[i]->run(sineInOut(moveTo(kSeconds, getPlace(kWays[i].gate))));
        if (i > 0) march(*m_vecMembers[i], kSeconds);
    }
    return kSeconds;
}

float GateCompany::runThrough() {
    constexpr float kNext = 0.13f;
    constexpr float kToGate = 0.25f;
    constexpr float kIntoDark = 0.15f;
    constexpr float kToGoal = 1.1f;
    mount(*m_vecMembers.front(), "u");
    float wait = 0;
    for (size_t i = 0; i < m_vecMembers.size(); ++i, wait += kNext) {
        Node* member = m_vecMembers[i];
        // Runs while the member is invisible, so nobody sees him change from before the gate to
        // behind it.
        const auto comeOut = [member] {
            member->setOpacity(255);
            member->setZOrder(kBehindGateZ);
        };
        member->run(sequence(delay(wait), moveTo(kToGate, getPlace(kThreshold)),
                             together(moveTo(kIntoDark, getPlace(kInside)), fadeOut(kIntoDark)),
                             call({member, comeOut}), moveTo(kToGoal, getPlace(kWays[i].goal))));
        // The wait is counted in, so the men who come later step on the spot until their turn.
        if (i > 0) march(*member, wait + kToGate + kIntoDark + kToGoal);
    }
    // The loop has added one more wait after the last member: he starts at 0.78 and arrives at
    // 2.28 seconds, while 2.41 are returned.
    return wait + kToGate + kIntoDark + kToGoal;
}
