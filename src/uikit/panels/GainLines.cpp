/*
 * Compares two texts line by line and shows what changes. Each line of the next text looks for its
 * partner in the present one, and the outcome decides how it is drawn: alone if new or unchanged,
 * or as the old line, an arrow and the new number. Lines found only in the present text aren't
 * shown.
 */
#include "uikit/panels/GainLines.h"

#include <algorithm>
#include <string_view>

#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/Reading.h"

namespace {

constexpr float kArrowSize = 24;
constexpr float kArrowGap = 10;

size_t findFirstDigit(std::string_view line) {
    // A line without digits gives its length, not npos, so that it can be used in substr.
    return std::min(line.find_first_of("0123456789"), line.size());
}

}  // namespace

std::string getNumberOf(const std::string& line) {
    const size_t digit = findFirstDigit(line);
    const bool isSigned = digit > 0 && (line[digit - 1] == '+' || line[digit - 1] == '-');
    return line.substr(isSigned ? digit - 1 : digit);
}

GainLines* GainLines::addTo(Node* panel, Point place, const ValueLook& look, float right) {
    return panel->add(make<GainLines>((right - place.x) * panel->getWidth(), look),
                      {.at = panel->at(place.x, place.y)});
}

bool GainLines::init(float width, const ValueLook& look) {
    m_oLook = look;
    setContentSize({width, 0});
    followReading(this);
    return true;
}

float GainLines::show(const std::string& now, const std::string& next) {
    removeAll();
    const std::vector<std::string> before = splitStr(now, "\n");
    float top = 0;
    for (const std::string& line : splitStr(next, "\n")) {
        const size_t number = findFirstDigit(line);
        // "Levy: 1620" finds "Levy: 980", as both have their first digit at 6 after the same
        // words. A line without digits finds no partner and so counts as new.
        const auto same = std::ranges::find_if(before, [&](const std::string& other) {
            return number < line.size() && findFirstDigit(other) == number && other.starts_with(line.substr(0, number));
        });
        top = addLine(same != before.end() ? *same : std::string(), line, top);
    }
    return -top;
}

float GainLines::addLine(const std::string& now, const std::string& next, float top) {
    Node* line = add(Node::create(), {.at = {0, top}});
    float right = 0;
    const auto append = [&](const Ref<Node>& part, float scale = 1) {
        line->add(part, {.at = {right, 0}, .anchor = {0, 0.5f}, .scale = scale});
        right += scale * part->getWidth() + BMLayout::toUnits(kArrowGap);
    };
    const bool grows = !now.empty() && now != next;
    const Ref<Label> first = Label::create(grows ? now : next, {.color = now.empty() ? m_oLook.good : m_oLook.value});
    append(first);
    if (const Ref<Sprite> arrow = grows ? Sprite::create("vista/arrow.png") : nullptr) {
        append(arrow, BMLayout::toUnits(kArrowSize) / arrow->getWidth());
        append(Label::create(getNumberOf(next), {.color = m_oLook.good}));
    }
    // Too long a line shrinks as a whole: 800 in a width of 600 is scaled by 0.75. The step to the
    // next line takes the unscaled height, so the spacing doesn't depend on it.
    line->setScale(std::min(1.0f, getWidth() / right));
    line->setPositionY(top - first->getHeight() / 2);
    return top - first->getHeight();
}
