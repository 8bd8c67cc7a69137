#include "training/FakeMiliLayer.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "training/FakeSelectLayer.h"
#include "training/WarHints.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"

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

/// The answers to a question stay as they are.
constexpr int kNone = -1;

constexpr OrderForm::Answer kTypes[] = {{kScout, Text::LessonScout, "emblem/eye.png"},
                                        {kAttack, Text::LessonAttack, "emblem/swords.png"},
                                        {kRob, Text::LessonRob, "emblem/bag.png"},
                                        {kOccupy, Text::LessonOccupy, "emblem/banner.png"},
                                        {kGarrison, Text::LessonDefend, "emblem/shield.png"}};
constexpr OrderForm::Answer kModes[] = {{kDiplomacy, Text::LessonDiplomacy, "emblem/handshake.png"},
                                        {kForce, Text::LessonForce, "emblem/flame.png"}};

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
    const Order* order = findOrder(node);
    if (order == nullptr || !Layer::init()) return false;
    m_oNode = node;
    m_oDone = done;
    uiAddPage(this, {.title = TranslateUI(Text::LessonOrder), .board = Board::None});
    m_pForm = add(OrderForm::create());
    const std::string goal =
        formatStr("%s (%d,%d)", node.strName, static_cast<int>(node.cell.x), static_cast<int>(node.cell.y));
    m_pForm->showTarget(Sprite::create(getWarPicture(node)), TranslateUI(Text::LessonTarget), goal);
    ask(OrderForm::kWhat, Text::LessonAction, kTypes, order->chosen);
    ask(OrderForm::kHow, Text::LessonMode, kModes, kDiplomacy);
    m_pNext = uiAddButton(this, TranslateUI(Text::LessonConfirmOrder), 0.5f, 0.088f,
                          {this, &FakeMiliLayer::callNextStep}, ButtonSize::L);
    want(OrderForm::kWhat, order->wanted);
    return true;
}

void FakeMiliLayer::ask(OrderForm::Question question, Text caption, std::span<const OrderForm::Answer> answers,
                        int chosen) {
    m_pForm->ask(question, {.caption = TranslateUI(caption),
                            .answers = answers,
                            .chosen = {this, [=, this](int code) { callAnswer(question, code); }}});
    m_pForm->choose(question, chosen);
    m_arrChosen[question] = chosen;
    m_arrWanted[question] = kNone;
}

void FakeMiliLayer::want(OrderForm::Question question, int answer) {
    m_arrWanted[question] = answer;
    nameThing(*m_pForm->getTile(question, answer), Thing::Lesson);
}

void FakeMiliLayer::callAnswer(OrderForm::Question question, int answer) {
    if (answer != m_arrWanted[question]) {
        m_pForm->choose(question, m_arrChosen[question]);
        return showWarHint();
    }
    m_arrChosen[question] = answer;
    m_arrWanted[question] = kNone;
    nameThing(*m_pForm->getTile(question, answer), Thing::None);
    if (question == OrderForm::kWhat && findOrder(m_oNode)->byForce) return want(OrderForm::kHow, kForce);
    nameThing(*m_pNext, Thing::Lesson);
}

void FakeMiliLayer::callNextStep() {
    if (m_arrWanted[OrderForm::kWhat] != kNone || m_arrWanted[OrderForm::kHow] != kNone) return showWarHint();
    openScreen(FakeSelectLayer::create(m_oNode, m_oDone), {.in = this, .covers = true});
}
