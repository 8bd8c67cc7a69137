#include "uikit/outcomes/Prize.h"

#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In sides of its picture.
/// Where it stands.
constexpr Size kShade{1.05f, 0.26f};
/// All amounts end on one line.
constexpr float kFirstNumberY = -0.02f;
constexpr float kNumberY = -0.1f;
constexpr float kArc = 0.9f;
/// A small one's name, which is wrapped in it.
constexpr float kColumn = 0.96f;
constexpr float kFirstColumn = 0.74f;
/// Two lines, in the pixels of pictures: soldiers stand below them.
constexpr float kNameHeight = 54;
constexpr float kFirstNameHeight = 76;
/// Of a name without a number, above where that would be.
constexpr float kAloneUp = 11;

constexpr float kLeaps = 0.3f;

}  // namespace

bool Prize::init(const Reward& reward, float side, Rank rank) {
    m_lAmount = reward.amount;
    const bool isFirst = rank == Rank::First;
    setPassesOpacity(true);
    setContentSize({side, side});
    setAnchor({0.5f, 0.5f});
    const Point middle = at(0.5f, 0.5f);
    if (Sprite* shade = add(Sprite::create("victory/shade.png"), {.at = at(0.5f, 0.06f), .z = -2}))
        shade->setScale(kShade.width * side / shade->getWidth(), kShade.height * side / shade->getHeight());
    add(createLargePrizePicture(reward), {.at = middle, .width = side, .height = side});
    m_pWords = add(Node::create(), {.at = at(0.5f, isFirst ? kFirstNumberY : kNumberY)});
    m_pWords->setPassesOpacity(true);
    // One needs no number.
    float foot = BMLayout::toUnits(kAloneUp);
    if (m_lAmount > 1) {
        m_pAmount = m_pWords->add(NamePlate::create("", {.size = isFirst ? 48.0f : 34.0f, .color = kOnBoard.good}));
        write(m_lAmount);
        foot = -0.6f * m_pAmount->getHeight();
    }
    const TextStyle style{.size = isFirst ? 30.0f : 22.0f, .box = {(isFirst ? kFirstColumn : kColumn) * side, 0}};
    m_pWords->add(
        makeFittingLabel(getRewardName(reward), style, BMLayout::toUnits(isFirst ? kFirstNameHeight : kNameHeight)),
        {.at = {0, foot}, .anchor = {0.5f, 1}});
    return true;
}

void Prize::write(int64_t amount) {
    if (m_pAmount == nullptr) return;
    m_pAmount->setText("+" + std::to_string(amount));
    m_pAmount->fit(1.3f * getWidth());
}

void Prize::count(float wait) {
    constexpr int kSteps = 12;
    write(0);
    m_pWords->setVisible(false);
    std::vector<Ref<Action>> counting{delay(wait), ::show()};
    for (int i = 1; i <= kSteps; ++i)
        counting.insert(counting.end(),
                        {call({this, [this, part = m_lAmount * i / kSteps] { write(part); }}), delay(0.04f)});
    m_pWords->run(sequence(counting));
}

void Prize::leapFrom(Point start, float wait, const Callback<>& landed) {
    m_oPlace = getPosition();
    setPosition(start);
    setScale(0.2f);
    setVisible(false);
    const Point up{0, kArc * getHeight()};
    const Curve way{start + (m_oPlace - start) / 3 + up, m_oPlace + up, m_oPlace};
    run(sequence(delay(wait), ::show(), together(curveTo(kLeaps, way), scaleTo(kLeaps, 1.1f)),
                 call({this, [landed] { landed(); }}), scaleTo(0.06f, 1.16f, 0.84f), scaleTo(0.08f, 0.95f, 1.06f),
                 scaleTo(0.06f, 1)));
    count(wait + kLeaps);
}

void Prize::finish() {
    stopAllActions();
    m_pWords->stopAllActions();
    m_pWords->setVisible(true);
    setVisible(true);
    setPosition(m_oPlace);
    setScale(1);
    write(m_lAmount);
}
