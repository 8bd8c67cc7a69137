#include "uikit/boxes/Toast.h"

#include "base/SceneTable.h"
#include "engine/visuals/NineSlice.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

class ToastTest : public PopupTest {
protected:
    Toast* show(const char* text) {
        Toast* toast = Toast::MakeText({.text = text, .seconds = 2, .finished = {m_pRoot, says(text)}});
        toast->show();
        return toast;
    }
    float heightOf(const char* text) const {
        const Node& label = m_oRobot.see(text);
        return label.toWorld({0, label.getHeight() / 2}).y;
    }
    static size_t count() { return Toast::getShown().size(); }
};

}  // namespace

TEST_F(ToastTest, RisesStaysAndGoes) {
    show("one");
    m_oRobot.wait(0.31f);
    const float rest = heightOf("one");
    EXPECT_LT(rest, 1024 - 70) << "a title can be read above it";
    EXPECT_GT(rest, 1024 - 95) << "and the board below it";
    m_oRobot.wait(1.95f);
    EXPECT_EQ(heightOf("one"), rest);
    EXPECT_EQ(takeCalled(), "");
    m_oRobot.wait(0.4f);
    EXPECT_EQ(takeCalled(), "one ");
    EXPECT_FALSE(m_oRobot.sees("one"));
    EXPECT_EQ(count(), 0);
    EXPECT_TRUE(m_pPopup->getChildren().empty());
}

TEST_F(ToastTest, LeavesTheBarOfACityInSight) {
    Node* bar = m_pRoot->add(Node::create(), {.tag = iTAG_TOP_BAR});
    show("below");
    m_oRobot.wait(0.31f);
    EXPECT_LT(heightOf("below"), 1024 - 132);
    // A page covers it.
    bar->setVisible(false);
    m_oRobot.wait(0.4f);
    EXPECT_GT(heightOf("below"), 1024 - 95);
}

TEST_F(ToastTest, OnlyWhatHasJustComeIsTakenAlongToTheNextPage) {
    const auto turnPage = [this] { nameThing(*m_pRoot->add(Node::create()), Thing::Back); };
    turnPage();
    show("old");
    m_oRobot.wait(0.8f);
    show("new");
    turnPage();
    m_oRobot.wait(0.4f);
    EXPECT_FALSE(m_oRobot.sees("old"));
    EXPECT_TRUE(m_oRobot.sees("new"));
}

TEST_F(ToastTest, ANewOneStandsBelowTheOthersAndPushesTheFirstOfThreeOut) {
    const char* names[] = {"one", "two", "three", "four"};
    for (const char* name : names) {
        show(name);
        m_oRobot.wait(0.35f);
    }
    EXPECT_FALSE(m_oRobot.sees("one"));
    EXPECT_EQ(count(), 3);
    EXPECT_NEAR(heightOf("three"), heightOf("four") + 37, 4);
    EXPECT_NEAR(heightOf("two"), heightOf("three") + 37, 4);
    m_oRobot.wait(3);
    EXPECT_EQ(takeCalled(), "two three four ");
}

TEST_F(ToastTest, TheSameWordsAreShownOnce) {
    for (int i = 0; i < 3; ++i) showToast("Your alliance knows.");
    EXPECT_EQ(count(), 1);
    EXPECT_EQ(m_oRobot.all("Your alliance knows.").size(), 1U);
}

TEST_F(ToastTest, CanBeReadInFrontOfABoxAndTakesNoTouch) {
    addButton({384, 990});
    BMMessageBox::show({});
    showToast("refused");
    m_oRobot.wait(0.3f);
    m_oRobot.see("refused");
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

TEST_F(ToastTest, NoneCoversAnother) {
    std::string text;
    for (int i = 0; i < 5; ++i) text += "You can't do this now. ";
    const auto showOne = [](const std::string& words, bool warns) {
        Toast* toast = Toast::MakeText({.text = words, .seconds = 3});
        if (warns) toast->setIsWarning();
        toast->show();
    };
    showOne("one", false);
    showOne(text, true);
    showOne("three", false);
    m_oRobot.wait(0.35f);
    const std::vector<Node*> panels = m_oRobot.all(a<NineSlice>());
    ASSERT_EQ(panels.size(), 3U);
    for (size_t i = 0; i + 1 < panels.size(); ++i) {
        EXPECT_GE(panels[i]->toWorld({}).y, panels[i + 1]->toWorld({0, panels[i + 1]->getHeight()}).y - 0.1f);
    }
    EXPECT_GT(heightOf("one"), heightOf(text.c_str()));
    EXPECT_GT(heightOf(text.c_str()), heightOf("three"));
}

TEST_F(ToastTest, EndsAlsoWhereItsSceneHasGoneOrHasNoPlaceForIt) {
    show("gone");
    start({768, 1024});
    m_pPopup->removeFromParent();
    show("nowhere");
    EXPECT_EQ(count(), 2);
    m_oRobot.wait(2.7f);
    EXPECT_EQ(count(), 0);
    EXPECT_EQ(takeCalled(), "nowhere ") << "the owner of the other one has gone";
}

TEST_F(ToastTest, ScreensCantShowItByShowingAllThatTheyHave) {
    Toast* toast = show("one");
    toast->setVisible(true);
    EXPECT_FALSE(toast->isVisible());
}
