/*
 * Draws a map with one castle for each zone and leads the player from there into a zone. init()
 * builds the map and the heading and asks for the progress; the answer goes into m_vecDifficult,
 * from which initWorldMap() makes the castles, the road and the signs anew. Coming back from a
 * zone or a forced refresh takes the same path, unless a run has begun, which is then gone on
 * with. Zones count from 0 in m_vecDifficult, but from 1 in tags, pictures and rows, so each step
 * between them adds or takes off one.
 */
#include "copies/CopySelectLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "copies/CopyMainLayer.h"
#include "copies/Enemies.h"
#include "copies/RoundFace.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseCopy.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/Front.h"
#include "model/activities/CopyRun.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapView.h"
#include "uikit/panels/BackButton.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Where the castles stand, by fractions of the map: the marsh by the sea, the coast in the snow, the desert in the
/// sand.
constexpr Point kCastles[] = {{0.18f, 0.42f}, {0.29f, 0.21f}, {0.64f, 0.56f}, {0.365f, 0.55f}, {0.5f, 0.2f},
                              {0.18f, 0.76f}, {0.76f, 0.25f}, {0.77f, 0.71f}, {0.9f, 0.5f},    {0.63f, 0.83f}};

// Of the castle that he holds: beside its foot.
constexpr Point kMaster{0.03f, 0.4f};
// Of the castle's height, whatever the face's own picture measures.
constexpr float kMasterSize = 0.28f;
/// On the ring around his face, of its size.
constexpr Point kLock{0.02f, 0.04f};
constexpr float kLockSize = 0.7f;
/// Of a sign, for what reaches beyond its size.
constexpr float kAround = 0.2f;

// In pixels: what the island is, and how much of it is won.
constexpr Size kHeading{330, 104};
constexpr float kHeadingDown = 10;
/// How much larger the steps are than on other maps.
constexpr float kSteps = 1.7f;

/// Dims what can't be fought for yet.
constexpr Color kLater{170, 174, 200};

/// Light and an arrow call the player to a castle.
void addCall(Node& castle) {
    if (Sprite* light = castle.add(Sprite::create("moment/rays.png"), {.at = castle.at(0.5f, 0.45f), .z = -1})) {
        // The rays become 1.7 times as wide as the castle, whatever their picture measures: 200
        // wide at a castle of 300, they get the scale 2.55 and reach 510.
        light->setScale(1.7f * castle.getWidth() / light->getWidth());
        light->setDecoration(true);
        light->run(forever(rotateBy(12, 360)));
    }
    if (Sprite* arrow = castle.add(Sprite::create("AdrMain/zhiyinjiantouzuo01.png"), {.at = castle.at(0.5f, 0.78f)})) {
        // It is painted to the left.
        arrow->setRotation(-90);
        // Down and back by the same distance, so that the arrow doesn't drift away however long it
        // runs.
        const Point down{0, -BMLayout::toUnits(16)};
        arrow->run(forever(sequence(sineIn(moveBy(0.5f, down)), sineOut(moveBy(0.5f, -down)))));
    }
}

}  // namespace

bool CopySelectLayer::init() {
    if (!Layer::init()) return false;
    const Ref<Sprite> map = Sprite::create("AdrMain/fbmapdi.pvr.ccz");
    if (map == nullptr) return false;
    m_pMap = map.get();
    // The map fills the height exactly, which is why the view below only has to move sideways.
    map->setScale(getHeight() / map->getHeight());
    m_pView = add(MapView::create(map, {.sideways = true,
                                        .tapped = {this, &CopySelectLayer::callClickMap},
                                        .moved = {this, &CopySelectLayer::showSigns}}));
    // From here on the view may call showSigns() before an answer has come. That does nothing
    // then, as m_vecSigns is still empty.
    m_pView->showPoint({0, 0});
    uiAddBack(this, {this, &CopySelectLayer::callBack});
    addHeading();
    AudioMgr::sharedInstance().musicBgCopyOutline();
    observe(this, "event_refresh_by_force", &CopySelectLayer::refresh);
    // Until this is answered the map has no castles, and the heading no number.
    reqGetCopyDifficulty();
    return true;
}

void CopySelectLayer::addHeading() {
    const Size size{BMLayout::toUnits(kHeading.width), BMLayout::toUnits(kHeading.height)};
    const Point top = at(0.5f, 1) - Point{0, BMLayout::toUnits(kHeadingDown)};
    Node* plate = add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", size), {.at = top, .anchor = {0.5f, 1}});
    uiAddTitleSub(plate, TranslateUI(Text::Stages), 0.5f, 0.68f);
    // Stays empty until initWorldMap() knows the numbers.
    m_pWon = plate->add(Label::create("", {.font = "Title", .size = 28}), {.at = plate->at(0.54f, 0.27f)});
    plate->add(Sprite::create("state/won.png"), {.at = plate->at(0.34f, 0.29f), .height = 0.36f * size.height});
}

