/*
 * Tests the message box and its relatives: the spending dialog, the diamond offer and the alert. A
 * box is opened with functions that each write a word, the robot taps a button found by its
 * picture or caption, and takeCalled shows which functions ran and in what order. Other tests
 * measure where texts lie on the panel and which of several layers gets a touch. Boxes opened by
 * BMMessageBox gather under the popup node, which has to be empty once they are closed.
 */
#include "engine/text/RichText.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/MessageAlertLayer.h"

namespace {

const Sight kCloseBox = picture("SecondUIBtn/guanbin.png");
const Sight kOk = "OK";
const Sight kBack = "Close";

// Long texts in Latin, Chinese, Arabic and Vietnamese writing, because lines break and letters
// measure differently in each.
constexpr const char* kLongTexts[] = {
    "Your alliance is led by another lord now. All members keep their grades and the goods that they have bought.",
    "您的联盟现在由另一位领主领导。所有成员保留其等级、帮助次数以及已购买的物品。新盟主决定战争与和平，以及谁可以加入联"
    "盟。",
    "تحالفك يقوده الآن سيد آخر. يحتفظ جميع الأعضاء بدرجاتهم ومساعدتهم والبضائع التي اشتروها. القائد الجديد يقرر الحرب "
    "والسلام.",
    "Liên minh của bạn hiện do một lãnh chúa khác lãnh đạo. Tất cả thành viên giữ nguyên cấp bậc và hàng hóa đã mua."};

class BoxTest : public PopupTest {
protected:
    // The name becomes the text of the box, so that the robot can find the box by it. It replaces
    // whatever text the options hold. The wait of 0.3 seconds counts towards the time that a box
    // has been seen.
    void show(const char* name, const MessageBoxOptions& options = {}) {
        MessageBoxOptions named = options;
        named.text = name;
        BMMessageBox::show(named);
        m_oRobot.wait(0.3f);
    }
    /// What the player sees of a node, in the space of the panel.
    static Rect placeOn(const Node& panel, const Node& node) {
        // The node's own rectangle is carried into the world and from there back into the panel,
        // so scaling and nesting between the two are accounted for.
        const Affine toPanel = panel.getWorldTransform().inverse().around(node.getWorldTransform());
        return toPanel.apply(Rect{0, 0, node.getWidth(), node.getHeight()});
    }
};

}  // namespace

TEST_F(BoxTest, EachButtonRunsItsFunctionsAndClosesTheBox) {
    // OK runs its own function first and then the closing one. The close button runs only the
    // closing one, and the back button only its own.
    const std::pair<Sight, const char*> cases[] = {{kOk, "ok closed "}, {kCloseBox, "closed "}, {kBack, "back "}};
    for (const auto& [button, called] : cases) {
        SCOPED_TRACE(button.getDescription());
        BMMessageBox::show(
            {.ok = {m_pRoot, says("ok")}, .back = {m_pRoot, says("back")}, .closed = {m_pRoot, says("closed")}});
        m_oRobot.tap(button);
        EXPECT_EQ(takeCalled(), called);
        EXPECT_TRUE(m_pPopup->getChildren().empty());
    }
    // The closing function closes the box once more. "closed " must still be written a single
    // time, so the box may not run its function again while it is closing.
    const auto closeAgain = [&](BMMessageBox* box) {
        says("closed")();
        box->callClose();
    };
    BMMessageBox::show({.closed = {m_pRoot, closeAgain}})->callClose();
    EXPECT_EQ(takeCalled(), "closed ") << "also when the screen closes the box itself";
}

TEST_F(BoxTest, ShowsOnlyTheButtonsThatItNeeds) {
    show("tells");
    EXPECT_TRUE(m_oRobot.sees(kCloseBox) && !m_oRobot.sees(kBack) && m_oRobot.sees("Notice"));
    // The only button stands in the middle: its left edge plus half its width is 384.
    EXPECT_FLOAT_EQ(m_oRobot.see(kOk).getWorldTransform().apply(Point{}).x + m_oRobot.see(kOk).getWidth() / 2, 384);
    // A function for OK turns a notice into a question, which brings the back button.
    show("asks", {.title = "Ask", .button = "Go", .ok = {m_pRoot, [] {}}});
    EXPECT_TRUE(m_oRobot.sees(kCloseBox) && m_oRobot.sees(kBack) && m_oRobot.sees("Ask") && m_oRobot.sees("Go"));
    // With mustAnswer the ways out without an answer are gone, though there is a function for OK.
    show("insists", {.ok = {m_pRoot, [] {}}, .mustAnswer = true});
    EXPECT_TRUE(!m_oRobot.sees(kCloseBox) && !m_oRobot.sees(kBack) && m_oRobot.sees(kOk));
}

