/*
 * Runs actions on nodes of a test stage and checks places, opacities and the order of calls after
 * chosen steps of time. A test starts an action with run(), lets time pass through stage().step()
 * and then reads the node. The fixture supplies a node in the scene and a string to which note()
 * actions add their letters, so timing can be compared as text such as "ab". The tests that need
 * textures, for sprites and a bar, use the picture fixture instead.
 */
#include "engine/actions/Actions.h"

#include "engine/actions/ActionManager.h"
#include "engine/actions/Pace.h"
#include "engine/visuals/Animation.h"
#include "engine/visuals/ProgressBar.h"
#include "tests/engine/PictureTest.h"

namespace {

class ActionTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        m_pNode = scene()->add(Node::create());
    }
    /// Writes a letter when it is called.
    Ref<Action> note(char letter) {
        // The scene owns the callback, whichever node runs the action. Notes from several nodes go
        // into one string, which therefore also shows their order across nodes.
        return call({scene(), [this, letter] { m_oStrNotes += letter; }});
    }

    // Belongs to the scene. A test that removes it and still looks at it afterwards must hold a
    // Ref of its own.
    Node* m_pNode = nullptr;
    std::string m_oStrNotes;
};

using ActionPictureTest = PictureTest;

}  // namespace

// The last step overshoots: 0.5 + 0.6 s for a length of 1 s. The end is compared with EXPECT_EQ,
// so it has to be the target itself and not a sum of rounded steps.
TEST_F(ActionTest, EachActionIsHalfwayInTheMiddleAndExactAtTheEnd) {
    struct Case {
        const char* name;
        Ref<Action> action;
        std::function<float(const Node&)> value;
        float start, middle, end;
    };
    const auto x = [](const Node& node) { return node.getPosition().x; };
    const auto y = [](const Node& node) { return node.getPosition().y; };
    const auto scaleX = [](const Node& node) { return node.getScaleX(); };
    const auto scaleY = [](const Node& node) { return node.getScaleY(); };
    const auto opacity = [](const Node& node) { return static_cast<float>(node.getOpacity()); };
    const auto rotation = [](const Node& node) { return node.getRotation(); };
    // Two control points and the end of a cubic curve that starts at the node. At the half,
    // curveTo has y = (0.2 + 3 * 8 + 3 * 8 + 0) / 8 = 6.025. curveBy takes the points as offsets
    // from the start, which gives 0.2 + 48 / 8 = 6.2.
    const Curve curve{{0, 8}, {8, 8}, {8, 0}};
    // The expected numbers follow from the state set in the loop below: place (0.1, 0.2), scale 2,
    // rotation 90, opacity 100. fadeBy limits its target to 255 before it starts, so its middle is
    // 177.5 cut to 177; a target of 300 would give 200. fadeIn and fadeOut begin at 0 and 255
    // whatever the opacity was.
    const Case cases[] = {
        {"moveTo", moveTo(1, {-0.2f, 8}), x, 0.1f, -0.05f, -0.2f},
        {"moveBy", moveBy(1, {8, 4}), x, 0.1f, 4.1f, 8.1f},
        {"scaleTo", scaleTo(1, 3, -1), scaleY, 2, 0.5f, -1},
        {"scaleBy", scaleBy(1, 0.5f, 1), scaleX, 2, 1.5f, 1},
        {"scaleBy keeps the other side", scaleBy(1, 0.5f, 1), scaleY, 2, 2, 2},
        {"rotateTo", rotateTo(1, 360), rotation, 90, 225, 360},
        {"rotateBy", rotateBy(1, -360), rotation, 90, -90, -270},
        {"fadeTo", fadeTo(1, 0), opacity, 100, 50, 0},
        {"fadeBy", fadeBy(1, 200), opacity, 100, 177, 255},
        {"fadeIn", fadeIn(1), opacity, 0, 127, 255},
        {"fadeOut", fadeOut(1), opacity, 255, 127, 0},
        {"curveTo", curveTo(1, curve), y, 0.2f, 6.025f, 0},
        {"curveBy", curveBy(1, curve), y, 0.2f, 6.2f, 0.2f},
        {"turn", turn(1, 90, 0), [](const Node& node) { return node.getTurn(); }, 90, 45, 0},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        Node* node = scene()->add(Node::create(), {.at = {0.1f, 0.2f}, .scale = 2});
        node->setRotation(90);
        node->setOpacity(100);
        node->run(test.action);
        // A step without time puts the first instant on the node. This is where fadeIn replaces
        // the opacity of 100 with 0.
        stage().step(0);
        EXPECT_FLOAT_EQ(test.value(*node), test.start);
        stage().step(0.5f);
        EXPECT_FLOAT_EQ(test.value(*node), test.middle);
        stage().step(0.6f);
        EXPECT_EQ(test.value(*node), test.end);
        EXPECT_FALSE(node->hasActions());
    }
}

