#include "alliance/AllianceMainLayer.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "alliance/AllianceOperationLayer.h"
#include "alliance/Hall.h"
#include "alliance/Membership.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Marks.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/MyAlliance.h"
#include "model/role/Role.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/ScrollableText.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"

namespace {

constexpr int kNoSuchAlliance = 17017;

/// What is told of an alliance below its banner; its funds follow.
constexpr std::pair<Text, const char*> kFactTitles[] = {{Text::MembersOfAlliance, "emblem/people.png"},
                                                        {Text::AllianceRank, "emblem/trophy.png"},
                                                        {Text::AlliancePower, "emblem/swords.png"},
                                                        {Text::AllianceWonders, "emblem/tower.png"}};

// Of the board.
constexpr float kHall = 0.348f;
// What is told of it stands in even places, three in a line.
constexpr Size kFactTile{0.31f, 0.067f};
constexpr float kFactStepX = 0.32f;
constexpr float kFactStepY = 0.067f;
constexpr float kFirstFact = 0.438f;
/// In the pixels of pictures.
constexpr float kFactSign = 46;
constexpr float kFactSignX = 38;
constexpr float kFactX = 72;
// Of a tile.
constexpr float kFactCaptionY = 0.76f;
constexpr float kFactValueY = 0.31f;
constexpr Size kNoticeSize{0.975f, 0.158f};
constexpr float kNoticeY = 0.555f;
constexpr int kNoticeTag = 19998;

/// Begins in a column of the tiles and reaches over so many. Without an emblem its texts have all of the width.
Node* addTile(Node* board, Text caption, const char* emblem, size_t column, size_t line, size_t columns = 1) {
    const float width = kFactTile.width + kFactStepX * static_cast<float>(columns - 1);
    const float left = 0.5f - 1.5f * kFactStepX + kFactStepX * static_cast<float>(column);
    const float middle = left + kFactStepX * static_cast<float>(columns) / 2;
    Node* tile = board->add(
        Node::create(),
        {.at = board->at(middle, kFirstFact - kFactStepY * static_cast<float>(line)), .anchor = {0.5f, 0.5f}});
    tile->setContentSize({width * board->getWidth(), kFactTile.height * board->getHeight()});
    if (const Ref<Sprite> sign = emblem != nullptr ? Sprite::create(emblem) : nullptr) {
        tile->add(sign, {.at = {BMLayout::toUnits(kFactSignX), tile->getHeight() / 2},
                         .scale = BMLayout::toUnits(kFactSign) / sign->getHeight()});
    }
    const float before = emblem != nullptr ? BMLayout::toUnits(kFactX) : 0;
    tile->add(Label::create(TranslateUI(caption),
                            {.size = 23, .color = kOnBoard.caption, .maxWidth = 0.96f * tile->getWidth() - before}),
              {.at = {before, kFactCaptionY * tile->getHeight()}, .anchor = {0, 0.5f}});
    return tile;
}

/// The leader, and others who follow him.
std::vector<std::string> getPeople(const Alliance& alliance) {
    constexpr int kMost = 5;
    constexpr int kFaces = 1540;
    std::vector<std::string> people{getFigure(alliance.getLeaderName())};
    for (int i = 1; i < std::min(alliance.getMemberCount(), kMost); ++i) {
        people.push_back(formatStr("lord/alone_%d.png", getNumberOf(alliance.getName() + std::to_string(i), kFaces)));
    }
    return people;
}

}  // namespace

bool AllianceMainLayer::init(Alliance* visited) {
    if (!Layer::init()) return false;
    m_pVisited = Ref<Alliance>(visited);
    setTag(iTAG_ALLIANCE);
    // Guests stand before the gate, where members have their doors.
    m_pBoard = uiAddPage(this, {.cover = Cover::Friends,
                                .title = TranslateUI(Text::AllianceTitle),
                                .help = Text::HelpOnAlliance,
                                .ground = isVisit() ? "ground/gatehouse.png" : "ground/wall.png"})
                   .board;
    loadPanels();
    addFacts();
    m_pNoticeFrame = m_pBoard->add(NineSlice::create("alliance/note.png", {kNoticeSize.width * m_pBoard->getWidth(),
                                                                           kNoticeSize.height * m_pBoard->getHeight()}),
                                   {.at = m_pBoard->at(0.5f, kNoticeY)});
    if (m_pNoticeFrame == nullptr) return false;
    uiAddLbl(m_pNoticeFrame, TranslateUI(Text::AllianceBulletin), 0.045f, 0.81f, kOnPanel.value)->setFont("Title", 30);
    observe(this, "event_alliance_changed", &AllianceMainLayer::follow);
    observe(this, "event_refresh_by_force", &AllianceMainLayer::reqGetAllianceInfo);
    observe(this, "event_refresh_alliance", [this] {
        if (!isVisit()) reqGetAllianceInfo();
    });
    return true;
}

