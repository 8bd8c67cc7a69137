/*
 * Builds the ranking board of one floor and lets the player open its chests or look into them.
 * init copies the reply and lays out either three winners' steps with a list below or, when nobody
 * has won, three large offers. Both ways fill m_arrChests through addChest, and only then does
 * addTargets hand the state of the chests to Targets. A tap goes through callChest to Targets,
 * whose change callback, refreshChests, redraws the buttons and shows the contents of a chosen
 * chest that isn't ready.
 */
#include "trials/TrialRankLayer.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/views/TableView.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/LordParts.h"
#include "uikit/prizes/PropRow.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

struct ChestLook {
    // Without its ending, because refreshChests adds ".png" or "_.png" according to the state of
    // the chest.
    const char* picture;
    Text name;
    Color color;
};
// In the order of TrialChest, since lookOf takes the enum value as the index. The same number is
// the winner's place, counted from 0.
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

// Of a row's width.
constexpr float kRankX = 0.06f;
constexpr float kPersonX = 0.115f;
constexpr float kPersonEnd = 0.72f;
constexpr float kStrengthX = 0.95f;

// In pixels, below the board's upper edge.
constexpr float kSceneDown = 10;
constexpr float kHowDown = 41;
/// Where the steps of the best three end.
constexpr float kPodiumFoot = 664;
constexpr float kListDown = 672;
constexpr float kNobodyDown = 106;
constexpr float kOffersDown = 342;

constexpr float kListFoot = 30;
/// Of the board's frame, beside the rows.
constexpr float kListEdge = 20;
constexpr float kLeastRow = 88;
/// Of one of the best three, with his chest. The first stands higher, and between the others.
constexpr Size kWinner{254, 336};
constexpr float kFirstHigher = 32;
// By place, in units of kStep from the middle: the first stands at 0.5 of the board's width, the
// second at 0.177 and the third at 0.823.
constexpr float kPlaces[kTrialChests] = {0, -1, 1};
constexpr Size kNobodyPlate{700, 52};
constexpr Size kAwards{270, 190};
/// On a floor where nobody has won, one below the other, as high as there is room.
constexpr float kOfferWidth = 0.965f;
constexpr float kHighestOffer = 250;
constexpr float kBetweenOffers = 8;
/// Of the board's width, between two of them.
constexpr float kStep = 0.323f;

// In pixels above the foot of a winner's step.
constexpr float kWinnerNameUp = 262;
constexpr float kWinnerModeUp = 204;
constexpr float kWinnerStrengthUp = 170;
constexpr float kWinnersChestUp = 78;
constexpr float kWinnersChestScale = 1.5f;
/// How high the winner himself is; he stands behind his step.
constexpr float kWinnersFigure = 240;
/// Behind a chest that can be opened, of its width.
constexpr float kRays = 1.08f;
constexpr int kRaysTag = 100;
// Of an offer: its chest on the left, and what that holds beside it.
constexpr float kOfferedChestX = 0.235f;
constexpr float kOfferedChestShare = 0.94f;
constexpr float kOfferedX = 0.67f;
constexpr float kOfferedAwards = 0.56f;
/// Between two things that a chest holds.
constexpr float kAwardGap = 6;
constexpr float kOfferedGap = 44;

/// Of the first three.
std::string getMedal(int index) {
    // The index counts from 0 and the pictures from 1, so 0 gives icon_paiming01.png. The zero
    // before the number is fixed, which suits single digits only.
    return formatStr("SecondUIIcon/icon_paiming0%d.png", index + 1);
}

// Every type but 1 counts as defence. getSign makes the same test, and the two must agree, or a
// row would pair the name of one mode with the sign of the other.
std::string getMode(const getTryRankList::TryInfo& entry) {
    return TranslateUI(entry.trytype() == 1 ? Text::TrialByAttack : Text::TrialByDefence);
}

std::string getSign(const getTryRankList::TryInfo& entry) {
    return entry.trytype() == 1 ? "SecondUIIcon/icon_gongji.png" : "SecondUIIcon/icon_fangyu.png";
}

}  // namespace

// The number of states is checked first, because addTargets reads one for each chest by its index.
// The ranking is copied, as fillRank and showAwards still read it after this call. addRanks must
// come before addTargets, since refreshChests uses the buttons that it stores.
bool TrialRankLayer::init(int stair, const getTryRankList& ranking) {
    if (!Layer::init() || ranking.awardstatus_size() != kTrialChests) return false;
    m_iStair = stair;
    m_oRanking = ranking;
    m_pPanel = uiAddPage(this, {.title = formatStr(TranslateUI(Text::RankingOfFloor), stair)}).board;
    m_pPanel->add(Sprite::create(ranking.tryinfo_size() > 0 ? "vista/trial_top.png" : "vista/trial_prize.png"),
                  {.at = below(0.5f, kSceneDown), .anchor = {0.5f, 1}});
    m_pPanel->add(Label::create(TranslateUI(Text::HowToWinTrialChest),
                                {.size = 27, .color = kOnBoard.value, .maxWidth = 0.84f * m_pPanel->getWidth()}),
                  {.at = below(0.5f, kHowDown)});
    addRanks();
    addTargets();
    return true;
}

