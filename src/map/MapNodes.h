#pragma once

#include <array>
#include <map>

#include "engine/scene/Node.h"
#include "map/NodeLook.h"

class BuildSprite;
class SignRoom;

/// Draws the nodes of the region map around the middle of the view. What is of one kind lies in one layer, so that the
/// names, for example, are drawn at once.
class MapNodes final : public Node {
public:
    /// They look as the cache tells.
    static Ref<MapNodes> create(const Ref<NodeCache>& cache) { return make<MapNodes>(cache); }
    bool init(const Ref<NodeCache>& cache);

    /// Brings the nodes around a cell of the current land up to date.
    void showAround(Point cell);
    /// One place calls the player with the odds of its fight, the next time that the nodes are shown. All others are
    /// calm; 0 for none.
    void setGoal(int nodeId, const GoalLook& look);
    /// The player's own castle is named first.
    void seatNames(SignRoom& room) const;
    /// Who moves over the land hides places, but no names.
    void addBelowNames(const Ref<Node>& figures) { m_arrLayers[kFigures]->add(figures); }
    /// What is drawn on the land lies below all places.
    void addOnGround(const Ref<Node>& marks) { m_arrLayers[kRings]->add(marks, {.z = -1}); }
    /// Whoever is led to a place sees which one it is: light on the ground around it, and an arrow above it, for so
    /// long where he has a guide. Nobody is led to what he or his friends have won; 0 for none.
    void pointAt(int nodeId, float seconds = 5);
    /// The player loses the place.
    void lowerFlag(int nodeId);
    /// What a village brought him, if somebody else has it now.
    void tellLoss(int nodeId);
    /// He has won it: for a while his flag flies large.
    void raiseFlag(int nodeId);
    /// What stands on a node; null for nothing, and out of sight.
    Node* getPlace(int nodeId) const;

private:
    enum Layer {
        kRings,
        kPlaces,
        kCastles,
        kCovers,
        kShields,
        kFlags,
        kFires,
        kConfusions,
        kFigures,
        kPlates,
        kLevels,
        kNames,
        kLayers
    };
    struct Shown {
        NodeLook look;
        std::vector<Ref<Node>> parts = {};
    };

    void clearFar(Point cell);
    /// Above what is seen of a place; null for a wonder, which is large enough.
    Node* addArrow(int nodeId, Rect seen) const;
    /// By the player or his friends.
    bool isWon(int nodeId) const;
    bool isNamePart(const Node& part) const;
    void refresh(int nodeId, const NodeLook& look);
    void build(int nodeId, Shown& shown);
    void addCover(Shown& shown, const BuildSprite& castle);
    /// On a plate that fits it, a city's behind its level.
    void addName(Shown& shown, Point at);
    void addPlate(Shown& shown, const char* picture, Point at, Size size);
    void addLevel(Shown& shown, Point at);
    void addGain(Shown& shown, Point at);
    void addGoal(Shown& shown, Point at);
    void addWonderName(Shown& shown, Point at);
    /// He shakes his fist at whoever has robbed him.
    void addVictim(Shown& shown, Point at);
    void addAnimation(Shown& shown, Layer layer, const char* animation, Point at);
    /// A part that comes down and goes.
    void drop(const Ref<Node>& part, Layer layer, const Place& from);
    template <class T>
    T* put(Shown& shown, Layer layer, const Ref<T>& part, const Place& place);

    std::array<Node*, kLayers> m_arrLayers{};
    Ref<NodeCache> m_pCache;
    std::array<Weak<Node>, 2> m_arrPointer;
    int m_iPointed = 0;
    int m_iGoal = 0;
    GoalLook m_oGoal;
    std::map<int, Shown> m_mapShown;
};