// After 0.75 s the first move has used 0.5 s, the notes and the empty delay nothing, and the
// second move has 0.25 s, half its length, so y is 5. The null entry is skipped and repeat(0) runs
// nothing. The repeated part begins at 1 s and its second round at 1.25 s, each with a "c".
TEST_F(ActionTest, StepsHandOnTheTimeThatIsLeft) {
    m_pNode->run(sequence(moveTo(0.5f, {10, 0}), note('a'), nullptr, delay(0), note('b'), moveBy(0.5f, {0, 10}),
                          repeat(0, note('x')), repeat(2, sequence(note('c'), delay(0.25f)))));
    stage().step(0.75f);
    EXPECT_EQ(m_pNode->getPosition(), (Point{10, 5}));
    EXPECT_EQ(m_oStrNotes, "ab");
    stage().step(0.25f);
    EXPECT_EQ(m_oStrNotes, "abc");
    stage().step(0.25f);
    EXPECT_EQ(m_oStrNotes, "abcc");
}

TEST_F(ActionTest, EveryKindOfStepHandsOnTheTimeThatIsLeft) {
    Node* other = scene()->add(Node::create());
    const Ref<Action> half = delay(0.5f);
    // Each of these lasts half a second, also the one on a null node, so after 0.75 s the move
    // that follows has had 0.25 s and stands at 5. The same delay object sits in several of them,
    // so its progress can't be kept in the object.
    const Ref<Action> steps[] = {
        half, sineIn(half), on(other, half), on(nullptr, half), together(half, delay(0.1f)), repeat(2, delay(0.25f))};
    std::vector<Node*> nodes;
    for (const Ref<Action>& step : steps) {
        nodes.push_back(scene()->add(Node::create()));
        nodes.back()->run(sequence(step, moveBy(0.5f, {10, 0})));
    }
    stage().step(0.75f);
    for (size_t i = 0; i < nodes.size(); ++i) EXPECT_EQ(nodes[i]->getPosition().x, 5) << i;
}

// The first loop takes no time, so it must stop after one round a frame or it would never return.
// The second catches up instead: the frame from 0.1 to 0.6 s passes 0.25 and 0.5 and writes "c"
// twice.
TEST_F(ActionTest, EndlessOnesWithoutLengthHappenOnceAFrame) {
    m_pNode->run(forever(sequence(note('a'), delay(0), note('b'))));
    m_pNode->run(forever(sequence(note('c'), delay(0.25f))));
    stage().step(0.1f);
    EXPECT_EQ(m_oStrNotes, "abc");
    stage().step(0.5f);
    EXPECT_EQ(m_oStrNotes, "abcabcc");
}

// Relative moves add their change to wherever the node is, so they neither undo each other nor the
// position set from outside. x becomes 10 + 100; y is set to 1 and then gains 2 * (4 - 2), which
// makes 5.
TEST_F(ActionTest, OverlappingMovesAddUp) {
    m_pNode->run(moveBy(1, {10, 0}));
    stage().step(0.5f);
    m_pNode->run(repeat(2, sequence(moveBy(0.25f, {0, 4}), moveBy(0.25f, {0, -2}))));
    m_pNode->run(curveBy(0.5f, {{0, 0}, {0, 0}, {100, 0}}));
    m_pNode->setPositionY(1);
    stage().pass(1);
    EXPECT_FLOAT_EQ(m_pNode->getPosition().x, 110);
    EXPECT_FLOAT_EQ(m_pNode->getPosition().y, 5);
}

