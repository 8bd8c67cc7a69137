/*
 * Decides which battle item to offer for a troop's next fight, shows it as a tile, and uses it
 * when the troop goes. A tap on an item that the player owns merely notes it with its place in one
 * record for the session, and useLaidOut later turns that note into a request. An item that he
 * lacks goes through an offer for diamonds and is used at once. Whether an item is worth offering
 * comes from comparing two forecasts of the fight, one with it and one without.
 */
#include "uikit/maps/BattleProps.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/PropUse.h"
#include "model/battle/TroopAdditions.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/shop/Backpack.h"
#include "model/troops/BattleBuffMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// Of a troop: nobody pays for fewer men, nor gives a thing that he has.
constexpr int kWorthDiamonds = 40;
// Of 1000 men sent, 1000 / 100 = 10 more must come back before he is offered a thing that he has,
// and 1000 / 40 = 25 fewer must fall before he is asked to pay.
constexpr int kWorthItem = 100;
// Keeps small troops from a threshold of 0 or 1: 150 / 100 gives 1, so 2 are asked for.
constexpr int kFewest = 2;

// In pixels.
constexpr Size kTile{330, 92};
constexpr float kTileEdge = 8;
constexpr float kPrice = 30;

int countOwned(int prop) {
    return Backpack::sharedInstance()->getPropertyCount(prop);
}

bool isTaken(int prop) {
    return BattleBuffMgr::sharedInstance()->isBattleBuffExsit(prop);
}

/// What the player takes along to a place, as long as he doesn't think better of it.
struct LaidOut {
    int nodeId = 0;
    int prop = 0;
};
// There is a single record, so laying something out for one place forgets what was laid out for
// another.
LaidOut& getLaidOut() {
    static LaidOut& laidOut = ofSession<LaidOut>();
    return laidOut;
}
bool isLaidOut(int prop, int nodeId) {
    const LaidOut& laidOut = getLaidOut();
    // The record can outlast the item, so it counts only while one is still owned and none of its
    // kind is in effect.
    return laidOut.nodeId == nodeId && laidOut.prop == prop && countOwned(prop) > 0 && !isTaken(prop);
}

/// Its picture on a tile, with its name and what it would change, or what it costs.
Ref<Node> createHelper(const BaseProperty& prop, const std::string& help, bool isChosen) {
    const Size size{BMLayout::toUnits(kTile.width), BMLayout::toUnits(kTile.height)};
    const Ref<Node> helper = NineSlice::create(isChosen ? "SpecialUI/tile_chosen.png" : "SpecialUI/tile.png", size);
    const float edge = BMLayout::toUnits(kTileEdge);
    const float picture = size.height - 2 * edge;
    // The picture is a square with an edge around it: on a tile of 330 by 92 pixels it takes 76,
    // the texts begin at 92, and 230 are left for them.
    const float left = picture + 2 * edge;
    const float width = size.width - left - edge;
    helper->add(createPrizePicture({prop.getId()}), {.at = {edge + picture / 2, size.height / 2}, .height = picture});
    const Point above{left, 0.7f * size.height};
    const Point below{left, 0.32f * size.height};
    if (isChosen)
        helper->add(Sprite::create("state/free.png"), {.at = {size.width - edge, size.height - edge}, .z = 1});
    // With a price the help moves to the upper line, and picture and cost take the lower one;
    // otherwise the name stands above the help.
    const bool hasPrice = countOwned(prop.getId()) == 0 && !isTaken(prop.getId());
    helper->add(Label::create(help, {.font = "Title", .size = 29, .color = kOnBoard.good, .maxWidth = width}),
                {.at = hasPrice ? above : below, .anchor = {0, 0.5f}});
    if (!hasPrice) {
        const int owned = countOwned(prop.getId());
        const std::string name = owned > 0 ? formatStr("%s ×%d", prop.getName(), owned) : prop.getName();
        helper->add(Label::create(name, {.size = 25, .maxWidth = width}), {.at = above, .anchor = {0, 0.5f}});
        return helper;
    }
    const float price = BMLayout::toUnits(kPrice);
    helper->add(Sprite::create(getResourceIcon(RsType::Diamond)), {.at = below, .anchor = {0, 0.5f}, .height = price});
    helper->add(Label::create(std::to_string(prop.getMoney()), {.font = "Title", .size = 25}),
                {.at = below + Point{1.25f * price, 0}, .anchor = {0, 0.5f}});
    return helper;
}

std::string tellStrength(int prop) {
    // Rounded, because a plain cast would cut a float product just below 15 down to 14.
    return formatStr("%s +%d%%", TranslateUI(Text::Strength),
                     static_cast<int>(std::lround(100 * getPropAddition({prop}))));
}

void use(Node* screen, const Ref<const BaseProperty>& prop, int count, const Callback<>& used) {
    // What comes next hangs on success: any other status is shown to the player, and used doesn't
    // run.
    useProps({prop, count}, {screen, [used](int status, const PropGain&) {
                                 if (status != iSUCCESS) return alertRespInfo(status);
                                 used();
                             }});
}

}  // namespace

std::vector<int> getTakenAlong(int nodeId) {
    std::vector<int> taken(std::begin(kBattleProps), std::end(kBattleProps));
    // Erasing keeps the order of kBattleProps, the stronger of each kind first.
    std::erase_if(taken, [nodeId](int id) { return !isTaken(id) && !isLaidOut(id, nodeId); });
    return taken;
}