void AllianceMainLayer::addFacts() {
    constexpr size_t kInLine = 3;
    const float before = BMLayout::toUnits(kFactX);
    const float height = 2.15f * kFactStepY;
    m_pBoard->add(
        NineSlice::create("lord/row.png", {kNoticeSize.width * m_pBoard->getWidth(), height * m_pBoard->getHeight()}),
        {.at = m_pBoard->at(0.5f, kFirstFact - kFactStepY / 2)});
    for (size_t i = 0; i < kFacts; ++i) {
        const auto& [caption, emblem] = kFactTitles[i];
        Node* tile = addTile(m_pBoard, caption, emblem, i % kInLine, i / kInLine);
        const TextStyle style{.font = "Title", .size = 30, .maxWidth = 0.96f * tile->getWidth() - before};
        m_arrFacts[i] =
            tile->add(Label::create("", style), {.at = {before, kFactValueY * tile->getHeight()}, .anchor = {0, 0.5f}});
    }
    Node* funds = addTile(m_pBoard, Text::AllianceFunds, nullptr, kFacts % kInLine, 1, 2);
    m_pCoins = uiAddSpIconText(funds, IconType::Coin, "", 0, kFactValueY);
    m_pDiamonds = uiAddSpIconText(funds, IconType::Diamond, "", 0.5f, kFactValueY);
    for (Label* fund : {m_pCoins, m_pDiamonds}) {
        fund->setFont("Title", 30);
        fund->setMaxWidth(0.36f * funds->getWidth());
        fund->setColor(kOnBoard.value);
    }
}

void AllianceMainLayer::onEnter() {
    Layer::onEnter();
    // It can't close while it opens.
    if (!isVisit() && getMyRole()->getAllianceId() == 0) return scheduleOnce({this, &AllianceMainLayer::follow}, 0);
    // What is known from last time is there at once.
    follow();
    reqGetAllianceInfo();
}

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

void AllianceMainLayer::respGetAllianceInfo(const getAllianceInfo& result) {
    if (result.operatestatus() == kNoSuchAlliance) {
        showToast(TranslateUI(Text::AllianceIsGone));
        return closeScreen(this);
    }
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    if (result.allianceinfo().empty()) return LOG_WARN("The answer names no alliance");
    // The record is the opener's.
    const auto alliance = Alliance::create();
    alliance->read(result.allianceinfo(0));
    loadAllianceInfo(*alliance);
}

void AllianceMainLayer::follow() {
    if (isVisit()) return;
    if (getMyRole()->getAllianceId() == 0) return endMembership();
    if (const Alliance* alliance = getMyAlliance()) loadAllianceInfo(*alliance);
}

void AllianceMainLayer::endMembership() {
    if (getAllianceTurn() == AllianceTurn::Dissolved) {
        replaceScreen(this, "AllianceStartLayer");
    } else {
        closeScreen(this, ExitDirection::None);
    }
    tellOfMembership();
}

void AllianceMainLayer::loadAllianceInfo(const Alliance& alliance) {
    showBanner(alliance);
    showFacts(alliance);
    showNotice(alliance.getNotice());
    const bool isMember = !isVisit() && getMyOffice() != Office::Unknown;
    if (isMember && getChildByTag(iTAG_ALLIANCE_HUB) == nullptr) add(AllianceOperationLayer::create(), {.z = 1});
}

/// Whose home it is: the hall with the coat of arms, where the leader sits among those who follow him.
void AllianceMainLayer::showBanner(const Alliance& alliance) {
    if (m_pBanner != nullptr) m_pBanner->removeFromParent();
    const Hall hall =
        uiAddHall(m_pBoard, {.alliance = alliance.getName(), .members = getPeople(alliance), .height = kHall});
    m_pBanner = hall.scene;
    if (m_pBanner == nullptr) return;
    Node* front = hall.front;
    front->add(
        Label::create(asWritten(alliance.getName()), {.font = "Title", .size = 44, .maxWidth = front->getWidth()}),
        {.at = front->at(0.5f, 0.7f)});
    uiAddValue(front, TranslateUI(Text::AllianceLevel), std::to_string(alliance.getLevel()), 0.1f, 0.22f, kOnBoard)
        ->setFont("Title", 32);
    const Label* leader =
        uiAddValue(front, TranslateUI(Text::AllianceLeader), alliance.getLeaderName(), 0.46f, 0.22f, kOnBoard);
    addCrown(front, alliance.getRoleIsShouHu(), *leader);
    showRuledLand(alliance.getZhuHouType());
}

void AllianceMainLayer::showFacts(const Alliance& alliance) {
    const std::string facts[kFacts] = {
        formatStr("%d/%d", alliance.getMemberCount(), alliance.getMemberMax()),
        std::to_string(alliance.getRank()),
        std::to_string(alliance.getPower()),
        std::to_string(alliance.getMiracleCount()),
    };
    for (size_t i = 0; i < kFacts; ++i) m_arrFacts[i]->setText(facts[i]);
    m_pCoins->setText(std::to_string(alliance.getCoin()));
    m_pDiamonds->setText(std::to_string(alliance.getDiamond()));
}

void AllianceMainLayer::showRuledLand(int land) {
    constexpr const char* kLands[] = {"uiEffects/zhuhou_xj.png", "uiEffects/zhuhou_py.png",
                                      "uiEffects/zhuhou_huangyuan.png"};
    if (land < 1 || land > std::ssize(kLands)) return;
    m_pBanner->add(Sprite::create(kLands[land - 1]), {.at = m_pBanner->at(0.06f, 0.5f), .scale = 0.7f});
}

void AllianceMainLayer::showNotice(const std::string& text) {
    const Size room{0.915f * m_pNoticeFrame->getWidth(), 0.52f * m_pNoticeFrame->getHeight()};
    const auto notice = Label::create(
        asWritten(text), {.size = 25, .color = kOnPanel.value, .box = {room.width, 0}, .align = Align::Left});
    m_pNoticeFrame->removeByTag(kNoticeTag);
    m_pNoticeFrame->add(makeScrollable(notice, room, 0),
                        {.at = m_pNoticeFrame->at(0.045f, 0.605f), .tag = kNoticeTag, .anchor = {0, 1}});
}
