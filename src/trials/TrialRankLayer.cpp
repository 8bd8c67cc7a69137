#include "trials/TrialRankLayer.h"

#include <algorithm>
#include <string>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/views/TableView.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/Victory.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/Vista.h"

namespace {

struct ChestLook {
    const char* picture;
    Text name;
    Color color;
    /// On the plate of the scene.
    float x;
};
constexpr ChestLook kChests[kTrialChests] = {
    {"SecondUIIcon/box_gold", Text::GoldChest, {255, 210, 92}, 0.17f},
    {"SecondUIIcon/box_silver", Text::SilverChest, {214, 222, 234}, 0.5f},
    {"SecondUIIcon/box_iron", Text::IronChest, {232, 164, 108}, 0.83f},
};
const ChestLook& lookOf(TrialChest chest) {
    return kChests[static_cast<size_t>(chest)];
}
constexpr float kChestScale = 1.3f;
/// Of a chest that the player has earned, and not opened yet.
constexpr int kClaimable = 1;

// Where the columns begin in the panel's width. The last one ends there.

constexpr float kRankX = 0.08f;
/// Of a row, on both sides of what lies below a medal.
constexpr float kTint = 0.055f;
constexpr float kNameX = 0.19f;
constexpr float kModeX = 0.585f;
constexpr float kStrengthX = 0.93f;
/// The room for a mode, and what lies between two columns.
constexpr float kModeWidth = 0.14f;
constexpr float kGap = 0.02f;

/// Right below the chests.
constexpr float kAwardsY = 0.345f;
constexpr Size kAwards{270, 180};
/// Side by side on a floor where nobody has won.
constexpr Size kOffer{218, 300};
constexpr float kOffersY = 0.225f;
/// Of a board.
constexpr float kOfferedChestY = 0.61f;
constexpr float kOfferedChestScale = 1.5f;
/// Between two things that a chest holds.
constexpr float kAwardGap = 6;
constexpr float kOfferStep = 0.313f;
constexpr float kNobodyY = 0.455f;
constexpr float kHeaderY = 0.485f;
constexpr float kListTop = 0.455f;
constexpr float kListBottom = 0.04f;
/// Below the best three: gold, silver and bronze.
constexpr Color kMedals[] = {{240, 190, 60}, {170, 182, 196}, {200, 125, 65}};
constexpr uint8_t kMedalOpacity = 90;

/// Of the first three.
std::string getMedal(int index) {
    return formatStr("SecondUIIcon/icon_paiming0%d.png", index + 1);
}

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
    m_pPanel =
        uiAddWindow(this, {.title = formatStr(TranslateUI(Text::RankingOfFloor), stair), .emblem = "emblem/crown.png"})
            .panel;
    m_pPlate = Vista::addToWindow(m_pPanel, "vista/tower_top.png")->getPlate();
    addRanks();
    addTargets();
    return true;
}

void TrialRankLayer::addRanks() {
    const Size size{m_pPanel->getWidth(), (kListTop - kListBottom) * m_pPanel->getHeight()};
    const Size row{size.width, BMLayout::toUnits(56)};
    TableView* list =
        m_pPanel->add(TableView::create({.size = size, .cellSize = row, .fill = {this, &TrialRankLayer::fillRank}}),
                      {.at = m_pPanel->at(0, kListBottom)});
    list->reload(m_oRanking.tryinfo_size());
    if (m_oRanking.tryinfo_size() == 0) return addOffers();
    addHeader();
    for (int i = 0; i < kTrialChests; ++i) {
        const float x = kChests[i].x;
        addChest(static_cast<TrialChest>(i), m_pPlate, {x, 0.6f});
        m_arrChests[static_cast<size_t>(i)]->setScale(kChestScale);
        // Whom it is for.
        m_pPlate->add(Sprite::create(getMedal(i)), {.at = m_pPlate->at(x, 0.19f), .scale = 0.6f});
    }
}

void TrialRankLayer::addOffers() {
    const TextStyle style{
        .font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = 0.9f * m_pPanel->getWidth()};
    m_pPanel->add(Label::create(TranslateUI(Text::NobodyHasWonHere), style), {.at = m_pPanel->at(0.5f, kNobodyY)});
    for (int i = 0; i < kTrialChests; ++i) {
        const auto chest = static_cast<TrialChest>(i);
        const Point place = m_pPanel->at(0.5f + kOfferStep * static_cast<float>(i - 1), kOffersY);
        Node* offer = addAwards(chest, kOffer, place);
        // Whose it will be; the chests themselves stand on the boards.
        offer->add(Sprite::create(getMedal(i)), {.at = offer->at(0.15f, 0.72f), .scale = 0.7f});
        addChest(chest, offer, {0.56f, kOfferedChestY});
        m_arrChests[static_cast<size_t>(i)]->setScale(kOfferedChestScale);
    }
    const TextStyle how{.font = "Title", .size = 30, .box = {0.88f * m_pPlate->getWidth(), 0}};
    m_pPlate->add(Label::create(TranslateUI(Text::HowToWinTrialChest), how), {.at = m_pPlate->at(0.5f, 0.5f)});
}

void TrialRankLayer::addHeader() {
    uiAddLbl(m_pPanel, TranslateUI(Text::TrialRankColumn), kRankX, kHeaderY, kOnPanel.caption)
        ->setMaxWidth((kNameX - kRankX - kGap) * m_pPanel->getWidth());
    addTexts(
        m_pPanel, kHeaderY,
        {TranslateUI(Text::TroopNameColumn), TranslateUI(Text::TrialColumn), TranslateUI(Text::TrialStrengthColumn)},
        kOnPanel.caption);
}

