/*
 * Shows the home of one alliance, either the player's own or one that he visits. His own is read
 * from the shared model by follow(), while a visited one is fetched for this screen and read in
 * respGetAllianceInfo(). Both ways end in loadAllianceInfo(), which builds the banner and the
 * notice anew. init() has to place the notice first, because the hall takes the height that is
 * left above it. When the player's alliance id is 0, his own home closes instead of being drawn.
 */
#include "alliance/AllianceMainLayer.h"

#include <utility>
#include <vector>

#include "alliance/AllianceOperationLayer.h"
#include "alliance/Hall.h"
#include "alliance/Membership.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Marks.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/MyAlliance.h"
#include "model/role/Role.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/boxes/ScrollableText.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"
#include "uikit/people/LordParts.h"

namespace {

// With this status a visit ends with a toast, while loading the player's own alliance raises no
// alert for it.
constexpr int kNoSuchAlliance = 17017;

// In the pixels of pictures, from the board's foot up: what guests see begins lower.
constexpr float kBoardFoot = 20;
constexpr float kGuestFoot = 14;
constexpr float kNoticeHeight = 138;
/// Between one thing and the next.
constexpr float kAir = 7;
/// Of the hall, for the alliance's arms and name.
constexpr float kHeader = 112;
constexpr float kCrest = 128;
constexpr float kCrestX = 84;
constexpr float kNameLeft = 162;
constexpr float kNameLeftAlone = 30;
constexpr ColorAlpha kHeaderTop = paper(255);
constexpr ColorAlpha kHeaderFoot = paper(225);
// Of the table's front: what they own, and below it what they are.
constexpr float kOwnedY = 0.8f;
constexpr float kFactCaptionY = 0.44f;
constexpr float kFactValueY = 0.17f;
/// Of the board.
constexpr float kWide = 0.975f;
/// Of the notice: its title stands there.
constexpr float kNoticeHead = 0.76f;
/// Of the header's width.
constexpr float kRuledLand = 0.9f;
constexpr int kNoticeTag = 19998;

}  // namespace

// Builds what stays the same while the screen is open: the page, the notice's frame and the
// observers. What depends on the alliance's record is drawn later, from onEnter() on.
bool AllianceMainLayer::init(Alliance* visited) {
    if (!Layer::init()) return false;
    m_pVisited = Ref<Alliance>(visited);
    if (!isVisit()) m_vecFellows = {getMyRole()->getName()};
    setTag(iTAG_ALLIANCE);
    // Guests stand before the gate, where members have their doors.
    m_pBoard = uiAddPage(this, {.title = TranslateUI(Text::AllianceTitle),
                                .help = Text::HelpOnAlliance,
                                .ground = isVisit() ? "ground/gatehouse.png" : kPaperGround})
                   .board;
    loadPanels();
    // The foot of the notice. Guests have no doors, so it lies 14 pixels above the board's foot.
    // For members it lies kAir above the doors, whose top is counted from 20 pixels lower: if
    // kDoorsTop were 300, the notice would begin at 300 - 20 + 7 = 287.
    const float notice =
        BMLayout::toUnits(isVisit() ? kGuestFoot : AllianceOperationLayer::kDoorsTop - kBoardFoot + kAir);
    // The hall begins where the notice ends, for guests at 14 + 138 = 152 pixels. showBanner()
    // takes this off the board's height.
    m_fHallFoot = notice + BMLayout::toUnits(kNoticeHeight);
    m_pNoticeFrame = m_pBoard->add(
        NineSlice::create("alliance/note.png", {kWide * m_pBoard->getWidth(), BMLayout::toUnits(kNoticeHeight)}),
        {.at = {m_pBoard->getWidth() / 2, notice}, .anchor = {0.5f, 0}});
    // showNotice() writes into this frame without a test, so init() gives up before anything is
    // observed.
    if (m_pNoticeFrame == nullptr) return false;
    uiAddLbl(m_pNoticeFrame, TranslateUI(Text::AllianceBulletin), 0.045f, kNoticeHead, kOnPanel.value)
        ->setFont("Title", 30);
    // follow() and the last observer leave visits alone. A refresh by force reloads a visited
    // alliance too.
    observe(this, "event_alliance_changed", &AllianceMainLayer::follow);
    observe(this, "event_refresh_by_force", &AllianceMainLayer::reqGetAllianceInfo);
    observe(this, "event_refresh_alliance", [this] {
        if (!isVisit()) reqGetAllianceInfo();
    });
    return true;
}

void AllianceMainLayer::onEnter() {
    Layer::onEnter();
    // It can't close while it opens.
    if (!isVisit() && getMyRole()->getAllianceId() == 0) return scheduleOnce({this, &AllianceMainLayer::follow}, 0);
    // What is known from last time is there at once.
    follow();
    reqGetAllianceInfo();
    if (isVisit()) return;
    // The names come later than the first drawing, which shows the hall with the player's own name
    // alone. follow() then builds the banner again with them, or ends the membership if he has
    // left meanwhile.
    loadFellows(this, {this, [this](const std::vector<std::string>& fellows) {
                           m_vecFellows = fellows;
                           follow();
                       }});
}

