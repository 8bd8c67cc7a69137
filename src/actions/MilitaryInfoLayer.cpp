/*
 * Asks what a troop shall do at a place and how, and keeps the answers in m_oPlan. A new action
 * runs through askForMode, which sets up the second question and then redraws the odds and the
 * explanation from the plan. The same path is taken by refresh, at the start and whenever troops,
 * buildings or the alliance change, after it has closed the answers that getObstacle rules out.
 * The main button sends scouts directly; for other actions it passes up to two questions and then
 * opens the choice of a troop with the finished plan.
 */
#include "actions/MilitaryInfoLayer.h"

#include "actions/MarchGoal.h"
#include "actions/Scouts.h"
#include "actions/SelectTroopLayer.h"
#include "base/Format.h"
#include "base/NodeType.h"
#include "base/NumberText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/troops/Recruits.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Scouted.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/OrderForm.h"
#include "uikit/maps/Sending.h"
#include "uikit/maps/Sides.h"
#include "uikit/outcomes/Booty.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Lords below this level are asked whether they mean it.
constexpr int kForceLevel = 36;
constexpr float kForecastLetters = 30;

// The form knows its answers by plain numbers; the callbacks in init turn them back into an
// ActionType.
constexpr int code(ActionType type) {
    return static_cast<int>(type);
}

// The order matters: getAnswers cuts this list after the second entry for the boss, so scouting
// and attacking must stay in front.
constexpr OrderForm::Answer kTypes[] = {
    {code(ActionType::Scout), Text::Scout, "emblem/eye.png"},
    {code(ActionType::Attack), Text::Attack, "emblem/swords.png"},
    {code(ActionType::Rob), Text::Rob, "emblem/bag.png"},
    {code(ActionType::Occupy), Text::Occupy, "emblem/banner.png"},
    {code(ActionType::Garrison), Text::Garrison, "emblem/shield.png"},
};

/// The boss is only scouted and attacked.
std::span<const OrderForm::Answer> getAnswers(const getMapInfo_NodeInfo& node) {
    return std::span(kTypes).first(NodeType{node.nodetype()} == NodeType::WorldBoss ? 2 : std::size(kTypes));
}

/// Who would be attacked there, if he is of the player's alliance.
std::string findFriend(const getMapInfo_NodeInfo& node) {
    // Where somebody holds the place, his side and his name count, not those of the owner. An
    // empty result means that no friend would be hurt, and callNextStep then skips its question.
    const bool isHeld = !node.occupyname().empty();
    const FlagType side = isHeld ? getHoldersSide(node) : getOwnersSide(node);
    if (side != FlagType::Green) return {};
    return isHeld ? node.occupyname() : node.rolename();
}

/// Looks like the button that it is. Whoever has no scouts reads where they come from.
Ref<Node> createScoutsOffer() {
    constexpr float kRoom = 0.86f;
    Ref<Sprite> button = Sprite::create("SecondUIBtn/blue_widen.png");
    if (button == nullptr) return nullptr;
    // The same test names the main button in explain, so both offer the same thing.
    const Text offer = nameScouting() == Text::SendScouts ? Text::SendScoutsFirst : Text::TrainScoutsFirst;
    button->add(
        Label::create(TranslateUI(offer), {.font = "Title", .size = 28, .maxWidth = kRoom * button->getWidth()}),
        {.at = button->at(0.5f, 0.5f)});
    return button;
}

}  // namespace

bool MilitaryInfoLayer::init(const getMapInfo_NodeInfo& node) {
    static constexpr OrderForm::Answer kModes[] = {{0, Text::SpareHomes, "emblem/handshake.png"},
                                                   {1, Text::BurnHomes, "emblem/flame.png"}};

    if (!Layer::init()) return false;
    m_oPlan.node = node;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::Military), .help = Text::HelpOnOrders}).board;
    // The callbacks below keep this plain pointer. The form is a child of the layer, and they are
    // registered in the layer's name.
    auto* form = add(OrderForm::create());
    form->showTarget(createNodePicture(node), TranslateUI(Text::OrderTarget), getGoalText(node));
    form->ask(OrderForm::kWhat, {.caption = TranslateUI(Text::OrderAction),
                                 .answers = getAnswers(node),
                                 .chosen = {this, [this, form](int type) {
                                                m_oPlan.action = ActionType{type};
                                                askForMode(*form);
                                            }}});
    // The mode is just stored. Nothing is redrawn for it, and askBeforeForce reads it when the
    // player goes on.
    form->ask(OrderForm::kHow, {.caption = TranslateUI(Text::OrderMode),
                                .answers = kModes,
                                .chosen = {this, [this](int mode) { m_oPlan.mode = ActionMode{mode}; }}});
    // Must exist before the first refresh, because explain writes its caption and its state.
    m_pNext = uiAddButton(board, TranslateUI(Text::NextStep), 0.5f, 0.05f, {this, &MilitaryInfoLayer::callNextStep},
                          ButtonSize::LLL, ButtonRank::Main);
    // Set before refresh, which marks this action on the form and judges the place by it.
    m_oPlan.action = getUsualAction(node);
    refresh(*form);
    // He may have gone away to get what he lacked.
    for (const Notice notice : {Notice("event_refresh_troops"), Notice("event_refresh_military_build_layer"),
                                Notice("event_alliance_changed")})
        observe(this, notice, [this, form] { refresh(*form); });
    // What scouts lack can be a time that runs down, such as the rest of their training, so the
    // text is renewed every second. With another action chosen, or nothing missing, the tick does
    // nothing.
    const auto countDown = [this, form](float /*seconds*/) {
        if (m_oPlan.action == ActionType::Scout && !missScouts().what.empty()) explain(*form);
    };
    schedule({this, "count down", countDown}, {.every = 1});
    return true;
}

