/*
 * Shows how much strength the crews of one kind of queue have left, with their faces, a bar and
 * short texts. refresh asks CoolingManager for a forecast and hands it to showFaces, which makes
 * new faces and a new bar when they have to change, then sets the bar and lets tell write the
 * texts. It runs once a second, on two notices and after setWork. The forecast depends on the
 * seconds of work that setWork leaves here.
 */
#include "uikit/prizes/CrewBar.h"

#include <utility>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/city/CoolingManager.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/people/ItemCards.h"

namespace {

// The name is a part of the file names of the faces. The text takes a duration, which makeHint
// fills in. QueueKind is the index into the table, so the order of both must agree.
struct Crew {
    const char* name;
    Text rests;
};
/// By the kind of queue.
constexpr Crew kCrews[] = {{"builders", Text::BuildersTire}, {"scholars", Text::ScholarsTire}};

// In pixels.
constexpr float kHeight = 64;
constexpr float kFace = 64;
constexpr float kShortFace = 44;
/// The others stand behind, each so far from the one before him.
constexpr float kFaceBehind = 48;
constexpr float kBetweenFaces = 34;
constexpr float kBetween = 12;
constexpr float kHintWidth = 360;
/// Of its height.
constexpr float kTextY = 0.74f;
constexpr float kBarY = 0.22f;
constexpr float kBlink = 0.5f;
constexpr uint8_t kFaint = 90;
/// As long as more works than these can follow, nobody needs to know how tired they are.
constexpr int64_t kFew = 20;

// Gives 0 instead of dividing by zero where there is no strength at all.
float percent(int64_t part, int64_t whole) {
    return whole > 0 ? 100 * static_cast<float>(part) / static_cast<float>(whole) : 0;
}

/// Of more than a minute nobody needs the seconds.
std::string describe(int64_t millis) {
    // Rounds up, so a rest that isn't over doesn't read as 0. 61,500 ms become 2 minutes, handed
    // on as 120 seconds; 59,001 ms become 60 seconds.
    const int64_t unit = millis > 60'000 ? 60 : 1;
    return getDuration((millis + unit * 1000 - 1) / (unit * 1000) * unit);
}

}  // namespace

bool CrewBar::init(QueueKind kind, float width, Form form) {
    if (!HeldHint::init()) return false;
    m_eKind = kind;
    m_eForm = form;
    setContentSize({width, BMLayout::toUnits(form == Form::Told ? kHeight : kShortFace)});
    setAnchor({0, 0.5f});
    m_pFaces = add(Node::create());
    // Kind, form, size and m_pFaces must be set before this, as it builds the faces and the bar
    // from them.
    refresh();
    schedule({this, &CrewBar::refresh}, {.every = 1});
    observe(this, "event_refresh_event_hint", &CrewBar::refresh);
    // A higher town hall makes them stronger.
    observe(this, "event_refresh_building_level", &CrewBar::refresh);
    return true;
}

// The length of the work that is being looked at; 0 stands for none, and then there is neither a
// hint nor a text about what comes after.
void CrewBar::setWork(int seconds) {
    m_iSeconds = seconds;
    refresh();
}

Ref<Node> CrewBar::makeHint() const {
    if (m_iSeconds == 0) return nullptr;
    return GetPropDesc(TranslateUI(Text::DoneAtOnce),
                       formatStr(TranslateUI(kCrews[static_cast<size_t>(m_eKind)].rests), getDuration(m_iSeconds)),
                       BMLayout::toUnits(kHintWidth));
}

void CrewBar::refresh() {
    const auto strength = CoolingManager::sharedInstance()->foresee(m_eKind, m_iSeconds);
    // Goes first, because the bar and the labels that the lines below use are made in there.
    showFaces(strength);
    int64_t now = 0;
    int64_t then = 0;
    for (const auto& left : strength.left) {
        now += left.now;
        then += left.then;
    }
    // The bar stands for all queues together. Two queues with 80 and 50 left of 100 each give 130
    // of 200, or 65 percent.
    const int64_t most = strength.most * static_cast<int64_t>(strength.left.size());
    if (m_pLeft != nullptr) m_pLeft->setPercent(percent(now, most));
    if (m_pLeftThen != nullptr) m_pLeftThen->setPercent(percent(then, most));
    tell(strength);
}

