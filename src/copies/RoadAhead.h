#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/render/Sprite.h"

class CopyDataCfg;

/// The gates of a zone along their road, and where whoever leads would be stopped. When he would get farther he goes
/// there.
class RoadAhead final : public Node {
public:
    static Ref<RoadAhead> create(Size size, const std::vector<Ref<CopyDataCfg>>& gates) {
        return make<RoadAhead>(size, gates);
    }
    bool init(Size size, const std::vector<Ref<CopyDataCfg>>& gates);

    /// So many gates fall before one holds out, and what is told of that one. The picture shows him from head to foot;
    /// it is empty for nobody.
    void show(size_t falling, const std::string& hero, const std::string& told);

    /// Where the road begins and where each gate lies on its picture, by fractions of its size.
    static Point getStop(size_t stop, size_t count);

private:
    /// Before the gate that holds out, or at the end of the road.
    Point getPlace(size_t falling) const;
    void addSigns(size_t falling, const std::string& told);
    /// Nobody gets farther than this.
    void addShade(float from);
    void moveHero(size_t falling, const std::string& picture);

    std::vector<Ref<CopyDataCfg>> m_vecGates;
    /// Where the road begins, and all gates.
    std::vector<Point> m_vecStops;
    Node* m_pSigns = nullptr;
    Sprite* m_pHero = nullptr;
    std::optional<size_t> m_oReached;
};
