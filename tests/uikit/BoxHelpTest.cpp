/*
 * Drives the adviser's help, her page-by-page tips, her portraits, the level-up banner and the
 * toast through a robot that taps, drags and waits. Layers are opened over a root node, and
 * observers or buttons write words that takeCalled collects, so a test can tell which layer took a
 * touch. Waits matter throughout, since the layers are looked at only after their opening or
 * typing has had time to run.
 */
#include "engine/views/ScrollView.h"
#include "localdb/Texts.h"
#include "net/Notices.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/SpeechBox.h"
#include "uikit/boxes/TipsLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/LevelUpLayer.h"

using HelpTest = PopupTest;

TEST_F(HelpTest, TheAdviserExplainsAScreenUntilItIsClosed) {
    addButton({100, 100});
    HelpLayer::show(m_pRoot, Text::HelpOnTroops);
    m_oRobot.tap(Point{100, 100});
    m_oRobot.wait(1.2f);
    m_oRobot.see("These are all your troops.");
    m_oRobot.see(containing("Tap one"));
    EXPECT_EQ(m_oRobot.find<ScrollView>(), nullptr);
    // The tap at the same place opened nothing while the help was up. Once it is closed, the
    // button beneath gets the touch, and "screen " appears only once.
    m_oRobot.tap(picture("SecondUIBtn/guanbin.png"));
    m_oRobot.tap(Point{100, 100});
    EXPECT_EQ(takeCalled(), "screen ");

    const auto help = HelpLayer::create();
    std::string text;
    // Sixty lines don't fit, so now there is a ScrollView, while the short text above did without.
    // It has to begin at its top offset.
    for (int i = 0; i < 60; ++i) text += "Line " + std::to_string(i) + "\n";
    help->setDesc(text);
    m_pRoot->add(help);
    help->beginAction();
    m_oRobot.wait(1.2f);
    const auto& view = m_oRobot.see<ScrollView>();
    EXPECT_EQ(view.getOffset(), view.getTopOffset());
}

TEST_F(HelpTest, ATipGoesOnPageByPageOnceItIsTyped) {
    observe(m_pRoot, "event_move_forward", says("forward"));
    auto* tips = m_pRoot->add(TipsLayer::create());
    std::string text;
    for (int i = 0; i < 24; ++i) text += "My lord, ";
    tips->show(0, text);
    const Point middle{384, 512};
    m_oRobot.wait(0.1f);
    const auto countLines = [&] { return m_oRobot.all(containing("My lord")).size(); };
    EXPECT_EQ(countLines(), 3) << "nobody waits for her words";
    // The drag and the tap together bring only the second page. No "forward" is posted yet, so
    // they don't run past the last page.
    m_oRobot.drag(middle, middle + Point{0, 20});
    m_oRobot.tap(middle);
    m_oRobot.wait(0.1f);
    EXPECT_EQ(countLines(), 3) << "the next page";
    EXPECT_EQ(takeCalled(), "");
    // On the last page a tap posts the event and removes the layer.
    m_oRobot.tap(middle);
    EXPECT_EQ(takeCalled(), "forward ");
    EXPECT_EQ(m_oRobot.find<TipsLayer>(), nullptr);
}

TEST_F(HelpTest, TheAdviserLooksAsHerWordsAreMeant) {
    auto* speech = m_pRoot->add(SpeechBox::create());
    for (const auto& [text, portrait] : {std::pair{Text::YourCityIsAttacked, "AdrMain/merisse/worried.pvr.ccz"},
                                         {Text::GuideWelcome, "AdrMain/merisse/glad.pvr.ccz"},
                                         {Text::GuideGoHome, "AdrMain/merissexiao.pvr.ccz"}}) {
        speech->say(TranslateUI(text), true);
        EXPECT_TRUE(m_oRobot.sees(picture(portrait)));
    }
}

TEST_F(HelpTest, ABannerGoesByItselfOrWithTheNextTouch) {
    LevelUpLayer::show(33);
    m_oRobot.wait(0.3f);
    const auto& banner = m_oRobot.see<LevelUpLayer>();
    EXPECT_EQ(banner.getBoundingBox().x + banner.getWidth() / 2, 384);
    // By now 2.1 seconds have passed and the banner still stands; after 2.3 it must be gone.
    m_oRobot.wait(1.8f);
    EXPECT_NE(m_oRobot.find<LevelUpLayer>(), nullptr);
    m_oRobot.wait(0.2f);
    EXPECT_EQ(m_oRobot.find<LevelUpLayer>(), nullptr) << m_oRobot.describeScreen();

    addButton({384, 717}, -1);
    m_oRobot.wait(0.6f);
    LevelUpLayer::show(35);
    // One touch does two things: it reaches the button under the banner and sends the banner away,
    // here within 0.3 seconds instead of more than two.
    m_oRobot.tap({384, 717});
    m_oRobot.wait(0.3f);
    EXPECT_EQ(takeCalled(), "screen ") << "whoever goes on doesn't wait for it";
    EXPECT_EQ(m_oRobot.find<LevelUpLayer>(), nullptr) << m_oRobot.describeScreen();
}

TEST_F(HelpTest, WhatHasLostItsPicturesStillShowsItsText) {
    pictures().setStandIn(nullptr);
    pictures().dropAll();
    BMMessageBox::show({.text = "box", .price = PriceText{.amount = 25}});
    m_pRoot->add(DialogBoxLayer::create({.amount = 5}, {}))->setSecondTarget("again", {});
    m_pRoot->add(TipsLayer::create())->show(0, "tip");
    HelpLayer::show(m_pRoot, Text::HelpOnTroops);
    LevelUpLayer::show(5);
    showWarning("toast");
    m_oRobot.await("toast", 1);
    m_oRobot.wait(1.2f);
}
