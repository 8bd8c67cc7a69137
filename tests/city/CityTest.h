/*
 * Puts a rich demo player into the city whose screen name the derived test hands over, and offers
 * what tests of a city map share. SetUp registers the chat and city screens before enter shows the
 * root by its name. The helpers ask for the map anew at each call, so they go on working after
 * enter has shown the root again, while nodes a test has kept from before must not be used any
 * more.
 */
#pragma once

#include <algorithm>
#include <functional>

#include "chat/ChatScreens.h"
#include "city/CityScreens.h"
#include "city/Growth.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "uikit/maps/MapView.h"
#include "uikit/widgets/NamePlate.h"

/// The demo player in one of his cities.
class CityTest : public DemoPlayer {
protected:
    explicit CityTest(std::string city) : m_oStrCity(std::move(city)) {}
    void SetUp() override {
        DemoPlayer::SetUp();
        becomeRich();
        registerChatScreens();
        registerCityScreens();
        enter();
    }

    void enter() {
        // A failed ASSERT ends only this method, and the calling test goes on.
        ASSERT_TRUE(showRoot(m_oStrCity));
        m_oRobot.wait(1);
    }
    /// The city comes back from behind a screen, and what has grown has done so.
    void comeBack() {
        // Touch that goes off and on again is what tells the city that it is in front once more,
        // so no real screen has to be opened.
        stage().getRootLayer()->setTouchEnabled(false);
        stage().getRootLayer()->setTouchEnabled(true);
        m_oRobot.wait(Growth::kSeconds + 0.1f);
    }
    void leavePicture(const std::string& name) const {
        // Without the environment variable PICTURES nothing is saved, so the calls may stay in the
        // tests.
        if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/" + name + ".png");
    }
    Node& map() { return *m_oRobot.see<MapView>().getMap(); }
    bool isGrowing() {
        return std::ranges::any_of(map().getChildren(), [](const Ref<Node>& node) {
            return dynamic_cast<const Growth*>(node.get()) != nullptr;
        });
    }
    /// The land may end below the lower bar.
    void expectCovered(float lowest = 0) {
        const Rect box = map().getBoundingBox();
        float left = box.x;
        float right = box.right();
        float top = box.top();
        // The land goes on beyond the map.
        for (const Ref<Node>& land : map().getChildren()) {
            // Only children with a negative order count as land. Anything above them could stick
            // out beyond the edge and hide a gap.
            if (land->getZOrder() >= 0) continue;
            left = std::min(left, map().toWorld(land->getBoundingBox().origin()).x);
            right = std::max(right, map().toWorld({land->getBoundingBox().right(), 0}).x);
            top = std::max(top, map().toWorld({0, land->getBoundingBox().top()}).y);
        }
        // Half a unit is allowed on each side for rounding.
        EXPECT_LE(left, 0.5f);
        EXPECT_LE(box.y, lowest + 0.5f);
        EXPECT_GE(right, stage().size().width - 0.5f);
        EXPECT_GE(top, stage().size().height - 0.5f);
    }
    /// Each name plate leads to what it names, wherever others stand close by.
    void expectNamesToOpen(std::initializer_list<const char*> screens) {
        // Holds the screens until the method ends, since they have to be there for all taps below.
        std::vector<std::unique_ptr<ScreenThere>> there;
        for (const char* screen : screens) there.push_back(std::make_unique<ScreenThere>(screen));
        // They lie over the map.
        for (const int bar : {iTAG_TOP_BAR, iTAG_BOTTOM_BAR}) stage().getRootLayer()->removeByTag(bar);
        int names = 0;
        // Goes through a copy, because opening and closing screens may change the children of the
        // map.
        for (const Ref<Node>& place : std::vector<Ref<Node>>(map().getChildren())) {
            const NamePlate* plate = findPlate(*place);
            if (plate == nullptr || place->getUserData() == nullptr) continue;
            SCOPED_TRACE(plate->getText());
            m_oRobot.see<MapView>().showPoint(place->getPosition());
            // Taps near a corner of the plate and not its middle, so that a neighbour reaching
            // over it would be noticed.
            m_oRobot.tap(plate->toWorld(plate->at(0.1f, 0.8f)));
            auto* screen = m_oRobot.find<OpenedScreen>();
            ASSERT_NE(screen, nullptr);
            EXPECT_EQ(screen->getUserData(), place->getUserData());
            closeScreen(screen);
            m_oRobot.wait(0.5f);
            ++names;
        }
        // Places without a plate or a building are skipped, so a loop that found nothing would
        // otherwise pass.
        EXPECT_GT(names, 10);
    }
    /// How often the server was asked: countRequests(&args::has_leavethirdmap).
    template <class Has>
    auto countRequests(Has has) {
        // Takes a pointer to a member function of the request, which mem_fn turns into something
        // that can be called on each one.
        const auto& requests = m_oServer.getRequests();
        return std::count_if(requests.begin(), requests.end(), std::mem_fn(has));
    }

private:
    static const NamePlate* findPlate(const Node& place) {
        for (const Ref<Node>& part : place.getChildren()) {
            if (const auto* plate = dynamic_cast<const NamePlate*>(part.get())) return plate;
        }
        return nullptr;
    }

    std::string m_oStrCity;
};