// Only a visited alliance has its answer read here. For the player's own nothing is drawn in this
// method: follow() draws it from getMyAlliance() when event_alliance_changed comes.
void AllianceMainLayer::reqGetAllianceInfo() {
    if (isVisit()) {
        loadVisitedAlliance(this, m_pVisited->getId(), {this, &AllianceMainLayer::respGetAllianceInfo});
    } else if (getMyRole()->getAllianceId() == 0) {
        endMembership();
    } else {
        loadMyAlliance({this, [](int status) {
                            // That ends the membership, which the player is told.
                            if (status != kNoSuchAlliance) alertRespInfo(status);
                        }});
    }
}

// The missing alliance is tested before other failures, because it closes the screen, while those
// only raise an alert and leave the last drawing in place.
void AllianceMainLayer::respGetAllianceInfo(const getAllianceInfo& result) {
    if (result.operatestatus() == kNoSuchAlliance) {
        showToast(TranslateUI(Text::AllianceIsGone));
        return closeScreen(this);
    }
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    if (result.allianceinfo().empty()) return LOG_WARN("The answer names no alliance");
    // The record is the opener's.
    const auto alliance = Alliance::create();
    // Reading into a new record keeps m_pVisited as it was given; this screen takes only the id
    // from that one.
    alliance->read(result.allianceinfo(0));
    loadAllianceInfo(*alliance);
}

// May be called at any time after init(). Without a record in the model nothing is drawn, and what
// stands there stays until the next call.
void AllianceMainLayer::follow() {
    if (isVisit()) return;
    if (getMyRole()->getAllianceId() == 0) return endMembership();
    if (const Alliance* alliance = getMyAlliance()) loadAllianceInfo(*alliance);
}

// A dissolved alliance leads on to the start screen; after any other turn the screen just closes.
// The player is told last, after the call that takes this screen away.
void AllianceMainLayer::endMembership() {
    if (getAllianceTurn() == AllianceTurn::Dissolved) {
        replaceScreen(this, "AllianceStartLayer");
    } else {
        closeScreen(this, ExitDirection::None);
    }
    tellOfMembership();
}

// Runs at each change of the record, so it must bear being repeated: banner and notice replace
// their predecessors, and the hub is looked up by its tag before one is added. While the office is
// still unknown the hub waits for a later call.
void AllianceMainLayer::loadAllianceInfo(const Alliance& alliance) {
    showBanner(alliance);
    showNotice(alliance.getNotice());
    const bool isMember = !isVisit() && getMyOffice() != Office::Unknown;
    if (isMember && getChildByTag(iTAG_ALLIANCE_HUB) == nullptr) add(AllianceOperationLayer::create(), {.z = 1});
}

/// Whose home it is: the hall where the leader sits among those who follow him, below their arms.
void AllianceMainLayer::showBanner(const Alliance& alliance) {
    // The whole banner is rebuilt, since the name, funds and facts all hang on it and go with it.
    if (m_pBanner != nullptr) m_pBanner->removeFromParent();
    // The height is a share of the board: with the hall's foot at a quarter of it, the hall gets 1
    // - 0.25 = 0.75.
    const Hall hall = uiAddHall(m_pBoard, {.members = getPeople(alliance, m_vecFellows),
                                           .height = 1 - m_fHallFoot / m_pBoard->getHeight(),
                                           .hasLedger = true,
                                           .header = kHeader,
                                           .arms = getCrest(alliance.getName())});
    m_pBanner = hall.scene;
    if (m_pBanner == nullptr) return;
    // Without arms in the hall, the crest goes into the header instead, so it shows in one of the
    // two places.
    showName(alliance, hall.arms == nullptr);
    showFunds(hall.front, alliance);
    showFacts(hall.front, alliance);
}