// An action started during a frame shows its beginning in that frame but gets none of its time:
// after the first step the opacities are 0, not 127. Calls wait too, so the card is already placed
// at (7, 7) while its "a" is written in the next frame.
TEST_F(ActionTest, FirstInstantIsThereInTheFrameOfTheStart) {
    // Started by a timer, by another action's call, and by entering the stage in that call.
    const auto card = Node::create();
    card->run(sequence(placeAt({7, 7}), note('a'), fadeIn(1)));
    Node* other = scene()->add(Node::create());
    m_pNode->scheduleOnce({m_pNode, [this] { m_pNode->run(together(note('b'), fadeIn(1))); }}, 0);
    other->run(call({other, [&] {
                         other->run(sequence(fadeIn(1), note('c')));
                         scene()->add(card);
                     }}));
    stage().step(0.5f);
    EXPECT_EQ(m_pNode->getOpacity(), 0);
    EXPECT_EQ(other->getOpacity(), 0);
    EXPECT_EQ(card->getPosition(), (Point{7, 7}));
    EXPECT_EQ(m_oStrNotes, "");
    stage().step(0.5f);
    EXPECT_EQ(m_pNode->getOpacity(), 127);
    EXPECT_EQ(other->getOpacity(), 127);
    EXPECT_EQ(card->getOpacity(), 127);
    EXPECT_EQ(m_oStrNotes, "ab");
}

// Once a call has removed the node or stopped its actions, nothing more of that action may run,
// neither the rest of a sequence nor the other members of a group. An "x" in the notes would show
// that it did.
TEST_F(ActionTest, CallThatStopsItsActionsEndsTheSequence) {
    const Ref<Node> held(m_pNode);
    Node* other = scene()->add(Node::create());
    m_pNode->run(note('a'));
    m_pNode->run(sequence(delay(1), call({scene(), [](Node* node) { node->removeFromParent(); }}), note('x')));
    other->run(together(call({other, &Node::stopAllActions}), note('x'), forever(note('x'))));
    stage().step(1);
    stage().step(1);
    EXPECT_EQ(m_oStrNotes, "a");
    EXPECT_FALSE(held->hasActions());
}

// Time doesn't count for an action until its node is on the stage, whereas a hidden node goes on
// moving. Removal ends the action for good: after coming back the node stays at 5.
TEST_F(ActionTest, ActionsRestOffStageAndEndWithTheRemoval) {
    const auto node = Node::create();
    node->run(moveBy(1, {10, 0}));
    stage().step(1);
    EXPECT_EQ(node->getPosition().x, 0);
    scene()->add(node);
    node->setVisible(false);
    stage().step(0.5f);
    EXPECT_EQ(node->getPosition().x, 5);
    node->removeFromParent();
    scene()->add(node);
    stage().step(0.5f);
    EXPECT_EQ(node->getPosition().x, 5);
}

// The nodes start at x = 0 to 3 and share one move. The second is stopped halfway at 1 + 5 = 6.
// The third is asked for tag 4, which nothing has, and arrives at 12. The fourth loses the move
// tagged 5 at 3 + 5 = 8 but keeps its untagged one up to y = 10.
TEST_F(ActionTest, OneActionServesSeveralNodesAndIsStoppedOnEachAlone) {
    const auto move = moveBy(1, {10, 0});
    move->setTag(5);
    std::array<Node*, 4> nodes{};
    for (size_t i = 0; i < 4; ++i) nodes[i] = scene()->add(Node::create(), {.at = {static_cast<float>(i), 0}});
    for (Node* node : nodes) node->run(move);
    nodes[3]->run(moveBy(1, {0, 10}));
    stage().step(0.5f);
    nodes[1]->stopAction(move);
    nodes[2]->stopActionByTag(4);
    nodes[3]->stopActionByTag(5);
    stage().step(0.5f);
    EXPECT_EQ(nodes[0]->getPosition(), (Point{10, 0}));
    EXPECT_EQ(nodes[1]->getPosition(), (Point{6, 0}));
    EXPECT_EQ(nodes[2]->getPosition(), (Point{12, 0}));
    EXPECT_EQ(nodes[3]->getPosition(), (Point{8, 10}));
    // stopAll() is called from inside a running action. The move started after it on the same node
    // must be stopped as well, so x stays 10.
    nodes[0]->run(call({nodes[0], [] { actions().stopAll(); }}));
    nodes[0]->run(move);
    stage().step(0.5f);
    EXPECT_EQ(nodes[0]->getPosition(), (Point{10, 0}));
}

