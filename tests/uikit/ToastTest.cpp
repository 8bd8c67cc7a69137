/*
 * Checks when toasts come, where they lie, in which order they follow each other and how they end.
 * The tests ask for toasts, let the robot's time run and then look for the words or the panel on
 * the screen. Those made by show() also write their text into the fixture's list of calls when
 * they finish, which reveals the order of their ends. Many of the numbers depend on a frame of 768
 * by 1024.
 */
#include "uikit/boxes/Toast.h"

#include <set>

#include "base/SceneTable.h"
#include "engine/visuals/NineSlice.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

class ToastTest : public PopupTest {
protected:
    // The root of the moment owns the finishing handler. If that root goes away with its scene,
    // the handler is not called, which the test with two scenes relies on.
    Toast* show(const char* text) {
        Toast* toast = Toast::MakeText({.text = text, .seconds = 2, .finished = {m_pRoot, says(text)}});
        toast->show();
        return toast;
    }
    // Measures the middle of the line in window coordinates, so the result does not depend on
    // where the label's parent lies.
    float heightOf(const char* text) const {
        const Node& label = m_oRobot.see(text);
        return label.toWorld({0, label.getHeight() / 2}).y;
    }
    // Counts waiting toasts too, and those whose scene has been replaced.
    static size_t count() { return Toast::getShown().size(); }
};

}  // namespace

TEST_F(ToastTest, RisesStaysAndGoes) {
    show("one");
    // The toast has come to rest after 0.31 seconds, between y 929 and 954. At 2.16 seconds it
    // still lies at exactly the same height, so its 2 seconds don't include the whole rise; at
    // 2.56 it has gone.
    m_oRobot.wait(0.31f);
    const float rest = heightOf("one");
    EXPECT_LT(rest, 1024 - 70) << "a title can be read above it";
    EXPECT_GT(rest, 1024 - 95) << "and the board below it";
    m_oRobot.wait(1.85f);
    EXPECT_EQ(heightOf("one"), rest);
    EXPECT_EQ(takeCalled(), "");
    m_oRobot.wait(0.4f);
    EXPECT_EQ(takeCalled(), "one ");
    EXPECT_FALSE(m_oRobot.sees("one"));
    EXPECT_EQ(count(), 0);
    EXPECT_TRUE(m_pPopup->getChildren().empty());
}

TEST_F(ToastTest, InACityItLiesOnTheNamesInTheBarWhateverItsLength) {
    Node* bar = m_pRoot->add(Node::create(), {.tag = iTAG_TOP_BAR});
    for (const std::string text :
         {"Short.", "Nobody has ever said so much at once, and all of it stands in its place."}) {
        showToast(text);
        m_oRobot.wait(0.5f);
        const Rect toast = getAreaInWindow(m_oRobot.see<NineSlice>());
        EXPECT_GT(toast.y, 1024 - 55) << "what the lord owns stands below";
        EXPECT_GT(toast.x, 160) << "his portrait stands beside it";
        // Lets this toast end before the next round, which looks for a panel by type and not by
        // words.
        m_oRobot.wait(5);
    }
    // Asked for while the bar is still visible, so the place has to follow what is seen after this
    // call.
    show("below");
    // A page covers the bar.
    bar->setVisible(false);
    m_oRobot.wait(0.4f);
    EXPECT_LT(heightOf("below"), 1024 - 70);
}

TEST_F(ToastTest, ItHasItsPlaceWhereverTheFingerWasAndCoversNoText) {
    Node* page = m_pRoot->add(Node::create());
    nameThing(*page, Thing::Back);
    // Stands at y 940, within the heights where a toast would otherwise rest, so the toast has to
    // lie elsewhere.
    const Label* text = page->add(Label::create("Level 2", {}), {.at = {384, 940}});
    std::set<float> places;
    for (const Point place : {Point{60, 60}, {384, 300}, {700, 960}}) {
        m_oRobot.tap(place);
        showToast("Your alliance knows.");
        m_oRobot.wait(0.5f);
        const Rect toast = getAreaInWindow(m_oRobot.see<NineSlice>());
        EXPECT_FALSE(overlap(toast, getAreaInWindow(*text)));
        EXPECT_FLOAT_EQ(toast.x + toast.width / 2, 384);
        places.insert(toast.y);
        m_oRobot.wait(4);
    }
    EXPECT_EQ(places.size(), 1U);
}

TEST_F(ToastTest, OnlyWhatHasJustComeIsTakenAlongToTheNextPage) {
    const auto turnPage = [this] { nameThing(*m_pRoot->add(Node::create()), Thing::Back); };
    turnPage();
    show("old");
    // The old toast has been up for 0.8 seconds when the page turns, the new one for no time at
    // all.
    m_oRobot.wait(0.8f);
    show("new");
    turnPage();
    m_oRobot.wait(0.4f);
    EXPECT_FALSE(m_oRobot.sees("old"));
    EXPECT_TRUE(m_oRobot.sees("new"));
}

