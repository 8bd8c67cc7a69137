#include "uikit/prizes/CrewBar.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/city/CoolingManager.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"

namespace {

struct Crew {
    const char* sign;
    Text strength;
};
/// By the kind of queue.
constexpr Crew kCrews[] = {{"emblem/hammer.png", Text::BuildersStrength}, {"emblem/book.png", Text::ScholarsStrength}};

// In pixels.
constexpr float kHeight = 60;
constexpr float kSignSize = 50;
constexpr float kBarX = 58;
constexpr float kBetween = 10;
/// Of its height.
constexpr float kTextY = 0.72f;
constexpr float kBarY = 0.2f;
/// More works than these nobody counts.
constexpr int64_t kFew = 9;

float percent(int64_t part, int64_t whole) {
    return whole > 0 ? 100 * static_cast<float>(part) / static_cast<float>(whole) : 0;
}

}  // namespace

bool CrewBar::init(QueueKind kind, float width) {
    m_eKind = kind;
    setContentSize({width, BMLayout::toUnits(kHeight)});
    setAnchor({0, 0.5f});
    const Crew& crew = kCrews[static_cast<size_t>(kind)];
    const float left = BMLayout::toUnits(kBarX);
    const float gap = BMLayout::toUnits(kBetween);
    add(Sprite::create(crew.sign),
        {.at = {BMLayout::toUnits(kSignSize) / 2, getHeight() / 2}, .height = BMLayout::toUnits(kSignSize)});
    const Label* name = add(
        Label::create(TranslateUI(crew.strength), {.size = 24, .color = kOnPanel.caption, .maxWidth = 0.36f * width}),
        {.at = {left, kTextY * getHeight()}, .anchor = {0, 0.5f}});
    m_pWork = add(Label::create("", {.font = "Helvetica-Bold", .size = 24, .color = kOnPanel.value}),
                  {.at = {name->getBoundingBox().right() + gap, kTextY * getHeight()}, .anchor = {0, 0.5f}});
    m_pAnswer = add(Label::create("", {.font = "Helvetica-Bold", .size = 24}),
                    {.at = {width, kTextY * getHeight()}, .anchor = {1, 0.5f}});
    if (Sprite* groove =
            add(Sprite::create("vista/gain.png"), {.at = {left, kBarY * getHeight()}, .anchor = {0, 0.5f}})) {
        groove->setScale((width - left) / groove->getWidth(), 1);
        m_pLeft = groove->add(ProgressBar::create("vista/gain_takes.png"), {.at = groove->at(0.5f, 0.5f)});
        m_pLeftThen = groove->add(ProgressBar::create("vista/gain_has.png"), {.at = groove->at(0.5f, 0.5f)});
    }
    refresh();
    schedule({this, &CrewBar::refresh}, {.every = 1});
    observe(this, "event_refresh_event_hint", &CrewBar::refresh);
    // A higher town hall makes them stronger.
    observe(this, "event_refresh_building_level", &CrewBar::refresh);
    return true;
}

void CrewBar::setWork(int seconds) {
    m_iSeconds = seconds;
    refresh();
}

void CrewBar::refresh() {
    const auto strength = CoolingManager::sharedInstance()->foresee(m_eKind, m_iSeconds);
    if (m_pLeft != nullptr) m_pLeft->setPercent(percent(strength.left, strength.whole));
    if (m_pLeftThen != nullptr) m_pLeftThen->setPercent(percent(strength.leftThen, strength.whole));
    m_pWork->setText(m_iSeconds > 0 ? "-" + getDuration(m_iSeconds) : "");
    const auto tell = [this](Text format, const auto& value) {
        m_pAnswer->setText(formatStr(TranslateUI(format), value));
    };
    // Of more than a minute nobody needs the seconds.
    const auto describe = [](int64_t millis) {
        const int64_t unit = millis > 60'000 ? 60 : 1;
        return getDuration((millis + unit * 1000 - 1) / (unit * 1000) * unit);
    };
    m_pAnswer->setColor(strength.rest > 0 ? kOnPanel.bad : kOnPanel.value);
    m_pAnswer->setMaxWidth(getWidth() - m_pWork->getBoundingBox().right() - BMLayout::toUnits(kBetween));
    if (strength.rest > 0) return tell(Text::ReadyAgainIn, describe(strength.rest));
    if (strength.restThen > 0) return tell(Text::ThenRest, describe(strength.restThen));
    if (m_iSeconds > 0 && strength.works <= kFew + 1) return tell(Text::ThenMoreLikeThis, strength.works - 1);
    m_pAnswer->setText("");
}
