/*
 * Tells in one line how busy a queue of builders or scholars is, with a sign and a caption beside
 * it. Everything shown is decided in refresh, which compares the seconds that getState reads and
 * then fits the node to its parts. It runs once in init, and again on two notices and each second,
 * so the remaining time counts down.
 */
#include "research/QueueLine.h"

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/city/CoolingManager.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"

namespace {

struct Captions {
    Text free;
    Text takesMore;
    Text rest;
};
// Indexed by QueueLine::Kind, so the rows must keep its order: Build, then Tech.
constexpr Captions kCaptions[] = {{Text::BuildersFree, Text::BuildersTakeMore, Text::BuildersRest},
                                  {Text::ScholarsFree, Text::ScholarsTakeMore, Text::ScholarsRest}};

}  // namespace

struct QueueLine::State {
    int64_t left;
    /// Work that takes longer than this makes it full.
    int64_t most;
};

QueueLine::State QueueLine::getState() const {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    const bool builds = m_eKind == Kind::Build;
    const TimeLeft left = cooling.getShownQueue(builds ? QueueKind::Build : QueueKind::Tech).left;
    const TimeLeft most = builds ? cooling.getBuildCoolingMax() : cooling.getTechCoolingMax();
    return {left.inSeconds(), most.inSeconds()};
}

bool QueueLine::init(Kind kind, const ValueLook& ground, Color caption) {
    m_eKind = kind;
    m_oGround = ground;
    m_oColor = caption;
    m_pText = add(Label::create("", {.font = "Helvetica-Bold", .size = 25}));
    m_pSign = add(Sprite::create("state/free.png"));
    for (Node* part : {static_cast<Node*>(m_pSign), static_cast<Node*>(m_pText)}) part->setAnchor({0, 0.5f});
    setAnchor({0, 0.5f});
    // Needs the kind, the colours and both parts, so it comes after them.
    refresh();
    observe(this, "event_refresh_event_hint", &QueueLine::refresh);
    // A higher town hall lets the queues take on more.
    observe(this, "event_refresh_building_level", &QueueLine::refresh);
    schedule({this, &QueueLine::refresh}, {.every = 1});
    return true;
}

void QueueLine::refresh() {
    const auto [left, most] = getState();
    const Captions& captions = kCaptions[static_cast<int>(m_eKind)];
    // With 3600 at most, 3600 left is full and the text names 1 second to wait; with 3599 it takes
    // more.
    const bool isFull = left >= most;
    m_pSign->setFrame(pictures().find(left <= 0 ? "state/free.png" : isFull ? "state/full.png" : "state/more.png"));
    m_pText->setColor(isFull ? m_oGround.bad : m_oColor);
    // It takes more as soon as less than the most is left.
    m_pText->setText(isFull ? formatStr(TranslateUI(captions.rest), getDuration(left - most + 1))
                            : TranslateUI(left > 0 ? captions.takesMore : captions.free));
    // Placed only now, as the new picture and text decide how large the parts are.
    const float middle = m_pSign->getHeight() / 2;
    m_pSign->setPosition({0, middle});
    m_pText->setPosition({m_pSign->getWidth() + BMLayout::toUnits(10), middle});
    setContentSize({m_pText->getBoundingBox().right(), m_pSign->getHeight()});
}

// The width is that of the whole line: the text gets what the sign and the gap leave. Its position
// comes from an earlier refresh, and another one fits the node to the new text.
void QueueLine::setMaxWidth(float width) {
    m_pText->setMaxWidth(width - m_pText->getPosition().x);
    refresh();
}