void MilitaryInfoLayer::refresh(OrderForm& form) {
    // An empty text means that nothing stands against the answer. The chosen action stays chosen
    // even if it has just been closed; explain then tells the reason.
    for (const OrderForm::Answer& answer : getAnswers(m_oPlan.node))
        form.close(OrderForm::kWhat, answer.code, getObstacle(ActionType{answer.code}).what);
    form.choose(OrderForm::kWhat, code(m_oPlan.action));
    askForMode(form);
}

void MilitaryInfoLayer::askForMode(OrderForm& form) {
    const bool isScouting = m_oPlan.action == ActionType::Scout;
    form.showComing(isScouting ? "scout" : "approach");
    const NodeType type{m_oPlan.node.nodetype()};
    const bool isCamp = type == NodeType::RebelCamp;
    const bool isOre = type == NodeType::Diamond;
    // No people live there whom anybody could spare.
    if ((isOre || type == NodeType::WorldBoss) && !isScouting) {
        form.setNeeded(OrderForm::kHow, false, isOre ? "wilds" : "mammoth",
                       TranslateUI(isOre ? Text::AboutOres : Text::AboutBossRewards));
        showOdds(form);
        return explain(form);
    }
    // The picture follows the owner's side, not the holder's; a rebel camp has one of its own. The
    // text speaks of scouts because among the actions that get here they alone switch the question
    // off.
    form.setNeeded(OrderForm::kHow, !isScouting,
                   isCamp ? "rebels" : getSceneBefore("lookout", getOwnersSide(m_oPlan.node)),
                   TranslateUI(Text::ScoutsNeedNoMode));
    showOdds(form);
    explain(form);
}

// The first thing that applies is told, in this order: an obstacle, the rebels, the boss's army,
// and for a robbery the booty. Other actions leave without a text from here.
void MilitaryInfoLayer::explain(OrderForm& form) {
    const Missing missing = getObstacle(m_oPlan.action);
    setCaption(m_pNext, TranslateUI(m_oPlan.action == ActionType::Scout ? nameScouting() : Text::NextStep));
    setMissing(m_pNext, missing, kOnPanel);
    // The longer reason is preferred. Scouts who are away bring just their return in "what", so
    // that is shown instead.
    if (!missing.what.empty())
        return form.explain(OrderForm::kWhat, missing.why.empty() ? missing.what : missing.why, kOnPanel.bad);
    // There is no city that could fall into chaos.
    if (m_oPlan.action == ActionType::Attack && NodeType{m_oPlan.node.nodetype()} == NodeType::RebelCamp)
        return form.explain(OrderForm::kWhat, TranslateUI(Text::AboutRebels));
    const bool isBeast = NodeType{m_oPlan.node.nodetype()} == NodeType::WorldBoss;
    // The army may be unknown, and then the number of guards is left out.
    if (const auto army = findGuards(m_oPlan.node); isBeast && army && m_oPlan.action == ActionType::Attack)
        return form.explain(OrderForm::kWhat, formatStr(TranslateUI(Text::AboutBossArmy), countGuards(*army)));
    const Ref<Troop> troop = getStrongestTroop();
    if (m_oPlan.action != ActionType::Rob || troop == nullptr) return;
    const Ref<Email> seen = findScoutReport(m_oPlan.node.nodeid());
    // Without a scout report the booty stays empty, and the text falls back on how much the
    // strongest troop can carry.
    const std::string booty =
        seen != nullptr ? foreseeBooty(*troop, seen->getArgs().scoutend()).describe() : std::string();
    if (!booty.empty()) return form.explain(OrderForm::kWhat, booty);
    const std::string carry = res2str(TroopHelper::getCarry(*withRecruits(*troop)));
    form.explain(OrderForm::kWhat, formatStr(TranslateUI(Text::TroopCarriesUpTo), carry));
}

