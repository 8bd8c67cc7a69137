/*
 * Asks what a troop shall do and, for some orders, how, with every answer but the lesson's
 * switched off. init finds the order for the node's kind and stage in kOrders and takes one of two
 * ways. For scouting and garrisoning the adviser explains, and a tap on the one live tile leads
 * on. For the other orders both answers are chosen beforehand, and a button confirms them. Either
 * way callNextStep opens the choice of troops and passes the node and the callback on.
 */
#include "training/FakeMiliLayer.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "training/FakeSelectLayer.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/SpeechBox.h"
#include "uikit/panels/Frames.h"

namespace {

// The form's answers carry plain numbers, so the actions are turned into their enum values once,
// at compile time.
constexpr int code(ActionType type) {
    return static_cast<int>(type);
}
constexpr int kScout = code(ActionType::Scout);
constexpr int kGarrison = code(ActionType::Garrison);
constexpr int kRob = code(ActionType::Rob);
constexpr int kAttack = code(ActionType::Attack);
constexpr int kOccupy = code(ActionType::Occupy);
// These two answer the second question and are numbers of this file, not of ActionType. They are
// compared only with the codes in kModes.
constexpr int kDiplomacy = 0;
constexpr int kForce = 1;

constexpr OrderForm::Answer kTypes[] = {{kScout, Text::LessonScout, "emblem/eye.png"},
                                        {kAttack, Text::LessonAttack, "emblem/swords.png"},
                                        {kRob, Text::LessonRob, "emblem/bag.png"},
                                        {kOccupy, Text::LessonOccupy, "emblem/banner.png"},
                                        {kGarrison, Text::LessonDefend, "emblem/shield.png"}};
constexpr OrderForm::Answer kModes[] = {{kDiplomacy, Text::LessonDiplomacy, "emblem/handshake.png"},
                                        {kForce, Text::LessonForce, "emblem/flame.png"}};

/// What a step of a lesson is about.
struct Order {
    WgType type;
    WgStage stage;
    int action;
    bool byForce = false;
};
// Kind and stage together are the key, since the same stage occurs under several kinds. Occupation
// at 5 and at 9 both occupy, but the first by force. For scouting and garrisoning byForce has no
// effect, as init doesn't ask the second question there.
constexpr Order kOrders[] = {{WgType::Defence, 4, kGarrison},
                             {WgType::Rob, 2, kScout},
                             {WgType::Rob, 9, kRob},
                             {WgType::Occupation, 1, kAttack},
                             {WgType::Occupation, 5, kOccupy, true},
                             {WgType::Occupation, 9, kOccupy},
                             {WgType::Garrison, 1, kGarrison},
                             {WgType::Garrison, 5, kOccupy, true}};
/// What isn't taught now.
constexpr uint8_t kPale = 110;
constexpr float kConfirmScale = 1.2f;
constexpr float kSpeechHeight = 0.06f;
/// As tall as the place that the second question leaves.
constexpr SpeechBox::Look kAdviceLook{
    .portrait = {290, 316}, .boxHeight = 190, .textBegins = 1.06f, .padding = 20, .size = 34, .nameSize = 29};
constexpr float kAdviceWidth = 0.93f;

/// The adviser tells what it means, and it makes no difference to them how they do it.
bool isTold(int action) {
    return action == kScout || action == kGarrison;
}

const Order* findOrder(const tNodeData& node) {
    // The result points into kOrders, which lasts as long as the program, so it may be kept
    // without a copy. A pair that isn't listed gives null.
    const auto* found = std::ranges::find_if(
        kOrders, [&node](const Order& order) { return order.type == node.eWgType && order.stage == node.eWgStage; });
    return found != std::end(kOrders) ? found : nullptr;
}

}  // namespace

bool FakeMiliLayer::init(const tNodeData& node, const Callback<>& done) {
    const Order* order = findOrder(node);
    // A node without an order fails before anything is built, so the code below can rely on order.
    if (order == nullptr || !Layer::init()) return false;
    m_oNode = node;
    m_oDone = done;
    uiAddPage(this, {.title = TranslateUI(Text::LessonOrder)});
    m_pForm = add(OrderForm::create());
    const std::string goal =
        formatStr("%s (%d,%d)", node.strName, static_cast<int>(node.cell.x), static_cast<int>(node.cell.y));
    m_pForm->showTarget(createWarPicture(node), TranslateUI(Text::LessonTarget), goal);
    // The first question is always asked. Whether its tile or a button leads on is decided below.
    MenuItem* tile = ask(OrderForm::kWhat, Text::LessonAction, kTypes, order->action);
    if (isTold(order->action)) {
        const Text about = order->action == kScout ? Text::WhatScoutsDo : Text::WhatGarrisonsDo;
        const SpeechBox::Speaker speaker{.name = TranslateUI(Text::AdviserName),
                                         .picture = "AdrMain/merissexiao.pvr.ccz"};
        SpeechBox* adviser =
            add(make<SpeechBox>(speaker, kAdviceLook), {.at = at((1 - kAdviceWidth) / 2, kSpeechHeight)});
        adviser->setScale(kAdviceWidth);
        adviser->say(TranslateUI(about), false);
    } else {
        // Occupation at 5, for example, comes with occupying and force already chosen, so that the
        // player only has to confirm.
        m_pForm->choose(OrderForm::kWhat, order->action);
        const int how = order->byForce ? kForce : kDiplomacy;
        ask(OrderForm::kHow, Text::LessonMode, kModes, how);
        m_pForm->choose(OrderForm::kHow, how);
        // Dropping the tile leads past the early return below to the button. Otherwise the mark
        // would go to an answer that is chosen already.
        tile = nullptr;
    }
    // A tile that he has to choose leads on by itself.
    if (tile != nullptr) {
        nameThing(*tile, Thing::Lesson);
        return true;
    }
    MenuItem* confirm = uiAddButton(this, TranslateUI(Text::LessonConfirmOrder), 0.5f, 0.088f,
                                    {this, &FakeMiliLayer::callNextStep}, ButtonSize::LLL, ButtonRank::Main);
    confirm->setScale(kConfirmScale);
    nameThing(*confirm, Thing::Lesson);
    return true;
}

// Puts one question on the form and leaves only the answer right alive. That code has to be among
// the answers, since its tile is looked up at the end.
MenuItem* FakeMiliLayer::ask(OrderForm::Question question, Text caption, std::span<const OrderForm::Answer> answers,
                             int right) {
    m_pForm->ask(question, {.caption = TranslateUI(caption),
                            .answers = answers,
                            .chosen = {this, [this](int) { callNextStep(); }},
                            .explains = question != OrderForm::kWhat || !isTold(right)});
    m_pForm->suggest(question, right);
    for (const OrderForm::Answer& answer : answers) {
        // The right tile keeps its full opacity and stays enabled; the others remain visible but
        // pale, so the player sees what else there is.
        if (answer.code == right) continue;
        MenuItem* tile = m_pForm->getTile(question, answer.code);
        tile->setEnabled(false);
        tile->setPassesOpacity(true);
        tile->setOpacity(kPale);
    }
    return m_pForm->getTile(question, right);
}

void FakeMiliLayer::callNextStep() {
    // The callback goes on unchanged, so the last page reports straight to whoever opened the
    // first one.
    openScreen(FakeSelectLayer::create(m_oNode, m_oDone), {.in = this, .covers = true});
}