// Heights count upwards from the board's foot, so the pixels are turned into units and taken off
// its height. Only x is a fraction.
Point TrialRankLayer::below(float x, float pixels) const {
    return {x * m_pPanel->getWidth(), m_pPanel->getHeight() - BMLayout::toUnits(pixels)};
}

// Steps are built for all three places even when fewer have won, because each carries a chest.
// Later places go into the list: ten entries give seven rows, and three or fewer give no list.
void TrialRankLayer::addRanks() {
    if (m_oRanking.tryinfo_size() == 0) return addOffers();
    for (int i = 0; i < kTrialChests; ++i) addWinner(i);
    const int others = m_oRanking.tryinfo_size() - kTrialChests;
    if (others <= 0) return;
    const float edge = BMLayout::toUnits(kListEdge);
    // The rows share this height evenly. Were it 500 units and the least row 88, five would fit,
    // and each would be 100 high.
    const Size size{m_pPanel->getWidth() - 2 * edge, below(0, kListDown).y - BMLayout::toUnits(kListFoot)};
    // No row is cut.
    const Size row{size.width, size.height / std::floor(size.height / BMLayout::toUnits(kLeastRow))};
    m_pPanel
        ->add(TableView::create({.size = size, .cellSize = row, .fill = {this, &TrialRankLayer::fillRank}}),
              {.at = {edge, BMLayout::toUnits(kListFoot)}})
        ->reload(others);
}

void TrialRankLayer::addWinner(int place) {
    const float higher = place == 0 ? kFirstHigher : 0;
    const Size size{BMLayout::toUnits(kWinner.width), BMLayout::toUnits(kWinner.height + higher)};
    // The steps stand on one line by their lower edges, so the extra height of the first one goes
    // upwards.
    Node* step = m_pPanel->add(
        NineSlice::create("uiEffects/didis01.png", size),
        {.at = below(0.5f + kStep * kPlaces[place], kPodiumFoot), .z = place == 0 ? 1 : 0, .anchor = {0.5f, 0}});
    if (place < m_oRanking.tryinfo_size()) {
        const Ref<Sprite> figure = Sprite::create(getFigure(m_oRanking.tryinfo(place).rolename()));
        const float scale = BMLayout::toUnits(kWinnersFigure) / figure->getHeight();
        step->add(figure, {.at = step->at(0.5f, 1), .anchor = {0.5f, 0}, .scale = scale});
    }
    step->add(Sprite::create(getMedal(place)), {.at = step->at(0.5f, 1), .scale = 1.1f});
    // On the first step the texts move up by all of the extra height and the chest by half of it:
    // the name goes from 262 to 294 pixels, the chest from 78 to 94. The comparison works because
    // the chest has the lowest value of those passed in.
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
        if (style.box.width == 0) style.maxWidth = 0.9f * size.width;
        step->add(Label::create(text, style), {.at = up(pixels)});
    };
    // A long name takes two lines.
    write(entry.rolename(), {.font = "Title", .size = 27, .color = kOnPanel.value, .box = {0.88f * size.width, 0}},
          kWinnerNameUp);
    write(getMode(entry), {.size = 25, .color = kOnPanel.caption}, kWinnerModeUp);
    Label* caption = step->add(Label::create(TranslateUI(Text::Strength),
                                             {.size = 23, .color = kOnPanel.caption, .maxWidth = 0.4f * size.width}),
                               {.anchor = {0, 0.5f}});
    Label* strength = step->add(
        Label::create(res2str(entry.fightingcapacity()), {.font = "Title", .size = 30, .color = kOnPanel.value}),
        {.anchor = {0, 0.5f}});
    const float gap = BMLayout::toUnits(8);
    // Caption and number are centred as a pair. On a step 254 wide, a caption of 90, a gap of 8
    // and a number of 60 begin at 48. The widths are known only once both labels exist, so they
    // are placed afterwards.
    const float left = (size.width - caption->getWidth() - gap - strength->getWidth()) / 2;
    caption->setPosition({left, up(kWinnerStrengthUp).y});
    putItRight(caption, strength, gap);
}

