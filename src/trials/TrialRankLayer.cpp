#include "trials/TrialRankLayer.h"

#include <algorithm>
#include <string>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/views/TableView.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/Victory.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RewardIcon.h"

namespace {

struct ChestLook {
    const char* picture;
    Text name;
    Color color;
};
constexpr ChestLook kChests[kTrialChests] = {
    {"SecondUIIcon/box_gold", Text::GoldChest, {255, 210, 92}},
    {"SecondUIIcon/box_silver", Text::SilverChest, {214, 222, 234}},
    {"SecondUIIcon/box_iron", Text::IronChest, {232, 164, 108}},
};
const ChestLook& lookOf(TrialChest chest) {
    return kChests[static_cast<size_t>(chest)];
}
/// Of a chest that the player has earned, and not opened yet.
constexpr int kClaimable = 1;

// Where the columns begin in the board's width. The last one ends there.

constexpr float kRankX = 0.07f;
constexpr float kNameX = 0.19f;
constexpr float kModeX = 0.585f;
constexpr float kStrengthX = 0.94f;
/// The room for a mode, and what lies between two columns.
constexpr float kModeWidth = 0.14f;
constexpr float kGap = 0.02f;

// In pixels, below the board's upper edge.
constexpr float kSceneDown = 10;
constexpr float kHowDown = 41;
/// Where the steps of the best three end.
constexpr float kPodiumFoot = 622;
constexpr float kHeaderDown = 650;
constexpr float kListDown = 674;
constexpr float kNobodyDown = 306;
constexpr float kOffersDown = 342;

constexpr float kListFoot = 20;
constexpr float kRowHeight = 62;
/// Of one of the best three, with his chest. The first stands higher, and between the others.
constexpr Size kWinner{238, 288};
constexpr float kFirstHigher = 32;
constexpr float kPlaces[kTrialChests] = {0, -1, 1};
constexpr Size kNobodyPlate{700, 52};
constexpr Size kAwards{270, 190};
/// Side by side on a floor where nobody has won, as high as there is room.
constexpr float kOfferWidth = 238;
constexpr float kHighestOffer = 620;
/// Of the board's width, between two of them.
constexpr float kStep = 0.323f;

// In pixels above the foot of a winner's step.
constexpr float kWinnerNameUp = 236;
constexpr float kWinnerModeUp = 190;
constexpr float kWinnerStrengthUp = 159;
constexpr float kWinnersChestUp = 76;
constexpr float kWinnersChestScale = 1.5f;
/// Behind a chest that can be opened, of its width.
constexpr float kRays = 1.2f;
constexpr int kRaysTag = 100;
constexpr float kOfferedChestY = 0.52f;
constexpr float kOfferedChestScale = 2.25f;
/// Between two things that a chest holds.
constexpr float kAwardGap = 6;

/// Of the first three.
std::string getMedal(int index) {
    return formatStr("SecondUIIcon/icon_paiming0%d.png", index + 1);
}

std::string getMode(const getTryRankList::TryInfo& entry) {
    return TranslateUI(entry.trytype() == 1 ? Text::TrialByAttack : Text::TrialByDefence);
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
        uiAddPage(this, {.cover = Cover::War, .title = formatStr(TranslateUI(Text::RankingOfFloor), stair)}).board;
    m_pPanel->add(Sprite::create("vista/trial_top.png"), {.at = below(0.5f, kSceneDown), .anchor = {0.5f, 1}});
    m_pPanel->add(Label::create(TranslateUI(Text::HowToWinTrialChest),
                                {.font = "Title", .size = 28, .maxWidth = 0.92f * m_pPanel->getWidth()}),
                  {.at = below(0.5f, kHowDown)});
    addRanks();
    addTargets();
    return true;
}

Point TrialRankLayer::below(float x, float pixels) const {
    return {x * m_pPanel->getWidth(), m_pPanel->getHeight() - BMLayout::toUnits(pixels)};
}

void TrialRankLayer::addRanks() {
    if (m_oRanking.tryinfo_size() == 0) return addOffers();
    for (int i = 0; i < kTrialChests; ++i) addWinner(i);
    const int others = m_oRanking.tryinfo_size() - kTrialChests;
    if (others <= 0) return;
    addHeader();
    const Size size{m_pPanel->getWidth(), below(0, kListDown).y - BMLayout::toUnits(kListFoot)};
    const Size row{size.width, BMLayout::toUnits(kRowHeight)};
    m_pPanel
        ->add(TableView::create({.size = size, .cellSize = row, .fill = {this, &TrialRankLayer::fillRank}}),
              {.at = {0, BMLayout::toUnits(kListFoot)}})
        ->reload(others);
}

void TrialRankLayer::addWinner(int place) {
    const float higher = place == 0 ? kFirstHigher : 0;
    const Size size{BMLayout::toUnits(kWinner.width), BMLayout::toUnits(kWinner.height + higher)};
    Node* step = m_pPanel->add(NineSlice::create("SecondUIBG/xialaliebiaodi02.png", size),
                               {.at = below(0.5f + kStep * kPlaces[place], kPodiumFoot), .anchor = {0.5f, 0}});
    step->add(Sprite::create(getMedal(place)), {.at = step->at(0.5f, 1), .scale = 1.1f});
    const auto up = [&](float pixels) {
        return Point{size.width / 2, BMLayout::toUnits(pixels + (pixels > kWinnersChestUp ? higher : higher / 2))};
    };
    const auto chest = static_cast<TrialChest>(place);
    addChest(chest, step, {0.5f, up(kWinnersChestUp).y / size.height});
    m_arrChests[static_cast<size_t>(place)]->setScale(kWinnersChestScale + 0.01f * higher);
    // There may be fewer winners than chests.
    if (place >= m_oRanking.tryinfo_size()) return;
    const auto& entry = m_oRanking.tryinfo(place);
    const auto write = [&](const std::string& text, TextStyle style, float pixels) {
        style.maxWidth = 0.9f * size.width;
        step->add(Label::create(text, style), {.at = up(pixels)});
    };
    write(entry.rolename(), {.font = "Title", .size = 27, .color = lookOf(chest).color}, kWinnerNameUp);
    write(getMode(entry), {.size = 25, .color = kOnBoard.caption}, kWinnerModeUp);
    write(res2str(entry.fightingcapacity()), {.font = "Title", .size = 32}, kWinnerStrengthUp);
}

void TrialRankLayer::addOffers() {
    const TextStyle style{
        .font = "Title", .size = 32, .color = kOnCloth.caption, .maxWidth = 0.86f * m_pPanel->getWidth()};
    const Size plate{BMLayout::toUnits(kNobodyPlate.width), BMLayout::toUnits(kNobodyPlate.height)};
    m_pPanel->add(NineSlice::create("SecondUIBG/xialaliebiaodi02.png", plate), {.at = below(0.5f, kNobodyDown)});
    m_pPanel->add(Label::create(TranslateUI(Text::NobodyHasWonHere), style), {.at = below(0.5f, kNobodyDown)});
    const float top = below(0, kOffersDown).y;
    const float foot = BMLayout::toUnits(kListFoot);
    const float height = std::min(top - foot, BMLayout::toUnits(kHighestOffer));
    for (int i = 0; i < kTrialChests; ++i) {
        const auto chest = static_cast<TrialChest>(i);
        const Point place{(0.5f + kStep * static_cast<float>(i - 1)) * m_pPanel->getWidth(), top - height / 2};
        Node* offer = addAwards(chest, {BMLayout::toUnits(kOfferWidth), height}, place);
        // Whose it will be; the chests themselves stand on the boards.
        offer->add(Sprite::create(getMedal(i)), {.at = offer->at(0.5f, 0.79f)});
        addChest(chest, offer, {0.5f, kOfferedChestY});
        m_arrChests[static_cast<size_t>(i)]->setScale(kOfferedChestScale);
    }
}

void TrialRankLayer::addHeader() {
    const float height = below(0, kHeaderDown).y / m_pPanel->getHeight();
    uiAddLbl(m_pPanel, TranslateUI(Text::TrialRankColumn), kRankX, height, kOnBoard.caption)
        ->setMaxWidth((kNameX - kRankX - kGap) * m_pPanel->getWidth());
    addTexts(
        m_pPanel, height,
        {TranslateUI(Text::TroopNameColumn), TranslateUI(Text::TrialColumn), TranslateUI(Text::TrialStrengthColumn)},
        kOnBoard.caption);
}

void TrialRankLayer::fillRank(TableCell* row, int index) {
    const int place = index + kTrialChests;
    const auto& entry = m_oRanking.tryinfo(place);
    uiAddLbl(row, std::to_string(place + 1), kRankX + 0.02f, 0.5f, kOnBoard.value);
    addTexts(row, 0.5f, {entry.rolename(), getMode(entry), res2str(entry.fightingcapacity())}, kOnBoard.value);
    if (place + 1 < m_oRanking.tryinfo_size()) uiAddSpSpliter(row, 0);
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
        button->removeByTag(kRaysTag);
        if (!isReady) continue;
        if (Sprite* rays = button->add(Sprite::create("uiEffects/huodongquan.png"),
                                       {.at = button->at(0.5f, 0.5f), .z = -1, .tag = kRaysTag})) {
            rays->setScale(kRays * button->getWidth() / rays->getWidth());
            rays->setDecoration(true);
            rays->run(forever(rotateBy(8, 360)));
        }
    }
    const Target* chosen = m_pTargets->getChosenTarget();
    if (m_pLight != nullptr) m_pLight->removeFromParent();
    m_pLight = nullptr;
    if (chosen != nullptr && chosen->state != TargetState::Ready) showAwards(*chosen);
}

