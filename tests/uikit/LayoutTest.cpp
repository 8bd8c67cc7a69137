/*
 * Builds typical screens out of the shared pieces and has them looked over for faults in their
 * layout. Each test hands a name and a building function to everywhere, which calls it again for
 * the different devices and languages; the function therefore opens a new screen, translates its
 * texts itself and returns the node to look at after a rest. Long texts, large numbers and full
 * rows are chosen on purpose, as these run out of room first. The last test checks that missing
 * texts and rows are reported.
 */
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "tests/BareRoot.h"
#include "tests/Everywhere.h"
#include "tests/PackageTest.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/lists/RowAnswers.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"
#include "uikit/panels/Vista.h"
#include "uikit/people/Crest.h"
#include "uikit/people/LordParts.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/Reading.h"

namespace {

/// What all screens are made of, looked over on each device and in each language.
class LayoutTest : public PackageTest {
protected:
    void SetUp() override {
        PackageTest::SetUp();
        // Done before anything is built, as the tests below load their pictures by name.
        namePicturesWithSides();
        scene()->add(BareRoot::create());
    }
    void TearDown() override {
        // The tests leave the language at whichever came last, so English is restored for those
        // that follow.
        speak(Language::English);
        PackageTest::TearDown();
    }
    // Lets opening motions end before the screen is measured. It returns its argument so that a
    // building function can finish with it.
    Node* rest(Node* screen) {
        m_oRobot.wait(1.2f);
        return screen;
    }
    // The scene holds the screen after this returns; the pointer given back doesn't.
    static Layer* open() {
        const auto screen = Layer::create();
        openScreen(screen);
        return screen.get();
    }
};

}  // namespace

TEST_F(LayoutTest, Boxes) {
    const auto role = Role::create();
    // With 8000 diamonds against a price of 25, the offer below is the one for spending, not for
    // buying.
    role->setMoney(8000);
    DataModel::createInstance()->setRole(role);
    everywhere(m_oRobot, "dialog", [&] {
        auto* box = scene()->add(DialogBoxLayer::create(
            {.before = TranslateUI(Text::Spend), .amount = 25, .after = TranslateUI(Text::Instead)}, {scene(), [] {}}));
        box->setTitle();
        box->setSecondTarget(TranslateUI(Text::DontAskAgain), {scene(), [] {}});
        return rest(box);
    });
    everywhere(m_oRobot, "box", [&] {
        std::string text;
        // Twelve repetitions are meant to give the box more text than its panel holds in any
        // language.
        for (int i = 0; i < 12; ++i) text += TranslateUI(Text::NotEnoughDiamonds) + " ";
        return rest(BMMessageBox::show({.text = text, .ok = {scene(), [] {}}}));
    });
    everywhere(m_oRobot, "offer", [&] {
        return rest(offerDiamonds(
            {.price = 25, .after = TranslateUI(Text::Instead), .reason = TranslateUI(Text::NotEnoughExploit)},
            {scene(), [] {}}));
    });
    // The model is shared between tests, so the role must not outlive this one.
    DataModel::purge();
}

TEST_F(LayoutTest, Frames) {
    everywhere(m_oRobot, "page", [&] {
        Layer* screen = open();
        // Set only when addTo returns, and captured by reference in the filling function. Rows can
        // therefore be filled from reload onwards, not earlier.
        RowList* list = nullptr;
        const auto fill = [&](TableCell* row, int index) {
            // A whole sentence in the first column puts the width of a row to the test, as it has
            // to stay clear of the number in the second.
            list->write(row, {TranslateUI(Text::NotEnoughDiamonds), std::to_string(index)});
        };
        list = RowList::addTo(
            uiAddPage(screen, {.title = TranslateUI(Text::Rename), .help = Text::HelpOnTownHall}).board,
            {.columns = {{TranslateUI(Text::TroopColumn), 0.05f, true}, {TranslateUI(Text::TroopSize), 0.85f}},
             .fill = {screen, fill}});
        list->reload(100);
        return rest(screen);
    });
    everywhere(m_oRobot, "window", [&] {
        Layer* screen = open();
        Node* panel = uiAddWindow(screen, {.title = TranslateUI(Text::Rename)}).panel;
        uiAddValue(panel, TranslateUI(Text::Rename), "12", 0.1f, 0.6f);
        uiAddSpIconText(panel, IconType::Diamond, "500", 0.6f, 0.6f);
        uiAddButton(panel, TranslateUI(Text::Ok), 0.3f, 0.1f, {});
        // The help lies over the finished window, so both are looked over together.
        HelpLayer::show(screen, Text::HelpOnTownHall);
        return rest(screen);
    });
}

