#include "soldiers/TrainingBar.h"

#include <algorithm>

#include "base/BMClock.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Reading.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

/// Its words stand on it.
constexpr float kTaller = 1.3f;
/// In pixels.
constexpr float kWithWords = 400;

}  // namespace

TrainingBar* TrainingBar::addTo(Node* panel, const Ref<Training>& training, Point left, float width) {
    return panel->add(make<TrainingBar>(training, width), {.at = left, .anchor = {0, 0.5f}});
}

bool TrainingBar::init(const Ref<Training>& training, float width) {
    const Ref<Sprite> groove = Sprite::create("SecondUIBG/jindutiaodi01.png");
    if (groove == nullptr) return false;
    m_pTraining = training;
    setContentSize({width, kTaller * groove->getHeight()});
    followReading(this);
    add(groove, {.at = at(0.5f, 0.5f)})->setScale(width / groove->getWidth(), kTaller);
    m_pDone = groove->add(ProgressBar::create("SecondUIBG/jindutiao01.png"), {.at = groove->at(0.5f, 0.5f)});
    // A short one has room for the time alone.
    if (width > BMLayout::toUnits(kWithWords))
        add(Label::create(TranslateUI(Text::ReadyIn), {.size = 24, .color = kOnBoard.value, .maxWidth = 0.48f * width}),
            {.at = at(0.04f, 0.5f), .anchor = {0, 0.5f}});
    m_pTime = add(ReverseTimeLayer::createUntil(training->getMillisEnd(),
                                                {.font = "Helvetica-Bold", .size = 24, .color = kOnBoard.value}),
                  {.at = at(0.96f, 0.5f), .anchor = {1, 0.5f}});
    refresh();
    schedule({this, &TrainingBar::refresh}, {.every = 1});
    return true;
}

void TrainingBar::refresh() {
    m_pTime->setEndTime(m_pTraining->getMillisEnd());
    const auto whole = static_cast<float>(m_pTraining->getMillisEnd() - m_pTraining->getMillisBegin());
    const auto done = static_cast<float>(getMillisServer() - m_pTraining->getMillisBegin());
    m_pDone->setPercent(whole > 0 ? std::clamp(100 * done / whole, 0.0f, 100.0f) : 0);
}