void CrewBar::showFaces(const CoolingQueues::Strength& strength) {
    std::vector<std::string> faces;
    for (int queue = 1; queue <= static_cast<int>(strength.left.size()); ++queue) {
        const bool isAsleep = strength.left[static_cast<size_t>(queue - 1)].now == 0;
        // The queue that is next goes to the front, and the others keep their order behind it.
        // With three queues and the second next, the faces are 2, 1, 3.
        const auto place = queue == strength.next ? faces.begin() : faces.end();
        faces.insert(place, formatStr("crew/%s%s_%d.png", isAsleep ? "asleep_" : "",
                                      kCrews[static_cast<size_t>(m_eKind)].name, queue));
    }
    if (m_eForm == Form::Short) faces.resize(1);
    // refresh comes here each second, and mostly the faces are the same. Then nothing is built
    // anew.
    if (faces == m_vecFaces) return;
    const bool areAsMany = faces.size() == m_vecFaces.size();
    m_vecFaces = std::move(faces);
    m_pFaces->removeAll();
    const float first = BMLayout::toUnits(m_eForm == Form::Told ? kFace : kShortFace);
    for (size_t i = 0; i < m_vecFaces.size(); ++i) {
        const float size = i == 0 ? first : BMLayout::toUnits(kFaceBehind);
        // The right edges are 34 apart, and all faces stand on the same line. In the long form
        // they end at 64, 98 and 132, so a little of each shows from behind the one before.
        const float right = first + static_cast<float>(i) * BMLayout::toUnits(kBetweenFaces);
        m_pFaces->add(Sprite::create(m_vecFaces[i]),
                      {.at = {right - size / 2, size / 2}, .z = -static_cast<int>(i), .height = size});
    }
    // The bar begins where the faces end, so it depends on their number alone. A crew that falls
    // asleep changes a face, but the bar stays and goes on blinking. The first faces bring the
    // first bar.
    if (!areAsMany) addBar();
}

void CrewBar::addBar() {
    remove(m_pTold);
    m_pTold = add(Node::create());
    // Two faces in the long form give 64 + 12 + 34 = 110 pixels.
    const float left = BMLayout::toUnits((m_eForm == Form::Told ? kFace : kShortFace) + kBetween +
                                         kBetweenFaces * static_cast<float>(m_vecFaces.size() - 1));
    const float bar = (m_eForm == Form::Told ? kBarY : 0.5f) * getHeight();
    m_pGroove = m_pTold->add(Sprite::create("vista/gain.png"), {.at = {left, bar}, .anchor = {0, 0.5f}});
    if (m_pGroove != nullptr) {
        const Point middle = m_pGroove->at(0.5f, 0.5f);
        // Stretched in width alone. Both bars are its children and stretch with it.
        m_pGroove->setScale((getWidth() - left) / m_pGroove->getWidth(), 1);
        m_pLeft = m_pGroove->add(ProgressBar::create("vista/gain_takes.png"), {.at = middle});
        if (m_pLeft != nullptr) {
            m_pLeft->setDecoration(true);
            m_pLeft->run(forever(sequence(sineInOut(fadeTo(kBlink, kFaint)), sineInOut(fadeTo(kBlink, 255)))));
        }
        // Lies over the blinking bar, so what blinks is the part that the work would take. With 65
        // percent now and 45 after it, that is the 20 between them.
        m_pLeftThen = m_pGroove->add(ProgressBar::create("vista/gain_has.png"), {.at = middle});
    }
    const TextStyle style{.font = "Helvetica-Bold", .size = 24};
    m_pReady = m_pTold->add(Label::create("", style), {.at = {left, kTextY * getHeight()}, .anchor = {0, 0.5f}});
    m_pAfter = m_pTold->add(Label::create("", style), {.at = {getWidth(), kTextY * getHeight()}, .anchor = {1, 0.5f}});
}

void CrewBar::tell(const CoolingQueues::Strength& strength) {
    const auto write = [](Label& label, const std::string& text, Color color, float width) {
        label.setMaxWidth(width);
        label.setColor(color);
        label.setText(text);
    };
    const float room = getWidth() - m_pReady->getPosition().x;
    const bool rests = strength.rest > 0;
    // The count includes the work at hand. With 22 works, 21 could follow, which is more than
    // kFew: the bar is hidden, and one text stands at half the height, in the short form as well.
    const bool areMany = m_iSeconds > 0 && strength.works > kFew + 1;
    if (m_pGroove != nullptr) m_pGroove->setVisible(!areMany);
    m_pReady->setVisible(areMany || m_eForm == Form::Told);
    m_pReady->setPositionY((areMany ? 0.5f : kTextY) * getHeight());
    write(*m_pReady,
          rests            ? formatStr(TranslateUI(Text::ReadyAgainIn), describe(strength.rest))
          : m_iSeconds > 0 ? TranslateUI(Text::DoneAtOnce)
                           : "",
          rests ? kOnPanel.bad : kOnPanel.good, room);
    if (m_eForm == Form::Short) return;
    // Empty while the crew rests, without work, or where many more can follow. Otherwise it tells
    // of the rest that comes after, or how many such works are left without this one.
    const std::string after = rests || m_iSeconds == 0 || areMany ? ""
                              : strength.restThen > 0
                                  ? formatStr(TranslateUI(Text::ThenRest), describe(strength.restThen))
                                  : formatStr(TranslateUI(Text::ThenMoreLikeThis), strength.works - 1);
    // The first text must be written by now, as its width decides how much room is left for this
    // one.
    write(*m_pAfter, after, kOnPanel.value, room - m_pReady->getBoundingBox().width - BMLayout::toUnits(kBetween));
}
