#pragma once

#include <functional>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"
#include "model/world/Coord.h"

class Marching;
class SignRoom;
class Troop;
class TroopSprite;
struct MarchWay;

struct OwnMarchesOptions {
    /// Whether a land lies on the map.
    bool (*isOnMap)(int land);
    std::function<Point(Point coord, float factor)> toPosition = getPosiFromCoord;
    /// A cell where no fight is shown.
    Point peaceful{-1, -1};
    /// How large the player sees his own.
    float figure = 0.95f;
    /// How they are seen to ride there; straight without it.
    std::function<std::vector<Point>(const std::vector<Point>& path, int land)> findRide = {};
    /// For a map seen from high above, in pixels: who goes less far isn't seen, and the time of those who leave stands
    /// at their goals.
    float shortest = 0;
    /// A march has reached its end, and no route is shown any more.
    Callback<> arrived = {};
};

/// The player's own troops on a map: those that march, those that fight, and the route of the one that was chosen.
class OwnMarches final : public Node {
public:
    static Ref<OwnMarches> create(const OwnMarchesOptions& options) { return make<OwnMarches>(options); }
    bool init(const OwnMarchesOptions& options);

    void showRoute(int64_t troopId);
    void hideRoute();
    /// Where they ride and fight no sign lies on them, nor does a clock on another or below another rider.
    void takeRoom(SignRoom& room) const;
    /// Whether one of them, or his clock, is there in the window.
    bool isSeenIn(Rect area) const;

private:
    void reload();
    /// Of what lies on their ways the map may tell only once they are there.
    void follow();
    std::vector<std::vector<Point>> listRides() const;
    /// Shows it, and tells who rides there.
    void tellRoute(int64_t troopId);
    /// Where the troops still have to go.
    void showGoals();
    /// How long he still has to go, below his feet.
    Node* addTime(Node& figure, int64_t end);
    void addTimeAtGoal(TroopSprite& figure, const Marching& march);
    /// It begins in earnest when the time is over.
    void addFight(const Troop& troop, Point coord, int64_t end);
    void callArrived();
    MarchWay getWay(const Marching& march) const;
    bool isShown(const Marching& march) const;
    bool isFromAbove() const { return m_oOptions.shortest > 0; }

    OwnMarchesOptions m_oOptions{};
    Weak<Node> m_pRoute;
    Weak<Node> m_pGoals;
    std::vector<std::vector<Point>> m_vecRides;
};
