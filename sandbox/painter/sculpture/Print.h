#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

/// His own animal, or that of the house whose colours he wears; null without either.
emblem::Beast beastOf(const Looks& looks);

/// In which colour an animal stands out from such cloth.
const Ink& printOn(const Ink& cloth);

/// An animal or a sign, to be laid on a surface. Places count from its middle, where it is so large.
class Print {
public:
    explicit Print(emblem::Beast beast, const Ink& ink = ink::kGold);
    explicit Print(const std::function<void(Brush&)>& sign);

    bool isEmpty() const { return m_pDots == nullptr; }
    /// How much of a place it covers.
    float cover(Point at, float size) const { return dotAt(at, size).share; }
    /// How light it is there; dark where it covers nothing.
    float light(Point at, float size) const;
    void lay(Point at, float size, Stuff& stuff) const;

private:
    /// How much of the ground is covered, and with which colour, as much of it as that.
    struct Dot {
        Vector colour;
        float share = 0;

        Dot towards(const Dot& other, float way) const {
            return {colour.towards(other.colour, way), between(share, other.share, way)};
        }
    };

    Dot dotAt(Point at, float size) const;

    std::shared_ptr<const std::vector<Dot>> m_pDots;
};

}  // namespace sculpture
