/*
 * Lets the player choose how many soldiers of one type join a troop. Each change of the picker
 * goes to callSlide(), which draws the men on the stage anew and multiplies the worth of one
 * soldier by their number. init() calls it once by hand after everything is built, so that the
 * first number is shown as well. The confirmed number goes back through the callback in the
 * options, and the screen closes.
 */
#include "troops/TeamEditLayer.h"

#include <algorithm>
#include <cmath>

#include "base/ToInt.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/BattleValue.h"
#include "model/battle/SoldierCard.h"
#include "uikit/Screens.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"

namespace {

// Of the panel.
constexpr float kStageWidth = 0.958f;
// From here on heights of the panel, from the number picker down to the button.
constexpr float kNumber = 0.335f;
constexpr float kDivider = 0.222f;
constexpr float kCaptions = 0.19f;
constexpr float kWorth = 0.147f;
constexpr float kButton = 0.075f;
// Of the stage.
constexpr float kPlateHeight = 0.24f;
// Of the stage's height, for a man in front; those behind are smaller.
constexpr float kMan = 0.6f;
constexpr float kBetweenMen = 0.128f;
constexpr float kRankUp = 0.14f;
/// In ranks.
constexpr float kStepBack = 0.45f;

constexpr int kInRank = 7;
// Two ranks, so 14 men stand for all that the player has.
constexpr int kMostMen = 2 * kInRank;

}  // namespace

bool TeamEditLayer::init(const TeamEditOptions& options) {
    // A type without a row makes init() fail before anything is built.
    const Soldier* soldier = rowsOf<Soldier>().find(options.soldierType);
    if (!Layer::init() || soldier == nullptr) return false;
    // Stored before the first callSlide(), because showRanks() reads the type and the largest
    // number from it.
    m_oOptions = options;
    Node* panel =
        uiAddWindow(
            this, {.title = TranslateUI(Text::ChooseSoldiers), .emblem = "emblem/people.png", .size = WindowSize::Tall})
            .panel;
    addStage(panel, *soldier);
    m_pCount = CountPicker::addTo(panel, {.caption = TranslateUI(Text::NumberBefore),
                                          .height = kNumber,
                                          .most = options.most,
                                          .count = options.count,
                                          .isStrict = true,
                                          .changed = {this, &TeamEditLayer::callSlide}});
    m_pConfirm = uiAddButton(panel, TranslateUI(Text::Confirm), 0.5f, kButton, {this, &TeamEditLayer::callConfirm},
                             ButtonSize::LL, ButtonRank::Main);
    addWorth(panel, *soldier);
    // Needs the button, the stage and the sums, so it has to follow all of them.
    callSlide(m_pCount->getCount());
    return true;
}

void TeamEditLayer::addStage(Node* panel, const Soldier& soldier) {
    Sprite* stage = panel->add(Sprite::create("raise/drill.png"), {.at = getTitleFoot(*panel), .anchor = {0.5f, 1}});
    stage->setScale(kStageWidth * panel->getWidth() / stage->getWidth());
    // A node of its own over the picture's box: the plate and the men are placed by the picture's
    // size on the panel without taking on its scale.
    m_pStage = panel->add(Node::create(), {.at = stage->getBoundingBox().origin()});
    m_pStage->setContentSize(stage->getBoundingBox().size());
    // The plate takes the upper 0.24 of the stage, so its middle lies at 0.88.
    const Size size{m_pStage->getWidth(), kPlateHeight * m_pStage->getHeight()};
    Node* plate = m_pStage->add(NineSlice::create("uiEffects/didis01.png", size),
                                {.at = m_pStage->at(0.5f, 1 - kPlateHeight / 2)});
    plate->add(Label::create(soldier.getName(),
                             {.font = "Title", .size = 36, .color = kOnPanel.value, .maxWidth = 0.34f * size.width}),
               {.at = plate->at(0.03f, 0.5f), .anchor = {0, 0.5f}});
    plate->add(
        Label::create(soldier.getDesc(),
                      {.size = 23, .color = kOnPanel.caption, .box = {0.57f * size.width, 0}, .align = Align::Left}),
        {.at = plate->at(0.4f, 0.5f), .anchor = {0, 0.5f}});
}

