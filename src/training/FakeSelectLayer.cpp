/*
 * Lists the troops that a lesson offers and lets the player send the right one. init finds the
 * muster for the node's kind and stage, turns its entries into m_vecTroops and has the list draw
 * them through fillRow. A wanted troop on top is confirmed with a button or a tap, any other with
 * a tap on its row. callTroop judges each choice: a wrong one brings a hint, the wanted one ends
 * the page, and a better one also skips steps of the lesson.
 */
#include "training/FakeSelectLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/BattleValue.h"
#include "net/Notices.h"
#include "training/WarHints.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/TroopRow.h"

namespace {

struct Listed {
    Text name;
    int soldier;
    int count;
    Text place;
};
/// Who can go at a step of a lesson, and who should.
struct Muster {
    WgType type;
    WgStage stage;
    std::vector<Listed> troops;
    // An index into troops, as is better. It has to name an existing row, or no tap would be
    // accepted.
    int wanted;
    /// Who is the better choice already now, and how many steps the lesson spares him.
    int better = -1;
    int spared = 0;
};

// At stage 2 of robbing, for example, row 2 with a single spy is wanted. Row 1 with 200 spies is
// the better choice and spares four steps. The other musters have no better row, and their default
// of -1 matches no index.
const std::vector<Muster> kMusters{
    {WgType::Defence,
     4,
     {{Text::CityGuard, kSpearmen, 20, Text::InLearnersCity}, {Text::VillageGuard, kArchers, 20, Text::InVillage}},
     0},
    {WgType::Rob,
     2,
     {{Text::Raiders, kRiders, 20, Text::LearnersCity},
      {Text::ScoutTroop, kSpies, 200, Text::InVillage},
      {Text::LoneScout, kSpies, 1, Text::InVillage}},
     2,
     1,
     4},
    {WgType::Rob,
     9,
     {{Text::Raiders, kRiders, 20, Text::LearnersCity}, {Text::ScoutTroop, kSpies, 200, Text::InVillage}},
     0},
    {WgType::Occupation,
     1,
     {{Text::Vanguard, kAxemen, 18, Text::InVillage},
      {Text::MainForce, kRiders, 20, Text::InVillage},
      {Text::CityGuardAtHome, kSpearmen, 20, Text::InLearnersCity}},
     0},
    {WgType::Occupation,
     5,
     {{Text::Vanguard, kAxemen, 15, Text::InVillage},
      {Text::MainForce, kRiders, 20, Text::InVillage},
      {Text::CityGuardAtHome, kSpearmen, 20, Text::InLearnersCity}},
     1},
    {WgType::Occupation,
     9,
     {{Text::Vanguard, kAxemen, 15, Text::InVillage},
      {Text::MainForce, kRiders, 17, Text::InLakeview},
      {Text::CityGuardAtHome, kSpearmen, 20, Text::InLearnersCity}},
     2},
    {WgType::Garrison, 1, {{Text::CityGuardInNeed, kSpearmen, 20, Text::InLearnersCity}}, 0},
    {WgType::Garrison, 5, {{Text::CityGuardInNeed, kSpearmen, 20, Text::InVillage}}, 0},
};

constexpr float kGoScale = 1.2f;
/// Of the board, for the button below the list.
constexpr float kGoRoom = 0.105f;

/// What so many of a kind are worth without anybody to lead them.
BattleValue calcWorth(int soldierType, int count) {
    const Soldier* kind = rowsOf<Soldier>().find(soldierType);
    // A kind without a row in the table is worth nothing, and the list still shows its troop.
    if (kind == nullptr) return {};
    // Only the best of the four defences counts. Twenty soldiers with an attack of 5 and defences
    // of 3, 4, 2 and 1 are worth 100 and 80.
    const int defence = std::max(
        {kind->getDefendInfantry(), kind->getDefendArchers(), kind->getDefendCavalry(), kind->getDefendMage()});
    return {count * kind->getAttackDamage(), count * defence};
}

std::string getCell(Text place) {
    // Every place but the village and the lake city falls to the player's own city, so a new place
    // needs its own case here.
    const Point cell = place == Text::InVillage ? kVillage : place == Text::InLakeview ? kLakeCity : kOwnCity;
    return formatStr("(%d,%d)", static_cast<int>(cell.x), static_cast<int>(cell.y));
}

/// What lies at the end of the way.
std::string getScene(const tNodeData& goal) {
    if (!goal.bIsCity) return "houses";
    // The player's own city is drawn with his house, others by the colour of their side.
    return goal.eSide == FlagType::Blue ? formatStr("city_%d", static_cast<int>(getMyHouse()))
                                        : getSceneBefore("siege", goal.eSide);
}

}  // namespace