void useLaidOut(Node* screen, int nodeId, const Callback<>& go) {
    // Copied out, since the record is cleared before the request is made. It stays cleared if the
    // request fails, and go then doesn't run; with nothing laid out, go runs at once.
    const int prop = getLaidOut().prop;
    if (!isLaidOut(prop, nodeId)) return void(go());
    // The next one of its kind isn't taken along unasked.
    getLaidOut() = {};
    use(screen, Ref<const BaseProperty>(rowsOf<BaseProperty>().find(prop)), 1, go);
}

bool isOffered(int prop) {
    // Until the mission has passed the third battle, an item is offered only if he owns it or it
    // is in effect.
    return Mission::getMissionPrimary()->getId() > kWinThirdBattle || countOwned(prop) > 0 || isTaken(prop);
}

PropHelp foreseeHelp(const Troop& troop, const Opponent& foe, int prop) {
    // Nobody counts those who come back from foes whom he doesn't see.
    if (foe.mayHideMore() || std::ranges::count(kStandards, prop) == 0) return {};
    // Asked without a place, so that an item laid out for the march isn't already part of the
    // forecast it is compared with.
    std::vector<int> props = getTakenAlong();
    const Forecast now = foe.foresee(troop, props);
    props.push_back(prop);
    const Forecast then = foe.foresee(troop, props);
    // A fight that is lost even with the item makes it worthless, however many it would save.
    if (!then.isWon()) return {.isWorthIt = false};
    if (!now.isWon()) return {.text = TranslateUI(Text::ThenYouWin), .decides = true};
    // For an owned item those who come back count; for one to be bought, only the fallen do. If 30
    // more return but just 5 fewer fall out of 1000, it is offered to an owner and not for sale.
    const int saved = then.back - now.back;
    // Nobody pays for those who are only hurt: they get up again without it.
    const bool isWorthIt = countOwned(prop) > 0
                               ? saved >= std::max(now.sent / kWorthItem, kFewest)
                               : now.getFallen() - then.getFallen() >= std::max(now.sent / kWorthDiamonds, kFewest);
    if (!isWorthIt) return {.isWorthIt = false};
    return {.text = formatStr(TranslateUI(Text::MoreUnhurt), saved)};
}

void takeAlong(Node* screen, const Ref<BaseProperty>& prop, const Callback<>& taken) {
    // One that he owns is used without a question; otherwise the use is handed to the diamond
    // offer, to run from there.
    if (countOwned(prop->getId()) > 0) return use(screen, prop, 1, taken);
    offerDiamonds({.price = prop->getMoney(),
                   .after = TranslateUI(Text::ToBuyAndUse),
                   .reason = TranslateUI(Text::ItemMissing),
                   .title = prop->getName()},
                  {screen, [=] { use(screen, prop, 0, taken); }});
}

Node* addHelper(Node* panel, float height, int nodeId, const Troop& troop, const Opponent& foe,
                const Callback<>& changed) {
    const auto isHis = [](int id) { return countOwned(id) > 0 || isTaken(id); };
    // Settles what the tile is for: if he has any standard, only his own are considered and a tap
    // lays one out; if he has none, a tap leads to buying.
    const bool hasAny = std::ranges::any_of(kStandards, isHis);
    // Before foes who may hide more than he sees he only knows how much stronger his men are.
    const auto foresee = [&](int id) {
        // If he has none and the foe may hide more, foreseeHelp gives an empty text, so nothing is
        // offered for sale.
        return hasAny && foe.mayHideMore() ? PropHelp{tellStrength(id)} : foreseeHelp(troop, foe, id);
    };
    const auto isUseful = [&](int id) { return isOffered(id) && isHis(id) == hasAny && !foresee(id).text.empty(); };
    const auto goesAlong = [nodeId](int id) { return isTaken(id) || isLaidOut(id, nodeId); };
    // What already goes along comes first, even if it no longer helps much, so that he can still
    // see it and take it back. Only then is the best useful one looked for.
    const auto* id = std::ranges::find_if(kStandards, goesAlong);
    if (id == std::end(kStandards)) id = std::ranges::find_if(kStandards, isUseful);
    const Ref<BaseProperty> prop{id != std::end(kStandards) ? rowsOf<BaseProperty>().find(*id) : nullptr};
    if (prop == nullptr) return nullptr;
    const bool isWaiting = isTaken(*id);
    const bool isChosen = goesAlong(*id);
    // An item in effect needs no forecast, which would count it twice.
    std::string help = isWaiting ? TranslateUI(Text::InEffect) : foresee(*id).text;
    // Laid out for another troop.
    if (help.empty()) help = tellStrength(*id);
    // Keeps copies of the state as it was when the tile was built. The changed callback therefore
    // has to build the tile anew, or a second tap would lay the item out again instead of taking
    // it back.
    const auto take = [=, screen = panel] {
        if (isWaiting) return;
        if (!hasAny) return takeAlong(screen, prop, changed);
        getLaidOut() = isChosen ? LaidOut{} : LaidOut{nodeId, prop->getId()};
        changed();
    };
    MenuItem* helper =
        uiAddButton(panel, makeButton({.normal = createHelper(*prop, help, isChosen)}, {panel, take}), 0.5f, height);
    // Named only while a tap would lay out an item that he has, not when it would buy one or take
    // it back.
    if (hasAny && !isChosen) nameThing(*helper, Thing::UseBattleItem);
    return helper;
}
