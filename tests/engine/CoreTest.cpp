/*
 * Checks the ground the engine stands on: counted and weak references, callbacks with an owner,
 * timers and posted messages, calls from other threads, boxed values and curves. Many tests are
 * about lifetime, where objects go while something is still using them. They count destructions
 * through a pointer into the test, or write down what was heard, and let frames pass with
 * stage().step() or pass() in between.
 */
#include <thread>

#include "engine/actions/Actions.h"
#include "engine/core/Curve.h"
#include "engine/core/FramePool.h"
#include "tests/engine/Notify.h"
#include "tests/engine/StageTest.h"

namespace {

/// Tells when it goes, and keeps something that its callbacks read.
class Hearer : public Object {
public:
    // The counter lies in the test and outlives the object, so it can be read when the object is
    // gone.
    ~Hearer() override {
        if (m_pDestroyed != nullptr) ++*m_pDestroyed;
    }
    // The four handlers differ in what they ask for: any object, one of this class, a boxed
    // number, or nothing. The messages test relies on this.
    void hearObject(Object* object) { m_oStrHeard += object != nullptr ? "object " : "null "; }
    void hearScreen(Hearer*) { m_oStrHeard += "screen "; }
    void hearNumber(const int64_t& number) { m_oStrHeard += std::to_string(number) + " "; }
    void hearNothing() { m_oStrHeard += "nothing "; }

    int* m_pDestroyed = nullptr;
    std::string m_oStrHeard;
};

Ref<Hearer> makeScreen(int* destroyed = nullptr) {
    // adopt() takes over the reference that a new object starts with, so the returned Ref is the
    // sole holder.
    auto screen = Ref<Hearer>::adopt(new Hearer);
    screen->m_pDestroyed = destroyed;
    return screen;
}

constexpr auto kBareLambda = [] {};
static_assert(!std::is_constructible_v<Callback<>, decltype(kBareLambda)>, "a callback needs an owner");

}  // namespace

TEST(ObjectTest, WeakOnesAreEmptyAsSoonAsTheObjectStartsToGo) {
    struct Watched : Object {
        // Runs while the members still exist, so an empty result means that weak references were
        // cleared before the destructor's body began, not that the memory was gone.
        ~Watched() override { *m_pSeen = m_pSelf.get(); }
        Weak<Watched> m_pSelf;
        Watched** m_pSeen = nullptr;
    };
    auto watched = Ref<Watched>::adopt(new Watched);
    // Starts as the object's address, so the null found later must have been written by the
    // destructor.
    Watched* seen = watched.get();
    watched->m_pSelf = watched;
    watched->m_pSeen = &seen;
    const Weak<Watched> outside(watched);
    EXPECT_EQ(outside.lock(), watched);
    watched = nullptr;
    EXPECT_EQ(seen, nullptr);
    EXPECT_EQ(outside.get(), nullptr);
}

// The object schedules and observes with itself as owner while it is being destroyed. None of that
// may take hold: count() fails the test if it is ever called. The message posted from the
// destructor must still reach others.
TEST_F(StageTest, DestructorsMayPostAndUnscheduleWithoutComingBackToLife) {
    struct Leaver : Object {
        ~Leaver() override {
            timers().unscheduleAll(this);
            unobserve(this, "leaves");
            timers().schedule({this, &Leaver::count});
            observe(this, "leaves", &Leaver::count);
            post("leaves", this);
            ++*m_pDestroyed;
        }
        void count() { ADD_FAILURE() << "called after its end"; }
        int* m_pDestroyed = nullptr;
    };
    int destroyed = 0;
    int heard = 0;
    const auto listener = makeScreen();
    observe(listener.get(), "leaves", [&](Object* object) {
        ++heard;
        // In the first call the object is already being destroyed. Keeping it or taking a Ref must
        // not revive it or destroy it twice, which a count other than 1 would show. The second
        // call, from the post without an object, brings null.
        keep(object);
        const Ref<Object> held(object);
    });
    auto leaver = Ref<Leaver>::adopt(new Leaver);
    leaver->m_pDestroyed = &destroyed;
    observe(leaver.get(), "leaves", &Leaver::count);
    leaver = nullptr;
    stage().pass(0.1f);
    post("leaves");
    EXPECT_EQ(destroyed, 1);
    EXPECT_EQ(heard, 2);
}

TEST_F(StageTest, ACallbackMayLetGoOfItsOwnerAndGoOn) {
    int destroyed = 0;
    const auto start = [&](const std::function<void(Hearer*, std::function<void()>)>& schedule) {
        // The callback shares the only Ref to its owner, so clearing that inside the callback lets
        // the owner go in the middle of its own call.
        auto screen = std::make_shared<Ref<Hearer>>(makeScreen(&destroyed));
        Hearer* self = screen->get();
        schedule(self, [self, screen] {
            *screen = nullptr;
            // Both self and the lambda's captures are used after the Ref is cleared, so whoever
            // makes the call has to hold them until it returns.
            self->hearNothing();
            EXPECT_EQ(self->m_oStrHeard, "nothing ");
        });
    };
    start([](Hearer* self, const auto& call) { timers().schedule({self, "leave", call}); });
    start([](Hearer* self, const auto& call) { observe(self, "leave", call); });
    start([this](Hearer* self, const auto& call) { scene()->run(forever(::call({self, call}))); });
    stage().step(0.1f);
    post("leave");
    EXPECT_EQ(destroyed, 3);
    // Another round on all three ways shows that the callbacks went with their owners; a further
    // call would touch a destroyed object.
    stage().step(0.1f);
    post("leave");
}

