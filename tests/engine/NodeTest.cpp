/*
 * Checks how nodes are placed, ordered, entered, left and drawn, mostly by building a small tree
 * in scene(), changing it and comparing exact numbers. The lifetime tests share a pattern: a hook,
 * timer, action or observer alters the tree from within its own call, and counters or strings then
 * tell who was still called. Guest supplies such hooks around entering and leaving. Timers and
 * actions run in stage().step(), so a test that uses them has to step before it looks at the
 * result. The last two tests render instead and read single pixels.
 */
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Mirror.h"
#include "engine/views/WidgetLayer.h"
#include "engine/visuals/ColorLayer.h"
#include "tests/engine/Notify.h"
#include "tests/engine/VisualTest.h"

namespace {

// Tags are joined in the order of getChildren() with nothing between them, so a result can be read
// only while each tag has one digit.
std::string tagsOf(const Node* parent) {
    std::string tags;
    for (const Ref<Node>& child : parent->getChildren()) tags += std::to_string(child->getTag());
    return tags;
}

/// Runs code of the test before or after it enters and leaves.
class Guest : public Node {
public:
    // The count rises after Node::onEnter(), so an entry counts even when m_oBeforeEnter has
    // already taken the node out of its parent.
    void onEnter() override {
        if (m_oBeforeEnter) m_oBeforeEnter();
        Node::onEnter();
        ++m_iEntered;
        if (m_oAfterEnter) m_oAfterEnter();
    }
    void onExit() override {
        ++m_iLeft;
        if (m_oBeforeExit) m_oBeforeExit();
        Node::onExit();
    }
    bool isBalanced() const { return m_iEntered == m_iLeft && !isRunning(); }

    std::function<void()> m_oBeforeEnter, m_oAfterEnter, m_oBeforeExit;
    int m_iEntered = 0;
    int m_iLeft = 0;
};

}  // namespace

// Mirroring moves a child's box to the other side of its parent, while its content keeps its
// direction. The icon covers 30 to 70 of a panel 200 wide, so mirrored it covers 130 to 170. With
// the panel at 50 its right edge stands at world x 220, and local x still grows to the right.
TEST_F(StageTest, AMirrorChangesPlacesButReversesNothing) {
    const auto makeNode = [](Size size) {
        auto node = Node::create();
        node->setContentSize(size);
        return node;
    };
    Node* panel = scene()->add(makeNode({200, 100}), {.at = {50, 0}});
    Node* icon = panel->add(makeNode({20, 10}), {.at = {30, 50}, .anchor = {0, 0.5f}, .scale = 2});
    Node* part = icon->add(makeNode({4, 4}), {.at = {1, 1}});
    // What only holds others has no place of its own.
    Node* grouped = panel->add(Node::create(), {.at = {10, 0}})->add(makeNode({20, 10}), {.at = {20, 0}});
    EXPECT_EQ(icon->toWorld({0, 5}), (Point{80, 50}));
    setMirrored(*panel, true);
    EXPECT_EQ(icon->toWorld({20, 5}), (Point{220, 50}));
    EXPECT_EQ(part->toWorld({4, 0}), icon->toWorld({19, 1})) << "what lies deeper follows";
    // The group has no size, so its child is mirrored across the panel: a left edge at 10 + 20 =
    // 30 becomes a right edge at 200 - 30 = 170, or 220 in the world.
    EXPECT_EQ(grouped->toWorld({20, 0}), (Point{220, 0}));
    EXPECT_EQ(icon->getBoundingBox().x, 30) << "who lays out further things needs to know nothing of it";
    showAt(*icon, {100, 20});
    EXPECT_EQ(icon->toWorld({0, 5}), (Point{100, 20}));
    // Back in its usual place the right edge is at 50 + 10 + 20 + 20 = 100, and setting true again
    // on the same group leaves it there.
    setMirrored(*grouped->getParent(), false);
    EXPECT_EQ(grouped->toWorld({20, 0}), (Point{100, 0})) << "a no counts on what is mirrored";
    setMirrored(*grouped->getParent(), true);
    EXPECT_EQ(grouped->toWorld({20, 0}), (Point{100, 0})) << "and lasts";
}