TEST_F(ToastTest, OnAPageThatHasNoRoomForItWhatWasSaidBeforeGoes) {
    for (const bool isFull : {false, true}) {
        SCOPED_TRACE(isFull);
        show("from before");
        m_oRobot.wait(0.2f);
        Node* page = m_pRoot->add(Node::create());
        nameThing(*page, Thing::Back);
        // On the full page 40 lines stand 20 apart, from y 200 to 980, and leave no free strip for
        // a toast.
        for (float y = 200; isFull && y < 1000; y += 20) page->add(Label::create("a line of text"), {.at = {384, y}});
        m_oRobot.wait(0.6f);
        EXPECT_NE(m_oRobot.sees("from before"), isFull);
        page->removeFromParent();
        m_oRobot.wait(3);
    }
}

// Each round takes 1.3 seconds, so the three are looked for at 0.5, 1.8 and 3.1 seconds. The first
// must give way before its 2 seconds are over because others wait. The last has nobody behind it:
// it is still there at 3.9 and has finished by 5.3.
TEST_F(ToastTest, ThoseOfOneMomentFollowEachOther) {
    const char* names[] = {"one", "two", "three"};
    for (const char* name : names) show(name);
    for (const char* name : names) {
        m_oRobot.wait(0.5f);
        EXPECT_EQ(m_oRobot.all(a<NineSlice>()).size(), 1U);
        EXPECT_NEAR(heightOf(name), 1024 - 82, 12);
        m_oRobot.wait(0.8f);
    }
    m_oRobot.see("three");
    m_oRobot.wait(1.4f);
    EXPECT_EQ(takeCalled(), "one two three ");
}

TEST_F(ToastTest, ANewOneTakesThePlaceOfWhatHasBeenSeen) {
    showToast("Your troop has come home.");
    showToast("Your alliance knows.");
    m_oRobot.wait(0.2f);
    // The first text has been on screen for 0.2 seconds and may be dropped. The second has not had
    // its turn yet, so it must still come after the warning.
    showWarning("Not yet!");
    m_oRobot.wait(0.1f);
    m_oRobot.see("Not yet!");
    EXPECT_FALSE(m_oRobot.sees("Your troop has come home."));
    m_oRobot.wait(1.3f);
    m_oRobot.see("Your alliance knows.");
}

TEST_F(ToastTest, TheSameWordsAreShownOnce) {
    for (int i = 0; i < 3; ++i) showToast("Your alliance knows.");
    EXPECT_EQ(count(), 1);
    m_oRobot.wait(0.3f);
    EXPECT_EQ(m_oRobot.all("Your alliance knows.").size(), 1U);
}

TEST_F(ToastTest, CanBeReadInFrontOfABoxAndTakesNoTouch) {
    addButton({384, 990});
    BMMessageBox::show({});
    showToast("refused");
    m_oRobot.wait(0.3f);
    m_oRobot.see("refused");
    // Closes the box while the toast is showing. Only the last tap writes anything down, so the
    // result proves that it reached the screen's button.
    m_oRobot.tap("OK");
    m_oRobot.tap({384, 990});
    EXPECT_EQ(takeCalled(), "screen ");
}

TEST_F(ToastTest, LongTextsGetMoreLinesAndRoom) {
    std::string text;
    for (int i = 0; i < 12; ++i) text += "You can't do this now. ";
    showWarning(text);
    m_oRobot.wait(0.3f);
    const Node& label = m_oRobot.see(text);
    const Node& panel = m_oRobot.see(picture("SecondUIBG/tanchukuang07.png"));
    EXPECT_LT(label.getWidth(), panel.getWidth());
    EXPECT_LT(label.getHeight(), panel.getHeight());
}

TEST_F(ToastTest, EndsAlsoWhereItsSceneHasGoneOrHasNoPlaceForIt) {
    show("gone");
    // Puts a new scene and a new root in place of those that "gone" was shown on. Its end must
    // then come without the old scene, and without calling a handler whose owner no longer exists.
    start({768, 1024});
    m_pPopup->removeFromParent();
    show("nowhere");
    EXPECT_EQ(count(), 2);
    m_oRobot.wait(4);
    EXPECT_EQ(count(), 0);
    EXPECT_EQ(takeCalled(), "nowhere ") << "the owner of the other one has gone";
}

TEST_F(ToastTest, ScreensCantShowItByShowingAllThatTheyHave) {
    Toast* toast = show("one");
    // No time has passed since show(), so the toast has not had its turn and must stay hidden even
    // when told to be visible.
    toast->setVisible(true);
    EXPECT_FALSE(toast->isVisible());
}
