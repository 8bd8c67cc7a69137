/*
 * Works out what keeps an upgrade, a training or another deed from being done, and shows it on the
 * button for it. The finding functions return a Missing, whose empty "what" means that nothing is
 * in the way; setMissing or refuse puts it on a button, and tell answers the tap with a toast, a
 * question or the way itself. Ways may lead on: raising a building that is too low looks for what
 * that building lacks in turn. The button keeps the reason's label as a child between calls, so
 * setMissing can be called again whenever things change.
 */
#include "uikit/Missing.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/controls/MenuItem.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/UpgradeCost.h"
#include "model/guide/Mission.h"
#include "model/role/Role.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Production.h"
#include "uikit/Earning.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/alerts/UpgradeAlert.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/Buttons.h"

namespace {

// By this tag setMissing finds the label it added earlier, so no other child of the button may
// have it.
constexpr int kReasonTag = 998'808;
constexpr float kReasonSize = 20;
// Of a button that holds both.
constexpr float kCaptionY = 0.64f;
constexpr float kCaptionScale = 0.9f;
constexpr float kReasonY = 0.29f;
constexpr float kReasonWidth = 0.86f;
/// With smaller letters nobody reads it.
constexpr float kSmallest = 0.8f;
/// Of the panel from the button's middle to its edge.
constexpr float kRoom = 0.95f;

/// In the button, where it never lies on anything else; below one that is too narrow for it.
void place(MenuItem& button, Label& reason, const ValueLook& ground) {
    const float width = kReasonWidth * button.getWidth();
    // An earlier call may have left a width limit and a scale; both must go before the text is
    // measured.
    reason.setMaxWidth(0);
    reason.setScale(1);
    // Tells whether the text fits without shrinking below kSmallest. A button 200 wide offers 172,
    // so a text of up to 215 goes inside, at a scale of 172 / 215 = 0.8; a longer one goes below.
    const bool fits = kSmallest * reason.getWidth() <= width;
    // An empty text fits but isn't inside, which brings caption, price and sign back to how they
    // stand without a reason.
    const bool isInside = fits && !reason.getText().empty();
    reason.setAnchor({0.5f, fits ? 0.5f : 1});
    reason.setPosition(button.at(0.5f, fits ? kReasonY : 0));
    reason.setColor(fits ? kOnBoard.value : ground.bad);
    for (const int tag : {kCaptionTag, kButtonPriceTag}) {
        if (auto* part = button.child<Node>(tag))
            part->setPosition({part->getPosition().x, (isInside ? kCaptionY : 0.5f) * button.getHeight()});
    }
    if (auto* caption = button.child<Label>(kCaptionTag)) caption->setScale(isInside ? kCaptionScale : 1);
    // Long words need its room.
    if (auto* sign = button.child<Node>(kButtonSignTag)) sign->setVisible(!isInside);
    // Two lines would lie on the caption.
    if (fits) return reason.setScale(std::min(1.0f, width / std::max(reason.getWidth(), 1.0f)));
    // The button must already hang two levels deep: its parent's parent is the panel whose width
    // limits the text.
    const Node& panel = *button.getParent()->getParent();
    const float middle = button.getBoundingBox().x + button.getBoundingBox().width / 2;
    // The text is centred on the button, so the nearer edge of the panel limits both halves. With
    // the middle at 150 in a panel of 600, it may take 2 * 0.95 * 150 = 285. Dividing by the
    // button's scale makes up for the label being scaled along with it.
    reason.setMaxWidth(2 * kRoom * std::min(middle, panel.getWidth() - middle) / button.getScaleX());
}

}  // namespace

void setMissing(MenuItem* button, const Missing& missing, const ValueLook& ground) {
    auto* told = button->child<Label>(kReasonTag);
    const bool isReady = missing.what.empty() || missing.isCaution;
    // A button that has never had a reason needs no label. One that has goes on, so that the old
    // words are cleared.
    if (told == nullptr && missing.what.empty()) return;
    if (told == nullptr) told = button->add(Label::create("", {.size = kReasonSize}), {.tag = kReasonTag});
    // The tap comes later, when the caller's object may be gone, so the callback holds a copy.
    if (!isReady) button->setRefusal({button, [missing] { tell(missing); }});
    // Its ground may be another one.
    if (!isReady) setPale(*button, true);
    // Whoever waits for an answer may have switched it off meanwhile.
    if (told->getText() != missing.what) {
        setPale(*button, !isReady);
        // With hasAnswer the button looks pale but stays enabled, so its own call gets the tap.
        button->setEnabled(isReady || missing.hasAnswer);
        told->setText(missing.what);
    }
    // The caption may be another one.
    place(*button, *told, ground);
}

void refuse(MenuItem& button, const Missing& missing) {
    // Leaves the button untouched: unlike setMissing, this doesn't take back an earlier refusal.
    if (missing.what.empty()) return;
    ashing(&button);
    button.setRefusal({&button, [missing] { tell(missing); }});
}

void tell(const Missing& missing) {
    // Without a "why" the short words become the text, and the box gets no title, so they don't
    // appear twice.
    const bool hasReason = !missing.why.empty();
    const std::string& text = hasReason ? missing.why : missing.what;
    if (!missing.way) return showWarning(text);
    // Goes there without showing any text, so the button itself must have said enough.
    if (missing.goesAtOnce) return void(missing.way());
    BMMessageBox::show({.title = hasReason ? missing.what : "",
                        .text = text,
                        .button = missing.deed.empty() ? TranslateUI(Text::GoThere) : missing.deed,
                        .ok = {getPopupLayer(), [way = missing.way] { way(); }}});
}

Missing getMissing(const std::string& what, const Detour& detour) {
    return {.what = what, .why = describe(detour), .way = getWay(detour)};
}

