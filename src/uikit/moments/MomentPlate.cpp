/*
 * Puts a plate together at the foot of a node: a frame, lines of words stacked from its top down,
 * a ribbon with the title over its upper edge and a hint at its lower one. The height is summed up
 * first, and addMomentPlate then spends the same constants line by line, so a new kind of line has
 * to be entered in both places. Sizes are given in the pixels of pictures and become units through
 * BMLayout::toUnits.
 */
#include "uikit/moments/MomentPlate.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/outcomes/VictoryParts.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In the pixels of pictures.
constexpr float kPlateFoot = 26;
constexpr float kFrameWidth = 712;
/// Of the frame, and of the ribbon's tails that hang over it.
constexpr float kPlateEdge = 22;
constexpr float kTails = 18;
constexpr float kNameHeight = 52;
constexpr float kFactHeight = 46;
constexpr float kNoteHeight = 32;
constexpr float kRibbon = 122;
/// Of its words, above its middle.
constexpr float kWordsUp = 11;
/// Of the ribbon above the plate's upper edge.
constexpr float kRibbonRise = 24;

/// First one sees what has happened, then what it brings.
constexpr float kFactsWait = 0.45f;
constexpr float kFactsFade = 0.15f;
constexpr float kNextFact = 0.08f;

/// Lines that follow each other from the top down.
class Lines {
public:
    Lines(Node& plate, float top) : m_rPlate(plate), m_fY(top) {}
    // m_fY is the upper edge of what is still free. The line is centred in its own step, then the
    // edge moves down: from 300 units, steps of 52 and 46 put the middles at 274 and 225.
    void add(const Ref<Node>& line, float height) {
        const float step = BMLayout::toUnits(height);
        m_rPlate.add(line, {.at = {m_rPlate.getWidth() / 2, m_fY - step / 2}, .anchor = {0.5f, 0.5f}});
        m_fY -= step;
    }

private:
    Node& m_rPlate;
    float m_fY;
};

// With two facts and a note but no thing, this gives 2 * 22 + 18 + 52 + 2 * 46 + 32 = 238.
float getPlateHeight(const MomentWords& words) {
    const float thing = words.thing != nullptr ? words.height : 0;
    return 2 * kPlateEdge + kTails + thing + kNameHeight + kFactHeight * static_cast<float>(words.facts.size()) +
           (words.note.empty() ? 0 : kNoteHeight);
}

}  // namespace

void addMomentPlate(Node& place, const MomentWords& words) {
    const Size size = Size{kFrameWidth, getPlateHeight(words)} * BMLayout::toUnits(1);
    const float foot = BMLayout::toUnits(kPlateFoot);
    Node* plate = place.add(NineSlice::create("moment/plate.png", size),
                            {.at = {place.getWidth() / 2, foot}, .anchor = {0.5f, 0}});
    if (plate == nullptr) return;
    // Twice the edge stays free on either side, which leaves 712 - 88 = 624 pixels for words.
    const float room = size.width - BMLayout::toUnits(4 * kPlateEdge);
    Lines lines(*plate, size.height - BMLayout::toUnits(kPlateEdge + kTails));
    if (words.thing != nullptr) {
        // At least 1 as the divisor, so that a node without height doesn't lead to a division by
        // zero.
        words.thing->setScale(BMLayout::toUnits(words.height) / std::max(words.thing->getHeight(), 1.0f));
        lines.add(words.thing, words.height);
    }
    lines.add(Label::create(words.name, {.font = "Title", .size = 42, .maxWidth = room}), kNameHeight);
    // With a wait of 1 second the facts begin at 1.45, 1.53, 1.61 and so on. Each fades for 0.15,
    // so neighbours overlap.
    float wait = words.wait + kFactsWait;
    for (const std::string& fact : words.facts) {
        const Ref<Label> line = Label::create(fact, {.font = "Title", .size = 38, .color = kOnBoard.good});
        // Each has one line, however long it is.
        line->setScale(std::min(1.0f, room / line->getWidth()));
        // Hidden from the start, as the fade begins only after the delay.
        line->setOpacity(0);
        line->run(sequence(delay(wait), fadeIn(kFactsFade)));
        wait += kNextFact;
        lines.add(line, kFactHeight);
    }
    if (!words.note.empty())
        lines.add(Label::create(words.note, {.size = 26, .color = kOnBoard.caption, .maxWidth = room}), kNoteHeight);
    // Ribbon and title are children of the place and not of the plate, so the foot is part of
    // their height.
    const Point ribbon{place.getWidth() / 2, foot + size.height + BMLayout::toUnits(kRibbonRise)};
    place.add(createRibbon(kRibbon), {.at = ribbon});
    place.add(PanelTitle::create(words.text, {.size = 54, .maxWidth = 0.8f * place.getWidth()}),
              {.at = ribbon + Point{0, BMLayout::toUnits(kWordsUp)}});
    place.add(NamePlate::create(TranslateUI(Text::TapToGoOn), {.size = 24}), {.at = {place.getWidth() / 2, foot}});
}