void TrialRankLayer::addOffers() {
    const TextStyle style{
        .font = "Title", .size = 32, .color = kOnPanel.caption, .maxWidth = 0.86f * m_pPanel->getWidth()};
    const Size plate{BMLayout::toUnits(kNobodyPlate.width), BMLayout::toUnits(kNobodyPlate.height)};
    m_pPanel->add(NineSlice::create("uiEffects/didis01.png", plate), {.at = below(0.5f, kNobodyDown)});
    m_pPanel->add(Label::create(TranslateUI(Text::NobodyHasWonHere), style), {.at = below(0.5f, kNobodyDown)});
    const float top = below(0, kOffersDown).y;
    const float foot = BMLayout::toUnits(kListFoot);
    const float gap = BMLayout::toUnits(kBetweenOffers);
    // An offer gets a third of the free height less the gap, but no more than kHighestOffer. With
    // 600 units free and a gap of 8 that is 192, so the centres lie 96, 296 and 496 below the top.
    const Size size{kOfferWidth * m_pPanel->getWidth(),
                    std::min((top - foot) / kTrialChests - gap, BMLayout::toUnits(kHighestOffer))};
    for (int i = 0; i < kTrialChests; ++i) {
        const Point place{m_pPanel->getWidth() / 2,
                          top - size.height / 2 - static_cast<float>(i) * (size.height + gap)};
        addOffer(static_cast<TrialChest>(i), size, place);
    }
}

void TrialRankLayer::addOffer(TrialChest chest, Size size, Point place) {
    const ChestLook& look = lookOf(chest);
    Node* offer = m_pPanel->add(Node::create(), {.at = place, .anchor = {0.5f, 0.5f}});
    offer->setContentSize(size);
    // Only the best one lies in the light.
    uiAddAlcove(offer, chest == TrialChest::Gold);
    addChest(chest, offer, {kOfferedChestX, 0.5f});
    MenuItem* button = m_arrChests[static_cast<size_t>(chest)];
    button->setScale(kOfferedChestShare * size.height / button->getHeight());
    // Whose it will be.
    offer->add(Sprite::create(getMedal(static_cast<int>(chest))), {.at = offer->at(0.06f, 0.8f)});
    offer->add(Label::create(TranslateUI(look.name),
                             {.font = "Title", .size = 36, .color = kOnPanel.value, .maxWidth = 0.6f * size.width}),
               {.at = offer->at(kOfferedX, 0.86f), .z = 1});
    Node* awards =
        uiAddRewards(offer, getTrialAwards(m_iStair, chest), kOfferedX, 0, kOfferedGap, RewardLook::OnPedestal);
    // The smaller factor wins, so the prizes keep within 0.56 of the offer's height and 0.6 of its
    // width. They may grow here as well as shrink, unlike in addAwards.
    awards->setScale(
        std::min(kOfferedAwards * size.height / awards->getHeight(), 0.6f * size.width / awards->getWidth()));
    awards->setPositionY(0.355f * size.height);
}

// The list begins after the steps, so row 0 is entry 3 and shows the number 4.
void TrialRankLayer::fillRank(TableCell* row, int index) {
    const int place = index + kTrialChests;
    const auto& entry = m_oRanking.tryinfo(place);
    const bool isOwn = entry.rolename() == getMyRole()->getName();
    if (isOwn) uiMarkRow(row);
    const Color color = isOwn ? kOnPanel.caption : kOnPanel.value;
    uiAddPerson(row, {.picture = Sprite::create(getArms(entry.rolename())),
                      .name = entry.rolename(),
                      .facts = {{.value = getMode(entry), .sign = getSign(entry)}},
                      .left = kPersonX,
                      .right = kPersonEnd,
                      .color = color});
    row->add(Label::create(std::to_string(place + 1), {.font = "Title", .size = 32, .color = color}),
             {.at = row->at(kRankX, 0.5f)});
    row->add(
        Label::create(
            res2str(entry.fightingcapacity()),
            {.font = "Title", .size = 34, .color = color, .maxWidth = (kStrengthX - kPersonEnd) * row->getWidth()}),
        {.at = row->at(kStrengthX, 0.34f), .anchor = {1, 0.5f}});
    row->add(Label::create(TranslateUI(Text::Strength), {.size = 22, .color = kOnPanel.caption}),
             {.at = row->at(kStrengthX, 0.76f), .anchor = {1, 0.5f}});
    if (place + 1 < m_oRanking.tryinfo_size()) uiAddSpSpliter(row, 0);
}