// The child measures 20 by 10. A width of 40 asks for scale 2, a height of 40 for scale 4; with
// both given the smaller one wins, so that neither limit is exceeded. For 60 by 20 that is min(3,
// 2) = 2.
TEST_F(StageTest, AChildIsAsLargeAsItsPlaceAllows) {
    struct Case {
        Place place;
        float scale;
    };
    const Case cases[] = {{{.width = 40}, 2},
                          {{.height = 40}, 4},
                          {{.width = 40, .height = 40}, 2},
                          {{.width = 60, .height = 20}, 2},
                          {{.scale = 3}, 3}};
    for (const Case& c : cases) {
        const auto child = Node::create();
        child->setContentSize({20, 10});
        EXPECT_EQ(scene()->add(child, c.place)->getScale(), c.scale);
    }
    // Without a size the factor would need a division by zero, so the scale stays 1.
    EXPECT_EQ(scene()->add(Node::create(), {.width = 40})->getScale(), 1) << "nothing has no size to fit";
}

TEST_F(StageTest, ChildrenAreOrderedByZOrderThenByArrival) {
    Node* parent = scene()->add(Node::create());
    Node* first = parent->add(Node::create(), {.z = 1, .tag = 1});
    parent->add(Node::create(), {.tag = 2});
    parent->add(Node::create(), {.z = 1, .tag = 3});
    parent->add(Node::create(), {.z = -1, .tag = 4});
    parent->add(Node::create(), {.tag = 5});
    EXPECT_EQ(tagsOf(parent), "42513");
    // Setting a z-order counts as a new arrival there. Tag 1 comes after 2 and 5 at z 0, which
    // gives the same string as before, and on its return to z 1 it comes after 3.
    first->setZOrder(0);
    EXPECT_EQ(tagsOf(parent), "42513");
    first->setZOrder(1);
    EXPECT_EQ(tagsOf(parent), "42531");

    parent->add(Node::create(), {.z = 1, .tag = 5});
    // The order is now 4, 2, 5, 3, 1, 5, and of two children with the same tag the first one is
    // found.
    EXPECT_EQ(parent->getChildByTag(5), parent->getChildren()[2]);
    EXPECT_EQ(parent->getChildByTag(7), nullptr);
    parent->add(Node::create());
    EXPECT_EQ(parent->getChildByTag(Node::kNoTag), nullptr);
    EXPECT_EQ(scene()->getChildByTag(5), nullptr);
}

TEST_F(StageTest, WhatHasAParentOrHoldsTheParentIsNotAdded) {
    Node* parent = scene()->add(Node::create());
    Node* child = parent->add(Node::create(), {.at = {1, 2}});
    EXPECT_EQ(scene()->add(child, {.at = {3, 4}}), nullptr);
    EXPECT_EQ(child->getParent(), parent);
    EXPECT_EQ(child->getPosition(), (Point{1, 2}));
    // The scene is an ancestor of the child, so this would close the tree into a ring.
    EXPECT_EQ(child->add(stage().getScene()), nullptr);
    EXPECT_EQ(scene()->add(Ref<Node>()), nullptr);
}