bool FakeSelectLayer::init(const tNodeData& node, const Callback<>& done) {
    // Looked up before the layer is set up, so a node without a muster makes init fail with
    // nothing built.
    const auto muster = std::ranges::find_if(
        kMusters, [&node](const Muster& one) { return one.type == node.eWgType && one.stage == node.eWgStage; });
    if (muster == kMusters.end() || !Layer::init()) return false;
    m_oDone = done;
    m_iWanted = muster->wanted;
    m_iBetter = muster->better;
    m_iSpared = muster->spared;
    // Blue is the player, as on the land.
    constexpr int house = 120'000;
    for (const Listed& troop : muster->troops) {
        // The same offset is added to each kind, and the sum is what fillRow later hands to the
        // row and to calcWorth.
        m_vecTroops.push_back({TranslateUI(troop.name), house + troop.soldier, troop.count, TranslateUI(troop.place),
                               getCell(troop.place), TranslateUI(Text::InGarrison)});
    }
    // The back button gives a hint instead of closing, so the player doesn't fall out of the
    // lesson here.
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::LessonChooseTroop), .back = {this, showWarHint}});
    m_pList = RowList::addTo(page.board, {.hasBar = false,
                                          .fill = {this, &FakeSelectLayer::fillRow},
                                          .touched = {this, &FakeSelectLayer::callTroop},
                                          .picture = kTroopRow,
                                          .below = m_iWanted == 0 ? kGoRoom : 0,
                                          .nothing = {.vista = getScene(node)}});
    m_pList->describe(node.strName, getWarTitle(node.eWgType));
    // Comes after m_vecTroops is filled, since fillRow reads a troop for each index below this
    // count.
    m_pList->reload(static_cast<int>(m_vecTroops.size()));
    // It means the troop on top. Each of the others goes with a tap on it.
    if (m_iWanted != 0) return true;
    MenuItem* confirm = uiAddButton(page.board, TranslateUI(Text::LessonConfirmTroop), 0.5f, 0.06f,
                                    {this, [this] { callTroop(0); }}, ButtonSize::LLL, ButtonRank::Main);
    confirm->setScale(kGoScale);
    nameThing(*confirm, Thing::Lesson);
    return true;
}

void FakeSelectLayer::fillRow(TableCell* row, int index) {
    const tTroop& troop = m_vecTroops[static_cast<size_t>(index)];
    // The one on top is ticked, unless another one is to be chosen.
    uiAddTroop(row, troop.strName, {{troop.iSoldierType, troop.iQuantity}}, index == 0 && m_iWanted == 0);
    uiAddFact(row, troop.strLocation, troop.strCell);
    uiAddStatus(row, TroopStatus::StandingInside, troop.strStatus);
    uiAddWorth(row, troop.iQuantity, calcWorth(troop.iSoldierType, troop.iQuantity));
    // A wanted troop on top gets no mark, because there the button carries it.
    nameThing(*row, index == m_iWanted && index > 0 ? Thing::Lesson : Thing::None);
}

void FakeSelectLayer::callTroop(int index) {
    // Where no better troop exists m_iBetter is -1, which no row has, so only the wanted one
    // passes.
    if (index != m_iWanted && index != m_iBetter) return showWarHint();
    const bool isBetter = index == m_iBetter;
    // The skipped steps are posted before m_oDone, which adds the step of this page itself. With
    // four spared and FakeInfoLayer::finish as the callback the lesson moves on by five. For the
    // wanted troop the loop doesn't run.
    for (int i = 0; isBetter && i < m_iSpared; ++i) post("event_move_forward");
    // This may close the page, so what follows uses the local isBetter and no member.
    m_oDone();
    // It is read on the land, where this page has closed.
    if (isBetter) showToast(TranslateUI(Text::BetterThought));
}