TEST_F(BoxTest, OfSeveralOnlyTheTopOneAnswers) {
    addButton({100, 100});
    // The layers lie in this order from below: the button of the screen, the dialog, the first box
    // and then the second box.
    m_pRoot->add(DialogBoxLayer::create({.amount = 25}, {m_pRoot, says("dialog")}), {.z = 3});
    show("first", {.ok = {m_pRoot, says("first")}, .closed = {m_pRoot, says("closed")}});
    // These places are worked out while the first box is on top, since afterwards the robot would
    // look for the buttons with the second box in the way.
    const Point beneath[] = {
        m_oRobot.see(kCloseBox).toWorld({30, 30}), m_oRobot.see(kBack).toWorld({120, 9}), {100, 100}};
    // The second box must be answered, so a tap beside it can't close it and let the next taps
    // through.
    show("second", {.ok = {m_pRoot, says("second")}, .mustAnswer = true});
    for (const Point place : beneath) m_oRobot.tap(place);
    EXPECT_EQ(takeCalled(), "");

    m_oRobot.tap(kOk);
    EXPECT_EQ(takeCalled(), "second ");
    // Each answer uncovers the next layer: the first box, then the dialog, then the screen.
    m_oRobot.tap(kCloseBox);
    EXPECT_EQ(takeCalled(), "closed ");
    m_oRobot.tap("Confirm");
    EXPECT_EQ(takeCalled(), "dialog ");
    m_oRobot.tap(Point{100, 100});
    EXPECT_EQ(takeCalled(), "screen ");
}

TEST_F(BoxTest, ATapBesideABoxClosesItOnceItHasBeenSeen) {
    const Point beside{100, 100};
    addButton(beside, 0);
    show("told", {.closed = {m_pRoot, says("closed")}});
    // The box has been open for only 0.3 seconds, which is too short for a tap beside it to count.
    // After another 0.5 seconds the same tap closes it.
    m_oRobot.tap(beside);
    EXPECT_TRUE(m_oRobot.sees(kOk)) << "he meant what was there before";
    m_oRobot.wait(0.5f);
    // The parent of the text is part of the box, so a tap there is not beside it.
    m_oRobot.tap(*m_oRobot.see("told").getParent());
    EXPECT_EQ(takeCalled(), "") << "it lies on the box";
    m_oRobot.tap(beside);
    EXPECT_EQ(takeCalled(), "closed ");
    EXPECT_FALSE(m_oRobot.sees(kOk));

    show("must", {.ok = {m_pRoot, says("answered")}, .mustAnswer = true});
    m_oRobot.wait(0.5f);
    m_oRobot.tap(beside);
    EXPECT_TRUE(m_oRobot.sees(kOk)) << "it asks for an answer";
}

TEST_F(BoxTest, TextsOfAnyLengthStayOnThePanel) {
    for (const Size frame : {Size{640, 960}, Size{640, 1136}, Size{768, 1024}}) {
        // The screen is set up anew for each frame, so the panel is measured in its own layout.
        start(frame);
        for (const std::string text : kLongTexts) {
            // Once and twice fit on the panel in every language; six times must scroll.
            for (const int times : {1, 2, 6}) {
                SCOPED_TRACE(text + " x " + std::to_string(times));
                std::string whole;
                for (int i = 0; i < times; ++i) whole += text + " ";
                show(whole.c_str(), {.title = text, .button = text, .ok = {m_pRoot, [] {}}});
                const Node& panel = m_oRobot.see(picture("tanchukuang02.png"));
                const Node& label = m_oRobot.see(whole);
                // A text that fits hangs directly on the panel. A scrolling one lies in a
                // container within a view.
                const bool scrolls = label.getParent() != &panel;
                EXPECT_EQ(scrolls, times == 6);
                // For a scrolling text the view counts, two levels above the label, as the label
                // itself is taller than what is seen.
                const Rect place = placeOn(panel, scrolls ? *label.getParent()->getParent() : label);
                const Node& back = m_oRobot.see(picture("SecondUIBtn/main_lln.png"));
                EXPECT_GE(place.x, 0.09f * panel.getWidth());
                EXPECT_LE(place.right(), 0.91f * panel.getWidth());
                // Heights grow upwards, so the lower edge of the text may not sink below the upper
                // edge of the back button.
                EXPECT_GE(place.y, placeOn(panel, back).top());
                EXPECT_LE(place.top(), 0.8f * panel.getHeight()) << "reaches into the title";
                if (scrolls) {
                    const Point middle = panel.toWorld({panel.getWidth() / 2, panel.getHeight() / 2});
                    const float before = label.toWorld({}).y;
                    m_oRobot.drag(middle, middle + Point{0, 50});
                    // A drag of 50 has to move the text by more than 40, which leaves some room
                    // for the way a drag needs before it scrolls.
                    EXPECT_GT(label.toWorld({}).y, before + 40);
                }
                // Closed before the next round, or the robot would find two panels.
                m_oRobot.tap(kCloseBox);
            }
        }
    }
}

