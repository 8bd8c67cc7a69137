#include "uikit/Screens.h"

#include "tests/engine/StageTest.h"

namespace {

class Market : public Layer {
public:
    static Ref<Market> create() { return make<Market>(); }
    void setUserData(const Ref<Object>& data) override {
        Layer::setUserData(data);
        m_iGoods = unboxOr(data.get(), 0);
    }
    int m_iGoods = 0;
};

class ScreensTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        registerScreen<Market>("Market");
        m_pRoot = scene()->add(Layer::create());
        m_pCity = m_pRoot->add(Layer::create());
        m_pAsleep = m_pRoot->add(Layer::create());
        m_pToasts = m_pRoot->add(Layer::create(), {.tag = iTAG_POPUP_LAYER});
        m_pCity->setTouchEnabled(true);
        m_pAsleep->setVisible(false);
    }
    Node* m_pRoot = nullptr;
    Node* m_pCity = nullptr;
    Node* m_pAsleep = nullptr;
    Node* m_pToasts = nullptr;
};

}  // namespace

TEST_F(ScreensTest, ClosingUndoesWhatOpeningDid) {
    int closed = 0;
    Node* market = openScreen("Market", {.data = box(7),
                                         .z = 2,
                                         .tag = 110,
                                         .slide = ExitDirection::Down,
                                         .rests = m_pCity,
                                         .covers = true,
                                         .closed = {m_pRoot, [&closed] { ++closed; }}});
    ASSERT_NE(market, nullptr);
    EXPECT_EQ(findScreen<Market>(110)->m_iGoods, 7);
    EXPECT_EQ(market->getPosition(), (Point{0, -1024}));
    EXPECT_TRUE(m_pCity->isVisible()) << "still seen while the screen comes";
    stage().pass(0.3f);
    EXPECT_EQ(market->getPosition(), (Point{0, 0}));
    EXPECT_FALSE(m_pCity->isVisible());
    EXPECT_FALSE(m_pCity->isTouchEnabled());
    EXPECT_TRUE(m_pToasts->isVisible());

    closeScreen(market);
    closeScreen(market);
    EXPECT_TRUE(m_pCity->isVisible());
    EXPECT_EQ(closed, 0);
    stage().pass(0.3f);
    EXPECT_EQ(findScreen<Market>(110), nullptr);
    EXPECT_TRUE(m_pCity->isTouchEnabled());
    EXPECT_FALSE(m_pAsleep->isVisible()) << "was hidden before";
    EXPECT_EQ(closed, 1);
}

TEST_F(ScreensTest, ScreensThatAreNotThereChangeNothing) {
    EXPECT_EQ(openScreen("Palace", {.rests = m_pCity, .covers = true}), nullptr);
    EXPECT_TRUE(m_pCity->isTouchEnabled());
    EXPECT_TRUE(m_pCity->isVisible());
    EXPECT_FALSE(showRoot("Palace"));
    EXPECT_FALSE(stage().isReplacing());
}
