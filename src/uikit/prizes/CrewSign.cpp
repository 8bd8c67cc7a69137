/*
 * Shows who does the next work of one queue, with one label for when he is ready and another for
 * the rest that follows. setWork only stores the seconds; what is seen comes from refresh, which
 * asks foresee anew at each setWork, once a second and on two events. init has to make both labels
 * before the first refresh, as that writes to them without a check.
 */
#include "uikit/prizes/CrewSign.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/city/CoolingManager.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/people/ItemCards.h"

namespace {

struct Crew {
    const char* name;
    Text rests;
    /// Their faces tell how tired they are; who isn't shows what he works with.
    const char* tool;
};
/// By the kind of queue.
constexpr Crew kCrews[] = {{"builders", Text::BuildersTire, "emblem/hammer.png"},
                           {"scholars", Text::ScholarsTire, "emblem/book.png"}};

// In pixels.
constexpr float kFace = 64;
constexpr float kShortFace = 44;
constexpr float kBetween = 12;
constexpr float kHintWidth = 360;
/// Of its height.
constexpr float kWordsY = 0.77f;

/// Of more than a minute nobody needs the seconds.
std::string describe(int64_t millis) {
    // Rounds up, so that a wait still running never reads as zero: 61'000 ms become 2 minutes, so
    // 120 seconds, and 59'500 ms become 60 seconds.
    const int64_t unit = millis > 60'000 ? 60 : 1;
    return getDuration((millis + unit * 1000 - 1) / (unit * 1000) * unit);
}

}  // namespace

bool CrewSign::init(QueueKind kind, float width, Form form) {
    if (!HeldHint::init()) return false;
    m_eKind = kind;
    m_eForm = form;
    const float face = BMLayout::toUnits(form == Form::Told ? kFace : kShortFace);
    setContentSize({width, face});
    setAnchor({0, 0.5f});
    const TextStyle style{.font = "Helvetica-Bold", .size = 24};
    m_pReady =
        add(Label::create("", style), {.at = {face + BMLayout::toUnits(kBetween), face / 2}, .anchor = {0, 0.5f}});
    m_pAfter = add(Label::create("", style), {.at = at(1, 0.5f), .anchor = {1, 0.5f}});
    refresh();
    // The rest runs down with time and no event, so it is asked for again each second.
    schedule({this, &CrewSign::refresh}, {.every = 1});
    observe(this, "event_refresh_event_hint", &CrewSign::refresh);
    // A higher town hall makes them stronger.
    observe(this, "event_refresh_building_level", &CrewSign::refresh);
    return true;
}

void CrewSign::setWork(int seconds) {
    m_iSeconds = seconds;
    refresh();
}

void CrewSign::say(const std::string& words) {
    const float left = m_pReady->getPosition().x;
    // Makes way for the words: they stand at 0.77 of the height, the line about readiness as far
    // from the other edge, at 0.23.
    m_pReady->setPositionY((1 - kWordsY) * getHeight());
    add(Label::create(words, {.size = 26, .color = kOnPanel.value, .maxWidth = getWidth() - left}),
        {.at = {left, kWordsY * getHeight()}, .anchor = {0, 0.5f}});
}

Ref<Node> CrewSign::makeHint() const {
    if (m_iSeconds == 0) return nullptr;
    return GetPropDesc(TranslateUI(Text::DoneAtOnce),
                       formatStr(TranslateUI(kCrews[static_cast<size_t>(m_eKind)].rests), getDuration(m_iSeconds)),
                       BMLayout::toUnits(kHintWidth));
}

void CrewSign::refresh() {
    const auto [next, rest, restThen] = CoolingManager::sharedInstance()->foresee(m_eKind, m_iSeconds);
    const bool isAsleep = rest > 0;
    const Crew& crew = kCrews[static_cast<size_t>(m_eKind)];
    // Sleep goes before yawning: one who sleeps already is shown so, whatever the work would add.
    // Only without any rest, now or after the work, does the tool stand there.
    showFace(isAsleep || restThen > 0 ? formatStr("crew/%s_%s_%d.png", isAsleep ? "asleep" : "yawning", crew.name, next)
                                      : crew.tool);
    const auto write = [](Label& label, const std::string& text, Color color, float width) {
        label.setMaxWidth(width);
        label.setColor(color);
        label.setText(text);
    };
    const bool isTold = m_eForm == Form::Told;
    const float room = getWidth() - m_pReady->getPosition().x;
    const std::string left = describe(rest);
    write(*m_pReady,
          !isAsleep ? TranslateUI(Text::DoneAtOnce)
          : isTold  ? formatStr(TranslateUI(Text::ReadyAgainIn), left)
                    : left,
          isAsleep ? kOnPanel.bad : kOnPanel.good, room);
    // Has to come after the other label is written: that one's new width decides how much room is
    // left here.
    write(*m_pAfter,
          isTold && !isAsleep && restThen > 0 ? formatStr(TranslateUI(Text::ThenRest), describe(restThen)) : "",
          kOnPanel.value, room - m_pReady->getBoundingBox().width - BMLayout::toUnits(kBetween));
}

void CrewSign::showFace(const std::string& picture) {
    // refresh comes here each second; the sprite is made anew only when the picture is another
    // one.
    if (picture == m_oStrFace) return;
    m_oStrFace = picture;
    remove(m_pFace);
    m_pFace = add(Sprite::create(picture), {.at = {getHeight() / 2, getHeight() / 2}, .height = getHeight()});
}
