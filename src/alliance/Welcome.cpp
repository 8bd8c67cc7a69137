/*
 * Stages the welcome of a new member: a hall with its people at a table, the player's figure among
 * them, shown as a moment. showWelcome builds the scene and play sets it in motion. The moves run
 * side by side and keep in step only through the shared times below: the guest walks in from 0.5
 * to 1.1 seconds, the goblet slides until 1.8, and then the members beat on the table.
 */
#include "alliance/Welcome.h"

#include <algorithm>

#include "alliance/Hall.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/Records.h"
#include "model/alliance/Alliance.h"
#include "model/role/Role.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/moments/Moment.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/Crest.h"
#include "uikit/people/LordParts.h"

namespace {

constexpr float kHallHeight = 0.745f;
/// On the leader's one side.
constexpr size_t kOwnSeat = 1;

// Seconds from the beginning.
constexpr float kComes = 0.5f;
// The times are points on one clock, so each move lasts the difference: the walk 0.6 seconds, the
// goblet's way 0.7.
constexpr float kSitsDown = 1.1f;
constexpr float kGobletStops = 1.8f;

// Of the table's height and of the hall's width.
constexpr float kGobletY = 0.52f;
constexpr float kGobletSize = 0.075f;
constexpr float kChair = 1.02f;

/// He comes in from his side.
void sitDown(Sprite& guest) {
    // The seat is where the hall has put him; it must be read before he is moved to the door.
    const Point seat = guest.getPosition();
    const Point door{-guest.getWidth() * guest.getScaleX(), seat.y};
    guest.setPosition(door);
    guest.run(sequence(delay(kComes), sineOut(moveTo(kSitsDown - kComes, seat))));
}

void sendGoblet(const Hall& hall, Point from, float to) {
    // The table's height is multiplied by its scale to get the height as drawn, which the scene's
    // coordinates need.
    const float y = kGobletY * hall.table->getHeight() * hall.table->getScaleY();
    Sprite* goblet = hall.scene->add(
        Sprite::create("alliance/goblet.png"),
        {.at = {from.x, y}, .z = 1, .anchor = {0.5f, 0}, .width = kGobletSize * hall.scene->getWidth()});
    if (goblet == nullptr) return;
    // After the stop the goblet rocks to 7 and -4 degrees and back to upright.
    goblet->run(sequence(delay(kSitsDown), sineOut(moveTo(kGobletStops - kSitsDown, {to, y})), rotateTo(0.08f, 7),
                         rotateTo(0.1f, -4), rotateTo(0.08f, 0)));
}

/// All beat on the table.
void cheer(Sprite& member) {
    // Each beat goes up and down by the same way, so everyone ends where he sat. The guest beats
    // too; his walk ends at 1.1 and the beating starts at 1.8, so the two moves don't meet.
    const Point up{0, 0.04f * member.getHeight() * member.getScaleY()};
    member.run(
        sequence(delay(kGobletStops), repeat(3, sequence(sineOut(moveBy(0.1f, up)), sineIn(moveBy(0.1f, -up))))));
}

void play(const Hall& hall) {
    // Without a figure on the guest's seat there is no one to walk in, and the index below would
    // be out of range.
    if (hall.members.size() <= kOwnSeat) return;
    for (Sprite* member : hall.members) cheer(*member);
    // The leader raises his mug on the guest's side.
    hall.members.front()->setFlipX(true);
    Sprite& guest = *hall.members[kOwnSeat];
    // Taken before sitDown sends him to the door, as the chair and the goblet go to his seat.
    const Point seat = guest.getPosition();
    hall.scene->add(
        Sprite::create(formatStr("alliance/chair_%d.png", static_cast<int>(getMyHouse()))),
        {.at = seat, .z = -1, .anchor = {0.5f, 0}, .height = kChair * guest.getHeight() * guest.getScaleY()});
    sendGoblet(hall, hall.members.front()->getPosition(), seat.x);
    sitDown(guest);
}

}  // namespace

void showWelcome(const Alliance& alliance, const std::vector<std::string>& fellows) {
    const Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    uiAddWholePicture(*place, "guide/table.png");
    std::vector<std::string> people = getPeople(alliance, fellows);
    // Makes sure that the guest's seat exists: a list of one grows to two. In a longer list the
    // player's figure replaces whoever had that seat.
    people.resize(std::max(people.size(), kOwnSeat + 1));
    people[kOwnSeat] = getFigure(getMyRole()->getName());
    const Hall hall =
        uiAddHall(place.get(), {.members = people, .height = kHallHeight, .arms = getCrest(alliance.getName())});
    // Without the front there is neither greeting nor motion, but the moment below is shown all
    // the same.
    if (hall.front != nullptr) {
        const std::string greeting = formatStr(TranslateUI(Text::LeaderGreets), alliance.getLeaderName());
        hall.front->add(
            Label::create(
                greeting,
                {.font = "Title", .size = 32, .color = kOnPanel.value, .maxWidth = 0.9f * hall.front->getWidth()}),
            {.at = hall.front->at(0.5f, 0.5f)});
        play(hall);
    }
    showMoment({.text = TranslateUI(Text::WelcomeToAlliance),
                .name = alliance.getName(),
                .sound = &AudioMgr::musicWonderWon,
                .facts = {formatStr("%s %d/%d", TranslateUI(Text::MembersColumn), alliance.getMemberCount(),
                                    alliance.getMemberMax())},
                .place = place});
}