TEST_F(BoxTest, OffersToRecharge) {
    // An empty layer registered under the name that the offer opens, so the test needs no real
    // recharge screen.
    struct Recharge : Layer {
        static Ref<Recharge> create() { return make<Recharge>(); }
    };
    registerScreen<Recharge>("RechargeLayer");
    BMMessageBox::offerRecharge({m_pRoot, says("returned")});
    m_oRobot.see(containing("enough diamonds"));
    m_oRobot.tap(kOk);
    m_oRobot.wait(0.3f);
    auto* recharge = m_oRobot.find<Recharge>();
    ASSERT_NE(recharge, nullptr);
    EXPECT_EQ(recharge->getParent(), m_pPopup);
    // The child left under the popup node is the recharge screen, so the box removed itself when
    // it opened that screen.
    EXPECT_EQ(m_pPopup->getChildren().size(), 1) << "the box has gone";
    // The function handed to the offer runs only when the recharge screen closes, not at the tap
    // on OK.
    closeScreen(recharge);
    m_oRobot.wait(0.3f);
    EXPECT_EQ(takeCalled(), "returned ");
}

TEST_F(BoxTest, DiamondsPayOnlyWhereThereAreEnough) {
    const auto role = Role::create();
    DataModel::createInstance()->setRole(role);
    // Sets the diamonds before the offer is made, because the offer compares them with the price
    // of 25 to choose its button.
    const auto answer = [&](const Sight& button, int64_t diamonds) {
        role->setMoney(diamonds);
        offerDiamonds({.price = 25, .after = " instead?", .reason = "You lack coins."}, {m_pRoot, says("paid")});
        EXPECT_EQ(m_oRobot.see<RichText>().getText(), "You lack coins.\nSpend  25 instead?");
        m_oRobot.tap(button);
        return takeCalled();
    };
    EXPECT_EQ(answer(kBack, 25), "");
    // Exactly 25 is enough. With 24 the button reads "Buy diamonds", pays nothing and leads to the
    // recharge question.
    EXPECT_EQ(answer(kOk, 25), "paid ");
    EXPECT_TRUE(m_pPopup->getChildren().empty());
    EXPECT_EQ(answer("Buy diamonds", 24), "");
    EXPECT_TRUE(m_oRobot.sees(containing("enough diamonds")));
    // The role belongs to this test alone, so it may not stay in the shared model.
    DataModel::purge();
}

TEST_F(BoxTest, AnAlertStaysUntilItsAnswerRemovesIt) {
    Node* list = m_pRoot->add(Layer::create());
    list->add(MessageAlertLayer::create(
        {.text = "Peace?", .agree = "Yes", .refuse = "No", .answered = {m_pRoot, [this](bool agrees) {
                                                                            says(agrees ? "yes" : "no")();
                                                                        }}}));
    // The alert stays after each answer, so one that is already given can be given again. Here the
    // functions run three times.
    for (const char* answer : {"Yes", "Yes", "No"}) m_oRobot.tap(answer);
    EXPECT_EQ(takeCalled(), "yes yes no ");
    EXPECT_EQ(list->getChildren().size(), 1);
    // Only the close button takes it out of the list, and the screen below still accepts touches.
    m_oRobot.tap(kCloseBox);
    EXPECT_TRUE(list->getChildren().empty());
    EXPECT_TRUE(m_pRoot->isTouchEnabled());
}

TEST_F(BoxTest, ASpendingDialogCanBeToldNotToAskAgain) {
    const Sight box = picture("SecondUIBtn/duoxuananniun02.png");
    const Sight mark = picture("SecondUIBtn/duoxuananniun01.png");
    const auto open = [this] {
        return m_pRoot->add(DialogBoxLayer::create(
            {.first = "You lack coins.", .before = "Spend", .amount = 25, .after = " instead?"},
            {m_pRoot, [this](DialogBoxLayer* dialog) { says(dialog->isChecked() ? "checked" : "unchecked")(); }}));
    };
    open();
    EXPECT_EQ(m_oRobot.see<RichText>().getText(), "You lack coins.\nSpend 25 instead?");
    // The box to tick exists only after setSecondTarget.
    EXPECT_FALSE(m_oRobot.sees(box));
    m_oRobot.tap("Cancel");
    EXPECT_EQ(takeCalled(), "");

    open()->setSecondTarget("Don't ask again", {m_pRoot, says("toggled")});
    EXPECT_FALSE(m_oRobot.sees(mark));
    // Three taps tick it, clear it and tick it again. Each one runs the toggle function, and the
    // dialog handed to the confirming function reports the last state.
    for (int i = 0; i < 3; ++i) m_oRobot.tap(box);
    EXPECT_TRUE(m_oRobot.sees(mark));
    m_oRobot.tap("Confirm");
    EXPECT_EQ(takeCalled(), "toggled toggled toggled checked ");
    EXPECT_FALSE(m_oRobot.sees(box));
}
