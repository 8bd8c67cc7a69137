#pragma once

#include "city/CityLayer.h"
#include "uikit/maps/GuidedCountry.h"

class BuildSprite;
class City;
class NamePlate;
class OwnMarches;
class WildNode;

/// The land around the castle: fields and smelters, the trial tower, the wild land of these hours, and the player's
/// troops that march to it.
class OuterCityLayer final : public CityLayer, public GuidedCountry {
public:
    static Ref<OuterCityLayer> create() { return make<OuterCityLayer>(); }
    bool init() override;
    void onEnter() override;
    /// When he sees the land again he also sees what has become of it.
    void setTouchEnabled(bool enabled) override;

    void moveToHall() override;
    void moveToFarm() override;
    Node* callOpenLowLevelBuildByTagID(int type) override;
    void showWild(int kind) override;

private:
    Point toMap(Point coord) const override;
    bool callPlace(const TouchSprite& place) override;
    void callGround(Point ofWindow) override;
    void seatOthers(SignRoom& room) override;

    Point getCastlePlace() const;
    void addCastle();
    void addTower();
    void nameTower(bool isNamed);
    void addLife();
    bool enterTower();
    /// Farms and smelters, and the empty ground where others may come.
    void refreshFields();

    void refreshWild();
    /// Where the player has won his people have moved in.
    void addFreedPlaces(const City& city);
    void addWild(const Ref<WildNode>& wild);
    /// Among its neighbours, and clear of the banner.
    void showBand(const Node& band);
    /// Whether a place on the map is out of sight where the castle stands in the middle.
    bool isHigh(float height) const;
    void nameRobbers();
    /// Whoever has sent somebody goes along with him.
    void refreshMarches();
    /// Whoever has to choose one sees no other signs.
    void clearViewOfBands();
    /// Between the bands that he can choose from; without any the castle among the wild land.
    float getMiddleOfView() const;
    Point getHallView() const;
    /// Asks what wild land there is, until an answer has come for these hours.
    void checkWildMap(float seconds);
    void askForWildMap();

    OwnMarches* m_pMarches = nullptr;
    Node* m_pTowerName = nullptr;
    /// The troop that the view went along with last; 0 for none.
    int64_t m_lFollowed = 0;
    /// How high on the map it went.
    float m_fGoal = 0;
    float m_fUnanswered = 0;
    /// 0 without any.
    float m_fMiddleOfBands = 0;
    /// One of them would lie below the upper bar.
    bool m_bIsBandHigh = false;
};
