/*
 * Fills the free space of a city's panel with its lord's likeness, a remark from him, and two
 * lines for a city that may be attacked. uiAddResident measures the space between the texts
 * already on the panel and the buttons, then places everything inside it. chooseRemark picks the
 * words from battles, fires, sides and the hall's level. describeGuards stands apart from the
 * layout and also serves other callers that want the guards in words.
 */
#include "map/Resident.h"

#include <algorithm>
#include <iterator>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "map/NodeFacts.h"
#include "map/NodeStatus.h"
#include "model/DataModel.h"
#include "model/battle/BattleVerdict.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchHelper.h"
#include "model/world/Neighbours.h"
#include "model/world/Scouted.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Sides.h"
#include "uikit/people/LordParts.h"

namespace {

// Fractions of the panel.
constexpr float kLeft = 0.07f;
constexpr float kPicture = 0.27f;
constexpr float kWords = 0.38f;
constexpr float kRight = 0.95f;
// In the pixels of pictures.
constexpr float kGap = 14;
constexpr float kHighest = 210;
constexpr float kLeast = 90;
constexpr float kSign = 32;
constexpr float kLine = 34;
constexpr float kSmallestRemark = 18;

// Finds the lowest bottom edge among the panel's direct labels. A panel without labels gives its
// full height; labels nested in other children aren't seen.
float findFootOfTexts(const Node& panel) {
    float foot = panel.getHeight();
    for (const Ref<Node>& child : panel.getChildren()) {
        if (dynamic_cast<const Label*>(child.get()) != nullptr) foot = std::min(foot, child->getBoundingBox().y);
    }
    return foot;
}

// Looks at the status bit alone, unlike doRoofsBurn, which also counts the end times in
// burntCities.
bool isBurning(const getMapInfo_NodeInfo& city) {
    return (city.citystatus() & kNodeBurning) != 0;
}

bool hasRepelledPlayer(const getMapInfo_NodeInfo& city) {
    const Ref<Email> report = findBattleReport(city.nodeid());
    // The null check must come first, since the verdict is read from the report. A lost battle
    // counts only while something is known of the guards.
    return report != nullptr && findGuards(city) && !BattleVerdict(report->getArgs().battleend()).haveAttackersWon;
}

/// Neighbours have words of their own.
template <size_t kCount>
Text chooseFor(const getMapInfo_NodeInfo& city, const Text (&remarks)[kCount]) {
    // The same lord always greets alike: role 7 with three remarks gives 7 % 3 = 1, the second.
    // The unsigned cast keeps the index from being negative.
    return remarks[static_cast<size_t>(city.roleid()) % kCount];
}

/// None of the first few says what another has said.
Text chooseForBeaten(const getMapInfo_NodeInfo& city) {
    constexpr Text kRemarks[] = {Text::RobbedLordSays, Text::LordHidesSpoons, Text::EnemySays, Text::LordSays};
    const auto& beaten = beatenCities();
    // The city's position among the beaten ones picks the remark, so the first four differ and the
    // fifth starts over. The city must be in beatenCities, which chooseRemark checks before
    // calling.
    const auto place = static_cast<size_t>(std::distance(beaten.begin(), beaten.find(city.nodeid())));
    return kRemarks[place % std::size(kRemarks)];
}

// The first case that holds wins, so the order is the ranking: a lord riding out from here speaks
// of that even if his city burns, and a fire outranks a defeat.
Text chooseRemark(const getMapInfo_NodeInfo& city) {
    constexpr int kPoor = 3;
    constexpr Text kGreetings[] = {Text::LordSays, Text::LordGreets, Text::LordKnowsRooster};
    const ActionStart* attack = MarchHelper::findNextAttack();
    if (attack != nullptr && attack->getBegin() == city.nodeid()) return Text::RidingLordSays;
    if (isBurning(city)) return Text::BurningLordSays;
    if (beatenCities().contains(city.nodeid())) return chooseForBeaten(city);
    const FlagType side = getOwnersSide(city);
    // Friends are settled before the battle report is looked up, so a friend never speaks as an
    // unbeaten foe.
    if (side == FlagType::Green) return Text::FriendSays;
    if (hasRepelledPlayer(city)) return Text::UnbeatenLordSays;
    if (side == FlagType::Red) return Text::EnemySays;
    // Hall levels up to 3 get the poor lord's words; from 4 on the role picks a greeting.
    return city.halllevel() <= kPoor ? Text::PoorLordSays : chooseFor(city, kGreetings);
}

/// In smaller letters where there is little room.
Ref<Label> createRemark(Text remark, Size room) {
    TextStyle style{.font = "Title", .size = 25, .color = kOnPanel.value, .box = {room.width, 0}, .align = Align::Left};
    const std::string words = "\u201c" + TranslateUI(remark) + "\u201d";
    Ref<Label> label = Label::create(words, style);
    // A label is made anew for each size, from 25 down to 18 at the least. At 18 the loop ends
    // even if the words are still too tall, so a long remark may overrun its room.
    while (label->getHeight() > room.height && style.size > kSmallestRemark) {
        --style.size;
        label = Label::create(words, style);
    }
    return label;
}

/// A sign with its words.
void addLine(Node* panel, const char* sign, const std::string& words, Point at) {
    const float size = BMLayout::toUnits(kSign);
    panel->add(Sprite::create(sign), {.at = at, .anchor = {0, 0.5f}, .width = size, .height = size});
    // The words start 1.25 sign widths after the sign's left edge, and what they may fill ends at
    // 0.95 of the panel's width.
    const float room = kRight * panel->getWidth() - at.x - 1.25f * size;
    panel->add(Label::create(words, {.size = 23, .color = kOnPanel.value, .maxWidth = room}),
               {.at = at + Point{1.25f * size, 0}, .anchor = {0, 0.5f}});
}

}  // namespace

