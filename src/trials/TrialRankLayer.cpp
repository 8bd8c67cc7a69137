#include "trials/TrialRankLayer.h"

#include <string>

#include "base/Format.h"
#include "engine/views/TableView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/TextConfig.h"
#include "model/Front.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/RewardToast.h"

namespace {

struct ChestLook {
    const char* picture;
    int name;
    Color color;
    /// In the panel's width.
    float x;
};
constexpr ChestLook kChests[kTrialChests] = {
    {"SecondUIIcon/box_gold", 163357, {255, 128, 0}, 0.2f},
    {"SecondUIIcon/box_silver", 163358, {0, 227, 226}, 0.5f},
    {"SecondUIIcon/box_iron", 163359, {0, 200, 46}, 0.8f},
};
const ChestLook& lookOf(TrialChest chest) {
    return kChests[static_cast<size_t>(chest)];
}
/// Of a chest that the player has earned, and not opened yet.
constexpr int kClaimable = 1;

// Where the columns begin in the panel's width. The last one ends there.

constexpr float kRankX = 0.135f;
constexpr float kNameX = 0.25f;
constexpr float kModeX = 0.52f;
constexpr float kStrengthX = 0.865f;
/// The room for a mode, and what lies between two columns.
constexpr float kModeWidth = 0.13f;
constexpr float kGap = 0.02f;

constexpr float kHeaderY = 0.75f;
constexpr float kListTop = 0.72f;
constexpr float kListBottom = 0.17f;
constexpr Color kHeader{128, 0, 0};
constexpr Color kFirstRanks[] = {{249, 72, 65}, {74, 71, 239}, {79, 163, 70}};

/// The texts of one line, but for the rank.
void addTexts(Node* line, float height, const std::array<std::string, 3>& texts, Color color) {
    const float width = line->getWidth();
    uiAddLbl(line, texts[0], kNameX, height, color)->setMaxWidth((kModeX - kNameX - kGap) * width);
    uiAddLbl(line, texts[1], kModeX, height, color)->setMaxWidth(kModeWidth * width);
    Label* strength = uiAddLbl(line, texts[2], kStrengthX, height, color);
    strength->setAnchor({1, 0.5f});
    strength->setMaxWidth((kStrengthX - kModeX - kModeWidth - kGap) * width);
}

}  // namespace

bool TrialRankLayer::init(int stair, const getTryRankList& ranking) {
    if (!Layer::init() || ranking.awardstatus_size() != kTrialChests) return false;
    m_iStair = stair;
    m_oRanking = ranking;
    m_pPanel = uiAddWindow(this, {.title = formatStr(TranslateUI(163351), stair)}).panel;
    addRanks();
    for (const TrialChest chest : {TrialChest::Gold, TrialChest::Silver, TrialChest::Iron}) addChest(chest);
    return true;
}

void TrialRankLayer::addRanks() {
    uiAddLbl(m_pPanel, TranslateUI(163352), kRankX, kHeaderY, kHeader);
    addTexts(m_pPanel, kHeaderY, {TranslateUI(26001), TranslateUI(163354), TranslateUI(163353)}, kHeader);
    const Size size{m_pPanel->getWidth(), (kListTop - kListBottom) * m_pPanel->getHeight()};
    const Size row{size.width, BMLayout::toUnits(56)};
    TableView* list =
        m_pPanel->add(TableView::create({.size = size, .cellSize = row, .fill = {this, &TrialRankLayer::fillRank}}),
                      {.at = m_pPanel->at(0, kListBottom)});
    list->reload(m_oRanking.tryinfo_size());
}

void TrialRankLayer::fillRank(TableCell* row, int index) {
    const auto& entry = m_oRanking.tryinfo(index);
    const bool isFirst = index < static_cast<int>(std::size(kFirstRanks));
    const Color color = isFirst ? kFirstRanks[index] : kBlack;
    if (isFirst) {
        row->add(Sprite::create(formatStr("SecondUIIcon/icon_paiming0%d.png", index + 1)),
                 {.at = row->at(kRankX, 0.55f), .anchor = {0, 0.5f}, .scale = 0.75f});
    } else {
        uiAddLbl(row, std::to_string(index + 1), kRankX + 0.02f, 0.55f, color);
    }
    addTexts(row, 0.55f,
             {entry.rolename(), TranslateUI(entry.trytype() == 1 ? 163355 : 163356),
              std::to_string(entry.fightingcapacity())},
             color);
    if (index + 1 < m_oRanking.tryinfo_size()) uiAddSpSpliter(row, 0);
}

void TrialRankLayer::addChest(TrialChest chest) {
    const auto call = [this, chest] {
        const bool isClaimable = m_oRanking.awardstatus(static_cast<int>(chest)) == kClaimable;
        isClaimable ? callGetTryAwards(chest) : callShowAwards(chest);
    };
    const auto button = makeButton({.normal = "SecondUIIcon/box_gold.png", .pressedOpacity = 178}, {this, call});
    button->setScale(0.8f);
    m_arrChests[static_cast<size_t>(chest)] = uiAddButton(m_pPanel, button, lookOf(chest).x, 0.1f);
    refreshChest(chest);
}

void TrialRankLayer::refreshChest(TrialChest chest) {
    const bool isClaimable = m_oRanking.awardstatus(static_cast<int>(chest)) == kClaimable;
    m_arrChests[static_cast<size_t>(chest)]->setNormal(lookOf(chest).picture +
                                                       std::string(isClaimable ? ".png" : "_.png"));
}

void TrialRankLayer::callGetTryAwards(TrialChest chest) {
    rmSpAwards();
    TrialMgr::createInstance()->reqGetTryAwards(m_iStair, chest,
                                                {this, [this, chest](int status) { respGetTryAwards(chest, status); }});
}

void TrialRankLayer::respGetTryAwards(TrialChest chest, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    m_oRanking.set_awardstatus(static_cast<int>(chest), 0);
    refreshChest(chest);
    const auto [first, second] = getTrialAwards(m_iStair, chest);
    sendToToast({first.prop, first.count}, {second.prop, second.count});
}

void TrialRankLayer::callShowAwards(TrialChest chest) {
    rmSpAwards();
    const ChestLook& look = lookOf(chest);
    m_pAwards = m_pPanel->add(
        NineSlice::create("SecondUIBG/xialaliebiaodi02.png", {BMLayout::toUnits(270), BMLayout::toUnits(180)}),
        {.at = m_pPanel->at(look.x, 0.25f), .z = 1});
    const TextStyle style{.size = 26, .color = look.color, .maxWidth = 0.9f * m_pAwards->getWidth()};
    m_pAwards->add(Label::create(TranslateUI(look.name), style), {.at = m_pAwards->at(0.5f, 0.86f)});
    float x = 0.27f;
    for (const TrialAward& award : getTrialAwards(m_iStair, chest)) {
        m_pAwards->add(RewardIcon::create(award.prop, award.count), {.at = m_pAwards->at(x, 0.4f)});
        x += 0.46f;
    }
}

void TrialRankLayer::rmSpAwards() {
    m_pPanel->remove(m_pAwards);
    m_pAwards = nullptr;
}

bool TrialRankLayer::touchBegan(const Touch& touch) {
    rmSpAwards();
    return Layer::touchBegan(touch);
}
