#include "training/FakeMiliLayer.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "training/FakeSelectLayer.h"
#include "training/WarHints.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/Choice.h"
#include "uikit/widgets/RadioMenu.h"

struct FakeMiliLayer::Answer {
    int code;
    Text name;
    float x;
    float y;
};

namespace {

constexpr int code(ActionType type) {
    return static_cast<int>(type);
}
constexpr int kScout = code(ActionType::Scout);
constexpr int kGarrison = code(ActionType::Garrison);
constexpr int kRob = code(ActionType::Rob);
constexpr int kAttack = code(ActionType::Attack);
constexpr int kOccupy = code(ActionType::Occupy);
constexpr int kDiplomacy = 0;
constexpr int kForce = 1;

// The first step to a real march looks the same.
constexpr float kLeftAnswer = 0.26f;
constexpr float kRightAnswer = 0.7f;
constexpr Size kAnswerSize{0.32f, 0.07f};

/// What a step of a lesson asks for.
struct Order {
    WgType type;
    WgStage stage;
    int chosen;
    int wanted;
    bool byForce = false;
};
constexpr Order kOrders[] = {{WgType::Defence, 9, kScout, kGarrison},
                             {WgType::Defence, 12, kScout, kGarrison},
                             {WgType::Rob, 2, kGarrison, kScout},
                             {WgType::Rob, 6, kGarrison, kScout},
                             {WgType::Rob, 9, kScout, kRob},
                             {WgType::Occupation, 1, kScout, kAttack},
                             {WgType::Occupation, 5, kScout, kOccupy, true},
                             {WgType::Occupation, 9, kScout, kOccupy},
                             {WgType::Garrison, 1, kScout, kGarrison},
                             {WgType::Garrison, 5, kScout, kOccupy, true}};

const Order* findOrder(const tNodeData& node) {
    const auto* found = std::ranges::find_if(
        kOrders, [&node](const Order& order) { return order.type == node.eWgType && order.stage == node.eWgStage; });
    return found != std::end(kOrders) ? found : nullptr;
}

}  // namespace

bool FakeMiliLayer::init(const tNodeData& node, const Callback<>& done) {
    static constexpr Answer kTypes[] = {{kScout, Text::LessonScout, kLeftAnswer, 0.75f},
                                        {kGarrison, Text::LessonDefend, kRightAnswer, 0.75f},
                                        {kAttack, Text::LessonAttack, kLeftAnswer, 0.65f},
                                        {kRob, Text::LessonRob, kRightAnswer, 0.65f},
                                        {kOccupy, Text::LessonOccupy, kLeftAnswer, 0.55f}};
    static constexpr Answer kModes[] = {{kDiplomacy, Text::LessonDiplomacy, kLeftAnswer, 0.29f},
                                        {kForce, Text::LessonForce, kRightAnswer, 0.29f}};

    const Order* order = findOrder(node);
    if (order == nullptr || !Layer::init()) return false;
    m_oNode = node;
    m_oDone = done;
    uiAddPage(this, {.title = TranslateUI(Text::LessonOrder), .board = Board::None});
    addTexts();
    addAnswers(m_oType, kTypes);
    addAnswers(m_oMode, kModes);
    choose(m_oType, m_oType.menu->child<MenuItem>(order->chosen));
    choose(m_oMode, m_oMode.menu->child<MenuItem>(kDiplomacy));
    m_pNext = uiAddButton(this, TranslateUI(Text::LessonConfirmOrder), 0.5f, 0.073f,
                          {this, &FakeMiliLayer::callNextStep}, ButtonSize::L);
    want(m_oType, order->wanted);
    return true;
}

void FakeMiliLayer::addTexts() {
    const std::string goal =
        formatStr("%s (%d,%d)", m_oNode.strName, static_cast<int>(m_oNode.cell.x), static_cast<int>(m_oNode.cell.y));
    uiAddValue(this, TranslateUI(Text::LessonTarget), goal, 0.1f, 0.8655f, kOnBoard);
    uiAddLbl(this, TranslateUI(Text::LessonAction), 0.1f, 0.81875f, kOnBoard.caption);
    uiAddLbl(this, TranslateUI(Text::LessonMode), 0.1f, 0.354f, kOnBoard.caption);
    const TextStyle hint{.font = "Arial", .size = 24, .color = kOnBoard.caption, .box = {0.9f * getWidth(), 0}};
    m_oType.hint = add(Label::create("", hint), {.at = at(0.5f, 0.469f)});
    m_oType.firstHint = Text::AboutScouting;
    m_oMode.hint = add(Label::create("", hint), {.at = at(0.5f, 0.208f)});
    m_oMode.firstHint = Text::AboutDiplomacy;
    for (const float height : {0.402f, 0.143f}) {
        add(Sprite::create("SecondUIBG/fengexianhuang02.png"), {.at = at(0.5f, height)});
    }
}

void FakeMiliLayer::addAnswers(Question& question, std::span<const Answer> answers) {
    question.menu = add(RadioMenu::create());
    const Size size{kAnswerSize.width * getWidth(), kAnswerSize.height * getHeight()};
    for (const Answer& answer : answers) {
        question.menu->add(
            makeChoice(TranslateUI(answer.name), size, {this, [this, &question] { callAnswer(question); }}),
            {.at = at(answer.x, answer.y), .tag = answer.code});
    }
}

void FakeMiliLayer::choose(Question& question, MenuItem* answer) {
    question.chosen = answer;
    question.menu->setSelectedRadioItem(answer);
    question.hint->setText(TranslateUI(question.firstHint + answer->getTag()));
}

void FakeMiliLayer::want(Question& question, int answer) {
    question.wanted = question.menu->child<MenuItem>(answer);
    nameThing(*question.wanted, Thing::Lesson);
}

void FakeMiliLayer::callAnswer(Question& question) {
    MenuItem* answer = question.menu->getSelectedRadioItem();
    if (answer != question.wanted) {
        question.menu->setSelectedRadioItem(question.chosen);
        return showWarHint();
    }
    choose(question, answer);
    question.wanted = nullptr;
    nameThing(*answer, Thing::None);
    if (&question == &m_oType && findOrder(m_oNode)->byForce) return want(m_oMode, kForce);
    nameThing(*m_pNext, Thing::Lesson);
}

void FakeMiliLayer::callNextStep() {
    if (m_oType.wanted != nullptr || m_oMode.wanted != nullptr) return showWarHint();
    openScreen(FakeSelectLayer::create(m_oNode, m_oDone), {.in = this, .covers = true});
}