// Without scouted guards the words depend on whether the player can scout. With them but without a
// troop there is only the number, and with both the odds are added.
std::string describeGuards(const getMapInfo_NodeInfo& place) {
    const std::optional<scoutEnd> seen = findGuards(place);
    if (!seen) return TranslateUI(canScout() ? Text::GuardsUnknown : Text::GuardsAreRisk);
    const Ref<Troop> troop = getStrongestMen();
    const int guards = countGuards(*seen);
    if (troop == nullptr) return TranslateUI(Text::DefendersNumber) + " " + std::to_string(guards);
    const OddsBar::Verdict verdict = OddsBar::judge(*troop, {*seen, ActionType::Attack});
    return formatStr(TranslateUI(Text::GuardsSeen), guards, TranslateUI(verdict.word));
}

void uiAddResident(Node* panel, const getMapInfo_NodeInfo& city, float buttons) {
    const float gap = BMLayout::toUnits(kGap);
    // Prey is a city that isn't a friend's, isn't held under the player's own name and isn't
    // protected. Only prey gets the lines on guards and loot.
    const bool isPrey = getOwnersSide(city) != FlagType::Green && city.occupyname() != getMyRole()->getName() &&
                        !isUnderProtection(city);
    // The panel's texts must be added before this call, or the likeness would be laid over them.
    const float top = findFootOfTexts(*panel) - gap;
    float foot = buttons * panel->getHeight() + gap;
    const float height = std::min(top - foot, BMLayout::toUnits(kHighest));
    const float width = panel->getWidth();
    const float line = BMLayout::toUnits(kLine);
    // Under 90 picture pixels there is no likeness or remark, and the guards are told only if one
    // line of 34 fits.
    if (height < BMLayout::toUnits(kLeast)) {
        // What waits there matters more than who says what.
        if (isPrey && height >= line)
            addLine(panel, "emblem/eye.png", describeGuards(city), {kLeft * width, foot + height / 2});
        return;
    }
    // Height beyond the limit is split evenly above and below: 300 of space for 210 of content
    // raises the foot by 45.
    foot += (top - foot - height) / 2;
    const bool isSad = isBurning(city) || beatenCities().contains(city.nodeid());
    const std::string figure = isSad ? getBeaten(city.rolename()) : getFigure(city.rolename());
    uiAddLikeness(panel, Sprite::create(figure), city.rolename(), {kLeft * width, foot, kPicture * width, height});
    // For prey two lines are kept free below the remark: at the full height of 210 that leaves 210
    // - 68 = 142 for his words.
    const float lines = isPrey ? 2 * line : 0;
    const Rect room{kWords * width, foot + lines, (kRight - kWords) * width, height - lines};
    panel->add(createRemark(chooseRemark(city), room.size()),
               {.at = {room.x, room.y + room.height / 2}, .anchor = {0, 0.5f}});
    if (!isPrey) return;
    // The labels are anchored at half their height, so 1.5 and 0.5 lines are the middles of the
    // two strips.
    addLine(panel, "emblem/eye.png", describeGuards(city), {room.x, foot + 1.5f * line});
    addLine(panel, "emblem/grain.png", TranslateUI(Text::LootOfCity), {room.x, foot + 0.5f * line});
}