// A zone counts as won when the next one is open, or when its own second difficulty is. The latter
// is what tells for the last zone, which has no next one. With {1, 1, 0} only the first is won,
// with {2, 0} the first as well. The zone has to lie within m_vecDifficult, as that isn't checked.
bool CopySelectLayer::isWon(size_t zone) const {
    const bool isNextOpen = zone + 1 < m_vecDifficult.size() && m_vecDifficult[zone + 1] > 0;
    return isNextOpen || m_vecDifficult[zone] > 1;
}

void CopySelectLayer::showWay(size_t last) {
    std::vector<Point> castles;
    for (const Point place : kCastles) castles.push_back(m_pMap->at(place.x, place.y));
    // The road becomes part of m_pZones and so goes with the castles when the map is built anew.
    // All places are handed over, and last tells where the road ends.
    drawRoad(m_pZones, castles, last, kSteps);
}

void CopySelectLayer::refresh() {
    CopyRun::sharedInstance()->hasBegun() ? goOnWithCopies(this) : reqGetCopyDifficulty();
}

void CopySelectLayer::reqGetCopyDifficulty() {
    CopyRun::sharedInstance()->reqProgress({this, &CopySelectLayer::respGetCopyDifficulty});
}

void CopySelectLayer::respGetCopyDifficulty(int status, const std::vector<int>& progress) {
    // After a failure the map stays as the last good answer left it.
    if (status != iSUCCESS) return alertRespInfo(status);
    // The answer that told of its beginning may have got lost.
    if (CopyRun::sharedInstance()->hasBegun()) return goOnWithCopies(this);
    const auto countOpen = [](const std::vector<int>& zones) {
        return std::ranges::count_if(zones, [](int open) { return open > 0; });
    };
    // The next one may have opened since he has seen the map.
    const bool isFarther = countOpen(progress) > countOpen(m_vecDifficult);
    // Not before the comparison above, which needs the old list. At the first answer that is
    // empty, so a single open zone is enough to move the map there.
    m_vecDifficult = progress;
    // The window of a zone may lie open above the map; it learns of the new progress without being
    // opened again.
    if (auto* preparation = child<CopyMainLayer>(iTAG_COPY_PREPARATION)) preparation->showProgress(progress);
    // Has to come before showFarthest(), which looks for the castles that are made here.
    initWorldMap();
    if (isFarther) showFarthest();
}

void CopySelectLayer::showFarthest() {
    Point farthest;
    for (const Ref<Node>& castle : m_pZones->getChildren()) {
        // The way to the next one lies there, too.
        if (castle->getTag() < 1) continue;
        // Each open castle replaces the one found before, so the last of them stays. The tag
        // counts from 1: castle 3 reads entry 2.
        if (m_vecDifficult[static_cast<size_t>(castle->getTag()) - 1] > 0) farthest = castle->getPosition();
    }
    m_pView->showPoint(farthest);
}

void CopySelectLayer::initWorldMap() {
    m_pMap->remove(m_pZones);
    // These are bare pointers to nodes below m_pZones. They have to go together with it, or
    // showSigns() would reach for castles that are gone.
    m_vecSigns.clear();
    m_pZones = m_pMap->add(Node::create());
    // Neither list may be overrun: of 12 zones in the answer only 10 are shown, as there are 10
    // places.
    const size_t count = std::min(m_vecDifficult.size(), std::size(kCastles));
    size_t won = 0;
    for (size_t i = 0; i < count; ++i) {
        // Counted before the castle is made, so that a missing picture doesn't lower the number in
        // the heading.
        won += isWon(i) ? 1 : 0;
        Node* castle = addCastle(i);
        // Open, with a locked one or none behind it. With {2, 1, 0, 0} that is entry 1: the road
        // runs on to entry 2, and the heading says 1/4. The comparison with count comes first, so
        // that nothing is read beyond the end.
        const bool isNext = m_vecDifficult[i] > 0 && (i + 1 == count || m_vecDifficult[i + 1] <= 0);
        if (castle == nullptr || !isNext) continue;
        // The farthest one that can be fought for, and the way to it and to what it opens.
        showWay(std::min(i + 1, count - 1));
        addCall(*castle);
    }
    m_pWon->setText(formatStr("%zu/%zu", won, count));
    // The new signs have to be judged at once, as the map needn't move after this.
    showSigns();
}

