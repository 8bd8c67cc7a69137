#include "alliance/AllianceMainLayer.h"

#include <utility>

#include "alliance/AllianceOperationLayer.h"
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
#include "uikit/panels/Vista.h"

namespace {

constexpr int kNoSuchAlliance = 17017;

/// What is told of an alliance below its banner, in two columns; its funds follow.
constexpr std::pair<Text, const char*> kFactTitles[] = {{Text::MembersOfAlliance, "emblem/people.png"},
                                                        {Text::AllianceRank, "emblem/trophy.png"},
                                                        {Text::AllianceWonders, "emblem/tower.png"},
                                                        {Text::AlliancePower, "emblem/swords.png"}};

// Of the board.
constexpr float kBannerY = 0.87f;
constexpr float kFactSignX = 0.06f;
constexpr float kFactX = 0.095f;
constexpr float kFactValueX = 0.265f;
constexpr float kSecondColumn = 0.49f;
/// In the pixels of pictures.
constexpr float kFactSign = 38;
constexpr float kFirstFact = 0.72f;
constexpr float kFactStep = 0.06f;
/// Of the banner and of its plate.
constexpr float kCrest = 0.84f;
constexpr float kBannerText = 0.08f;

constexpr Size kNoticeSize{0.97f, 0.185f};
constexpr float kNoticeY = 0.3975f;
constexpr int kNoticeTag = 19998;

void addSign(Node* board, const char* emblem, float x, float y) {
    if (const Ref<Sprite> sign = Sprite::create(emblem))
        board->add(sign, {.at = board->at(x, y), .scale = BMLayout::toUnits(kFactSign) / sign->getHeight()});
}

}  // namespace

bool AllianceMainLayer::init(Alliance* visited) {
    if (!Layer::init()) return false;
    m_pVisited = Ref<Alliance>(visited);
    setTag(iTAG_ALLIANCE);
    m_pBoard = uiAddPage(this, {.title = TranslateUI(Text::AllianceTitle), .help = Text::HelpOnAlliance}).board;
    addFacts();
    loadPanels();
    m_pNoticeFrame = m_pBoard->add(NineSlice::create("di006.png", {kNoticeSize.width * m_pBoard->getWidth(),
                                                                   kNoticeSize.height * m_pBoard->getHeight()}),
                                   {.at = m_pBoard->at(0.5f, kNoticeY)});
    if (m_pNoticeFrame == nullptr) return false;
    uiAddLbl(m_pNoticeFrame, TranslateUI(Text::AllianceBulletin), 0.04f, 0.8f, kOnBoard.caption);
    observe(this, "event_alliance_changed", &AllianceMainLayer::follow);
    observe(this, "event_refresh_by_force", &AllianceMainLayer::reqGetAllianceInfo);
    observe(this, "event_refresh_alliance", [this] {
        if (!isVisit()) reqGetAllianceInfo();
    });
    return true;
}

void AllianceMainLayer::addFacts() {
    for (size_t i = 0; i < kFacts; ++i) {
        const float x = i % 2 == 0 ? 0 : kSecondColumn;
        const float y = kFirstFact - static_cast<float>(i / 2) * kFactStep;
        const auto& [caption, emblem] = kFactTitles[i];
        addSign(m_pBoard, emblem, kFactSignX + x, y);
        m_arrFacts[i] = uiAddValue(m_pBoard, TranslateUI(caption), "", kFactX + x, y, kOnBoard, kFactValueX + x);
        m_arrFacts[i]->setFont("Title", 30);
    }
    const float y = kFirstFact - 2 * kFactStep;
    addSign(m_pBoard, "emblem/bag.png", kFactSignX, y);
    uiAddValue(m_pBoard, TranslateUI(Text::AllianceFunds), "", kFactX, y, kOnBoard, kFactValueX);
    m_pCoins = uiAddSpIconText(m_pBoard, IconType::Coin, "", kFactValueX, y);
    m_pDiamonds = uiAddSpIconText(m_pBoard, IconType::Diamond, "", kFactX + kSecondColumn + 0.01f, y);
    for (Label* fund : {m_pCoins, m_pDiamonds}) fund->setColor(kOnBoard.value);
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

/// Whose home it is: the coat of arms, the name, and the land that it is lord of.
void AllianceMainLayer::showBanner(const Alliance& alliance) {
    if (m_pBanner != nullptr) m_pBanner->removeFromParent();
    m_pBanner = Vista::addTo(m_pBoard, "vista/flat_country.png", kBannerY);
    if (m_pBanner == nullptr) return;
    m_pBanner->addFigure(getCrest(alliance.getName()), kCrest);
    Node* plate = m_pBanner->getPlate();
    plate->add(Label::create(asWritten(alliance.getName()),
                             {.font = "Title", .size = 36, .maxWidth = (1 - 2 * kBannerText) * plate->getWidth()}),
               {.at = plate->at(kBannerText, 0.75f), .anchor = {0, 0.5f}});
    uiAddValue(plate, TranslateUI(Text::AllianceLevel), std::to_string(alliance.getLevel()), kBannerText, 0.45f,
               kOnBoard)
        ->setFont("Title", 34);
    const Label* leader =
        uiAddValue(plate, TranslateUI(Text::AllianceLeader), alliance.getLeaderName(), kBannerText, 0.2f, kOnBoard);
    addCrown(plate, alliance.getRoleIsShouHu(), *leader);
    showRuledLand(alliance.getZhuHouType());
}

void AllianceMainLayer::showFacts(const Alliance& alliance) {
    const std::string facts[kFacts] = {
        formatStr("%d/%d", alliance.getMemberCount(), alliance.getMemberMax()),
        std::to_string(alliance.getRank()),
        std::to_string(alliance.getMiracleCount()),
        std::to_string(alliance.getPower()),
    };
    for (size_t i = 0; i < kFacts; ++i) m_arrFacts[i]->setText(facts[i]);
    m_pCoins->setText(std::to_string(alliance.getCoin()));
    m_pDiamonds->setText(std::to_string(alliance.getDiamond()));
}

void AllianceMainLayer::showRuledLand(int land) {
    constexpr const char* kLands[] = {"uiEffects/zhuhou_xj.png", "uiEffects/zhuhou_py.png",
                                      "uiEffects/zhuhou_huangyuan.png"};
    if (land < 1 || land > std::ssize(kLands)) return;
    m_pBanner->add(Sprite::create(kLands[land - 1]), {.at = m_pBanner->at(0.07f, 0.3f), .scale = 0.8f});
}

void AllianceMainLayer::showNotice(const std::string& text) {
    const Size room{0.92f * m_pNoticeFrame->getWidth(), 0.55f * m_pNoticeFrame->getHeight()};
    const auto notice = Label::create(asWritten(text), {.size = 24, .box = {room.width, 0}, .align = Align::Left});
    m_pNoticeFrame->removeByTag(kNoticeTag);
    m_pNoticeFrame->add(makeScrollable(notice, room, 0),
                        {.at = m_pNoticeFrame->at(0.04f, 0.65f), .tag = kNoticeTag, .anchor = {0, 1}});
}
