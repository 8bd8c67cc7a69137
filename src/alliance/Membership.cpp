#include "alliance/Membership.h"

#include <algorithm>
#include <string>
#include <utility>

#include "alliance/Hall.h"
#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/alliance/MyAlliance.h"
#include "model/role/Role.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Moment.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/WholePicture.h"

namespace {

bool isMember() {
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

/// By all of them, at their table.
void welcome() {
    const Alliance* alliance = getMyAlliance();
    if (getAllianceTurn() != AllianceTurn::Joined || alliance == nullptr) return tellOfMembership();
    constexpr float kHallHeight = 0.62f;
    const Ref<Node> table = Node::create();
    table->setContentSize(BMLayout::size());
    uiAddWholePicture(*table, "guide/table.png");
    // Each of them has room to turn to him.
    constexpr size_t kMostHosts = 3;
    std::vector<std::string> hosts = getPeople(*alliance);
    hosts.resize(std::min(hosts.size(), kMostHosts));
    const Hall hall = uiAddHall(
        table.get(), {.members = hosts, .height = kHallHeight, .rim = 0, .arms = getCrest(alliance->getName())});
    if (hall.front != nullptr) {
        const std::string greeting = formatStr(TranslateUI(Text::LeaderGreets), alliance->getLeaderName());
        hall.front->add(
            Label::create(greeting, {.font = "Title", .size = 32, .maxWidth = 0.9f * hall.front->getWidth()}),
            {.at = hall.front->at(0.5f, 0.5f)});
    }
    showMoment({.text = TranslateUI(Text::WelcomeToAlliance),
                .name = alliance->getName(),
                .sound = &AudioMgr::musicWonderWon,
                .facts = {formatStr("%s %d/%d", TranslateUI(Text::MembersColumn), alliance->getMemberCount(),
                                    alliance->getMemberMax())},
                .place = table});
}

}  // namespace

void followIntoAlliance(Layer* screen) {
    observe(screen, "event_alliance_changed", [screen, isFollowing = false]() mutable {
        if (!isMember() || std::exchange(isFollowing, true)) return;
        // He has something to look at until there is something to see, and is welcome wherever he has gone meanwhile.
        const auto enter = [left = Weak<Layer>(screen)](int) {
            if (!isMember()) return;
            if (left != nullptr && left->isRunning()) replaceScreen(left.get(), "AllianceMainLayer");
            welcome();
        };
        loadMyAlliance({DataModel::sharedInstance(), enter});
    });
}

void replaceScreen(Layer* screen, const char* name, bool covers) {
    Node* parent = screen->getParent();
    if (parent == nullptr) return;
    closeScreen(screen, ExitDirection::None);
    openScreen(name, {.in = parent, .covers = covers});
}

void tellOfMembership() {
    Text text = isMember() ? Text::WelcomeToAlliance : Text::YouAreInNoAlliance;
    for (const TurnText& told : kTurnTexts) {
        if (told.turn == getAllianceTurn() && isWayIn(told.turn) == isMember()) text = told.text;
    }
    showToast(TranslateUI(text));
}

BMMessageBox* askIn(Layer* screen, const MessageBoxOptions& question) {
    return screen->add(BMMessageBox::create(question), {.z = iZ_BOX});
}