// Each case changes the tree while it is entering or leaving. The expected counts say who came on
// stage at all, and isBalanced() then demands a leave for each entry.
TEST_F(StageTest, EnterAndExitComeInPairsWhateverTheyDo) {
    struct Case {
        const char* name;
        std::function<void(Guest& guest, Guest& sibling, const Ref<Guest>& late)> prepare;
        int entered, siblingEntered, lateEntered;
    };
    const Case cases[] = {
        {"adds a sibling on entering",
         [](Guest& guest, Guest&, const Ref<Guest>& late) {
             // late could be reached both by add() and by the walk that is entering the children,
             // yet it must enter once.
             guest.m_oAfterEnter = [&guest, late] { guest.getParent()->add(late); };
         },
         1, 1, 1},
        {"removes itself before it has entered",
         [](Guest& guest, Guest&, const Ref<Guest>&) { guest.m_oBeforeEnter = [&guest] { guest.removeFromParent(); }; },
         1, 1, 0},
        {"removes itself after it has entered",
         [](Guest& guest, Guest&, const Ref<Guest>&) { guest.m_oAfterEnter = [&guest] { guest.removeFromParent(); }; },
         1, 1, 0},
        {"removes its parent on entering",
         [](Guest& guest, Guest&, const Ref<Guest>&) {
             // With the parent gone after its first child has entered, the sibling must not enter
             // any more, hence its 0.
             guest.m_oAfterEnter = [&guest] { guest.getParent()->removeFromParent(); };
         },
         1, 0, 0},
        {"removes all on leaving",
         [](Guest& guest, Guest&, const Ref<Guest>&) {
             guest.m_oBeforeExit = [&guest] { guest.getParent()->removeAll(); };
         },
         1, 1, 0},
        {"adds a sibling on leaving",
         [](Guest& guest, Guest&, const Ref<Guest>& late) {
             // late joins a parent that is leaving, so it must not come on stage at all.
             guest.m_oBeforeExit = [&guest, late] { guest.getParent()->add(late); };
         },
         1, 1, 0},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        const auto parent = Node::create();
        const auto guest = make<Guest>();
        const auto sibling = make<Guest>();
        const auto late = make<Guest>();
        test.prepare(*guest, *sibling, late);
        parent->add(guest);
        parent->add(sibling);
        scene()->add(parent);
        parent->removeFromParent();
        EXPECT_EQ(guest->m_iEntered, test.entered);
        EXPECT_EQ(sibling->m_iEntered, test.siblingEntered);
        EXPECT_EQ(late->m_iEntered, test.lateEntered);
        EXPECT_TRUE(guest->isBalanced() && sibling->isBalanced() && late->isBalanced());
        EXPECT_EQ(parent->getParent(), nullptr);
        for (const auto& one : {guest, sibling, late})
            one->m_oBeforeEnter = one->m_oAfterEnter = one->m_oBeforeExit = {};
    }
}

TEST_F(StageTest, ARemovedSubtreeHearsNothingMore) {
    Node* panel = scene()->add(Node::create());
    Node* row = panel->add(Node::create());
    const auto fail = [] { ADD_FAILURE() << "called after the removal"; };
    int heard = 0;
    Object closer;
    observe(&closer, "harvest", [&heard] { ++heard; });
    // Set up before anything of the row, and run once because of .repeats = 0. The removal has to
    // come first: fail reports a call of the row's things even if it comes before the removal.
    timers().schedule({&closer, "close",
                       [&] {
                           const Weak<Node> watched(row);
                           panel->removeFromParent();
                           post("harvest");
                           // Removal ends the calls but not yet the objects: within the callback
                           // the row still lives and the panel still holds it.
                           EXPECT_EQ(watched.get(), row);
                           EXPECT_EQ(panel->getChildren().size(), 1);
                       }},
                      {.repeats = 0});
    // All of these are due in the frame of the removal.
    row->schedule({row, "own", fail});
    timers().schedule({row, "free", fail});
    row->run(call({row, fail}));
    observe(row, "harvest", fail);
    stage().step(1);
    EXPECT_EQ(heard, 1);
}

TEST_F(StageTest, WhatAnObserverCarriedMayRemoveNodesWhenItGoes) {
    struct Carried : Object {
        // The destructor posts, so dropping an observer runs other handlers in the middle of the
        // drop.
        ~Carried() override { post("gone"); }
    };
    Node* panel = scene()->add(Node::create());
    for (int i = 0; i < 3; ++i) {
        const auto carried = Ref<Carried>::adopt(new Carried);
        observe(panel->add(Node::create()), "harvest", [carried] {});
    }
    Object closer;
    // Comes while the panel's removal is still dealing with its three children, and empties the
    // list that holds them.
    observe(&closer, "gone", [panel] { panel->removeAll(); });
    panel->removeFromParent();
    EXPECT_TRUE(panel->getChildren().empty());
}

