#include "uikit/outcomes/Prize.h"

#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In sides of its picture.
constexpr float kShineWidth = 1.55f;
/// Where it stands.
constexpr Size kShade{1.05f, 0.26f};
constexpr float kDrop = 3.2f;
/// It comes from before the window.
constexpr float kNear = 2;
/// All amounts end on one line.
constexpr float kFirstNumberY = -0.02f;
constexpr float kNumberY = -0.12f;
constexpr float kArc = 0.9f;
/// A small one's name, which is wrapped in it.
constexpr float kColumn = 1.33f;
constexpr float kFirstColumn = 0.66f;
/// Two lines, in the pixels of pictures: soldiers stand below them.
constexpr float kNameHeight = 54;

constexpr float kFalls = 0.26f;
constexpr float kFlies = 0.28f;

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
    if (isFirst) add(makeRays(BMLayout::factor().value * kShineWidth * side, 0), {.at = middle, .z = -1});
    add(isFirst ? createLargePrizePicture(reward) : createPrizePicture(reward),
        {.at = middle, .width = side, .height = side});
    m_pAmount = add(NamePlate::create("", {.size = isFirst ? 48.0f : 36.0f, .color = kOnBoard.good}),
                    {.at = at(0.5f, isFirst ? kFirstNumberY : kNumberY)});
    write(m_lAmount);
    const float column = (isFirst ? kFirstColumn : kColumn) * side;
    const TextStyle style{.size = isFirst ? 30.0f : 20.0f, .box = {column, 0}};
    m_pName = add(makeFittingLabel(getRewardName(reward), style, BMLayout::toUnits(kNameHeight)),
                  {.at = {middle.x, m_pAmount->getPosition().y - 0.73f * m_pAmount->getHeight()}, .anchor = {0.5f, 1}});
    return true;
}

void Prize::write(int64_t amount) {
    m_pAmount->setText("+" + std::to_string(amount));
    m_pAmount->fit(1.3f * getWidth());
}

void Prize::count(float wait) {
    constexpr int kSteps = 12;
    write(0);
    for (Node* words : {static_cast<Node*>(m_pName), static_cast<Node*>(m_pAmount)}) words->setVisible(false);
    std::vector<Ref<Action>> counting{delay(wait), ::show(), on(m_pName, ::show())};
    for (int i = 1; i <= kSteps; ++i)
        counting.insert(counting.end(),
                        {call({this, [this, part = m_lAmount * i / kSteps] { write(part); }}), delay(0.04f)});
    m_pAmount->run(sequence(counting));
}

void Prize::land(float wait, const Callback<>& landed) {
    m_oPlace = getPosition();
    setPositionY(m_oPlace.y + kDrop * getHeight());
    setScale(kNear);
    setVisible(false);
    const float lands = wait + kFalls;
    if (Node* light = add(makeLightBurst(BMLayout::factor().value * 2 * kShineWidth * getWidth(), lands),
                          {.at = at(0.5f, 0.5f), .z = -1})) {
        light->setVisible(false);
        light->run(sequence(delay(lands), ::show()));
    }
    run(sequence(delay(wait), ::show(), powerIn(together(moveTo(kFalls, m_oPlace), scaleTo(kFalls, 1)), 2),
                 call({this, [landed] { landed(); }}), scaleTo(0.06f, 1.16f, 0.84f), scaleTo(0.08f, 0.95f, 1.06f),
                 scaleTo(0.06f, 1)));
    count(lands);
}

void Prize::flyFrom(Point start, float wait) {
    m_oPlace = getPosition();
    setPosition(start);
    setScale(0.2f);
    setVisible(false);
    const Point up{0, kArc * getHeight()};
    const Curve way{start + (m_oPlace - start) / 3 + up, m_oPlace + up, m_oPlace};
    run(sequence(delay(wait), ::show(), together(curveTo(kFlies, way), scaleTo(kFlies, 1.15f)), scaleTo(0.1f, 1)));
    count(wait + kFlies);
}

void Prize::finish() {
    stopAllActions();
    m_pAmount->stopAllActions();
    m_pAmount->setVisible(true);
    m_pName->setVisible(true);
    setVisible(true);
    setPosition(m_oPlace);
    setScale(1);
    write(m_lAmount);
}