void TrialRankLayer::fillRank(TableCell* row, int index) {
    const auto& entry = m_oRanking.tryinfo(index);
    const Color color = kOnPanel.value;
    if (index < static_cast<int>(std::size(kMedals))) {
        const Color medal = kMedals[index];
        const Ref<ColorLayer> tint = ColorLayer::create({medal.red, medal.green, medal.blue, kMedalOpacity});
        tint->setContentSize({(1 - 2 * kTint) * row->getWidth(), row->getHeight()});
        row->add(tint, {.at = {kTint * row->getWidth(), 0}});
        row->add(Sprite::create(getMedal(index)), {.at = row->at(kRankX, 0.55f), .anchor = {0, 0.5f}, .scale = 0.75f});
    } else {
        uiAddLbl(row, std::to_string(index + 1), kRankX + 0.02f, 0.55f, color);
    }
    addTexts(row, 0.55f,
             {entry.rolename(), TranslateUI(entry.trytype() == 1 ? Text::TrialByAttack : Text::TrialByDefence),
              res2str(entry.fightingcapacity())},
             color);
    if (index + 1 < m_oRanking.tryinfo_size()) uiAddSpSpliter(row, 0);
}

void TrialRankLayer::addChest(TrialChest chest, Node* ground, Point place) {
    const auto button = makeButton({.normal = "SecondUIIcon/box_gold.png", .pressedOpacity = 178},
                                   {this, [this, chest] { callChest(chest); }});
    m_arrChests[static_cast<size_t>(chest)] = uiAddButton(ground, button, place.x, place.y);
}

void TrialRankLayer::addTargets() {
    const auto claim = [stair = m_iStair](const Target& chest, const Callback<int>& answered) {
        claimTrialChest(stair, static_cast<TrialChest>(chest.id), answered);
    };
    const auto claimed = [this](const Target& chest) {
        m_pTargets->choose(Targets::kNone);
        showChest(lookOf(static_cast<TrialChest>(chest.id)).picture, chest.rewards);
    };
    m_pTargets = Targets::create(
        {.claim = {this, claim}, .claimed = {this, claimed}, .changed = {this, &TrialRankLayer::refreshChests}});
    std::vector<Target> chests;
    for (int i = 0; i < kTrialChests; ++i) {
        const bool isEarned = m_oRanking.awardstatus(i) == kClaimable;
        chests.push_back({.id = i,
                          .state = isEarned ? TargetState::Ready : TargetState::Locked,
                          .rewards = getTrialAwards(m_iStair, static_cast<TrialChest>(i))});
    }
    m_pTargets->set(chests);
}

void TrialRankLayer::callChest(TrialChest chest) {
    m_pTargets->choose(static_cast<int>(chest));
    m_pTargets->claim();
}

void TrialRankLayer::refreshChests() {
    m_pPanel->remove(m_pAwards);
    m_pAwards = nullptr;
    for (const Target& target : m_pTargets->getAll()) {
        const auto chest = static_cast<TrialChest>(target.id);
        const bool isReady = target.state == TargetState::Ready;
        MenuItem* button = m_arrChests[static_cast<size_t>(chest)];
        const bool isLocked = target.state == TargetState::Locked;
        button->setNormal(lookOf(chest).picture + std::string(isReady || isLocked ? ".png" : "_.png"));
        showMessageCount(button, isReady ? 1 : 0);
    }
    const Target* chosen = m_pTargets->getChosenTarget();
    m_pPlate->remove(m_pLight);
    m_pLight = nullptr;
    if (chosen != nullptr && chosen->state != TargetState::Ready) showAwards(*chosen);
}

void TrialRankLayer::showAwards(const Target& chest) {
    // All that they hold lies open there.
    if (m_oRanking.tryinfo_size() == 0) return;
    const ChestLook& look = lookOf(static_cast<TrialChest>(chest.id));
    m_pLight =
        m_pPlate->add(Sprite::create("uiEffects/huodongselect.png"), {.at = m_pPlate->at(look.x, 0.6f), .z = -1});
    const float chestX =
        m_pPlate->getParent()->getBoundingBox().x + m_pPlate->getPosition().x + m_pLight->getPosition().x;
    const float right = 0.95f * m_pPanel->getWidth() - BMLayout::toUnits(kAwards.width) / 2;
    m_pAwards = addAwards(static_cast<TrialChest>(chest.id), kAwards,
                          {std::min(chestX, right), kAwardsY * m_pPanel->getHeight()});
}

Node* TrialRankLayer::addAwards(TrialChest chest, Size size, Point place) {
    const ChestLook& look = lookOf(chest);
    const Size units{BMLayout::toUnits(size.width), BMLayout::toUnits(size.height)};
    Node* board = m_pPanel->add(NineSlice::create("SecondUIBG/xialaliebiaodi02.png", units), {.at = place, .z = 1});
    const TextStyle style{.size = 26, .color = look.color, .maxWidth = 0.9f * units.width};
    board->add(Label::create(TranslateUI(look.name), style),
               {.at = {units.width / 2, units.height - BMLayout::toUnits(25)}});
    Node* awards = uiAddRewards(board, getTrialAwards(m_iStair, chest), 0.5f, 0, kAwardGap);
    awards->setScale(std::min(1.0f, 0.94f * units.width / awards->getWidth()));
    awards->setPositionY(BMLayout::toUnits(20) + awards->getScaleY() * awards->getHeight() / 2);
    return board;
}

bool TrialRankLayer::touchBegan(const Touch& touch) {
    if (m_pTargets->getChosen() != Targets::kNone) m_pTargets->choose(Targets::kNone);
    return Layer::touchBegan(touch);
}