void TeamEditLayer::showRanks(int64_t count) {
    // The men are built anew for each number, as their places depend on how many stand in a rank.
    m_pStage->remove(m_pRanks);
    m_pRanks = m_pStage->add(Node::create());
    // All that he has fill the stage.
    const float share = static_cast<float>(count) / static_cast<float>(std::max(m_oOptions.most, 1));
    // The root lets small numbers show up: of 100 soldiers, 1 gives 2 men, 25 give 7 and all give
    // 14. Zero leaves the stage empty.
    const int men = toInt(std::ceil(kMostMen * std::sqrt(share)));
    for (int i = 0; i < men; ++i) {
        const int rank = i / kInRank;
        // From the middle to both sides, and every other one a step behind.
        const int column = i % kInRank;
        // Whether this rank has an even number of men: of 9 men, the first has 7 and the second 2.
        // An even one is moved by half a place to stay centred.
        const bool isEven = std::min(men - rank * kInRank, kInRank) % 2 == 0;
        // Columns 0, 1, 2, 3, 4 stand at 0, -1, 1, -2, 2. The second rank is moved aside by 0.4,
        // so that its men aren't hidden right behind those in front.
        const float aside = static_cast<float>((column + 1) / 2 * (column % 2 == 0 ? 1 : -1)) +
                            0.4f * static_cast<float>(rank) + (isEven ? 0.5f : 0);
        // Columns 1, 2, 5 and 6 step back by 0.45. The same value lifts a man, puts him behind the
        // others and makes him smaller.
        const float back = static_cast<float>(rank) + ((column + 1) / 2 % 2 == 1 ? kStepBack : 0);
        Sprite* man =
            m_pRanks->add(Sprite::create(TroopScene::getSoldierPicture(m_oOptions.soldierType + kNeighbour * i)),
                          {.at = m_pStage->at(0.5f + kBetweenMen * aside, 0.03f + kRankUp * back),
                           .z = -toInt(10 * back),
                           .anchor = {0.5f, 0}});
        if (man == nullptr) return;
        // A man one full rank back is 0.86 as tall as one in front, so 0.516 of the stage's
        // height.
        man->setScale((1 - 0.14f * back) * kMan * m_pStage->getHeight() / man->getHeight());
    }
}

void TeamEditLayer::addWorth(Node* panel, const Soldier& soldier) {
    const AddInfo more = getAddInfo({.soldierType = soldier.getType(), .type = SoldierItemType::MiliCamp});
    // One figure stands for four: the best defence against any of the kinds, after the additions.
    // Sums of 12, 15, 8 and 9 show 15.
    const int defence =
        std::max({soldier.getDefendInfantry() + more.defendInfantry, soldier.getDefendCavalry() + more.defendCavalry,
                  soldier.getDefendArchers() + more.defendArchers, soldier.getDefendMage() + more.defendMage});
    const struct {
        const char* sign;
        Text caption;
        int ofOne;
    } values[] = {{"emblem/swords.png", Text::TroopAttack, soldier.getAttackDamage() + more.attack},
                  {"emblem/shield.png", Text::TroopDefence, defence},
                  {"emblem/bag.png", Text::TroopCarry, soldier.getCarry()}};
    uiAddSpSpliter(panel, kDivider);
    // The three columns stand at 0.2, 0.48 and 0.76 of the panel's width.
    float x = 0.2f;
    for (const auto& value : values) {
        Label* caption = uiAddCaption(panel, TranslateUI(value.caption), x, kCaptions);
        caption->setMaxWidth(0.18f * panel->getWidth());
        uiAddSign(*caption, value.sign);
        Label* sum = uiAddPlainText(panel, "", x, kWorth);
        sum->setFont("Title", 30);
        sum->setMaxWidth(0.2f * panel->getWidth());
        // The value of one soldier is kept beside its label, and callSlide() writes the text.
        m_vecWorth.push_back({sum, value.ofOne});
        x += 0.28f;
    }
}

void TeamEditLayer::callSlide(int64_t count) {
    // Nobody can confirm a team of none.
    setUsable(m_pConfirm, count > 0);
    showRanks(count);
    // The number has 64 bits, and so has the product: 50 soldiers with 12 each show 600.
    for (const auto& [sum, ofOne] : m_vecWorth) sum->setText(std::to_string(count * ofOne));
}

void TeamEditLayer::callConfirm() {
    // Handed over before the screen closes, because the callback belongs to this layer's options.
    m_oOptions.chosen(toInt(m_pCount->getCount()));
    closeScreen(this);
}
