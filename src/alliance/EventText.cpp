/*
 * Turns an event string of the server, whose pieces stand between colons, into what the screens
 * show. describeEvent looks the first piece up in kEventKinds, swaps an id for a name where the
 * table says so, marks the names, fills the translated sentence and cuts it at the marks.
 * readBattle takes kinds 16 and 17, which the table leaves out, and also finds the node of the
 * battle. Either one gives back an empty result for a kind that it doesn't handle.
 */
#include "alliance/EventText.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseTechAlliance.h"
#include "model/alliance/Offices.h"

namespace {

// Some pieces are numbers that stand for a name.

using GetName = std::string (*)(int id);

// An id without a row gives an empty name, on which describeEvent leaves the number as it is.
std::string getTechName(int id) {
    const BaseTechAlliance* tech = rowsOf<BaseTechAlliance>().find(id);
    return tech != nullptr ? tech->getName() : std::string();
}

std::string getPropName(int id) {
    const BaseProperty* prop = rowsOf<BaseProperty>().find(id);
    return prop != nullptr ? prop->getName() : std::string();
}

// named is the index of the piece that holds an id, and getName turns that id into text. Kinds
// without such an id leave both out; the null getName tells so, not the 0.
struct EventKind {
    int kind;
    Text sentence;
    const char* emblem;
    EventTheme theme;
    size_t named = 0;
    GetName getName = nullptr;
};
constexpr EventKind kEventKinds[] = {{1, Text::NewsOfAcceptance, "handshake", EventTheme::Member},
                                     {2, Text::NewsOfExpulsion, "people", EventTheme::Loss},
                                     {3, Text::NewsOfNewLeader, "crown", EventTheme::Office},
                                     {4, Text::NewsOfLeaving, "people", EventTheme::Loss},
                                     {5, Text::AllianceRaised, "hammer", EventTheme::Progress},
                                     {6, Text::SpentOnTechnology, "coin", EventTheme::Wealth, 3, getTechName},
                                     {7, Text::BulletinWritten, "scroll", EventTheme::Office},
                                     {8, Text::TechnologyRaised, "book", EventTheme::Progress, 2, getTechName},
                                     {9, Text::ContributionEarned, "coin", EventTheme::Wealth},
                                     {10, Text::MemberPromoted, "crown", EventTheme::Office, 3, getOfficeName},
                                     {11, Text::MemberDemoted, "crown", EventTheme::Office, 3, getOfficeName},
                                     {12, Text::NewsOfFoundation, "banner", EventTheme::Glory},
                                     {13, Text::AllianceBeingDisbanded, "hourglass", EventTheme::Loss},
                                     {14, Text::WonderWonForUs, "trophy", EventTheme::Glory},
                                     {15, Text::WonderTakenFromUs, "flame", EventTheme::Loss},
                                     {18, Text::AllianceRulesLand, "map", EventTheme::Glory},
                                     {19, Text::BoughtForMarket, "bag", EventTheme::Wealth, 3, getPropName},
                                     {20, Text::TakenFromMarket, "bag", EventTheme::Wealth, 3, getPropName}};

/// A higher level, the foundation, a wonder, a land.
constexpr int kMilestones[] = {5, 12, 14, 18};

/// What no single lord does: the end of it all, a wonder, a land.
constexpr int kOfAll[] = {13, 14, 15, 18};

/// Stands around each name of a sentence.
constexpr std::string_view kNameMark = "\x1f";

/// The kind and three pieces, however many came.
std::vector<std::string> splitEvent(const std::string& content) {
    // Missing pieces become empty and further ones are dropped, so that indexes 0 to 3 can be read
    // unchecked.
    std::vector<std::string> pieces = splitStr(content, ":");
    pieces.resize(4);
    return pieces;
}

}  // namespace

EventStory describeEvent(const std::string& content) {
    std::vector<std::string> pieces = splitEvent(content);
    const auto* kind = std::ranges::find(kEventKinds, string2int(pieces[0]), &EventKind::kind);
    if (kind == std::end(kEventKinds)) return {};
    if (kind->getName != nullptr) {
        // For "10:Tilda:Maren:2" named is 3, so the 2 goes through getOfficeName, and the answer
        // takes the number's place.
        const std::string name = kind->getName(string2int(pieces[kind->named]));
        if (!name.empty()) pieces[kind->named] = name;
    }
    const bool isOfAll = std::ranges::find(kOfAll, kind->kind) != std::end(kOfAll);
    // Taken before the loop below puts marks into the pieces, so that the lord's name stays plain.
    const std::string lord = isOfAll ? "" : pieces[1];
    // A name gets a mark on both sides, so cutting the finished sentence there separates it from
    // the text around it, wherever a translation has put it.
    for (std::string& piece : pieces) {
        const bool isNumber = string2int64(piece) != 0;
        if (!isNumber) piece = fmt::format("{0}{1}{0}", kNameMark, piece);
    }
    return {fmt::format("emblem/{}.png", kind->emblem),
            splitStr(formatStr(TranslateUI(kind->sentence), pieces[1], pieces[2], pieces[3]), kNameMark),
            std::ranges::find(kMilestones, kind->kind) != std::end(kMilestones), lord, kind->theme};
}

BattleEvent readBattle(const std::string& content, bool isOver) {
    enum Kind { kAttack = 16, kDefence = 17 };
    const std::vector<std::string> pieces = splitEvent(content);
    const int kind = string2int(pieces[0]);
    if (kind != kAttack && kind != kDefence) return {};
    const bool isAttack = kind == kAttack;
    // An attack names the foe before the node, as in "16:Tilda:Maren:1234", while a defence has
    // the node in that place, as in "17:Tilda:1234".
    const int nodeId = string2int(pieces[isAttack ? 3 : 2]);
    const NodePlace place = resolve(nodeId);
    const std::string text = isAttack
                                 ? formatStr(TranslateUI(isOver ? Text::MemberHasAttacked : Text::MemberIsAttacking),
                                             pieces[1], pieces[2], place.x, place.y)
                                 : formatStr(TranslateUI(isOver ? Text::MemberWasAttacked : Text::MemberIsUnderAttack),
                                             pieces[1], place.x, place.y);
    return {text, nodeId, isAttack, pieces[1], isAttack ? pieces[2] : ""};
}
