/*
 * Adds areas that show an explanation when held. explain looks a word up in kWords and lays an
 * Explained over the given part of a node; makeHint builds the hint from the name and the meaning
 * kept by init.
 */
#include "uikit/panels/Explained.h"

#include <algorithm>

#include "base/BMLog.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/people/ItemCards.h"

namespace {

constexpr float kHintWidth = 320;
/// Before a text, in its heights.
constexpr float kSign = 1.6f;

struct Word {
    Text word;
    Text meaning;
};
constexpr Word kWords[] = {{Text::SoldierAttack, Text::AboutAttack}, {Text::SoldierDefence, Text::AboutDefence},
                           {Text::RankedCommand, Text::AboutLeads},  {Text::Growth, Text::AboutGrowth},
                           {Text::Quality, Text::AboutQuality},      {Text::Strength, Text::AboutStrength},
                           {Text::Exploit, Text::AboutMerit}};

}  // namespace

bool Explained::init(const Ref<Node>& shown, std::string_view name, std::string_view explanation) {
    // Refuses to be created without something to show, as its own size is taken from that.
    if (shown == nullptr || !HeldHint::init()) return false;
    m_oStrName = name;
    m_oStrExplanation = explanation;
    setContentSize(shown->getContentSize());
    add(shown, {.at = at(0.5f, 0.5f)});
    return true;
}

Ref<Node> Explained::makeHint() const {
    return GetPropDesc(m_oStrName, m_oStrExplanation, BMLayout::toUnits(kHintWidth));
}

void explain(Node& node, const Rect& part, Text word) {
    const auto* found = std::ranges::find(kWords, word, &Word::word);
    if (found == std::end(kWords)) return LOG_ERROR("Nobody has explained the word %d", static_cast<int>(word));
    // An empty node lends its size to the area, so what is already drawn there stays visible.
    const Ref<Node> room = Node::create();
    room->setContentSize({part.width, part.height});
    node.add(Explained::create(room, TranslateUI(word), TranslateUI(found->meaning)),
             {.at = {part.x, part.y}, .anchor = {0, 0}});
}

void explain(const Label& text, Text word) {
    // Widens the area to the left to take in the sign. A text 20 high and 80 wide at x = 100 gets
    // 32 more: from 68 to 180.
    Rect place = text.getBoundingBox();
    const float sign = kSign * place.height;
    place.x -= sign;
    place.width += sign;
    explain(*text.getParent(), place, word);
}
