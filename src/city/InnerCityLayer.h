#pragma once

#include <optional>

#include "city/CityLayer.h"
#include "city/TownLife.h"
#include "model/city/Building.h"
#include "uikit/maps/GuidedTown.h"

class Mammoth;
class Plot;

/// The city within its walls. The player walks through it, and a tap on a building opens it.
class InnerCityLayer final : public CityLayer, public GuidedTown {
public:
    static Ref<InnerCityLayer> create() { return make<InnerCityLayer>(); }
    bool init() override;
    void onEnter() override;

    Node* callOpenBuildForSpriteTag(int type) override;
    Node* callOpenLowLevelBuild() override;
    void showBuilding(int type) override;
    bool isInSight(int type) const override;

private:
    Point toMap(Point coord) const override;
    Node* leadTo(Building* building) override;
    void refreshLook(BuildSprite& building) override;
    void seatOthers(SignRoom& room) override;
    bool callPlace(const TouchSprite& place) override;
    void callGround(Point ofWindow) override;
    /// What lies where something can be built later on.
    void addHamlets();
    /// Which building will stand there, and the town hall that brings it; empty beside empty fields.
    std::string describeField(Point ofWindow) const;
    void refreshHamlets() const;
    /// Its builders wait for the player.
    void addNewBuilding(Building* building);
    bool hasPlot(const Building& building) const;
    /// The guide shows the one that is built next. The others lie there quietly.
    void callToPlot();
    /// He sees all that he can choose from.
    std::optional<Point> findMiddleOfPlots() const;
    void build(Plot& plot);
    /// The scholars' first lesson waits for whoever has just built it.
    void enterSchool();
    void addBuilders();
    /// Land and people as they belong to a level of the town hall.
    void growTown(int level);
    void showNext();
    /// Whoever comes for the first time takes over the castle.
    void claimHall(BuildSprite& hall);

    /// Tells a player who was away for days what his return brings.
    void welcomeBack();

    TownLife m_oLife;
    Mammoth* m_pMammoth = nullptr;
    /// The kind of building that is shown next.
    int m_iShownNext = 0;
};