TEST_F(StageTest, ACallbackMayRemoveItsNodeItsParentOrTheSceneAndGoOn) {
    struct Window : Node {
        // Long enough to lie on the heap with common standard libraries, so that reading it from a
        // destroyed window is likely to show.
        std::string m_oStrTitle = "a title that is longer than a short string";
    };
    const std::function<void(Node*)> removals[] = {
        [](Node* node) { node->removeFromParent(); },
        [](Node* node) { node->getParent()->removeFromParent(); },
        [](Node* node) { node->getParent()->removeAll(); },
        [](Node*) { stage().close(); },
    };
    const std::function<void(Node*, std::function<void()>)> starts[] = {
        [](Node* node, const auto& function) {
            node->schedule({node, "close", function});
        },
        [](Node* node, const auto& function) {
            timers().schedule({node, "close", function});
        },
        [](Node* node, const auto& function) {
            node->run(sequence(call({node, function}), fadeOut(1)));
        },
        [](Node* node, const auto& function) { observe(node, "close", function); },
    };
    int calls = 0;
    for (const auto& remove : removals) {
        for (const auto& start : starts) {
            stage().replaceScene(Scene::create());
            stage().step(0);
            Window* window = scene()->add(Node::create())->add(make<Window>());
            start(window, [&calls, window, remove] {
                remove(window);
                calls += window->m_oStrTitle.starts_with("a title") ? 1 : 0;
            });
            // The post serves the observer, the step serves the timers and the action. Both come
            // twice, so a callback that outlives the removal would push the count beyond 4 * 4 =
            // 16.
            post("close");
            stage().step(0.1f);
            post("close");
            stage().step(0.1f);
        }
    }
    EXPECT_EQ(calls, 16);
}

TEST_F(StageTest, NodesSitByTheirAnchorButLayersByTheirCorner) {
    const auto cornersOf = [](Node* node) {
        node->setContentSize({10, 20});
        node->setScale(2);
        node->setPosition({100, 100});
        return node->getBoundingBox();
    };
    for (const Ref<Node>& sheet : {Ref<Node>(Layer::create()), Ref<Node>(Menu::create())}) {
        EXPECT_EQ(sheet->getContentSize(), stage().size());
        // The position marks the unscaled corner, and scaling goes around the centre: 100 + 5 - 10
        // = 95 and 100 + 10 - 20 = 90.
        EXPECT_EQ(cornersOf(sheet), (Rect{95, 90, 20, 40}));
        sheet->setAnchor({0, 0});
        EXPECT_EQ(sheet->getBoundingBox(), (Rect{100, 100, 20, 40}));
        sheet->setPlacedByAnchor(true);
        sheet->setAnchor({0.5f, 0.5f});
        // Now the anchor itself lies on the position: 100 - 10 = 90 and 100 - 20 = 80.
        EXPECT_EQ(sheet->getBoundingBox(), (Rect{90, 80, 20, 40}));
    }
    EXPECT_EQ(cornersOf(Node::create()), (Rect{100, 100, 20, 40}));
}

TEST_F(StageTest, PointsGoFromNodeToWorldAndBack) {
    // A screen lays itself out before it comes on stage.
    const auto screen = Layer::create();
    Node* outer = screen->add(Node::create(), {.at = {100, 50}, .scale = 2});
    Node* inner = outer->add(Node::create(), {.at = {10, 0}});
    // Degrees turn clockwise while y grows upward, so {3, 4} becomes {4, -3}. Moved by 10 it is
    // {14, -3}, doubled {28, -6}, and from {100, 50} that leads to {128, 44}.
    inner->setRotation(90);
    const Point world = inner->toWorld({3, 4});
    EXPECT_FLOAT_EQ(world.x, 128);
    EXPECT_FLOAT_EQ(world.y, 44);
    EXPECT_FLOAT_EQ(inner->toNode(world).x, 3);
    EXPECT_FLOAT_EQ(inner->toNode(world).y, 4);
    outer->setScaleX(-2);
    EXPECT_FLOAT_EQ(inner->toWorld({3, 4}).x, 72);
}