TEST_F(LayoutTest, Pieces) {
    everywhere(m_oRobot, "rewards", [&] {
        Layer* screen = open();
        Node* panel = uiAddWindow(screen, {.title = TranslateUI(Text::RewardsOfWeek),
                                           .emblem = "emblem/gift.png",
                                           .tone = WindowTone::Gift})
                          .panel;
        Vista::addToWindow(panel, "vista/card_trophy.png")->write("", TranslateUI(Text::AboutWeeklyRanking));
        // An amount of a thousand million beside single pieces shows whether the longest number
        // still fits under its icon.
        uiAddNamedRewards(panel, {{EquipmentReward{101}, 1}, {HeroReward{1100452}}, {RsType::Diamond, 1'000'000'000}},
                          0.5f, 0.4f, kOnPanel.value, 1.2f, 1.4f);
        uiAddNamedRewards(panel, {{15012, 6000}, {RsType::Grain, 45'000}, {RsType::Exploit, 5}, {15000, 3}, {15031, 1}},
                          0.5f, 0.16f, kOnPanel.value);
        return rest(screen);
    });
    everywhere(m_oRobot, "rows",
               [&] {
                   Layer* screen = open();
                   RowList* list = nullptr;
                   const auto fill = [&](TableCell* row, int index) {
                       // Only row 0 is a request with two answers; the others hold a plain text.
                       // The cast to void lets the function return early from a call whose result
                       // isn't wanted.
                       if (index > 0) return void(list->write(row, {TranslateUI(Text::Rename)}));
                       uiAddAnswers(row, Sprite::create("emblem/handshake.png"), TranslateUI(Text::Rename),
                                    TranslateUI(Text::NotEnoughDiamonds), {screen, [](bool) {}});
                   };
                   Node* board = uiAddPage(screen, {.title = TranslateUI(Text::Rename)}).board;
                   // The second column has no caption and the rows give it no text, so its place
                   // stays empty.
                   list = RowList::addTo(board, {.columns = {{TranslateUI(Text::TroopColumn), 0.3f}, {"", 0.9f}},
                                                 .fill = {screen, fill},
                                                 .height = [](int index) {
                                                     // The heights have to follow the same split as the
                                                     // filling function: row 0 is as tall as its answers
                                                     // need, the others as tall as their background
                                                     // picture.
                                                     return index > 0 ? Sprite::create("di002.png")->getHeight()
                                                                      : getAnswerHeight(index);
                                                 }});
                   list->reload(5);
                   // The menu needs a row that exists, so it opens after reload. Row 4 is the last
                   // of the five, which leaves the menu the least room below.
                   RowMenu::open(
                       screen, *list->getRow(4),
                       {.actions = {{TranslateUI(Text::Profile), {}},
                                    {TranslateUI(Text::Mail), {}},
                                    {TranslateUI(Text::Locate), {}, {.what = TranslateUI(Text::NeedsAlliance)}},
                                    {TranslateUI(Text::RemoveFriend), {}}}});
                   return rest(screen);
               },
               {.except = {a<TableCell>()}});
    everywhere(m_oRobot, "nothing", [&] {
        Layer* screen = open();
        Node* board = uiAddPage(screen, {.title = TranslateUI(Text::AllianceHelp)}).board;
        uiAddButton(board, TranslateUI(Text::AskForResources), 0.5f, 0.06f, {}, ButtonSize::LLL, ButtonRank::Main);
        // The list ends at 0.12 of the board, above the button that stands at 0.06. It needs no
        // filling function, as it is loaded with no rows.
        RowList* list = RowList::addTo(
            board, {.hasBar = false,
                    .fill = {},
                    .below = 0.12f,
                    .nothing = {TranslateUI(Text::NobodyNeedsResources),
                                TranslateUI(Text::HowToAskAllianceForResources), "emblem/handshake.png"}});
        list->reload(0);
        return rest(screen);
    });
    everywhere(m_oRobot, "message", [&] {
        Layer* screen = open();
        // The form is shown with all its parts at once: scene, writer, crest, explanation, a long
        // field and a button.
        TextForm::addTo(uiAddWindow(screen, {.title = TranslateUI(Text::NewAllianceMessage), .emblem = nullptr}).panel,
                        {.placeholder = TranslateUI(Text::TapToWrite),
                         .isLong = true,
                         .scene = "raise/study.png",
                         .writer = getWriter("Aldric"),
                         .whose = "Dawn Watch",
                         .arms = getCrest("Dawn Watch"),
                         .about = TranslateUI(Text::WhoReadsMessages),
                         .maxLength = 70,
                         .button = TranslateUI(Text::SendMail),
                         .commit = {}});
        return rest(screen);
    });
}

TEST_F(LayoutTest, TellsWhichTextsAndRowsAreMissing) {
    // Asking for the faults also clears them, so this throws away what was reported before.
    m_oRobot.findFaults();
    TranslateUI(Text{999'999});
    rowsOf<Soldier>().find(120151);
    // So callers learn that a level is the highest one.
    rowsOf<BaseVip>().find(1000);
    // The lookups of a text and of a soldier are reported in the order they were made. The one in
    // BaseVip leaves no line.
    EXPECT_EQ(m_oRobot.findFaults(),
              "There is no text 999999 of file 0.\nThere is no row 120151 of " + std::string(Soldier::kTable) + ".\n");
}