void AllianceMainLayer::showName(const Alliance& alliance, bool hasCrest) {
    const float height = BMLayout::toUnits(kHeader);
    Node* header = m_pBanner->add(GradientLayer::create(kHeaderTop, kHeaderFoot, {m_pBanner->getWidth(), height}),
                                  {.at = {0, m_pBanner->getHeight() - height}});
    if (hasCrest)
        header->add(Sprite::create(getCrest(alliance.getName())),
                    {.at = {BMLayout::toUnits(kCrestX), 0.44f * height}, .height = BMLayout::toUnits(kCrest)});
    const float left = BMLayout::toUnits(hasCrest ? kNameLeft : kNameLeftAlone);
    // uiAddValue() places by shares, the name by units. Turning the left edge into a share lines
    // the level up with the name: 162 of a header 900 wide gives 0.18, and the leader follows at
    // 0.42.
    const float share = left / header->getWidth();
    header->add(
        Label::create(
            asWritten(alliance.getName()),
            {.font = "Title", .size = 54, .color = kOnPanel.value, .maxWidth = 0.97f * header->getWidth() - left}),
        {.at = {left, 0.66f * height}, .anchor = {0, 0.5f}});
    uiAddValue(header, TranslateUI(Text::AllianceLevel), std::to_string(alliance.getLevel()), share, 0.22f, kOnPanel)
        ->setFont("Title", 32);
    const Label* leader =
        uiAddValue(header, TranslateUI(Text::AllianceLeader), alliance.getLeaderName(), share + 0.24f, 0.22f, kOnPanel);
    addCrown(header, alliance.getRoleIsShouHu(), *leader);
    showRuledLand(header, alliance.getZhuHouType());
}

/// What all of them share lies before them.
void AllianceMainLayer::showFunds(Node* front, const Alliance& alliance) {
    uiAddLbl(front, TranslateUI(Text::AllianceFunds), 0.01f, kOwnedY, kOnPanel.caption);
    const std::pair<IconType, int64_t> funds[] = {{IconType::Coin, alliance.getCoin()},
                                                  {IconType::Diamond, alliance.getDiamond()}};
    // The amounts begin at 0.19 and 0.61 of the width. As each may take 0.31, 0.11 remains between
    // them, so that large sums don't run into each other.
    float left = 0.19f;
    for (const auto& [icon, amount] : funds) {
        Label* value = uiAddSpIconText(front, icon, std::to_string(amount), left, kOwnedY);
        value->setFont("Title", 32);
        value->setMaxWidth(0.31f * front->getWidth());
        value->setColor(kOnPanel.value);
        left += 0.42f;
    }
}

void AllianceMainLayer::showFacts(Node* front, const Alliance& alliance) {
    const std::pair<Text, std::string> facts[] = {
        {Text::MembersOfAlliance, formatStr("%d/%d", alliance.getMemberCount(), alliance.getMemberMax())},
        {Text::AllianceRank, std::to_string(alliance.getRank())},
        {Text::AlliancePower, std::to_string(alliance.getPower())},
        {Text::AllianceWonders, std::to_string(alliance.getMiracleCount())}};
    // Each fact has an equal column. Four of them get 0.25 each, with middles at 0.125, 0.375,
    // 0.625 and 0.875. Texts keep to 0.95 of a column, so neighbours don't touch. A further entry
    // in the table narrows the columns by itself.
    const float share = 1.0f / static_cast<float>(std::size(facts));
    const float width = 0.95f * share * front->getWidth();
    float middle = share / 2;
    for (const auto& [caption, value] : facts) {
        front->add(Label::create(value, {.font = "Title", .size = 34, .color = kOnPanel.value, .maxWidth = width}),
                   {.at = front->at(middle, kFactValueY)});
        front->add(Label::create(TranslateUI(caption), {.size = 23, .color = kOnPanel.caption, .maxWidth = width}),
                   {.at = front->at(middle, kFactCaptionY)});
        middle += share;
    }
}

void AllianceMainLayer::showRuledLand(Node* header, int land) {
    constexpr const char* kLands[] = {"uiEffects/zhuhou_xj.png", "uiEffects/zhuhou_py.png",
                                      "uiEffects/zhuhou_huangyuan.png"};
    // Lands count from 1 and the table from 0, so 1 takes the first picture and 3 the last. For 0
    // or 4 nothing is drawn.
    if (land < 1 || land > std::ssize(kLands)) return;
    header->add(Sprite::create(kLands[land - 1]), {.at = header->at(kRuledLand, 0.6f), .scale = 0.6f});
    header->add(Label::create(getLandNameById(land),
                              {.size = 20, .color = kOnPanel.caption, .maxWidth = 0.2f * header->getWidth()}),
                {.at = header->at(kRuledLand, 0.16f)});
}

void AllianceMainLayer::showNotice(const std::string& text) {
    // The text may be as tall as it needs, as its box has no height, but it shows through this
    // room. From its top at 0.58 of the frame it reaches down to 0.58 - 0.52 = 0.06.
    const Size room{0.915f * m_pNoticeFrame->getWidth(), 0.52f * m_pNoticeFrame->getHeight()};
    const auto notice = Label::create(
        asWritten(text), {.size = 25, .color = kOnPanel.value, .box = {room.width, 0}, .align = Align::Left});
    // Takes away the former text by its tag; the title in the same frame has been added without
    // this tag and stays.
    m_pNoticeFrame->removeByTag(kNoticeTag);
    m_pNoticeFrame->add(makeScrollable(notice, room, 0),
                        {.at = m_pNoticeFrame->at(0.045f, 0.58f), .tag = kNoticeTag, .anchor = {0, 1}});
}
