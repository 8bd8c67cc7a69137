#pragma once

#include <memory>

#include "engine/render/Bitmap.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

/// His own animal, or that of the house whose colours he wears; null without either.
emblem::Beast beastOf(const Looks& looks);

/// An animal in gold, to be laid on a surface. Places count from its middle, where it is so large.
class Print {
public:
    explicit Print(emblem::Beast beast);

    bool isEmpty() const { return m_pPicture == nullptr; }
    /// How much of a place it covers.
    float cover(Point at, float size) const;
    void lay(Point at, float size, Stuff& stuff) const;

private:
    /// Null beside it.
    const uint8_t* pixel(Point at, float size) const;

    std::shared_ptr<const Bitmap> m_pPicture;
};

}  // namespace sculpture