TEST_F(StageTest, WhatIsSetIsReadBackAsItWas) {
    const auto node = Node::create();
    // Values that easily change when they are calculated back from something else: 1/3 has no
    // exact binary form, and 16777215 is 2^24 - 1, at the end of the range in which a float holds
    // each whole number.
    for (const float value : {0.1f, 1.0f / 3, -0.99999994f, 16777215.0f}) {
        node->setPosition({value, -value});
        node->setScale(value, value / 3);
        EXPECT_EQ(node->getPosition(), (Point{value, -value}));
        EXPECT_EQ(node->getScaleX(), value);
        EXPECT_EQ(node->getScaleY(), value / 3);
    }
    // Counted in an int, since a uint8_t would wrap from 255 to 0 and the loop would not end.
    for (int opacity = 0; opacity < 256; ++opacity) {
        node->setOpacity(static_cast<uint8_t>(opacity));
        EXPECT_EQ(node->getOpacity(), opacity);
    }
}

TEST_F(StageTest, LooksAreEachNodesOwn) {
    Node* parent = scene()->add(Node::create());
    Node* child = parent->add(Node::create());
    parent->setPassesOpacity(true);
    parent->setOpacity(10);
    parent->setColor(kRed);
    parent->setVisible(false);
    EXPECT_EQ(child->getOpacity(), 255);
    EXPECT_EQ(child->getColor(), kWhite);
    EXPECT_TRUE(child->isVisible());
    EXPECT_FALSE(child->isVisibleWithAncestors());
}

TEST_F(StageTest, EveryShowHideAndSwitchCanBeOverridden) {
    struct Screen : WidgetLayer {
        // Notes the call before passing it on, so the notes show whether the engine's own calls go
        // through the override.
        void setVisible(bool visible) override {
            m_oStrNotes += visible ? "show " : "hide ";
            WidgetLayer::setVisible(visible);
        }
        void setTouchEnabled(bool enabled) override {
            m_oStrNotes += enabled ? "on " : "off ";
            WidgetLayer::setTouchEnabled(enabled);
        }
        std::string m_oStrNotes;
    };
    const auto screen = make<Screen>();
    screen->takeTouches();
    EXPECT_EQ(std::exchange(screen->m_oStrNotes, {}), "on ");
    scene()->add(screen);
    EXPECT_EQ(std::exchange(screen->m_oStrNotes, {}), "on ") << "widgets are switched on as they enter";
    // Neither action takes time, so a single step of 0 runs both, and each has to go by way of
    // setVisible().
    screen->run(sequence(hide(), show()));
    stage().step(0);
    EXPECT_EQ(screen->m_oStrNotes, "hide show ");
}

TEST_F(VisualTest, ChildrenAreHiddenButNotTintedByTheirParent) {
    Node* panel = scene()->add(Node::create());
    panel->add(Node::create())->add(ColorLayer::create({255, 0, 0, 255}));
    panel->setColor(kBlue);
    look();
    EXPECT_EQ(seen(5, 5), kRed);
    panel->setVisible(false);
    look();
    EXPECT_EQ(seen(5, 5), kBlack);
}

TEST_F(VisualTest, OpacityReachesChildrenOnlyThroughANodeThatPassesItOn) {
    Node* panel = scene()->add(Node::create());
    Node* row = panel->add(Node::create());
    row->add(ColorLayer::create({200, 0, 0, 255}));
    const auto redness = [&](bool panelPasses, bool rowPasses) {
        panel->setPassesOpacity(panelPasses);
        row->setPassesOpacity(rowPasses);
        look();
        return seen(5, 5).red;
    };
    panel->setOpacity(128);
    row->setOpacity(128);
    EXPECT_EQ(redness(false, false), 200);
    // 128 of 255 is about half: 200 * 128 / 255 is 100, and once more through the row 50. A row
    // that does not pass its opacity on withholds just its own; what comes from the panel still
    // reaches the layer.
    EXPECT_NEAR(redness(true, false), 100, 2);
    EXPECT_NEAR(redness(true, true), 50, 2);
}
