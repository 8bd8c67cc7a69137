/*
 * Tries out the parts that screens are built from, such as number pickers, lists, menus, forms and
 * targets, on an open window. The fixture opens a screen with a panel, each test adds a part to
 * it, and the robot taps, drags and types while callbacks note what the part reports. Two tests
 * need no window: one counts steps along goals, the other drives the window of a long log by
 * itself. Callbacks write into local variables, so what they note is compared before the test
 * ends.
 */
#include "engine/controls/EditBox.h"
#include "engine/controls/Slider.h"
#include "tests/Everywhere.h"
#include "tests/PackageTest.h"
#include "uikit/Screens.h"
#include "uikit/TextFit.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/lists/CardList.h"
#include "uikit/lists/RowAnswers.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/TextForm.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/prizes/Targets.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Reading.h"

namespace {

/// What screens share, on a window of its own.
class PiecesTest : public PackageTest {
protected:
    // The popup layer comes first, as later parts put their boxes there. The local reference to
    // the screen ends with this method, so m_pScreen relies on the opened screen being kept by the
    // scene. The wait lets the window finish opening, since a tap on a moving panel could miss.
    void SetUp() override {
        PackageTest::SetUp();
        addPopupLayer(scene()->add(Layer::create()));
        const auto screen = Layer::create();
        openScreen(screen);
        m_pScreen = screen.get();
        m_pPanel = uiAddWindow(m_pScreen, {.title = "Farm"}).panel;
        m_oRobot.wait(0.5f);
    }
    void TearDown() override {
        // The next test begins without toasts.
        m_oRobot.wait(4);
        PackageTest::TearDown();
    }
    // Replaces the text of the edit box as a user would, key by key. A picker therefore sees each
    // shorter number on the way, and an empty box in between. The tap is left out while the box is
    // being edited, and the old text goes before the new one is typed.
    void type(const std::string& text) {
        EditBox& box = *m_oRobot.find<EditBox>();
        if (!box.isEdited()) m_oRobot.tap(middleOf(box));
        while (!box.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
    }
    Layer* m_pScreen = nullptr;
    Node* m_pPanel = nullptr;
};

}  // namespace

TEST_F(PiecesTest, LargeAmountsAreExact) {
    // This is more than 32 bits can hold, and a float steps by 512 at this size. A picker that
    // took its count straight from the slider's share would miss the final 1.
    constexpr int64_t kMost = 5'000'000'001;
    std::vector<int64_t> heard;
    CountPicker* picker = CountPicker::addTo(
        m_pPanel, {.caption = "Coins", .height = 0.5f, .most = kMost, .changed = {m_pScreen, [&](int64_t count) {
                                                                                      heard.push_back(count);
                                                                                  }}});
    auto& slider = m_oRobot.see<Slider>();
    const Point left = slider.toWorld(slider.at(0, 0.5f));
    // The finger goes 20 beyond the end, so the slider is surely full. The way back overshoots in
    // the same manner to reach 0.
    m_oRobot.drag(left, slider.toWorld(slider.at(1, 0.5f)) + Point{20, 0});
    EXPECT_EQ(picker->getCount(), kMost);
    EXPECT_TRUE(m_oRobot.sees("5000000001"));
    m_oRobot.drag(slider.toWorld(slider.at(1, 0.5f)), left - Point{20, 0});
    EXPECT_EQ(picker->getCount(), 0);
    heard.clear();
    type("4999999999");
    EXPECT_EQ(picker->getCount(), 4'999'999'999);
    // While 4999999999 is typed, the listener hears 4, 49, 499 and so on, not just the final
    // number.
    EXPECT_NE(std::ranges::find(heard, 49), heard.end()) << "each digit is told";
}

TEST_F(PiecesTest, ANumberOutOfRangeIsCutOrToldOf) {
    for (const bool isStrict : {false, true}) {
        CountPicker* picker = CountPicker::addTo(
            m_pPanel,
            {.caption = "Soldiers", .height = 0.5f, .most = 40, .count = 7, .isStrict = isStrict, .changed = {}});
        type("99");
        // A lenient picker cuts 99 down to its most, 40. A strict one counts it as 0, so nothing
        // can be done with a wrong number. The 7 it began with does not come back.
        EXPECT_EQ(picker->getCount(), isStrict ? 0 : 40);
        m_oRobot.press(Key::Return);
        // The strict picker leaves the wrong number in the box for the user to correct, and tells
        // him so. The lenient one writes the number it has cut.
        EXPECT_EQ(m_oRobot.see<EditBox>().getText(), isStrict ? "99" : "40");
        m_oRobot.wait(0.5f);
        EXPECT_EQ(m_oRobot.sees("Please enter a valid number."), isStrict);
        type("12");
        EXPECT_EQ(picker->getCount(), 12);
        picker->removeFromParent();
    }
}

TEST_F(PiecesTest, TheMostIsATapAwayAndTheLeastAStroke) {
    int64_t heard = 0;
    const CountPicker* picker =
        CountPicker::addTo(m_pPanel, {.caption = "Soldiers",
                                      .height = 0.5f,
                                      .most = 1'234'567,
                                      .least = 3,
                                      .count = 7,
                                      .changed = {m_pScreen, [&](int64_t count) { heard = count; }}});
    // The count lives in three places that must agree: the picker, the listener and the text in
    // the box. A change made by the button or the slider has to reach all of them.
    const auto expectCount = [&](int64_t count) {
        EXPECT_EQ(picker->getCount(), count);
        EXPECT_EQ(heard, count);
        EXPECT_EQ(m_oRobot.see<EditBox>().getText(), std::to_string(count));
    };
    m_oRobot.tap("Max");
    expectCount(1'234'567);
    const auto& slider = m_oRobot.see<Slider>();
    m_oRobot.drag(slider.toWorld(slider.at(1, 0.5f)), slider.toWorld(slider.at(0, 0.5f)) - Point{20, 0});
    expectCount(3);
}

TEST_F(PiecesTest, WhoeverHadNothingToChooseCanDoSoOnceThereIsMore) {
    CountPicker* picker =
        CountPicker::addTo(m_pPanel, {.caption = "Soldiers", .height = 0.5f, .most = 0, .changed = {}});
    EXPECT_FALSE(m_oRobot.sees("Max"));
    for (const int most : {40, 30}) {
        // A picker that began with a most of 0 has no "Max" button until there is something to
        // choose. The second round lowers the most from 40 to 30, and the button must then give
        // the new limit.
        picker->setMost(most);
        m_oRobot.tap("Max");
        EXPECT_EQ(picker->getCount(), most);
        type("7");
        EXPECT_EQ(picker->getCount(), 7);
    }
}

TEST_F(PiecesTest, ACardDoesWhatItsOnlyButtonDoes) {
    std::string called;
    RowList* list = RowList::addTo(
        m_pPanel,
        {.hasBar = false, .fill = {m_pScreen, [&](TableCell* row, int index) {
                                       // Each button adds its own name to one string, so a tap
                                       // that worked twice would show as "GoGo". The rows differ:
                                       // row 0 has one plain button, row 1 has two, row 2 has a
                                       // grave one, and row 3 has an icon beside its button.
                                       const auto add = [&](const char* name, float x, ButtonRank rank) {
                                           const auto act = [&called, name] { called += name; };
                                           uiAddButton(row, name, x, 0.5f, {m_pScreen, act}, ButtonSize::S, rank);
                                       };
                                       add(index == 2 ? "Dismiss" : "Go", 0.85f,
                                           index == 2 ? ButtonRank::Grave : ButtonRank::Act);
                                       if (index == 1) add("Look", 0.6f, ButtonRank::Act);
                                       if (index == 3)
                                           row->add(RewardIcon::create({RsType::Coin, 5}), {.at = row->at(0.1f, 0.5f)});
                                   }}});
    // Thirty rows are more than the panel shows, so there is something to scroll in the drags
    // below.
    list->reload(30);
    m_oRobot.wait(0.1f);
    const auto placeOn = [list](int row, float x = 0.1f) {
        const TableCell& cell = *list->getCell(row);
        return cell.toWorld(cell.at(x, 0.5f));
    };
    // Taps a row and hands back what was called, emptying the string for the next tap. The default
    // 0.1 is far from the buttons and hits the icon in row 3.
    const auto tapRow = [&](int row, float x = 0.1f) {
        m_oRobot.tap(placeOn(row, x));
        m_oRobot.wait(0.5f);
        return std::exchange(called, {});
    };
    EXPECT_EQ(tapRow(0), "Go");
    EXPECT_EQ(tapRow(0, 0.85f), "Go") << "once";
    EXPECT_EQ(tapRow(1), "") << "which one?";
    EXPECT_EQ(tapRow(2), "") << "that has to be meant";
    EXPECT_EQ(tapRow(2, 0.85f), "Dismiss");
    EXPECT_EQ(tapRow(3), "") << "the icon tells what it is";
    // A drag may begin on the row with the grave button or on an icon and still has to scroll the
    // list. Of the 120 the finger moves, more than 60 must arrive, and lifting it must not count
    // as a tap.
    for (const int row : {2, 3}) {
        const Point from = placeOn(row);
        const float before = list->getOffset().y;
        m_oRobot.drag(from, from + Point{0, 120});
        EXPECT_GT(list->getOffset().y, before + 60) << "whatever the finger began on";
        EXPECT_EQ(called, "");
        m_oRobot.wait(1);
        list->scrollToTop();
    }
}

TEST(TargetsTest, AWayLeadsAlongGoals) {
    struct Case {
        int64_t reached;
        float steps;
    };
    // Each stands in the middle of its step.
    for (const Case& c : {Case{0, 0}, {5, 0.25f}, {10, 0.5f}, {30, 1}, {50, 1.5f}, {60, 3}, {1000, 3}}) {
        // Goal number i, from 0, lies at i + 0.5 steps, with straight lines in between. For {10,
        // 50, 60}, 5 is half the way to the first and gives 0.25, and 30 is halfway from 10 to 50,
        // so 0.5 + 0.5 = 1. Reaching the last goal fills its step to the end, hence 3 and not 2.5.
        EXPECT_FLOAT_EQ(countSteps({10, 50, 60}, c.reached), c.steps) << c.reached;
    }
    EXPECT_EQ(countSteps({}, 7), 0);
}

TEST_F(PiecesTest, NoLineEndsWithinAWord) {
    constexpr float kRoom = 100;
    constexpr float kHigh = 200;
    const TextStyle large{.size = 30, .box = {kRoom, 0}};
    const auto getSize = [](const Ref<Label>& label) { return label->getStyle().size; };
    // The longest word alone is wider than the room at size 30, so the letters shrink until it
    // fits on one line. Both words still stand on lines of their own.
    const Ref<Label> name = makeFittingLabel("Traveller's Bundle", large, kHigh);
    EXPECT_LT(getSize(name), large.size);
    EXPECT_EQ(name->getLines().size(), 2U) << "Traveller's, Bundle";
    EXPECT_EQ(getSize(makeFittingLabel("King's Chest", large, kHigh)), large.size) << "that has room";
    EXPECT_EQ(getSize(makeFittingLabel("你没有足够的钻石现在充值", large, kHigh)), large.size)
        << "Chinese lines end anywhere";
}

TEST_F(PiecesTest, ARefusedNumberGivesWayToTheLastRightOne) {
    std::vector<bool> told;
    const auto ended = [&](bool isAccepted) { told.push_back(isAccepted); };
    const CountPicker* picker = CountPicker::addTo(
        m_pPanel, {.caption = "Coins", .height = 0.5f, .most = 2000, .changed = {}, .ended = {m_pScreen, ended}});
    // Only a number that was ended with Return counts as accepted. Typing 2001 passes through 2,
    // 20 and 200, yet the count falls back to 500. For 9999 nothing was accepted before, so it
    // falls back to 0. The limit itself, 2000, is allowed.
    for (const auto& [typed, count] : {std::pair{"9999", 0}, {"500", 500}, {"2001", 500}, {"2000", 2000}}) {
        type(typed);
        EXPECT_EQ(picker->getCount(), count) << typed;
        m_oRobot.press(Key::Return);
        EXPECT_EQ(m_oRobot.see<EditBox>().getText(), std::to_string(count));
    }
    EXPECT_EQ(told, (std::vector<bool>{false, true, false, true}));
}

TEST_F(PiecesTest, ALongLogIsReadToItsEndAndBack) {
    constexpr int kMostRows = 60;
    struct Case {
        int entries;
        int requests;
    };
    // A full answer may have been the last one.
    for (const Case& c : {Case{0, 1}, {5, 1}, {20, 2}, {65, 4}, {500, 26}}) {
        LogWindow window(kMostRows);
        int requests = 0;
        const auto ask = [&] {
            ++requests;
            window.take(std::min(LogWindow::kStep, c.entries - window.getEntries()));
        };
        ask();
        int last = 0;
        // The limit only keeps a window that never says Nothing from running forever.
        for (int pulls = 0; pulls < 100; ++pulls) {
            // The window may overlap what was shown before, but it must not begin after the last
            // row that was read.
            EXPECT_LE(window.getFirst(), last) << "no entry is passed over";
            last = window.getFirst() + window.getRows();
            const LogWindow::Pull pull = window.goOn();
            if (pull == LogWindow::Pull::Nothing) break;
            if (pull == LogWindow::Pull::Ask) ask();
        }
        EXPECT_EQ(last, c.entries);
        EXPECT_EQ(requests, c.requests);
        while (window.goBack() == LogWindow::Pull::Moved) EXPECT_EQ(window.getRows(), kMostRows);
        // Going back moves over entries that are loaded already. It ends at the very first one and
        // costs no further request.
        EXPECT_EQ(window.getFirst(), 0);
        EXPECT_EQ(requests, c.requests) << "what is loaded stays";
    }
}

TEST_F(PiecesTest, APullAtTheEndOfALogAsksForMore) {
    int asked = 0;
    const Ref<Layer> screen = Layer::create();
    openScreen(screen);
    // The lambda below writes through this pointer, which gets its value only when addTo returns.
    // Rows are therefore not to be filled before that.
    RowList* list = nullptr;
    const auto fill = [&](TableCell* row, int index) { list->write(row, {"Entry " + std::to_string(index)}); };
    list =
        RowList::addTo(uiAddPage(screen.get(), {.title = "Log"}).board, {.columns = {{"", 0.5f}},
                                                                         .hasBar = false,
                                                                         .fill = {screen.get(), fill},
                                                                         .nothing = {"Nothing yet.", "Do something."},
                                                                         .pull = 100,
                                                                         .mostRows = 40,
                                                                         .askOlder = {screen.get(), [&] { ++asked; }}});
    EXPECT_FALSE(m_oRobot.sees("Nothing yet.")) << "nobody knows yet";
    // Before the first answer the list is empty but says nothing. An answer of 0 is what brings up
    // the words for an empty list.
    list->take(0);
    EXPECT_TRUE(m_oRobot.sees("Nothing yet.") && m_oRobot.sees("Do something."));
    list->take(20);
    EXPECT_FALSE(m_oRobot.sees("Nothing yet."));
    const auto pull = [&] {
        // Offset 0 is the lower end of the list. The finger then moves 420 upwards, well over the
        // 100 that count as a pull.
        list->setOffset({0, 0});
        m_oRobot.drag({300, 200}, {300, 620});
        m_oRobot.wait(1);
    };
    pull();
    EXPECT_EQ(asked, 1);
    // Nobody answers: the next pull asks again.
    pull();
    EXPECT_EQ(asked, 2);
    // This answers the open request and brings the list to 40 entries. The next answer makes it
    // 60.
    list->take(20);
    pull();
    list->take(20);
    EXPECT_EQ(asked, 3);
    EXPECT_TRUE(m_oRobot.sees("Entry 39")) << "what was last stays there";
    list->setOffset({0, 0});
    EXPECT_TRUE(m_oRobot.sees("Entry 59"));
    // With at most 40 rows kept, 60 entries leave only 20 to 59. Row 19 is the last one that was
    // dropped, and rows keep the number of their entry.
    EXPECT_EQ(list->getRow(19), nullptr);
    EXPECT_NE(list->getRow(59), nullptr);
}

TEST_F(PiecesTest, ARowsMenuGoesWithAChoiceOrATouchBesideIt) {
    std::string called;
    const auto says = [&](const char* what) { return Callback<>{m_pScreen, [&called, what] { called += what; }}; };
    const auto open = [&] {
        RowMenu::open(m_pScreen, *m_pPanel,
                      {.actions = {{"Mail", says("mail ")}, {"Locate", says("locate "), {.what = "Nobody knows"}}},
                       .closed = says("closed ")});
    };
    uiAddButton(m_pPanel, "Behind", 0.5f, 0.1f, {m_pScreen, [&] { called += "behind "; }});
    open();
    m_oRobot.tap("Locate");
    // An action with a reason against it stays in the menu. A tap on it tells the reason and
    // leaves the menu open, so "Mail" can still be chosen.
    EXPECT_EQ(called, "") << "it is switched off";
    EXPECT_TRUE(m_oRobot.sees("Nobody knows"));
    m_oRobot.tap("Mail");
    // The menu reports that it has closed before it runs the action, so an action may open
    // something new without the menu closing over it.
    EXPECT_EQ(std::exchange(called, {}), "closed mail ");
    EXPECT_FALSE(m_oRobot.sees("Mail"));
    open();
    m_oRobot.tap("Behind");
    EXPECT_EQ(called, "closed ") << "the touch does nothing else";
    EXPECT_EQ(RowMenu::of(*m_pScreen), nullptr);
}

TEST_F(PiecesTest, InArabicWhatComesFirstStandsOnTheRight) {
    speak(Language::Arabic);
    // As one does that opens now.
    followReading(m_pScreen);
    const auto x = [this](const char* text) { return middleOf(m_oRobot.see(text)).x; };
    RowMenu::open(m_pScreen, *m_pPanel, {.actions = {{"Mail", {}}, {"Locate", {}}}});
    EXPECT_GT(x("Mail"), x("Locate"));
    const auto fill = [](TableCell* frame, int index) {
        frame->add(Label::create("card " + std::to_string(index)), {.at = frame->at(0.5f, 0.5f)});
    };
    CardList* cards = m_pPanel->add(CardList::create({.frame = "SecondUIBG/buduibingkuang.png",
                                                      .width = 0.8f * m_pPanel->getWidth(),
                                                      .fill = {m_pScreen, fill}}),
                                    {.at = m_pPanel->at(0.1f, 0.4f)});
    // The list is filled while the language is Arabic, so card 0 has to begin at the right and the
    // others follow to its left. The menu and the tabs are held to the same rule.
    cards->reload(20);
    EXPECT_GT(x("card 0"), x("card 1"));
    const auto show = [](Node* /*page*/) {};
    TabPages::addTo(m_pPanel, {{"Folk", {m_pScreen, show}}, {"Kingdom", {m_pScreen, show}}});
    EXPECT_GT(x("Folk"), x("Kingdom"));
    // The language is shared by all tests, and those that follow look for English texts.
    speak(Language::English);
}

TEST_F(PiecesTest, ARowIsAnsweredWithYesOrNo) {
    std::vector<bool> answers;
    uiAddAnswers(m_pPanel, Sprite::create("emblem/handshake.png"), "Bo", "Asks for help",
                 {m_pScreen, [&](bool accepts) { answers.push_back(accepts); }});
    m_oRobot.tap("Refuse");
    m_oRobot.tap("Accept");
    EXPECT_EQ(answers, (std::vector<bool>{false, true}));
}

TEST_F(PiecesTest, ABarKeepsItsPlaceWithoutItsPictures) {
    for (const char* groove : {"vista/gain.png", "no_such.png"}) {
        auto* bar = m_pPanel->add(GroovedBar::create({.groove = groove, .bar = "no_such.png"}, 200));
        // The bar must exist and keep the width of 200 it was asked for, whether one picture is
        // missing or both. Taking its size from a picture would upset what is laid out around it.
        ASSERT_NE(bar, nullptr) << groove;
        bar->setPercent(50);
        EXPECT_EQ(bar->getWidth(), 200) << groove;
    }
}

TEST_F(PiecesTest, OnlyARightTextIsSent) {
    std::string sent;
    const TextForm* form = TextForm::addTo(
        m_pPanel, {.isLong = true, .check = isMessageValid, .commit = {m_pScreen, [&](const std::string& text) {
                                                                           sent = text;
                                                                       }}});
    m_oRobot.tap("OK");
    EXPECT_TRUE(m_oRobot.sees("Please enter a text."));
    // The form checks the text only when it is to be sent. An empty text and one of 301 letters
    // are refused with words of their own, and the commit callback is not called for either.
    type(std::string(301, 'a'));
    m_oRobot.tap("OK");
    EXPECT_TRUE(m_oRobot.sees("The text is too long."));
    EXPECT_EQ(sent, "");
    type("Grain");
    m_oRobot.tap("OK");
    EXPECT_EQ(sent, "Grain");
    EXPECT_EQ(form->getText(), "Grain") << "the answer may be a refusal";

    // The panel rises until its lower edge stands on the keyboard, 400 high. It has to remember
    // where it was, as it returns there once the keyboard has gone.
    const float rest = m_pPanel->getPosition().y;
    m_oRobot.showKeyboard(400);
    EXPECT_NEAR(m_pPanel->toWorld({}).y, 400, 1);
    m_oRobot.hideKeyboard();
    EXPECT_NEAR(m_pPanel->getPosition().y, rest, 1);
}

TEST_F(PiecesTest, TheTargetThatWasClaimedIsDone) {
    using enum TargetState;
    // Each claim is kept with the callback that answers it, so the test decides when the answer
    // comes and what it says.
    std::vector<std::pair<int64_t, Callback<int>>> claims;
    const Ref<Targets> targets = Targets::create(
        {.claim = {m_pScreen, [&](const Target& target,
                                  const Callback<int>& answered) { claims.emplace_back(target.id, answered); }},
         .changed = {}});
    struct Case {
        std::vector<TargetState> states;
        int best;
    };
    // The best choice is the first target that is ready, even behind a done one. If none is ready,
    // it is the first that is not done. If all are done it is 0, and without targets it is -1.
    for (const Case& c : {Case{{Done, Ready, Locked}, 1}, {{Done, Locked, Locked}, 1}, {{Done, Done}, 0}, {{}, -1}}) {
        std::vector<Target> all;
        for (const TargetState state : c.states) all.push_back({.state = state});
        targets->set(all);
        targets->chooseBest();
        EXPECT_EQ(targets->getChosen(), c.best);
    }
    targets->set({{.id = 10, .state = Ready}, {.id = 20, .state = Ready}, {.id = 30}});
    targets->choose(2);
    targets->claim();
    EXPECT_TRUE(claims.empty()) << "not reached yet";
    targets->choose(0);
    targets->claim();
    ASSERT_EQ(claims.size(), 1);
    // The answer comes late.
    targets->choose(1);
    // The choice has moved on to the second target by now. The answer must still go to the one
    // that was claimed, id 10, so the state may not be set by what is chosen at the moment. An
    // answer of 0 leaves it ready, and 1 makes it done.
    claims[0].second(0);
    EXPECT_EQ(targets->getAll()[0].state, Ready) << "refused";
    claims[0].second(1);
    EXPECT_EQ(targets->getAll()[0].state, Done);
    EXPECT_EQ(targets->getAll()[1].state, Ready);
}