// The cases run from least to most knowledge: nobody to scout with, scouts that could go, no fight
// to judge, a village that must be reached first, a troop that can't march, and at last a real
// forecast. Each one replaces what the form showed before, and nullptr clears it.
void MilitaryInfoLayer::showOdds(OrderForm& form) {
    const std::optional<Opponent> foe = findOpponent(m_oPlan);
    // Chosen for this very plan, so it can be another troop than the strongest one, on which
    // explain bases the booty.
    const Ref<Troop> troop = SelectTroopLayer::findBest(m_oPlan);
    if (needsScouts(m_oPlan) && !canScout()) return form.showOdds(createRiskPlate(kForecastLetters));
    if (needsScouts(m_oPlan)) {
        return form.showOdds(createScoutsOffer(), {this, [this] { callScouts(this, m_oPlan.node); }});
    }
    // Nobody wins where he can't go.
    const bool isClosed = !getObstacle(m_oPlan.action).what.empty();
    if (!foe || troop == nullptr || isClosed) return form.showOdds(nullptr);
    // Asked before findObstacle, so that the player reads about the way through a village and can
    // tap it to go on.
    if (planWayToVillage(*troop, m_oPlan)) {
        const std::string words = formatStr(TranslateUI(Text::FirstToVillage), troop->getName());
        return form.showOdds(NamePlate::create(words, {.size = kForecastLetters}),
                             {this, &MilitaryInfoLayer::callNextStep});
    }
    if (findObstacle(*troop, m_oPlan) != Text::None) return form.showOdds(nullptr);
    const OddsBar::Verdict verdict = OddsBar::judge(*troop, *foe, getTakenAlong());
    // Foreseen with the same props as the verdict, so that the losses fit the word in front of
    // them. If there is nothing to tell, the full stop is left out too.
    const std::string homecoming =
        describeMen(OddsBar::getCasualties(*troop, foe->foresee(*troop, getTakenAlong()), foe->getWinnersWord()));
    const std::string words = TranslateUI(verdict.word) + (homecoming.empty() ? "" : ". " + homecoming);
    const Ref<NamePlate> plate = NamePlate::create(words, {.size = kForecastLetters});
    verdict.mark(*plate);
    form.showOdds(plate);
}

void MilitaryInfoLayer::callNextStep() {
    if (m_oPlan.action == ActionType::Scout) return callScouts(this, m_oPlan.node);
    const std::string friendThere = findFriend(m_oPlan.node);
    // Whoever attacks a friend by force can meet both questions: saying yes here leads to
    // askBeforeForce, not straight to the troops.
    if (!isAttack(m_oPlan) || friendThere.empty()) return askBeforeForce();
    BMMessageBox::show({.emblem = "emblem/swords.png",
                        .text = formatStr(TranslateUI(Text::AskBeforeHurtingFriend), friendThere),
                        .color = kOnBoard.bad,
                        .button = TranslateUI(Text::Attack),
                        .rank = ButtonRank::Grave,
                        .ok = {this, &MilitaryInfoLayer::askBeforeForce}});
}

void MilitaryInfoLayer::askBeforeForce() {
    const bool hurts = m_oPlan.action != ActionType::Scout && m_oPlan.mode == ActionMode::Force;
    // A lord of level 35 is asked before he uses force, one of level 36 is not.
    if (!hurts || getMyRole()->getLevel() >= kForceLevel) return addSelectTroopLyr();
    BMMessageBox::show(
        {.text = TranslateUI(Text::AskBeforeForce), .ok = {this, &MilitaryInfoLayer::addSelectTroopLyr}});
}

// An empty "what" means that the action is open. The same answer closes choices in refresh, blocks
// the button in explain and hides the forecast in showOdds, so a new rule for a place belongs
// here.
Missing MilitaryInfoLayer::getObstacle(ActionType action) const {
    const bool robs = action == ActionType::Rob;
    const auto isClosed = [](Text why) { return Missing{TranslateUI(Text::NotHere), TranslateUI(why)}; };
    switch (NodeType{m_oPlan.node.nodetype()}) {
        case NodeType::Village:
            if (robs) return isClosed(Text::CantRobVillage);
            break;
        case NodeType::Diamond:
            // The level comes before the ban on robbing, so a lord who is too weak reads about his
            // level whatever he picks.
            if (const Missing level = missLevelFor(m_oPlan.node); !level.what.empty()) return level;
            if (robs) return isClosed(Text::CantRobOre);
            break;
        case NodeType::SmallWonder:
        case NodeType::MiddleWonder:
            if (robs || action == ActionType::Attack) return isClosed(Text::WonderOnlyOccupied);
            // Leaves the switch for the check of the scouts at the end; a wonder can be scouted
            // without an alliance or a village near it.
            if (action == ActionType::Scout) break;
            // The alliance is asked for occupying alone. A garrison goes on to the village, as
            // does an occupation by a lord who has an alliance.
            if (action == ActionType::Occupy && getMyRole()->getAllianceId() == 0)
                return missAlliance(Text::WonderNeedsAlliance);
            return missVillageBy(m_oPlan.node.nodeid());
        case NodeType::RebelCamp:
            if (robs) return isClosed(Text::CantRobRebelCamp);
            break;
        default:
            break;
    }
    // Scouts are looked at last, after the rules of the place. For other actions the lack of a
    // troop is no obstacle at this step.
    return action == ActionType::Scout ? missScouts() : Missing{};
}

void MilitaryInfoLayer::addSelectTroopLyr() {
    openScreen(SelectTroopLayer::create(m_oPlan), {.in = this, .covers = true});
}
