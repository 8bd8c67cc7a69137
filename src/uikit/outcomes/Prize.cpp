/*
 * Draws one prize with its picture, shade, name and a number that counts up. init() makes the
 * picture and number but not the name, because its place depends on the neighbours: getSlot() and
 * getNameDown() tell what it needs, and writeName() then writes it into the room it is given.
 * leapFrom() hides the prize, lets it fly to its place and starts the count; finish() cuts all
 * that short. The number and name hang on m_pWords, so they can be hidden apart from the picture.
 */
#include "uikit/outcomes/Prize.h"

#include <algorithm>

#include "base/NumberText.h"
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
// How high the leap rises, so a larger prize jumps higher.
constexpr float kArc = 0.9f;
/// It doesn't reach its sides.
constexpr float kSlot = 0.58f;

// In the pixels of pictures, from its foot: its number lies on it, and its name below.
constexpr float kNumberUp = 8;
// In pixels like kNumberUp, and the least distance: getNameDown() gives more below a large number.
constexpr float kNameDown = 13;
constexpr float kNameHeight = 42;
constexpr float kBetweenNames = 32;
/// Of a name's width, when it stands in two lines.
constexpr float kTwoLines = 0.68f;

// In seconds. The count starts when they are over.
constexpr float kLeaps = 0.3f;

}  // namespace

bool Prize::init(const Reward& reward, float side, Rank rank) {
    m_oReward = reward;
    m_lAmount = reward.amount;
    const bool isFirst = rank == Rank::First;
    setPassesOpacity(true);
    setContentSize({side, side});
    setAnchor({0.5f, 0.5f});
    const Point middle = at(0.5f, 0.5f);
    if (Sprite* shade = add(Sprite::create("victory/shade.png"), {.at = at(0.5f, 0.06f), .z = -2}))
        shade->setScale(kShade.width * side / shade->getWidth(), kShade.height * side / shade->getHeight());
    add(createLargePrizePicture(reward), {.at = middle, .width = side, .height = side});
    m_pWords = add(Node::create(), {.at = at(0.5f, 0)});
    m_pWords->setPassesOpacity(true);
    m_strName = getRewardName(reward);
    m_oNameStyle.size = isFirst ? 29 : 23;
    // On a piece of armour it would tell how good it is.
    if (m_lAmount == 1 && std::holds_alternative<EquipmentReward>(reward.what)) return true;
    m_pAmount = m_pWords->add(NamePlate::create("", {.size = isFirst ? 42.0f : 30.0f, .color = kOnBoard.good}),
                              {.at = {0, BMLayout::toUnits(kNumberUp)}, .z = 1});
    write(m_lAmount);
    return true;
}

// The widest of three: 0.58 of the picture, the name and the number, the last two with 32 pixels
// of space. When tight, a name 200 wide counts as 136, but never as less than its longest word, as
// that can't be broken.
float Prize::getSlot(bool isTight) const {
    const auto measure = [this](const std::string& text) { return Label::create(text, m_oNameStyle)->getWidth(); };
    float name = measure(m_strName);
    if (isTight) {
        name *= kTwoLines;
        for (const std::string& word : splitStr(m_strName, " ")) name = std::max(name, measure(word));
    }
    const float number = m_pAmount != nullptr ? m_pAmount->getWidth() : 0;
    return std::max(kSlot * getWidth(), std::max(name, number) + BMLayout::toUnits(kBetweenNames));
}

float Prize::getNameDown() const {
    // Below a large number it hangs lower. The number's plate reaches farther down than up.
    const float number = m_pAmount != nullptr ? 0.7f * m_pAmount->getHeight() - BMLayout::toUnits(kNumberUp) : 0;
    return std::max(BMLayout::toUnits(kNameDown), number);
}

size_t Prize::writeName(float room, float down) {
    TextStyle style = m_oNameStyle;
    // Its neighbours stand clear of it.
    room -= BMLayout::toUnits(kBetweenNames) / 2;
    // A number that is too wide shrinks to the room; one that fits keeps its size.
    if (m_pAmount != nullptr) m_pAmount->setScale(std::min(1.0f, room / m_pAmount->getWidth()));
    // Words are never broken.
    if (m_strName.find(' ') == std::string::npos) {
        // A single word is limited in width and not given a box to wrap in. Names with a blank may
        // wrap.
        style.maxWidth = room;
    } else {
        style.box.width = room;
    }
    return m_pWords
        ->add(makeFittingLabel(m_strName, style, BMLayout::toUnits(kNameHeight)),
              {.at = {0, -std::max(down, getNameDown())}, .anchor = {0.5f, 1}})
        ->getLines()
        .size();
}

void Prize::write(int64_t amount) {
    if (m_pAmount != nullptr) m_pAmount->setText("+" + std::to_string(amount));
}

// Twelve steps of 0.04 seconds, each rounded up: 5 begins at 1 and 100 at 9, and the last step
// gives the exact amount.
void Prize::count(float wait) {
    constexpr int kSteps = 12;
    m_pWords->setVisible(false);
    std::vector<Ref<Action>> counting{delay(wait), ::show()};
    for (int i = 1; i <= kSteps; ++i) {
        // From one on: nobody wins nothing.
        const int64_t part = (m_lAmount * i + kSteps - 1) / kSteps;
        counting.insert(counting.end(), {call({this, [this, part] { write(part); }}), delay(0.04f)});
    }
    m_pWords->run(sequence(counting));
}

void Prize::leapFrom(Point start, float wait, const Callback<>& landed) {
    // The place is read from the current position, so the prize must be laid out before it leaps.
    // finish() returns it there.
    m_oPlace = getPosition();
    setPosition(start);
    setScale(0.2f);
    setVisible(false);
    const Point up{0, kArc * getHeight()};
    // The first control point lies a third of the way along and the second above the place itself,
    // so the prize comes down steeply.
    const Curve way{start + (m_oPlace - start) / 3 + up, m_oPlace + up, m_oPlace};
    run(sequence(delay(wait), ::show(), together(curveTo(kLeaps, way), scaleTo(kLeaps, 1.1f)),
                 call({this, [landed] { landed(); }}), scaleTo(0.06f, 1.16f, 0.84f), scaleTo(0.08f, 0.95f, 1.06f),
                 scaleTo(0.06f, 1)));
    count(wait + kLeaps);
}

// leapFrom() must have run before, as it alone sets m_oPlace. If the prize has not landed yet, its
// landed callback is dropped with the other actions.
void Prize::finish() {
    stopAllActions();
    m_pWords->stopAllActions();
    m_pWords->setVisible(true);
    setVisible(true);
    setPosition(m_oPlace);
    setScale(1);
    write(m_lAmount);
}