// together() lasts 1 s, as its longer member does. togetherWithFirst() ends at 0.5 s with its
// first member and leaves the other at y = 5; the next move takes 2.5 off in the 0.25 s that
// remain.
TEST_F(ActionTest, GroupsEndWithTheLongestOrTheFirst) {
    const auto members = [] { return std::vector{moveBy(0.5f, {10, 0}), moveBy(1, {0, 10})}; };
    Node* other = scene()->add(Node::create());
    m_pNode->run(sequence(together(members()), note('a')));
    other->run(sequence(togetherWithFirst(members()), note('b'), moveBy(0.5f, {0, -5})));
    stage().step(0.75f);
    EXPECT_EQ(m_oStrNotes, "b");
    EXPECT_EQ(other->getPosition(), (Point{10, 2.5f}));
    stage().step(0.25f);
    EXPECT_EQ(m_oStrNotes, "ba");
    EXPECT_EQ(m_pNode->getPosition(), (Point{10, 10}));
}

// The part on the other node lasts 0 + 1 + 0 + 1 = 2 s. That node is removed after 1 s, yet "a"
// still comes at 2 s and not earlier, so whatever follows in the sequence keeps its time.
TEST_F(ActionTest, ActionsOnAnotherNodeKeepTheirTimeWhenItGoes) {
    Node* back = scene()->add(Node::create());
    m_pNode->run(sequence(hide(), on(back, sequence(hide(), moveTo(1, {10, 0}), show(), delay(1))), note('a')));
    stage().step(0.5f);
    EXPECT_FALSE(m_pNode->isVisible());
    EXPECT_FALSE(back->isVisible());
    EXPECT_EQ(back->getPosition().x, 5);
    stage().step(0.5f);
    EXPECT_TRUE(back->isVisible());
    back->removeFromParent();
    stage().step(0.5f);
    EXPECT_EQ(m_oStrNotes, "");
    stage().step(0.5f);
    EXPECT_EQ(m_oStrNotes, "a");
}

TEST_F(ActionTest, EasingChangesThePaceButNeitherLengthNorEnd) {
    struct Case {
        const char* name;
        Ref<Action> (*ease)(const Ref<Action>&);
        float quarter, half;
    };
    // Values of the curves at 0.25 and 0.5. For example, sineIn is 1 - cos(22.5 degrees) = 0.07612
    // at the quarter, and powerOut is 1 - 0.75 * 0.75 = 0.4375.
    const Case cases[] = {
        {"sineIn", sineIn, 0.07612f, 0.29289f},
        {"sineOut", sineOut, 0.38268f, 0.70711f},
        {"sineInOut", sineInOut, 0.14645f, 0.5f},
        {"powerIn", [](const Ref<Action>& action) { return powerIn(action, 2); }, 0.0625f, 0.25f},
        {"powerOut", [](const Ref<Action>& action) { return powerOut(action, 2); }, 0.4375f, 0.75f},
        {"powerInOut", [](const Ref<Action>& action) { return powerInOut(action, 2); }, 0.125f, 0.5f},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        Node* node = scene()->add(Node::create());
        m_oStrNotes.clear();
        // The two inner moves lead evenly from 0 to 1, so x equals the eased progress. The easing
        // covers the sequence as a whole, and "a" at its very end must come once, before "b".
        node->run(sequence(test.ease(sequence(moveTo(0.5f, {0.5f, 0}), moveTo(0.5f, {1, 0}), note('a'))), note('b')));
        stage().step(0.25f);
        EXPECT_NEAR(node->getPosition().x, test.quarter, 1e-5);
        stage().step(0.25f);
        EXPECT_NEAR(node->getPosition().x, test.half, 1e-5);
        stage().step(0.5f);
        EXPECT_EQ(node->getPosition().x, 1);
        EXPECT_EQ(m_oStrNotes, "ab");
    }
}