Node* CopySelectLayer::addCastle(size_t zone) {
    // Picture, tag and row all go by this number: entry 0 has the picture fbmap001 and the tag 1,
    // from which callClickMap() finds the entry again.
    const int number = static_cast<int>(zone) + 1;
    const bool isOpen = m_vecDifficult[zone] > 0;
    auto* castle = m_pZones->add(BuildSprite::create(formatStr("AdrMain/fbmap%03d.pvr.ccz", number)),
                                 {.at = m_pMap->at(kCastles[zone].x, kCastles[zone].y), .z = 2, .tag = number});
    if (castle == nullptr) return nullptr;
    if (!isOpen) castle->setColor(kLater);
    addMaster(*castle, isOpen);
    // Without a row the castle only lacks its name; it can still be seen and tapped.
    if (const Ref<BaseCopy> chapter = rowsOf<BaseCopy>().find(number)) {
        const TextStyle style{.size = 24, .color = isOpen ? kOnBoard.value : kOnBoard.caption};
        NamePlate* name = castle->add(NamePlate::create(chapter->getName(), style), {.at = castle->at(0.5f, 0.02f)});
        name->setLevel(number);
        m_vecSigns.push_back(name);
    }
    return castle;
}

// An open zone shows the leader's face, a locked one the face with a lock on it. Where nobody
// leads, a locked zone shows the lock alone and an open one nothing. The castle must have its tag
// by now, since the gates are looked up by it.
void CopySelectLayer::addMaster(Node& castle, bool isOpen) {
    const Point place = castle.at(kMaster.x, kMaster.y);
    // Taken from difficulty 1 whatever is open, so that the face stays the same as the player gets
    // on.
    const std::vector<Ref<CopyDataCfg>> gates = CopyDataCfg::createAll(castle.getTag(), 1);
    const Ref<RoundFace> face = gates.empty() ? nullptr : createFace(*gates.back());
    const Ref<Sprite> lock = isOpen ? nullptr : Sprite::create("state/locked.png");
    if (face != nullptr) {
        // The lock hangs on the face and is hidden along with it, so only the face goes into
        // m_vecSigns.
        if (lock != nullptr)
            face->add(lock, {.at = face->at(kLock.x, kLock.y), .z = 1, .height = kLockSize * face->getHeight()});
        // With a castle 300 high and a face of 100 the scale is 0.84, which makes the face 84
        // high.
        m_vecSigns.push_back(
            castle.add(face, {.at = place, .scale = kMasterSize * castle.getHeight() / face->getHeight()}));
    } else if (lock != nullptr) {
        m_vecSigns.push_back(castle.add(lock, {.at = place}));
    }
}

void CopySelectLayer::showSigns() {
    // The map may still slide into the window.
    const Affine toMap = getWorldTransform().inverse();
    // Measured in this layer's own coordinates, and only to the left and right. A sign 100 wide
    // and 50 high is taken as 120 wide, with 10 more on either side.
    const auto fits = [&](const Node* sign) {
        const float around = kAround * sign->getHeight();
        const Rect place = toMap.apply(
            sign->getWorldTransform().apply(Rect{-around, 0, sign->getWidth() + 2 * around, sign->getHeight()}));
        return place.x >= 0 && place.right() <= getWidth();
    };
    // A face without the name of its castle says nothing.
    for (Node* sign : m_vecSigns) {
        // Signs with the same parent belong to one castle and are shown or hidden together: if the
        // face is cut by the edge, the name goes too.
        sign->setVisible(std::ranges::all_of(
            m_vecSigns, [&](const Node* other) { return other->getParent() != sign->getParent() || fits(other); }));
    }
}

void CopySelectLayer::callClickMap(const TouchSprite* castle) {
    AudioMgr::sharedInstance().musicButtonClick();
    const int zone = castle->getTag();
    const int difficulty = m_vecDifficult[static_cast<size_t>(zone) - 1];
    if (difficulty > 0) {
        // The tag lets respGetCopyDifficulty() find this window while it is open. Once it closes,
        // refresh() asks for the progress again, as a fight may have changed it.
        openScreen(CopyMainLayer::create(rowsOf<BaseCopy>().find(zone), difficulty),
                   {.in = this,
                    .tag = iTAG_COPY_PREPARATION,
                    .slide = ExitDirection::Right,
                    .covers = true,
                    .closed = {this, &CopySelectLayer::refresh}});
    } else if (const Ref<BaseCopy> before = rowsOf<BaseCopy>().find(zone - 1)) {
        // A tap on locked zone 3 names zone 2, even if that one is locked as well.
        BMMessageBox::show({.text = formatStr(TranslateUI(Text::FinishStageFirst), before->getName())});
    }
}

void CopySelectLayer::callBack() {
    closeScreen(this, ExitDirection::Right);
    funcRecoveryMusicBg();
}
