/*
 * Moves the player from the screens of lords without an alliance to the alliance's home, and tells
 * him how his membership has changed. followIntoAlliance waits for the change event, loads the
 * alliance, then swaps the screen and greets him. The greeting is the welcome scene for one who
 * has joined, and otherwise a toast chosen by tellOfMembership. The other helpers replace a
 * screen, offer the way to donations and ask a question in front of a screen.
 */
#include "alliance/Membership.h"

#include <algorithm>
#include <string>
#include <utility>

#include "alliance/Hall.h"
#include "alliance/Welcome.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/alliance/MyAlliance.h"
#include "model/role/Role.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"

namespace {

bool isMember() {
    // An id of 0 stands for no alliance.
    return getMyRole()->getAllianceId() != 0;
}

struct TurnText {
    AllianceTurn turn;
    Text text;
};
constexpr TurnText kTurnTexts[] = {
    {AllianceTurn::Founded, Text::AllianceFounded},     {AllianceTurn::Joined, Text::WelcomeToAlliance},
    {AllianceTurn::Quit, Text::YouLeftAlliance},        {AllianceTurn::Expelled, Text::YouWereExpelled},
    {AllianceTurn::Disbanded, Text::AllianceDisbanded}, {AllianceTurn::Dissolved, Text::AllianceIsGone},
};
bool isWayIn(AllianceTurn turn) {
    return turn == AllianceTurn::Founded || turn == AllianceTurn::Joined;
}

/// Whoever has founded one sits there alone.
void tellOfEntry() {
    const Alliance* alliance = getMyAlliance();
    // The scene needs the loaded alliance; without it, or after any other turn, a toast must do.
    if (getAllianceTurn() != AllianceTurn::Joined || alliance == nullptr) return tellOfMembership();
    loadFellows(DataModel::sharedInstance(), {DataModel::sharedInstance(), [](const std::vector<std::string>& fellows) {
                                                  if (getMyAlliance() != nullptr)
                                                      showWelcome(*getMyAlliance(), fellows);
                                              }});
}

}  // namespace

void followIntoAlliance(Layer* screen) {
    observe(screen, "event_alliance_changed", [screen, isFollowing = false]() mutable {
        // The test for membership comes first, so that an event without it doesn't use up the one
        // go. After that, further events are ignored while the alliance loads.
        if (!isMember() || std::exchange(isFollowing, true)) return;
        // That he has asked is old news.
        Toast::turnPage();
        // He has something to look at until there is something to see, and is welcome wherever he has gone meanwhile.
        const auto enter = [left = Weak<Layer>(screen)](int) {
            // He may have lost his membership again while the alliance was loading.
            if (!isMember()) return;
            if (left != nullptr && left->isRunning()) replaceScreen(left.get(), "AllianceMainLayer");
            tellOfEntry();
        };
        // Bound to the data model and not to the screen, so that the greeting comes even if the
        // screen has closed; hence the weak pointer above.
        loadMyAlliance({DataModel::sharedInstance(), enter});
    });
}

void replaceScreen(Layer* screen, const char* name) {
    // Read before closing, as the new screen needs the same parent.
    Node* parent = screen->getParent();
    if (parent == nullptr) return;
    closeScreen(screen, ExitDirection::None);
    openScreen(name, {.in = parent, .covers = true});
}

void tellOfMembership() {
    Text text = isMember() ? Text::WelcomeToAlliance : Text::YouAreInNoAlliance;
    for (const TurnText& told : kTurnTexts) {
        // The last turn counts only if it agrees with the membership now. After Joined, but with
        // no alliance, the general text stays.
        if (told.turn == getAllianceTurn() && isWayIn(told.turn) == isMember()) text = told.text;
    }
    showToast(TranslateUI(text));
}

Missing missFunds(Layer* screen, Text why) {
    return {.what = TranslateUI(Text::NotEnoughResources),
            .why = TranslateUI(why),
            .way = {screen, [screen] { openScreen("AllianceDonate", {.in = screen->getParent()}); }},
            .deed = TranslateUI(Text::Donate)};
}

BMMessageBox* askIn(Layer* screen, const MessageBoxOptions& question) {
    return screen->add(BMMessageBox::create(question), {.z = iZ_BOX});
}
