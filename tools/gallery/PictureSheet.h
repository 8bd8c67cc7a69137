#pragma once

#include <span>
#include <string>

#include "engine/scene/Layer.h"

/// Shows pictures by name, each with its size.
class PictureSheet : public Layer {
public:
    static Ref<PictureSheet> create(std::span<const std::string> names);
    bool init(std::span<const std::string> names);

private:
    void addPicture(const std::string& name);

    /// How much room each has.
    Size m_oPlace;
    /// The upper left corner of the next picture's place.
    Point m_oNext;
};
