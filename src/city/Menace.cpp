/*
 * Shows an army camp outside the town while the newbie protection lasts, and a sign with the time
 * left. getNearness turns that time, the stone wall and the missions won into a step from 0 to 6;
 * look asks for it every five seconds and, when it changes, clears everything with leave and
 * builds it anew with gather. The sign is added afterwards, once the mission is far enough, and
 * settle moves it out of the way of others. Whether the army was near is kept for the session,
 * outside the node, so a new map still notices that it has left.
 */
#include "city/Menace.h"

#include <algorithm>
#include <span>
#include <string>
#include <utility>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/Lifetime.h"
#include "city/CityGround.h"
#include "city/PlaceName.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/moments/News.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/TouchSprite.h"

namespace {

constexpr int kMenaceZ = -1;
constexpr float kMenaceLooks = 5;
constexpr int64_t kDay = 24 * 3600 * 1000;

/// How near his army has come: it has a picture for each.
constexpr int kWithTowers = 4;
constexpr int kAtTheWall = 6;
/// Each camp that the player wins makes him send for more.
constexpr int kVictories[] = {kWinFirstBattle, kWinNextBattle, kWinThirdBattle, kWinWithRiders};

/// On the picture of the town when it is 1024 high, from its upper left corner.
constexpr float kTownHeight = 1024;
constexpr Point kCampFoot{650, 154};
constexpr float kCampWidth = 400;
/// Since he has said that he will come, his towers are larger with each mission.
constexpr float kComesNearer = 12;
constexpr int kNearest = 12;
constexpr Point kDusk{650, 96};
constexpr float kDuskWidth = 600;
/// From the lower left corner.
constexpr Point kBeforeTents{646, kTownHeight - 147};
/// Of its width: so far to the side the sign makes way.
constexpr float kSignReach = 0.25f;
struct Smoke {
    Point foot;
    float high;
};
/// Where his camps burnt down, the first one first.
constexpr Smoke kSmokes[] = {{{530, 114}, 96}, {{794, 114}, 112}, {{606, 112}, 118}, {{706, 106}, 92}};
constexpr const char* kDuskPicture = "menace/dusk.png";
constexpr const char* kSmokePicture = "menace/smoke.png";

// Less than 0 once the protection is over. Without a city it is 0, which counts as over too.
int64_t getMillisLeft() {
    const City* city = getMyCity();
    return city != nullptr ? city->getNewbieProtectEndTime() - getMillisServer() : 0;
}

/// 0 while nobody is there.
int getNearness() {
    const int64_t left = getMillisLeft();
    // No army camps before a wall of stones.
    if (left <= 0 || hasStoneWall()) return 0;
    if (left < kDay) return kAtTheWall;
    // Won battles bring him nearer, up to step 5; within two days of the end it is at least 4.
    // With two victories and three days left it is max(3, 1) = 3, with one and a half days left
    // max(3, 4) = 4. Step 6 is kept for the last day.
    return std::max(1 + static_cast<int>(Menace::countVictories()), left < 2 * kDay ? kWithTowers : 1);
}

/// Whether the player has seen his army; it outlasts each change of the map.
bool& wasNear() {
    static bool& wasNear = ofSession(false);
    return wasNear;
}

std::string getCamp(int nearness) {
    return "menace/camp_" + std::to_string(nearness) + ".png";
}

}  // namespace

void Menace::addTo(Node& map) {
    map.add(make<Menace>(map), {.z = kMenaceZ});
}

// Called by make. The first look comes at once, so that the camp does not wait for the timer.
bool Menace::init(const Node& map) {
    // Its places are those of the picture.
    setScale(map.getHeight() / kTownHeight);
    setDecoration(true);
    schedule({this, &Menace::look}, {.every = kMenaceLooks});
    look();
    return true;
}

void Menace::onExit() {
    leave();
    Node::onExit();
}

bool Menace::isNear() {
    return getNearness() > 0;
}

// A battle counts as won when the current mission's id is above its own, so this relies on ids
// that rise along the main line.
size_t Menace::countVictories() {
    const int mission = Mission::getMissionPrimary()->getId();
    return static_cast<size_t>(std::ranges::count_if(kVictories, [mission](int battle) { return battle < mission; }));
}

bool Menace::hasJustLost() {
    const int mission = Mission::getMissionPrimary()->getId();
    return std::ranges::any_of(kVictories, [mission](int battle) { return battle + 1 == mission; });
}

void Menace::look() {
    const int nearness = getNearness();
    // The exchange stores the new state on every look, so the news comes once, on the change from
    // near to gone.
    if (std::exchange(wasNear(), nearness > 0) && nearness == 0) tellWhyHeLeft();
    if (m_pCountdown != nullptr) tellTime();
    // The new step is stored before leave and gather run, because gather reads it from
    // m_iNearness.
    if (std::exchange(m_iNearness, nearness) != nearness) {
        leave();
        if (nearness > 0) gather();
    }
    // He has written that he will knock.
    const bool isAnnounced = Mission::getMissionPrimary()->getId() > kJoinAlliance;
    // leave has cleared m_pCountdown if the step has changed, so this also puts the sign back
    // after each rebuilding.
    if (nearness > 0 && isAnnounced && m_pCountdown == nullptr) addCountdown();
}