// Each chest starts with the gold picture, and refreshChests puts in the one for its kind and
// state. The button is stored under the chest's number so that it can be found for that.
void TrialRankLayer::addChest(TrialChest chest, Node* ground, Point place) {
    const auto button = makeButton({.normal = "SecondUIIcon/box_gold.png", .pressedOpacity = 178},
                                   {this, [this, chest] { callChest(chest); }});
    m_arrChests[static_cast<size_t>(chest)] = uiAddButton(ground, button, place.x, place.y);
}

// The id of a target is the number of its chest, so the callbacks can turn it back into a
// TrialChest and refreshChests can find its button.
void TrialRankLayer::addTargets() {
    const auto claim = [stair = m_iStair](const Target& chest, const Callback<int>& answered) {
        claimTrialChest(stair, static_cast<TrialChest>(chest.id), answered);
    };
    // The choice is dropped before the flight. Otherwise refreshChests would show the contents of
    // the chest once it is no longer ready.
    const auto claimed = [this](const Target& chest) {
        m_pTargets->choose(Targets::kNone);
        showFlight(chest.rewards, {.present = lookOf(static_cast<TrialChest>(chest.id)).picture});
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

// claim takes no argument, so the choice must come first. For a chest that isn't ready, being
// chosen is what makes refreshChests show its contents.
void TrialRankLayer::callChest(TrialChest chest) {
    m_pTargets->choose(static_cast<int>(chest));
    m_pTargets->claim();
}

// Works from the states and the choice alone. It first takes away the contents, rays and light of
// an earlier call, so repeated calls don't pile them up.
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
        if (Sprite* rays = button->add(Sprite::create("moment/rays.png"),
                                       {.at = button->at(0.5f, 0.5f), .z = -1, .tag = kRaysTag})) {
            rays->setScale(kRays * button->getWidth() / rays->getWidth());
            rays->setDecoration(true);
            rays->run(forever(rotateBy(8, 360)));
        }
    }
    const Target* chosen = m_pTargets->getChosenTarget();
    // The light hangs on a step and not on the panel, so it is taken off through its own parent.
    if (m_pLight != nullptr) m_pLight->removeFromParent();
    m_pLight = nullptr;
    if (chosen != nullptr && chosen->state != TargetState::Ready) showAwards(*chosen);
}

void TrialRankLayer::showAwards(const Target& chest) {
    // All that they hold lies open there.
    if (m_oRanking.tryinfo_size() == 0) return;
    const MenuItem* button = m_arrChests[static_cast<size_t>(chest.id)];
    // Two levels above the button is its step. The step lies on the panel, so its x can place the
    // contents there too.
    Node* board = button->getParent()->getParent();
    m_pLight = board->add(Sprite::create("uiEffects/huodongselect.png"),
                          {.at = button->getPosition(), .z = -1, .scale = 1.2f});
    const Size size{BMLayout::toUnits(kAwards.width), BMLayout::toUnits(kAwards.height)};
    // The contents stay 3% of the width away from either edge. On a panel of 800 units, with
    // contents 270 wide, their centre keeps between 159 and 641, so below the outer steps, at
    // 141.6 and 658.4, they move inwards.
    const float right = 0.97f * m_pPanel->getWidth() - size.width / 2;
    const float left = 0.03f * m_pPanel->getWidth() + size.width / 2;
    m_pAwards = addAwards(static_cast<TrialChest>(chest.id), size,
                          {std::clamp(board->getPosition().x, left, right), below(0, kPodiumFoot).y - size.height / 2});
}

Node* TrialRankLayer::addAwards(TrialChest chest, Size units, Point place) {
    const ChestLook& look = lookOf(chest);
    Node* board = m_pPanel->add(NineSlice::create("uiEffects/didis01.png", units), {.at = place, .z = 1});
    const TextStyle style{.font = "Title", .size = 30, .color = look.color, .maxWidth = 0.9f * units.width};
    board->add(Label::create(TranslateUI(look.name), style),
               {.at = {units.width / 2, units.height - BMLayout::toUnits(25)}});
    Node* awards = uiAddRewards(board, getTrialAwards(m_iStair, chest), 0.5f, 0, kAwardGap);
    awards->setScale(std::min(1.0f, 0.94f * units.width / awards->getWidth()));
    // Adding half of the scaled height rests the foot of the prizes 20 pixels above the board's
    // foot. The scale must therefore be set before this.
    awards->setPositionY(BMLayout::toUnits(20) + awards->getScaleY() * awards->getHeight() / 2);
    return board;
}

// The choice is dropped only if there is one, which spares other touches a needless change. The
// touch then goes on to the layer as usual.
bool TrialRankLayer::touchBegan(const Touch& touch) {
    if (m_pTargets->getChosen() != Targets::kNone) m_pTargets->choose(Targets::kNone);
    return Layer::touchBegan(touch);
}
