#include "actions/MilitaryInfoLayer.h"

#include "actions/GoalText.h"
#include "actions/SelectTroopLayer.h"
#include "base/NodeType.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/troops/TroopHelper.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/Choice.h"
#include "uikit/widgets/RadioMenu.h"

/// One of several things to choose, and where it stands.
struct MilitaryInfoLayer::Answer {
    int code;
    Text name;
    float x;
    float y;
};

namespace {

constexpr float kLeft = 0.1f;
constexpr float kFirst = 0.26f;
constexpr float kSecond = 0.7f;
constexpr Size kAnswer{0.32f, 0.07f};

/// Lords below this level are asked whether they mean it.
constexpr int kForceLevel = 36;
constexpr int kOreLevel = 40;

constexpr int code(ActionType type) {
    return static_cast<int>(type);
}

bool hasSpies() {
    return std::ranges::any_of(getMyCity()->getTroopArray(), [](const Ref<Troop>& troop) {
        return troop->getType() == TroopType::Formed && TroopHelper::isTroopAllSpy(*troop);
    });
}

}  // namespace

bool MilitaryInfoLayer::init(const getMapInfo_NodeInfo& node) {
    static constexpr Answer kTypes[] = {{code(ActionType::Scout), Text::Scout, kFirst, 0.75f},
                                        {code(ActionType::Garrison), Text::Garrison, kSecond, 0.75f},
                                        {code(ActionType::Attack), Text::Attack, kFirst, 0.65f},
                                        {code(ActionType::Rob), Text::Rob, kSecond, 0.65f},
                                        {code(ActionType::Occupy), Text::Occupy, kFirst, 0.55f}};
    static constexpr Answer kBossTypes[] = {{code(ActionType::Scout), Text::Scout, kFirst, 0.75f},
                                            {code(ActionType::Attack), Text::Attack, kSecond, 0.75f}};
    static constexpr Answer kModes[] = {{0, Text::Diplomacy, kFirst, 0.29f}, {1, Text::Force, kSecond, 0.29f}};

    if (!Layer::init()) return false;
    m_oPlan.node = node;
    uiAddPage(this, {.title = TranslateUI(Text::Military), .help = Text::HelpOnOrders, .board = Board::None});
    uiAddValue(this, TranslateUI(Text::OrderTarget), getGoalText(node), kLeft, 0.8655f, kOnBoard);
    uiAddLbl(this, TranslateUI(Text::OrderAction), kLeft, 0.81875f, kOnBoard.caption);
    uiAddLbl(this, TranslateUI(Text::OrderMode), kLeft, 0.354f, kOnBoard.caption);
    m_pTypeHint = addHint(0.469f);
    m_pModeHint = addHint(0.208f);
    const bool isBoss = NodeType{node.nodetype()} == NodeType::WorldBoss;
    addAnswers(isBoss ? std::span<const Answer>(kBossTypes) : kTypes, &MilitaryInfoLayer::chooseType);
    addAnswers(kModes, &MilitaryInfoLayer::chooseMode);
    for (const float height : {0.402f, 0.143f}) {
        add(Sprite::create("SecondUIBG/fengexianhuang02.png"), {.at = at(0.5f, height)});
    }
    uiAddButton(this, TranslateUI(Text::Confirm), 0.5f, 0.073f, {this, &MilitaryInfoLayer::callSetOut}, ButtonSize::L);
    return true;
}

Label* MilitaryInfoLayer::addHint(float height) {
    const TextStyle style{.font = "Arial", .size = 24, .color = kOnBoard.caption, .box = {0.9f * getWidth(), 0}};
    return add(Label::create({}, style), {.at = at(0.5f, height)});
}

void MilitaryInfoLayer::addAnswers(std::span<const Answer> answers, void (MilitaryInfoLayer::*choose)(int code)) {
    auto* menu = add(RadioMenu::create());
    const Size size{kAnswer.width * getWidth(), kAnswer.height * getHeight()};
    for (const Answer& answer : answers) {
        menu->add(makeChoice(TranslateUI(answer.name), size,
                             {this, [=, this, code = answer.code] { (this->*choose)(code); }}),
                  {.at = at(answer.x, answer.y), .tag = answer.code});
    }
    menu->setSelectedRadioItem(menu->child<MenuItem>(answers.front().code));
    (this->*choose)(answers.front().code);
}

void MilitaryInfoLayer::chooseType(int type) {
    m_oPlan.action = ActionType{type};
    m_pTypeHint->setText(TranslateUI(Text::AboutScouting + type));
}

void MilitaryInfoLayer::chooseMode(int mode) {
    m_oPlan.mode = ActionMode{mode};
    m_pModeHint->setText(TranslateUI(Text::AboutDiplomacy + mode));
}

void MilitaryInfoLayer::callSetOut() {
    if (const Text refusal = getRefusal(); refusal != Text::None) return showWarning(TranslateUI(refusal));
    if (m_oPlan.mode == ActionMode::Diplomacy || getMyRole()->getLevel() >= kForceLevel) return addSelectTroopLyr();
    BMMessageBox::show(
        {.text = TranslateUI(Text::AskBeforeForce), .ok = {this, &MilitaryInfoLayer::addSelectTroopLyr}});
}

Text MilitaryInfoLayer::getRefusal() const {
    const ActionType action = m_oPlan.action;
    const bool robs = action == ActionType::Rob;
    switch (NodeType{m_oPlan.node.nodetype()}) {
        case NodeType::Village:
            if (robs) return Text::CantRobVillage;
            break;
        case NodeType::Diamond:
            if (getMyRole()->getLevel() < kOreLevel) return Text::OresNeedLordLevel;
            if (robs) return Text::CantRobOre;
            break;
        case NodeType::SmallWonder:
        case NodeType::MiddleWonder:
            if (robs || action == ActionType::Attack) return Text::WonderOnlyOccupied;
            if (action == ActionType::Occupy && getMyRole()->getAllianceId() == 0) return Text::WonderNeedsAlliance;
            break;
        case NodeType::RebelCamp:
            if (robs) return Text::CantRobRebelCamp;
            break;
        default:
            break;
    }
    return action == ActionType::Scout && !hasSpies() ? Text::ScoutingNeedsSpies : Text::None;
}

void MilitaryInfoLayer::addSelectTroopLyr() {
    openScreen(SelectTroopLayer::create(m_oPlan), {.in = this, .covers = true});
}
