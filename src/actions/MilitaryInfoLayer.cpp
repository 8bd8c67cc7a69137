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
#include "uikit/maps/NodePicture.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Choice.h"
#include "uikit/widgets/RadioMenu.h"

/// One of several things to choose.
struct MilitaryInfoLayer::Answer {
    int code;
    Text name;
    const char* picture;
};

namespace {

constexpr float kLeft = 0.05f;
/// Of the screen's width, with the gap between two tiles.
constexpr float kTiles = 0.94f;
constexpr float kGap = 0.01f;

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
    static constexpr Answer kTypes[] = {
        {code(ActionType::Scout), Text::Scout, "emblem/eye.png"},
        {code(ActionType::Attack), Text::Attack, "emblem/swords.png"},
        {code(ActionType::Rob), Text::Rob, "emblem/bag.png"},
        {code(ActionType::Occupy), Text::Occupy, "emblem/banner.png"},
        {code(ActionType::Garrison), Text::Garrison, "emblem/shield.png"},
    };
    static constexpr Answer kModes[] = {{0, Text::Diplomacy, "emblem/handshake.png"},
                                        {1, Text::Force, "emblem/flame.png"}};

    if (!Layer::init()) return false;
    m_oPlan.node = node;
    uiAddPage(this, {.title = TranslateUI(Text::Military), .help = Text::HelpOnOrders, .board = Board::None});
    showTarget();
    uiAddLbl(this, TranslateUI(Text::OrderAction), kLeft, 0.662f, kOnBoard.caption);
    uiAddLbl(this, TranslateUI(Text::OrderMode), kLeft, 0.375f, kOnBoard.caption);
    m_pTypeHint = addHint(0.443f);
    m_pModeHint = addHint(0.182f);
    // The boss is only scouted and attacked.
    const bool isBoss = NodeType{node.nodetype()} == NodeType::WorldBoss;
    addAnswers(std::span(kTypes).first(isBoss ? 2 : std::size(kTypes)), {0.56f, 0.16f}, &MilitaryInfoLayer::chooseType);
    addAnswers(kModes, {0.285f, 0.13f}, &MilitaryInfoLayer::chooseMode);
    for (const float height : {0.402f, 0.143f}) {
        add(Sprite::create("SecondUIBG/fengexianhuang02.png"), {.at = at(0.5f, height)});
    }
    uiAddButton(this, TranslateUI(Text::Confirm), 0.5f, 0.088f, {this, &MilitaryInfoLayer::callSetOut}, ButtonSize::L);
    return true;
}

void MilitaryInfoLayer::showTarget() {
    Vista* vista = Vista::addTo(this, "vista/flat_country.png", 0.795f);
    if (vista == nullptr) return;
    vista->addFigure(createNodePicture(m_oPlan.node), 0.75f);
    Node* plate = vista->getPlate();
    uiAddLbl(plate, TranslateUI(Text::OrderTarget), 0.08f, 0.7f, kOnBoard.caption);
    const TextStyle style{.font = "Title", .size = 32, .maxWidth = 0.86f * plate->getWidth()};
    plate->add(Label::create(getGoalText(m_oPlan.node), style), {.at = plate->at(0.08f, 0.4f), .anchor = {0, 0.5f}});
}

Label* MilitaryInfoLayer::addHint(float height) {
    const TextStyle style{.font = "Arial", .size = 24, .color = kOnBoard.caption, .box = {0.9f * getWidth(), 0}};
    return add(Label::create({}, style), {.at = at(0.5f, height)});
}

void MilitaryInfoLayer::addAnswers(std::span<const Answer> answers, Row row,
                                   void (MilitaryInfoLayer::*choose)(int code)) {
    auto* menu = add(RadioMenu::create());
    const float step = kTiles / static_cast<float>(answers.size());
    const Size size{(step - kGap) * getWidth(), row.height * getHeight()};
    float x = (1 - kTiles + step) / 2;
    for (const Answer& answer : answers) {
        menu->add(makeTile(answer.picture, TranslateUI(answer.name), size,
                           {this, [=, this, code = answer.code] { (this->*choose)(code); }}),
                  {.at = at(x, row.middle), .tag = answer.code});
        x += step;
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