// Only the wall is worth news; when the protection merely runs out, nothing is shown.
void Menace::tellWhyHeLeft() {
    if (hasStoneWall()) showNews({TranslateUI(Text::VarnFearsWall), "emblem/wall.png"});
}

void Menace::gather() {
    // Turns a height from the picture's upper edge into one from the lower edge: the camp's 154
    // becomes 1024 - 154 = 870.
    const auto lay = [this](const std::string& picture, Point at, float width, Point anchor) {
        return add(Sprite::create(picture), {.at = {at.x, kTownHeight - at.y}, .anchor = anchor, .width = width});
    };
    // The dusk deepens with each step, from an opacity of 44 at step 1 to 114 at step 6.
    if (Sprite* dusk = lay(kDuskPicture, kDusk, kDuskWidth, {0.5f, 0.5f}))
        dusk->setOpacity(static_cast<uint8_t>(30 + 14 * m_iNearness));
    // One smoke at step 1, two at step 2, and all four from step 4 on; the limit keeps steps 5 and
    // 6 within the array.
    for (const auto& [foot, high] : std::span(kSmokes).first(std::min<size_t>(m_iNearness, std::size(kSmokes)))) {
        Sprite* smoke = add(TouchSprite::create(kSmokePicture),
                            {.at = {foot.x, kTownHeight - foot.y}, .anchor = {0.26f, 0.05f}, .height = high});
        // They share one picture: if it fails for one, the rest need not be tried.
        if (smoke == nullptr) break;
        const float scale = smoke->getScale();
        // Higher smoke sways more slowly, 3.16 seconds for 96 and 3.38 for 118, so the columns do
        // not move in step.
        const float seconds = 2.2f + 0.01f * high;
        smoke->run(forever(sequence(sineInOut(scaleTo(seconds, 1.15f * scale, 0.94f * scale)),
                                    sineInOut(scaleTo(seconds, 0.9f * scale, 1.05f * scale)))));
    }
    // Counts the missions since kJoinAlliance, 12 at most, so the camp grows from 400 to no more
    // than 400 + 12 * 12 = 544 wide.
    const int since = std::clamp(Mission::getMissionPrimary()->getId() - kJoinAlliance, 0, kNearest);
    add(TouchSprite::create(getCamp(m_iNearness)), {.at = {kCampFoot.x, kTownHeight - kCampFoot.y},
                                                    .anchor = {0.5f, 0},
                                                    .width = kCampWidth + kComesNearer * static_cast<float>(since)});
}

void Menace::answer() {
    constexpr Text kShouts[] = {Text::CampHides, Text::CampSmellsSupper};
    // The counter goes up with each tap, so the shouts take turns.
    showRemark(TranslateUI(kShouts[static_cast<size_t>(m_iAnswers++) % std::size(kShouts)]));
}

void Menace::addCountdown() {
    // The time is worked out at the tap, not when the sign is made.
    const auto explain = [] {
        HelpLayer::warn(stage().getRootLayer(),
                        formatStr(TranslateUI(Text::VarnComesIn), getDuration(getMillisLeft() / 1000)));
    };
    m_pSign = add(Node::create(), {.at = kBeforeTents, .anchor = {0.5f, 0.5f}});
    const Ref<PlaceName> plate = PlaceName::create(TranslateUI(Text::LordVarn), {.size = 38, .color = kOnBoard.bad});
    m_pCountdown = plate.get();
    // The plate holds only the name so far. The time must be on it before its size is taken for
    // the sign.
    tellTime();
    m_pSign->setContentSize(plate->getContentSize());
    uiAddButton(m_pSign, makeButton({.normal = plate, .pressedOpacity = 153}, {this, explain}), 0.5f, 0.5f);
    // Undoes the scale that init gave this node, so that the sign's size does not depend on the
    // map's height.
    m_pSign->setScale(1 / getScale());
}

void Menace::settle(SignRoom& room) {
    if (m_pSign == nullptr) return;
    // Back to its own place first: the way is measured from there, and otherwise the shifts of
    // several calls would add up.
    m_pSign->setPosition(kBeforeTents);
    const Rect area = getAreaInWindow(*m_pSign);
    // Farther away it would look like a name of something else.
    const std::optional<Point> way = room.findWay(area, {kSignReach * area.width, area.height});
    // Where no room is found the sign is hidden and takes none.
    m_pSign->setVisible(way.has_value());
    if (!way) return;
    // The way is in the window's measure, so it is added there and the sum turned back into this
    // node's.
    m_pSign->setPosition(toNode(toWorld(kBeforeTents) + *way));
    room.take(getAreaInWindow(*m_pSign));
}

void Menace::tellTime() {
    m_pCountdown->setText(TranslateUI(Text::LordVarn) + ": " + formatTimeLeft(getMillisLeft() / 1000));
}

// Both pointers lead to children that removeAll takes away, so they are cleared with them. The
// camp pictures of all six steps are dropped only after the sprites that show them have gone.
void Menace::leave() {
    m_pSign = nullptr;
    m_pCountdown = nullptr;
    removeAll();
    for (int nearness = 1; nearness <= kAtTheWall; ++nearness) pictures().dropTexture(getCamp(nearness));
}
