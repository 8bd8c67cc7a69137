/*
 * Builds controls, cards, tooltips, flying gains and the pointing hand on a test stage and checks
 * what a user would see of them. A test adds nodes to the scene, lets time pass, and has the robot
 * look for texts and pictures or tap on them; places are compared in world coordinates, since the
 * parents differ. Further tests call sorting, naming and formatting functions directly. The
 * configuration outlives a single test, so a test that changes the area has to put it back.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "engine/controls/Menu.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "model/DataModel.h"
#include "model/troops/TroopCounts.h"
#include "tests/Flying.h"
#include "tests/PackageTest.h"
#include "uikit/GameTerms.h"
#include "uikit/NodeVisibility.h"
#include "uikit/ScreenSlides.h"
#include "uikit/SortOrders.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/Counters.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/people/ItemCards.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/BMAnimateUtil.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/CheckBoxLyr.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/RookieGuide.h"

namespace {

using PanelTest = PackageTest;

Ref<Hero> makeHero(int variant, int level = 1) {
    auto hero = Hero::create();
    hero->setNewId(variant);
    hero->setLevel(level);
    return hero;
}

Ref<Team> makeTeam(int soldierType, int quantity) {
    auto team = Team::create();
    team->setSoldierType(soldierType);
    team->setQuantity(quantity);
    return team;
}

}  // namespace

TEST_F(PanelTest, TimesAreToldInTheirTwoLargestUnits) {
    // Units below the second are dropped, not rounded: 409556 s are 4 d, 17 h and 2756 s, told as
    // "4 d 17 h". A second unit of zero is left out, so 86459 s, a day and 59 s, are just "1 d".
    // Negative times count as zero.
    for (const auto& [seconds, told] : {std::pair<int64_t, const char*>{-5, "0 s"},
                                        {42, "42 s"},
                                        {60, "1 min"},
                                        {9000, "2 h 30 min"},
                                        {86'400 + 59, "1 d"},
                                        {409'556, "4 d 17 h"}}) {
        EXPECT_EQ(getDuration(seconds), told) << seconds;
    }
}

TEST_F(PanelTest, TitlesFitTheDeviceAndTheLanguage) {
    EXPECT_EQ(uiAddTitleBig(scene(), "Town Hall")->getStyle().size, 42);
    // A size that is asked for wins over the 42 that the device and language would give.
    EXPECT_EQ(uiAddTitleBig(scene(), "Town Hall", 40)->getStyle().size, 40);
    const char* longTitle = "Nâng cấp kho lương thực và doanh trại của liên minh";
    // A long title is shrunk to fit into 0.8 of the screen's width, here 614.4 of 768. The title
    // on a panel below has the panel's own width as its limit.
    EXPECT_LE(uiAddTitleBig(scene(), longTitle)->getBoundingBox().width, 0.8f * 768);
    Sprite* panel = uiAddSpBgHalf(scene());
    EXPECT_LE(uiAddTitleSub(panel, longTitle, 0, 0)->getBoundingBox().width, panel->getWidth());
    // A parent that was given no size sets no limit. Taking its width as one would shrink the
    // title to nothing.
    EXPECT_EQ(uiAddTitleSub(scene()->add(Node::create()), "Farm", 0, 0)->getScale(), 1);
    GameConfigs::shareConfigs().setToArea(0);
    EXPECT_EQ(uiAddTitleBig(scene(), "市政厅")->getStyle().size, 48);
    stage().setFrameSize({640, 960});
    std::vector<std::string> paths;
    // The layout was worked out in SetUp for the earlier frame, so it has to be initialized again
    // after the frame has changed. The title is then expected at 320, the middle of a width of
    // 640.
    BMLayout::initialize(paths);
    const PanelTitle* title = uiAddTitleBig(scene(), "市政厅");
    EXPECT_EQ(title->getStyle().size, 48);
    EXPECT_EQ(title->getPosition(), (Point{320, 960 - kPageTitleDown}));
    // The suite shares the configuration, and the tests that follow expect area 1 again.
    GameConfigs::shareConfigs().setToArea(1);
}

TEST_F(PanelTest, TagsShowAmountsBesideTheirIcons) {
    struct Case {
        int64_t amount;
        bool shortForm;
        const char* text;
    };
    // The short form begins somewhere above 9999, which is still written out, while 1234567
    // becomes 1.23M. Without it 12345 keeps all its digits. The space in front belongs to the text
    // and parts it from the icon.
    const Case cases[] = {{0, false, " 0"}, {9999, true, " 9999"}, {1234567, true, " 1.23M"}, {12345, false, " 12345"}};
    for (const Case& c : cases) {
        auto* tag = scene()->add(ResTagLayer::create(RsType::Iron, c.amount, 24, c.shortForm), {.at = {300, 300}});
        const Node& amount = m_oRobot.see(c.text);
        const Node& icon = m_oRobot.see(picture("SecondUIIcon/icon_zytiekuang.png"));
        // The icon and the amount are centred together, not each by itself: if both measure 80
        // across, they begin at 300 - 40 = 260.
        const Rect all = icon.getBoundingBox().united(amount.getBoundingBox());
        EXPECT_NEAR(tag->toWorld(all.origin()).x, 300 - all.width / 2, 0.01f) << "centred";
        EXPECT_NEAR(tag->getWidth(), all.width, 0.01f);
        const float left = amount.toWorld({}).x;
        // A new number grows to the right only. Were the tag centred anew, the icon and the amount
        // would jump whenever the count changes.
        tag->setNumber(1'000'000);
        EXPECT_NEAR(amount.toWorld({}).x, left, 0.01f);
        // The next round looks for the same icon, so the old tag must be gone by then.
        tag->removeFromParent();
    }
    scene()->add(ResTagLayer::create({15000, 3}, 24), {.at = {300, 300}});
    EXPECT_TRUE(m_oRobot.sees(picture("P_15000.png")));
    scene()->add(ResTagLayer::create({EquipmentReward{101}, 3}, 24), {.at = {300, 200}});
    EXPECT_TRUE(m_oRobot.sees(picture("uiEffects/equipicon/x_101.png")));
    // A plain number is looked up as a prop first. As 102 is none, the tag falls back to the
    // picture of the equipment with that number, as if an EquipmentReward had been given.
    scene()->add(ResTagLayer::create({102, 3}, 24), {.at = {300, 100}});
    EXPECT_TRUE(m_oRobot.sees(picture("uiEffects/equipicon/x_102.png"))) << "no prop has this number";
}

TEST_F(PanelTest, APropWithoutPictureShowsTheUsualOne) {
    // Passes everything on to the usual painter except one name, for which it gives an empty
    // bitmap, so that exactly one picture is missing.
    class Forgetful final : public StandInPainter {
    public:
        Bitmap paint(std::string_view name) override {
            return name == "P_15001.png" ? Bitmap() : getPainter().paint(name);
        }
        float getFineness(std::string_view name) const override { return getPainter().getFineness(name); }
        bool hasFrame(std::string_view name) override { return getPainter().hasFrame(name); }
    } painter;
    pictures().setStandIn(&painter);
    scene()->add(ResTagLayer::create({15001, 3}, 24), {.at = {300, 300}});
    EXPECT_TRUE(m_oRobot.sees(picture("P_15000.png")));
}

TEST_F(PanelTest, HeroCardsShowPictureQualityAndStars) {
    // The expected pictures follow the digits of 1101354: 11013 is in the name of the card, 5 in
    // that of the frame, and 4 is the number of jinxing stars. One yinxing star fills the row up
    // to five.
    scene()->add(getHeroSprite(HeroLook(1101354), 70), {.at = {300, 300}});
    EXPECT_TRUE(m_oRobot.sees(picture("CardHero/s_11013.pvr.ccz")));
    EXPECT_TRUE(m_oRobot.sees(picture("SpecialUI/pinzhikuang05.png")));
    EXPECT_EQ(m_oRobot.all(picture("SpecialUI/jinxing.png")).size(), 4U);
    EXPECT_EQ(m_oRobot.all(picture("SpecialUI/yinxing.png")).size(), 1U);
    EXPECT_TRUE(m_oRobot.sees("70"));
}

TEST_F(PanelTest, BadgesTakeThePlaceOfTheEarlierOnes) {
    auto* panel = scene()->add(Node::create());
    addZhuHouIconToNode(panel, 1, {.at = {10, 10}, .tag = 5});
    // The tag decides what is replaced: a second badge with tag 5 removes the first, so one child
    // remains. The number 0 removes the old badge and adds none, which is why it returns null. A
    // missing parent gives null as well.
    addZhuHouIconToNode(panel, 2, {.at = {10, 10}, .tag = 5});
    EXPECT_EQ(panel->getChildren().size(), 1U);
    EXPECT_EQ(addZhuHouIconToNode(panel, 0, {.at = {10, 10}, .tag = 5}), nullptr);
    EXPECT_TRUE(panel->getChildren().empty());
    EXPECT_EQ(addShuHuIconToNode(nullptr, {.at = {10, 10}, .tag = 5}), nullptr);
}

TEST_F(PanelTest, TooltipsHoldTheirTexts) {
    // With nothing to tell there is no tooltip at all, so callers have to expect null instead of
    // an empty box.
    EXPECT_EQ(GetPropDesc("", "", 200), nullptr);
    EXPECT_EQ(createRewardHint({1}), nullptr);
    const Ref<Node> tips[] = {GetPropDesc("", "A sack", 200), createRewardHint({15000})};
    for (const Ref<Node>& tip : tips) {
        ASSERT_NE(tip, nullptr);
        for (const Ref<Node>& text : tip->getChildren()) {
            // The boxes of the texts are in the tooltip's own coordinates, so they can be compared
            // with its width and height directly. A tooltip that is not made as high as its
            // wrapped text would fail here.
            const Rect box = text->getBoundingBox();
            EXPECT_GE(box.y, 0);
            EXPECT_LE(box.top(), tip->getHeight());
            EXPECT_LE(box.right(), tip->getWidth());
        }
    }
}

TEST_F(PanelTest, PaintedNumbersStandInTheirOrder) {
    const Ref<Texture> strip = pictures().texture("SpecialUI/heroLevel_1.png");
    // The strip holds the ten digits side by side, so a cell is a tenth of it. Each digit takes
    // 0.8 of a cell and the sum is rounded down: with cells of 21, the number 0 would be
    // floor(16.8) = 16 wide and 105 would be floor(50.4) = 50.
    const float cell = strip->getSize().width / 10;
    EXPECT_EQ(createTextureNumber(0)->getSize().width, std::floor(0.8f * cell));
    EXPECT_EQ(createTextureNumber(105)->getSize().width, std::floor(0.8f * cell * 3));
}

TEST_F(PanelTest, MarchesAreDottedLines) {
    const float dot = pictures().find("BattleMap/pathnode.png")->getSize().width;
    auto* map = scene()->add(Node::create());
    drawPathNode(map, {{0, 0}});
    drawPathNode(map, {{0, 0}, {dot / 2, 0}});
    EXPECT_TRUE(map->getChildren().empty()) << "shorter than a dot";
    // Only whole dots count, so a way of 3.5 dots gets three. The last one stands exactly on the
    // goal, which leaves the odd half at the start. Rotation runs clockwise, hence -90 for a way
    // straight up.
    drawPathNode(map, {{10, 10}, {10, 10 + 3.5f * dot}});
    ASSERT_EQ(map->getChildren().size(), 3U);
    EXPECT_EQ(map->getChildren().back()->getPosition(), (Point{10, 10 + 3.5f * dot}));
    EXPECT_NEAR(map->getChildren().back()->getRotation(), -90, 0.01f);
}

TEST_F(PanelTest, HiddenScreensKeepTheirBoxesAndShowMenusAsAWhole) {
    auto* root = scene()->add(Layer::create());
    auto* panel = root->add(Node::create());
    auto* label = panel->add(Label::create("Farm"));
    auto* menu = panel->add(Menu::create());
    auto* item = menu->add(MenuItem::create({.normal = Label::create("Close")}));
    auto* boxes = addPopupLayer(root);
    auto* box = boxes->add(Node::create());
    // Hiding a screen goes down through its nodes but spares the popup layer and what is in it. A
    // menu is switched as one piece: its item keeps its own flag and is out of sight only because
    // the menu is. An item that was hidden for reasons of its own therefore stays so when the menu
    // is shown again.
    drawOrNot(root, false);
    EXPECT_TRUE(root->isVisible() && boxes->isVisible() && box->isVisible() && item->isVisible());
    EXPECT_FALSE(panel->isVisible() || label->isVisible() || menu->isVisible());
    // The second argument is the exception: the panel and its label stay hidden although the rest
    // of the root is shown.
    drawOrNot2(root, panel, true);
    EXPECT_FALSE(panel->isVisible() || label->isVisible());
}

TEST_F(PanelTest, GainsFlyToWhereTheyAreKept) {
    // No real bar is built here, so the places to which the gains fly are set by hand. They lie
    // far enough apart, at 200 and 500, to tell one goal from the other with a tolerance of 60.
    BarPlaces::sm_oHeroes = {200, 60};
    BarPlaces::sm_oBag = {500, 60};
    auto* root = scene()->add(Layer::create());
    addPopupLayer(root);
    root->add(Layer::create(), {.tag = iTAG_TOP_BAR});
    const std::pair<Reward, float> gains[] = {
        {{EquipmentReward{101}, 12}, 200}, {{10000, 12}, 500}, {{15000, 12}, 500}};
    for (const auto& [gain, target] : gains) {
        showFlight({gain});
        m_oRobot.until([this] { return m_oRobot.sees("+12"); });
        const Point last = followFlying(m_oRobot, "+12").second;
        EXPECT_NEAR(last.x, target, 60);
        EXPECT_LT(last.y, 100);
        // The next gain shows the same "+12", so this flight has to be over before the next
        // begins.
        m_oRobot.until([] { return !isInFlight(); });
    }
}

TEST_F(PanelTest, ABarCountsWhatIsGainedWhenItLands) {
    auto* root = scene()->add(Layer::create());
    addPopupLayer(root);
    auto* counter = root->add(Layer::create(), {.tag = iTAG_TOP_BAR})->add(Node::create(), {.at = {500, 900}});
    std::vector<int64_t> flying;
    // The callback notes how much is still in flight each time the counter is told of a change. A
    // bar can subtract that from the real amount and so count a gain only when it lands.
    nameCounter(*counter, RsType::Coin, {counter, [&] { flying.push_back(getInFlight(RsType::Coin)); }});
    for (const bool isHurried : {false, true}) {
        SCOPED_TRACE(isHurried);
        showFlight({{RsType::Coin, 300}, {15000, 1}});
        stage().pass(0.6f);
        EXPECT_TRUE(m_oRobot.sees("+300"));
        // The counter is told once at the start, with 300 on the way, and once more at the
        // landing, with 0. The prop that flies along is no coin and must not add a call.
        EXPECT_THAT(flying, testing::ElementsAre(300));
        // A tap cuts the flight short. The counter must hear the same two values as without it, or
        // the bar would stay 300 behind.
        if (isHurried) m_oRobot.tap(Point{300, 300});
        m_oRobot.until([] { return !isInFlight(); });
        EXPECT_THAT(flying, testing::ElementsAre(300, 0));
        flying.clear();
    }
    // It has left before there was a bar, which counts all from the beginning.
    showFlight({{RsType::Iron, 300}});
    nameCounter(*counter, RsType::Iron, {});
    m_oRobot.until([] { return !isInFlight(); });
    // The landing must settle to 0 even though the counter was named halfway: neither may 300 be
    // left over nor may the amount fall to -300.
    EXPECT_EQ(getInFlight(RsType::Iron), 0);
}

TEST_F(PanelTest, WhatIsGainedHasAPlaceAndANameOfItsOwn) {
    addPopupLayer(scene()->add(Layer::create()));
    // The cases hold rewards that are not there (an amount of 0, the number -1), wide amounts side
    // by side, and seven gains at once, more than fit comfortably in one row.
    const Rewards cases[] = {
        {{RsType::Grain, 500}, {RsType::Iron, 0}, {-1, 5}},
        {{RsType::Grain, 500}, {15001, 20}, {15002, 30}},
        {{RsType::Grain, 9'000'000}, {RsType::Iron, 9'000'000}, {RsType::Exploit, 9'000'000}, {15002, 9'000'000}},
        {{15001, 1}, {15002, 1}, {15003, 1}, {15004, 1}, {15005, 1}, {15006, 1}, {15007, 1}}};
    for (const Rewards& rewards : cases) {
        // Whatever comes in the same moment joins in.
        showFlight({rewards.begin(), rewards.end() - 1});
        showFlight({rewards.back()});
        stage().pass(1);
        std::vector<Rect> told;
        for (const Reward& reward : rewards) {
            // What is not there gets no name on the screen, and the robot would look for it in
            // vain.
            if (!isThere(reward)) continue;
            const Node& name = m_oRobot.see(getRewardName(reward));
            const Point corner = name.toWorld({});
            told.push_back({corner.x, corner.y, name.getBoundingBox().width, name.getBoundingBox().height});
        }
        for (size_t i = 0; i < told.size(); ++i) {
            EXPECT_TRUE(told[i].x > 0 && told[i].right() < 768);
            // Each name is compared with those before it, so every pair is checked once. The area
            // is what counts: boxes that merely touch have an intersection of no width or no
            // height, and the product is 0.
            for (size_t j = 0; j < i; ++j)
                EXPECT_EQ(told[i].intersection(told[j]).width * told[i].intersection(told[j]).height, 0)
                    << i << " " << j;
        }
        m_oRobot.until([] { return !isInFlight(); });
    }
}

TEST_F(PanelTest, ATouchSendsGainsHomeAndPressesNothingBelow) {
    int taps = 0;
    addPopupLayer(scene()->add(Layer::create()));
    scene()
        ->add(Menu::create())
        ->add(MenuItem::create({.normal = Label::create("Close", {.size = 60})}, {scene(), [&taps] { ++taps; }}),
              {.at = {300, 900}});
    // Gains with a heading do not join those in flight. The second group waits until the first has
    // gone, so the two headings are not seen together.
    showFlight({{15000, 1}}, {.heading = "For the first"});
    showFlight({{15001, 1}}, {.heading = "For the second"});
    stage().pass(0.5f);
    EXPECT_TRUE(m_oRobot.sees("For the first") && !m_oRobot.sees("For the second"));
    // The tap lands on the "Close" button, but the flight takes it for itself: it sends the first
    // gains home, and the button below hears nothing.
    m_oRobot.tap(Point{300, 900});
    EXPECT_EQ(taps, 0);
    stage().pass(0.5f);
    EXPECT_TRUE(!m_oRobot.sees("For the first") && m_oRobot.sees("For the second"));
}

TEST_F(PanelTest, ListsCloseWithAChoiceOrATouchBesideThem) {
    std::vector<int> chosen;
    int below = 0;
    scene()
        ->add(Menu::create())
        ->add(MenuItem::create({.normal = Label::create("Below")}, {scene(), [&below] { ++below; }}),
              {.at = {600, 300}});
    auto* list =
        scene()->add(CheckBoxLyr::create("SecondUIBG/shurukuang05.png", {"1 h", "8 h", "24 h"}), {.at = {300, 500}});
    list->setTarget({scene(), [&chosen](int index) { chosen.push_back(index); }});
    EXPECT_FALSE(m_oRobot.sees("8 h"));
    // A closed list shows only its title, which is the first choice until another is made. A tap
    // on it opens the list, so "1 h" opens and "24 h" chooses. The target is told the index, here
    // 2, not the text.
    m_oRobot.tap("1 h");
    m_oRobot.tap("24 h");
    EXPECT_EQ(chosen, (std::vector<int>{2}));
    EXPECT_FALSE(list->isOpen());
    EXPECT_EQ(m_oRobot.all("24 h").size(), 1U) << "in the title";

    list->openCheckList();
    // A touch beside the open list is used up by closing it. Only the next one, at the same place,
    // reaches the button below, so the count goes from 0 to 1.
    m_oRobot.tap(Point{600, 300});
    EXPECT_FALSE(list->isOpen());
    EXPECT_EQ(below, 0) << "the touch only closes the list";
    m_oRobot.tap(Point{600, 300});
    EXPECT_EQ(below, 1);

    list->setTouchEnabled(false);
    list->openCheckList();
    m_oRobot.tap(Point{300, 500});
    EXPECT_FALSE(list->isOpen());
    // Whoever shows a whole screen again then switches its touch on.
    drawOrNot(scene(), true);
    // Showing the whole screen has also made the choices of the closed list visible. Switching the
    // touch on has to hide them again, or they would lie open over the page.
    list->setTouchEnabled(true);
    EXPECT_FALSE(m_oRobot.sees("8 h"));
}

TEST_F(PanelTest, SheetAnimationsNeedNumbersThatFitTheirNames) {
    std::string first;
    // Two digits cannot hold the frame number 100, so no animation is made and the name of the
    // first frame is left untouched. With three digits the numbers are padded: 1 becomes 001.
    EXPECT_EQ(BMAnimateUtil::getAnimatePvrCcz(
                  {.folder = "AdrMain/", .file = "pigeon.pvr.ccz", .digits = 2, .first = 1, .last = 100}, &first),
              nullptr);
    EXPECT_EQ(first, "");
    EXPECT_NE(BMAnimateUtil::getAnimatePvrCcz(
                  {.folder = "AdrMain/", .file = "pigeon.pvr.ccz", .digits = 3, .first = 1, .last = 16}, &first),
              nullptr);
    EXPECT_EQ(first, "pigeon001.png");
    // Numbers that are listed are taken in the order given, so the animation starts with 7, not
    // with 3. Without plain names an underscore stands before the number.
    BMAnimateUtil::getAnimatePvrCcz(
        {.folder = "AdrMain/", .file = "manf.pvr.ccz", .digits = 2, .numbers = {7, 3}, .plainNames = false}, &first);
    EXPECT_EQ(first, "manf_07.png");
}

TEST_F(PanelTest, ThePointerFollowsAndItsHandIsWhole) {
    auto* button = scene()->add(Sprite::create("SecondUIBtn/tongyonganniumn.png"), {.at = {300, 300}});
    auto* guide = scene()->add(RookieGuide::create());
    guide->pointAt(button);
    // The second and third places are 28 from the right edge, and the third is only 24 below the
    // top of 1024. A hand that kept to one side of its target would be cut off there, so it has to
    // change sides.
    for (const Point place : {Point{300, 300}, Point{740, 300}, Point{740, 1000}}) {
        button->setPosition(place);
        stage().pass(0.1f);
        EXPECT_EQ(guide->getPosition(), place);
        const Node& hand = m_oRobot.see(picture("SecondUIIcon/finger_point.png"));
        // Two opposite corners are enough, but both are needed: when the hand is turned or
        // mirrored, either of them may be the outer one.
        for (const Point corner : {hand.at(0, 0), hand.at(1, 1)}) {
            EXPECT_LE(hand.toWorld(corner).x, 768);
            EXPECT_LE(hand.toWorld(corner).y, 1024);
        }
    }
    // Words leave it only the narrow strip below.
    scene()->add(Label::create("Price\n1000\n1000\n1000", {.size = 40, .box = {760, 0}}), {.at = {384, 205}});
    button->setPosition({384, 100});
    stage().pass(0.1f);
    const Node& hand = m_oRobot.see(picture("SecondUIIcon/finger_point.png"));
    for (const Point corner : {hand.at(0, 0), hand.at(1, 1)}) EXPECT_GE(hand.toWorld(corner).y, 0);
    // The guide outlives its target. It has to notice on the next pass that the button is gone and
    // hide, instead of pointing at an empty place.
    button->removeFromParent();
    stage().pass(0.1f);
    EXPECT_FALSE(guide->isVisible());
}

TEST_F(PanelTest, TheLightAroundAPlaceLeavesItsSignFree) {
    BuildSprite* place = scene()->add(BuildSprite::create("inner_storage.png"), {.at = {384, 500}});
    Node* sign = place->add(Node::create(), {.z = 1});
    NamePlate* name = sign->add(NamePlate::create("Costly win", {.size = 28}));
    auto* guide = scene()->add(RookieGuide::create());
    guide->pointAt(place);
    const Rect shown = getPointedArea(*place);
    // Signs make room for one another while the light is there.
    for (const float up : {-0.3f, 0.0f, 0.1f, -0.1f}) {
        name->setPosition(sign->toNode({384, shown.y + up * shown.height}));
        stage().pass(0.1f);
        stage().pass(0.1f);
        const Rect light = getAreaInWindow(m_oRobot.see(picture("guide/ground.png")));
        const Rect words = getAreaInWindow(*name);
        // The light either begins above the words, give or take 1, or has its lower edge below
        // theirs. What it must not do is begin in the midst of them.
        EXPECT_TRUE(light.y >= words.top() - 1 || light.y < words.y) << up;
        EXPECT_LT(light.y, shown.y + shown.height / 2) << "it lies at the foot";
    }
}

TEST_F(PanelTest, TheHandHidesNoWordsAndStaysOnWhatItPointsAt) {
    auto* button = scene()->add(Sprite::create("SecondUIBtn/tongyonganniumn.png"), {.at = {384, 500}});
    auto* guide = scene()->add(RookieGuide::create());
    for (const Point side : {Point{1, 1}, Point{-1, 1}, Point{1, -1}, Point{-1, -1}}) {
        // Texts everywhere but on one side.
        Node* texts = scene()->add(Node::create());
        // Three of the four corners around the button are filled with text. For the side {1, 1}
        // the labels stand at (299, 585), (469, 415) and (299, 415), which leaves only the upper
        // right free.
        for (const Point other : {Point{1, 1}, Point{-1, 1}, Point{1, -1}, Point{-1, -1}}) {
            if (other != side)
                texts->add(Label::create("Price\n1000\n1000\n1000", {.size = 30, .box = {150, 0}}),
                           {.at = Point{384, 500} + Point{other.x * 85, other.y * 85}});
        }
        // The guide lets go of the button first, so that pointing at it again counts as a new
        // target among the new texts.
        guide->pointAt(nullptr);
        guide->pointAt(button);
        for (int i = 0; i < 10; ++i) {
            stage().pass(0.1f);
            const Node& hand = m_oRobot.see(picture("SecondUIIcon/finger_point.png"));
            // A point inside the hand tells on which side it lies: multiplied by the free side,
            // both distances must be positive. For {-1, 1} the hand has to be left of the button
            // and above it.
            const Point way = hand.toWorld(hand.at(0.6f, 0.6f)) - Point{384, 500};
            EXPECT_GT(way.x * side.x, 0);
            EXPECT_GT(way.y * side.y, 0);
            // This is the tip of the finger. It must stay on the button through all ten passes,
            // however the hand moves to draw attention.
            EXPECT_TRUE(button->containsWorldPoint(hand.toWorld(hand.at(0.2f, 0.07f))));
        }
        texts->removeFromParent();
    }
}

TEST_F(PanelTest, TheHandHidesNoWarningBesideAChestInTheCorner) {
    // Words to its left, and nothing but a board above it.
    MenuItem* chest = uiAddButton(scene(), "", 0, 0, {scene(), [] {}});
    chest->setContentSize({84, 84});
    chest->setPosition({720, 48});
    // The anchor puts the right end of the words at 660, close to the chest at 720, so a hand
    // reaching in from the left would cover them. The lower edge of the screen leaves no room
    // below.
    Node* warning = scene()->add(Label::create("Replacing a skill sets its level back to 1.", {.size = 24}),
                                 {.at = {660, 48}, .anchor = {1, 0.5f}});
    scene()->add(RookieGuide::create())->pointAt(chest);
    for (int i = 0; i < 10; ++i) {
        stage().pass(0.1f);
        const Node& hand = m_oRobot.see(picture("SecondUIIcon/finger_point.png"));
        const Rect seen = hand.getWorldTransform().apply(Rect{0, 0, hand.getWidth(), hand.getHeight()});
        const Rect words = warning->getWorldTransform().apply(Rect{0, 0, warning->getWidth(), warning->getHeight()});
        // Boxes are compared after their whole transform, since the hand may be turned. A product
        // of 0 or less means that they share no area.
        EXPECT_LE(seen.intersection(words).width * seen.intersection(words).height, 0);
        EXPECT_GE(seen.y, 0);
    }
}

TEST_F(PanelTest, TheHandFindsItsControlOnAMirroredPage) {
    Node* page = scene()->add(Node::create());
    page->setContentSize({768, 1024});
    setMirrored(*page, true);
    auto* button = page->add(Sprite::create("SecondUIBtn/tongyonganniumn.png"), {.at = {150, 500}});
    // The guide is itself a child of the mirrored page. It has to find the button in flipped
    // coordinates, while the check below is made in world coordinates, where a wrong side would
    // show.
    page->add(RookieGuide::create())->pointAt(button);
    stage().pass(0.1f);
    const Node& hand = m_oRobot.see(picture("SecondUIIcon/finger_point.png"));
    EXPECT_TRUE(button->containsWorldPoint(hand.toWorld(hand.at(0.2f, 0.07f))));
}

TEST_F(PanelTest, AThingIsFoundAsLongAsATapReachesIt) {
    auto* list =
        scene()->add(ScrollView::create({.size = {200, 100}, .direction = Direction::Horizontal}), {.at = {300, 300}});
    int taps = 0;
    MenuItem* button = uiAddButton(list->getContainer(), "Go", 0, 0, {list, [&taps] { ++taps; }});
    // This brings the button back into the visible part of the list, standing in for the scrolling
    // that a real list would do. showThing calls it when the button is out of reach.
    const auto show = [button] { button->setPositionX(100); };
    nameThing(*button, Thing::Recruit, {list, show});
    // Taps on the middle of the button and compares two answers: whether the button heard the tap
    // and whether findThing returns it. They have to agree in every state, since a guide must not
    // point at what cannot be pressed.
    const auto isFound = [&] {
        // What he finds hears the tap, and nothing else does.
        const int before = taps;
        m_oRobot.tap(middleOf(*button));
        const bool isFound = findThing(Thing::Recruit) == button;
        EXPECT_EQ(taps > before, isFound);
        return isFound;
    };
    button->setPosition({100, 50});
    EXPECT_TRUE(isFound());
    // The list is 200 wide, so a button at 300 lies outside the part that is shown although it
    // still exists.
    button->setPositionX(300);
    EXPECT_EQ(findThing(Thing::Recruit), nullptr) << "it has been scrolled away";
    EXPECT_TRUE(showThing(Thing::Recruit));
    EXPECT_TRUE(isFound());
    button->setEnabled(false);
    EXPECT_FALSE(isFound());
    button->setEnabled(true);
    auto* box = scene()->add(Layer::create());
    box->setModal(true);
    box->setTouchEnabled(true);
    EXPECT_FALSE(isFound()) << "a box covers it";
    // Scrolling cannot help against a box that covers everything, so showThing reports a failure.
    EXPECT_FALSE(showThing(Thing::Recruit));
    box->removeFromParent();
    MenuItem* other = uiAddButton(scene(), "Other", 0, 0, {list, [] {}});
    other->setPosition(scene()->toNode(middleOf(*button)));
    EXPECT_FALSE(isFound()) << "another button lies on it";
    other->removeFromParent();
    // A control has one name at a time: the new one takes the old one away, and no second call is
    // needed to clear it.
    nameThing(*button, Thing::Train);
    EXPECT_EQ(findThing(Thing::Recruit), nullptr) << "it has another name now";
    EXPECT_EQ(findThing(Thing::Train), button);
    button->removeFromParent();
    EXPECT_FALSE(isThingThere(Thing::Train));
}

TEST_F(PanelTest, BetterHeroesComeFirst) {
    const auto late = makeHero(1100145, 90);
    const auto early = makeHero(1100145, 90);
    late->setMillisRecruit(2);
    early->setMillisRecruit(1);
    // From first to last: the variant decides before the level, so 1100254 leads at level 1.
    // Within the same variant, level 99 comes before 90, and with equal levels the one recruited
    // later comes first.
    const Ref<Hero> order[] = {makeHero(1100254, 1), makeHero(1100145, 99), late, early};
    for (size_t i = 0; i + 1 < std::size(order); ++i) {
        EXPECT_TRUE(heroLess(order[i], order[i + 1])) << i;
        EXPECT_FALSE(heroLess(order[i + 1], order[i])) << i;
    }
    // A hero is not less than himself. Sorting needs this strict order, and a comparison that is
    // true for equals may send std::sort out of bounds.
    EXPECT_FALSE(heroLess(early, early));
}

TEST_F(PanelTest, TheMostOfTheSoldiersMakeATroopsCharacter) {
    constexpr int kSpearman = 120150;
    constexpr int kSpy = 120230;
    EXPECT_EQ(static_cast<int>(getTroopCharacter({})), 0);
    // Soldiers of the unknown type 1 do not count, though they are a thousand against ten. In the
    // next line one kSpy is enough to change the answer from 1 to 2 against ten of kSpearman.
    EXPECT_EQ(static_cast<int>(getTroopCharacter({makeTeam(kSpearman, 10), makeTeam(1, 1000)})), 1);
    EXPECT_EQ(static_cast<int>(getTroopCharacter({makeTeam(kSpearman, 10), makeTeam(kSpy, 1)})), 2);
}

TEST_F(PanelTest, RectanglesShrinkAboutTheirCentre) {
    // The centre (60, 35) stays where it is. Half the size is 50 by 25, so the left edge is 60 -
    // 25 = 35, and the lower one is 35 - 12.5 = 22.5, cut to 22.
    EXPECT_EQ(rectToScale({10, 10, 100, 50}, 0.5f), (Rect{35, 22, 50, 25}));
}

TEST_F(PanelTest, UnknownGradesAreWhite) {
    const auto label = Label::create("Ada");
    for (const auto colour : {changeHeroColorWithGrade, changeSkillColorWithGrade}) {
        for (const int grade : {0, 6, -1}) {
            // The known grade 2 colours the label first. Otherwise a function that did nothing for
            // unknown grades would pass, as the label might still be white from before.
            colour(label.get(), 2, kOnBoard);
            EXPECT_NE(label->getColor(), kWhite);
            colour(label.get(), grade, kOnBoard);
            EXPECT_EQ(label->getColor(), kWhite);
        }
        colour(nullptr, 2, kOnBoard);
    }
}

TEST_F(PanelTest, TermsAreNamed) {
    EXPECT_EQ(getLandNameById(4), "???");
    EXPECT_EQ(getLandNameById(6), getLandNameById(1));
    EXPECT_NE(getLandNameById(2), getLandNameById(1));
    EXPECT_EQ(getDescByBattleType(17), getDescByBattleType(5));
    EXPECT_EQ(getDescByBattleType(19), getDescByBattleType(2));
    EXPECT_EQ(getNodeTypeByName("City"), 2);
    EXPECT_EQ(getNodeTypeByName("Wild Mine"), 100);
    EXPECT_EQ(getNodeTypeByName("Atlantis"), 13);
    for (const int house : {0, 1, 2}) {
        const auto race = static_cast<RaceType>(house);
        // The race is carried in a scale and read back from it. This holds only while the scales
        // of the three races differ enough to be told apart as floats; 1.015 belongs to none of
        // them and is read as 0.
        EXPECT_EQ(getRaceTypeByScale(getScaleByRaceType(race)), race);
    }
    EXPECT_EQ(static_cast<int>(getRaceTypeByScale(1.015f)), 0);
}