TEST(CallbackTest, MayBeReplacedFromWithinAndGoOn) {
    Object owner;
    std::string heard;
    Callback<> callback;
    // Long enough to lie on the heap. If the assignment freed the running lambda, the copy made
    // after it would read freed memory.
    const std::string carried = "a text that is longer than a short string";
    callback = {&owner, [&, carried] {
                    callback = nullptr;
                    heard = carried;
                }};
    callback();
    EXPECT_EQ(heard, carried);
}

TEST_F(StageTest, KeptObjectsLiveUntilTheFrameEnds) {
    stage().close();
    int destroyed = 0;
    // The Ref from makeScreen() is a temporary that ends with this statement, so keep() alone
    // holds the object until the frame is over.
    keep(makeScreen(&destroyed));
    EXPECT_EQ(destroyed, 0);
    stage().step(0);
    EXPECT_EQ(destroyed, 1);
}

TEST_F(StageTest, OtherThreadsHandCallsOverInOrder) {
    std::string order;
    const auto main = std::this_thread::get_id();
    const auto screen = makeScreen();
    timers().schedule({screen.get(), "frame", [&] { order += 't'; }});
    std::thread([&] {
        // The calls are queued and run in the next frame before the timers, which gives "abt". The
        // "c" asked for by a running call waits one frame more, so calls that keep asking for
        // others can't hold a frame up.
        for (const char letter : {'a', 'b'}) {
            // letter and main are copied because the thread is over before the calls run; order
            // belongs to the test and may be referred to.
            runOnMainThread([&order, letter, main] {
                EXPECT_EQ(std::this_thread::get_id(), main);
                order += letter;
                if (letter == 'a') runOnMainThread([&order] { order += 'c'; });
            });
        }
    }).join();
    EXPECT_EQ(order, "");
    stage().step(0);
    EXPECT_EQ(order, "abt");
    stage().step(0);
    EXPECT_EQ(order, "abtct");
}

TEST_F(StageTest, PostedObjectsReachHandlersInTheFormTheyAskFor) {
    const auto screen = makeScreen();
    const auto hear = [&](auto handler) {
        // Observing the same name again for the same owner replaces the earlier handler. If both
        // stayed, each result would also contain the words of the handlers before it.
        observe(screen.get(), "harvest", handler);
        screen->m_oStrHeard.clear();
        post("harvest");
        post("harvest", box<int64_t>(5));
        post("harvest", screen);
        return screen->m_oStrHeard;
    };
    EXPECT_EQ(hear(&Hearer::hearObject), "null object object ");
    // The boxed number is no Hearer and is passed over, while null does reach a handler that takes
    // a pointer. A handler that takes a number gets neither null nor the screen.
    EXPECT_EQ(hear(&Hearer::hearScreen), "screen screen ");
    EXPECT_EQ(hear(&Hearer::hearNumber), "5 ");
    EXPECT_EQ(hear(&Hearer::hearNothing), "nothing nothing nothing ");
}

TEST(BoxedTest, ValuesCanBeReadAsText) {
    EXPECT_EQ(asText(box("name")), "name");
    EXPECT_EQ(asText(box(int64_t{-5'000'000'000})), "-5000000000");
    EXPECT_EQ(asText(box(true)), "1");
    EXPECT_EQ(asText(box(2.5f)), "2.5");
    EXPECT_EQ(asText(box(std::vector<int>{1})), "");
    EXPECT_EQ(asText(nullptr), "");
    // box(1) holds an int, and a different number type isn't converted, so the fallback of 7 is
    // returned.
    EXPECT_EQ(unboxOr<int64_t>(box(1), 7), 7);
}

TEST(CurveTest, ABentLineIsWalkedInEvenStepsFromEndToEnd) {
    const std::vector<Point> corners{{0, 0}, {40, 0}, {40, 30}, {41, 30}};
    const std::vector<Point> bend = soften(corners);
    // soften() puts kBendPieces pieces between two corners and goes through the corners
    // themselves, so corner i is found at i * kBendPieces.
    for (size_t i = 0; i < corners.size(); ++i) EXPECT_EQ(bend.at(i * kBendPieces), corners[i]);
    // The asked step of 10 is adjusted so that a whole number of steps fits: 71 / 7 = 10.14. Place
    // 3 lies 30.43 along the first side; place 4 lies at 40.57, which is 0.57 past the corner.
    const std::vector<Point> places = walk(corners, 10);
    ASSERT_EQ(places.size(), 8);
    EXPECT_EQ(places.front(), corners.front());
    EXPECT_EQ(places.back(), corners.back());
    // 71 long: seven steps, one of them around the corner.
    EXPECT_NEAR(places[3].x, 30.43f, 0.01f);
    EXPECT_NEAR(places[4].y, 0.57f, 0.01f);
    // A single point has no length to divide and comes back as one place.
    EXPECT_EQ(walk({{5, 5}}, 10).size(), 1);
}
