#pragma once

#include <span>
#include <string_view>

#include "base/Lifetime.h"
#include "engine/scene/Layer.h"
#include "localdb/Texts.h"
#include "model/ModelTypes.h"

class AudioMgr;
class BuildSprite;
class Building;
class CityNews;
class MapView;
class NamePlate;
class SignRoom;
class Sprite;
class TouchSprite;

/// What the inner and the outer city have in common: ground to walk over between the two bars, and buildings that open.
class CityLayer : public Layer {
public:
    void onEnter() override;
    /// Off while a screen covers the city. When it comes back, its buildings show what has become of them.
    void setTouchEnabled(bool enabled) override;

    /// The notice board was shown.
    inline static bool& sm_bAnnouncement = ofSession(false);

protected:
    /// What looks like a place and is none: people tell something of it. In pixels of the ground's picture.
    struct Sight {
        Point foot;
        Size size;
        Text tale;
        /// The first stage of the town in which it is there.
        int since = 0;
    };
    /// What tells one from the other.
    struct Kind {
        int tag;
        SceneType scene;
        void (AudioMgr::*music)();
        /// The ground in its two halves, without their endings.
        const char* left;
        const char* right;
        /// What lies before and beyond them; empty for a mirror.
        const char* before = "";
        const char* beyond = "";
        float scale = 1;
        float plateFont = 0;
        /// 0: the player can't draw nearer.
        float largestScale = 0;
        /// How much larger than the smallest it is shown at first.
        float nearer = 1;
        /// The land goes on beyond the edges, so that what stands there can be drawn out from below the buttons.
        bool isOpen = false;
        /// It looks like the level of the town hall.
        bool grows = false;
        /// Of the ground before a building, in pixels, that is shown as well.
        float foreground = 0;
        /// It ends in the sky, which goes on above it.
        bool hasSky = false;
        std::span<const Sight> sights = {};
    };
    bool init(const Kind& kind);

    /// Where coordinates of the tables lie on the map.
    virtual Point toMap(Point coord) const = 0;
    /// What a tap on a place does; false when it leads nowhere.
    virtual bool callPlace(const TouchSprite& place);
    /// A short touch beside all places.
    virtual void callGround(Point ofWindow);
    /// Tells of what he has tapped, right there.
    void tellOfTapped(std::string_view text);
    /// What else takes room there before the names do, as whoever rides by.
    virtual void seatOthers(SignRoom& /*room*/) {}

    MapView& getView() const { return *m_pView; }
    Node& getMap() const;

    /// Opens the notice board.
    void showNotices();

    /// In the middle, as far as the edges let it, and beside the banner of the mission.
    void show(const Node& place);
    /// The same, so that the player sees where it lies.
    void glideTo(const Node& place);
    int countPlaces(int tag) const;
    /// The place's name, at a fraction of what is seen of its picture. A tap on it is one on the place.
    NamePlate* addPlate(BuildSprite& place, std::string_view text, Color color, Point at);

    /// All that the player has built here and that isn't there yet, the oldest first.
    void addBuildings();
    /// One that stands elsewhere is left out.
    void addBuilding(Building* building);
    /// They show what has become of them.
    void refreshBuildings();
    CityNews& getNews() const { return *m_pNews; }
    /// What a building shows besides its name, whenever the city comes back.
    virtual void refreshLook(BuildSprite& /*building*/) {}

    // The screen of a building, for whoever is led there; null when there is none. He sees the building when it closes.

    /// The first one of a kind.
    Node* openBuildingOfType(int type);
    /// The one of a kind with the lowest level.
    Node* openLowestBuilding(int type);

    virtual Node* leadTo(Building* building);

private:
    /// The picture, the name and the lights of a building as it is now.
    void refreshBuilding(BuildSprite& place);
    void seatNames();
    void missionPaid();
    void callTap(const TouchSprite* place);
    void playMusic();

    Kind m_oKind{};
    MapView* m_pView = nullptr;
    CityNews* m_pNews = nullptr;
    Weak<NamePlate> m_pTold;
    /// So long nobody has touched the land.
    float m_fAtRest = 0;
    /// Somebody led him to the screen that covers the city.
    bool m_bIsLed = false;
};