Missing missAlliance(Text why) {
    if (getMyRole()->getAllianceId() != 0) return {};
    return {.what = TranslateUI(Text::NeedsAlliance), .why = TranslateUI(why), .way = {getPopupLayer(), [] {
                                                                                           openAlliance();
                                                                                       }}};
}

Missing missMissions(int opening) {
    const int now = Mission::getMissionPrimary()->getId();
    // Counts rows rather than subtracting ids, so gaps between ids do no harm. The current mission
    // counts, the opening one doesn't: with missions 10, 11 and 12, being at 10 leaves two until
    // 12.
    const auto left = std::ranges::count_if(rowsOf<MissionPrimaryCfg>().getRows(), [=](const auto& mission) {
        return now <= mission->getId() && mission->getId() < opening;
    });
    if (left == 0) return {};
    return {.what = formatStr(TranslateUI(Text::OpensInMissions), left), .hasAnswer = true};
}

Missing missVillageBy(int wonderNode) {
    if (isAnybodyBy(wonderNode)) return {};
    // The village is chosen now and not at the tap.
    const auto open = [village = findVillageBy(wonderNode)] {
        uncoverRoot();
        visitPlace(village);
    };
    return {.what = TranslateUI(Text::VillageFirst),
            .why = TranslateUI(Text::OccupyVillageByWonder),
            .way = {getPopupLayer(), open}};
}

Missing findMissing(const Building& building) {
    const Text hindrance = findHindrance(building);
    // Neither reason nor way is given, so a tap shows just a toast.
    if (hindrance == Text::HighestLevelReached) return {.what = TranslateUI(hindrance)};
    // A hall that is too low has its own detour; for anything else the adviser is asked about the
    // building.
    const Detour detour = hindrance == Text::UpgradeTownHallFirst ? Detour{Errand::RaiseHall, Text::GuideHallFirst}
                                                                  : findDetour(building);
    if (hindrance != Text::None) return getMissing(describeHindrance(building), detour);
    const std::optional<UpgradeCost> cost = getUpgradeCost(building);
    const City* city = getMyCity();
    // Without a known cost or a city there is nothing to compare, and nothing is reported as
    // missing.
    if (!cost || city == nullptr) return {};
    const bool hasGrain = city->getTotalGrain() >= cost->grain;
    if (hasGrain && city->getTotalIron() >= cost->iron) return {};
    const bool isInBag = detour.errand == Errand::UseSupplies;
    // With enough grain it must be iron, since the case of both being enough has returned above.
    // If grain is short, iron may be too; then the detour decides, so that the words name what the
    // way leads to.
    const bool isForIron = hasGrain || detour.errand == Errand::WishForIron || detour.errand == Errand::TakeMine;
    const Text what = isInBag ? Text::SomeInBag : isForIron ? Text::NotEnoughIron : Text::NotEnoughGrain;
    Missing missing = getMissing(TranslateUI(what), detour);
    missing.hasAnswer = true;
    // The button has said all.
    missing.goesAtOnce = isInBag;
    return missing;
}

/// A higher house has more beds, and those who wait for their infirmary keep theirs.
Missing missBeds() {
    const Ref<Building> house(CityHelper::getLowestBuilding(iTYPE_TOWN_HOUSE));
    if (house == nullptr) return {.what = TranslateUI(Text::NoRoomForPeople)};
    // The house can't rise before the hall does, so both the reason and the way have to point to
    // the hall instead.
    const bool isHighest = findHindrance(*house) == Text::UpgradeTownHallFirst;
    // This overload fills in a way that raises the house; the reason is replaced below, and the
    // way too if the hall comes first.
    Missing missing = getMissing(
        formatStr(TranslateUI(Text::BedsTaken), CityHelper::getPopuUsed(), CityHelper::getPopuTotal()), house);
    missing.why = TranslateUI(isHighest ? Text::HousesNeedHall : Text::HigherHouseHasRoom);
    if (isHighest) missing.way = getWay({Errand::RaiseHall});
    // Must come after the reason is set, as it is added to it on a line of its own.
    if (const std::string waiting = tellWhereTheyWait(); !waiting.empty()) missing.why += "\n" + waiting;
    return missing;
}

Missing findMissing(const Soldier& soldier, int64_t count) {
    const Shortage shortage = getShortage(soldier, count);
    switch (shortage) {
        case Shortage::None:
            return {};
        case Shortage::People:
            return missBeds();
        case Shortage::Space:
            // Space on the wall grows with the wall, so the way raises that building.
            return getMissing(TranslateUI(Text::NoSpaceOnWall), CityHelper::getBuildingByType(iTYPE_MILITARY_WALL));
        default:
            return getMissing(TranslateUI(shortage == Shortage::Grain ? Text::NotEnoughGrain : Text::NotEnoughIron),
                              findDetour(soldier, count));
    }
}

Missing getMissing(const std::string& what, const Ref<Building>& tooLow) {
    // Looks again at the tap, since supplies or levels may have changed after the button was
    // marked. Too little grain or iron still opens the upgrade screen, because findMissing sets
    // hasAnswer for it; a hindrance such as a low hall is told instead, with its own way.
    const auto raise = [tooLow] {
        const Missing missing = findMissing(*tooLow);
        const bool isOpen = missing.what.empty() || missing.hasAnswer;
        isOpen ? void(openScreen("BuildUpgradeLayer", tooLow, {})) : tell(missing);
    };
    // The type is read at once, so tooLow mustn't be null. A type without a row leaves the name
    // empty.
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(tooLow->getType());
    return {.what = what,
            .why = formatStr(TranslateUI(Text::RaiseItFirst), kind != nullptr ? kind->getBuildingName() : ""),
            .way = {getPopupLayer(), raise}};
}
