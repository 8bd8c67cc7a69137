/*
 * Draws the progress of one training and its countdown. addTo makes the bar and hands it to the
 * panel, init builds the groove, the caption and the clock, and refresh sets both clock and bar
 * from the training. The training is the single source: no end time is stored here, so a moved end
 * shows at the next refresh.
 */
#include "soldiers/TrainingBar.h"

#include "localdb/Texts.h"
#include "model/troops/SoldierTraining.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

/// How tall it is, as its texts stand on it, and how large they are.
struct BarLook {
    float taller;
    float letters;
};
constexpr BarLook kShort{1.3f, 24};
constexpr BarLook kLong{1.9f, 36};
/// In pixels.
constexpr float kWithWords = 400;

}  // namespace

TrainingBar* TrainingBar::addTo(Node* panel, const Ref<Training>& training, Point left, float width) {
    return panel->add(make<TrainingBar>(training, width), {.at = left, .anchor = {0, 0.5f}});
}

bool TrainingBar::init(const Ref<Training>& training, float width) {
    m_pTraining = training;
    // A short one has room for the time alone.
    const bool hasWords = width > BMLayout::toUnits(kWithWords);
    // A width of exactly kWithWords counts as short, so the caption and the long look come only
    // above it.
    const BarLook& look = hasWords ? kLong : kShort;
    const Ref<GroovedBar> bar = GroovedBar::create(
        {.groove = "SecondUIBG/jindutiaodi01.png", .bar = "SecondUIBG/jindutiao01.png"}, width, look.taller);
    setContentSize(bar->getContentSize());
    followReading(this);
    m_pDone = add(bar, {.at = at(0.5f, 0.5f)});
    // The caption starts at 0.04 and takes at most 0.48 of the width, so it ends by 0.52 and
    // leaves the rest to the time, which grows leftwards from 0.96.
    if (hasWords)
        add(Label::create(TranslateUI(Text::ReadyIn), {.size = 28, .color = kOnBoard.value, .maxWidth = 0.48f * width}),
            {.at = at(0.04f, 0.5f), .anchor = {0, 0.5f}});
    m_pTime = add(ReverseTimeLayer::createUntil(training->getMillisEnd(),
                                                {.font = "Title", .size = look.letters, .color = kOnBoard.value}),
                  {.at = at(0.96f, 0.5f), .anchor = {1, 0.5f}});
    // Fills the bar at once; the schedule alone would leave that to its first tick.
    refresh();
    schedule({this, &TrainingBar::refresh}, {.every = 1});
    return true;
}

void TrainingBar::refresh() {
    m_pTime->setEndTime(m_pTraining->getMillisEnd());
    m_pDone->fillUntil(m_pTraining->getMillisEnd(), getWholeTime(*m_pTraining));
}
