/*
 * Shows a queue's number in a caption with a countdown beside it. init creates both once and
 * leaves their contents to refresh, which also runs at each event it observes. refresh reads
 * everything anew from the CoolingManager, so nothing about the queue is stored here that could
 * grow stale.
 */
#include "uikit/panels/QueueLine.h"

#include "base/Format.h"
#include "localdb/TextConfig.h"
#include "model/city/CoolingManager.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Reading.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Indexed by Kind, so the order must be that of the enum: Build, then Tech.
constexpr int kCaptions[] = {37004, 147003};

}  // namespace

bool QueueLine::init(Kind kind, const ValueLook& ground, Color caption) {
    m_eKind = kind;
    m_oGround = ground;
    followReading(this);
    m_pCaption = add(Label::create("", {.font = "Helvetica-Bold", .size = 25, .color = caption}), {.anchor = {0, 0}});
    m_pTime = add(ReverseTimeLayer::create(0, {.font = "Helvetica-Bold", .size = 25}), {.anchor = {0, 0}});
    setAnchor({0, 0.5f});
    refresh();
    observe(this, "event_refresh_event_hint", &QueueLine::refresh);
    return true;
}

void QueueLine::refresh() {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    const bool builds = m_eKind == Kind::Build;
    const auto [queue, left] = builds ? cooling.getBuildCoolingCount() : cooling.getTechCoolingCount();
    const int64_t limit = (builds ? cooling.getBuildCoolingMax() : cooling.getTechCoolingMax()).inSeconds();
    m_pCaption->setText(formatStr(TranslateUI(kCaptions[static_cast<int>(m_eKind)]), queue));
    m_pTime->setTime(left.inSeconds());
    // It has stopped if the queue was free.
    m_pTime->startRevrse();
    // With a limit of 3600 seconds, 1800 left shows the good colour, while exactly 3600 already
    // shows the bad one.
    m_pTime->setColor(left.inSeconds() < limit ? m_oGround.good : m_oGround.bad);
    // Changes the colour when the countdown comes down to the limit, without waiting for the next
    // event.
    m_pTime->setCallTime(limit, {this, [this] { m_pTime->setColor(m_oGround.good); }});
    // The time stands behind the caption, whose width depends on the text set above. The size of
    // the whole is taken from the time's right edge and so has to come last.
    m_pTime->setPositionX(m_pCaption->getWidth() + BMLayout::toUnits(16));
    setContentSize({m_pTime->getBoundingBox().right(), m_pCaption->getHeight()});
}