// The removal may drop the scene's hold on the node, so the test keeps one to be able to ask for
// the parent.
TEST_F(ActionTest, RemovesItself) {
    const Ref<Node> held(m_pNode);
    m_pNode->run(sequence(delay(1), removeSelf()));
    stage().step(0.9f);
    EXPECT_EQ(held->getParent(), scene());
    stage().step(0.1f);
    EXPECT_EQ(held->getParent(), nullptr);
}

TEST_F(ActionPictureTest, AnimationShowsItsPicturesAsOftenAsItSays) {
    std::vector<Ref<SpriteFrame>> frames;
    for (int width : {1, 2, 3}) frames.push_back(SpriteFrame::create(texture({std::string(width, 'r')})));
    const auto animation = Animation::create(frames, 0.1f);
    animation->setTimes(2);
    Sprite* sprite = scene()->add(Sprite::create());
    Sprite* restored = scene()->add(Sprite::create());
    Sprite* endless = scene()->add(Sprite::create());
    // The settings are taken over by now: the changes made to the animation below don't reach this
    // sprite, which still ends on its last picture.
    sprite->run(animate(animation));
    animation->setEndsWithFirst(true);
    restored->run(animate(animation));
    animation->setTimes(kForever);
    endless->run(animate(animation));
    EXPECT_EQ(animate(nullptr), nullptr);

    std::string widths;
    for (int i = 0; i < 8; ++i) {
        // The first step is half a picture long, so later readings fall in the middle of a
        // picture, at 0.15 s, 0.25 s and so on, where rounding can't tip them into a neighbour.
        stage().step(i == 0 ? 0.05f : 0.1f);
        for (const Sprite* shown : {sprite, restored, endless})
            widths += std::to_string(std::lround(shown->getWidth()));
        widths += ' ';
    }
    // Each group holds the widths of sprite, restored and endless. After two rounds, at 0.65 s,
    // they part: the first stays at 3, the second returns to 1, the third begins again.
    EXPECT_EQ(widths, "111 222 333 111 222 333 311 312 ");
}

TEST_F(ActionPictureTest, BarMovesToItsPercentage) {
    ProgressBar* bar = scene()->add(ProgressBar::create(SpriteFrame::create(texture({"r"}))));
    bar->setPercent(20);
    bar->run(percentTo(1, 60));
    stage().step(0.5f);
    EXPECT_EQ(bar->getPercent(), 40);
    stage().step(0.5f);
    EXPECT_EQ(bar->getPercent(), 60);
}

TEST_F(ActionTest, InSlowMotionASubtreeGoesSlowlyUntilItIsOver) {
    Node* child = m_pNode->add(Node::create());
    Node* other = scene()->add(Node::create());
    for (Node* node : {child, other}) node->run(moveBy(10, {100, 0}));
    stage().step(0);
    const auto expectAfterASecond = [&](float slow, float usual) {
        stage().step(1);
        EXPECT_NEAR(child->getPosition().x, slow, 0.01f);
        EXPECT_NEAR(other->getPosition().x, usual, 0.01f);
    };
    // The pace is set on the parent and slows the child's action, which normally covers 10 a
    // second: 1 at pace 0.1, nothing at 0, and 10 again at 1, so it goes on from 1 to 11 without a
    // jump.
    setPace(*m_pNode, 0.1f);
    expectAfterASecond(1, 10);
    setPace(*m_pNode, 0);
    expectAfterASecond(1, 20);
    setPace(*m_pNode, 1);
    expectAfterASecond(11, 30);
}