void TrialRankLayer::showAwards(const Target& chest) {
    // All that they hold lies open there.
    if (m_oRanking.tryinfo_size() == 0) return;
    const MenuItem* button = m_arrChests[static_cast<size_t>(chest.id)];
    Node* board = button->getParent()->getParent();
    m_pLight = board->add(Sprite::create("uiEffects/huodongselect.png"),
                          {.at = button->getPosition(), .z = -1, .scale = 1.2f});
    const Size size{BMLayout::toUnits(kAwards.width), BMLayout::toUnits(kAwards.height)};
    const float right = 0.97f * m_pPanel->getWidth() - size.width / 2;
    const float left = 0.03f * m_pPanel->getWidth() + size.width / 2;
    m_pAwards = addAwards(static_cast<TrialChest>(chest.id), size,
                          {std::clamp(board->getPosition().x, left, right), below(0, kPodiumFoot).y - size.height / 2});
}

Node* TrialRankLayer::addAwards(TrialChest chest, Size units, Point place) {
    const ChestLook& look = lookOf(chest);
    Node* board = m_pPanel->add(NineSlice::create("SecondUIBG/xialaliebiaodi02.png", units), {.at = place, .z = 1});
    const TextStyle style{.font = "Title", .size = 30, .color = look.color, .maxWidth = 0.9f * units.width};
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
