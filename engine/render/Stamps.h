#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <unordered_map>

#include "engine/render/Triangles.h"

struct SDL_Renderer;
struct SDL_Texture;

/// Pictures in the size, the colour and the turn in which the software renderer shows them. Painting one that has yet
/// to be scaled, dyed or turned takes it up to ten times as long, and most are shown alike from frame to frame.
class Stamps {
public:
    Stamps() = default;
    Stamps(const Stamps&) = delete;
    Stamps& operator=(const Stamps&) = delete;
    ~Stamps() { clear(); }

    struct Picture {
        SDL_Texture* texture;
        /// Tells it from all others.
        int64_t edition;
        Size size;
        /// In which nothing shines through, as shares of it.
        Rect opaque;
    };
    /// A rectangle of one colour at the nearest whole pixels: its corners one after the other.
    struct Quad {
        std::array<Corner, 4> corners;
        Rect area;
        bool isUpright = false;
    };
    /// What two triangles make up, unless that is none, or one that is painted as soon as it is.
    static std::optional<Quad> findQuad(std::span<const Corner> corners, std::span<const int, 6> indices,
                                        const Picture& picture);
    /// The blending is the graphics library's. False, and nothing was drawn, when it isn't worth a stamp yet.
    bool draw(SDL_Renderer* renderer, const Picture& picture, const Quad& quad, int blend);
    /// When there are many, lets go of those that the frame didn't show.
    void endFrame();
    void clear();
    /// The renderer is gone, and what was made for it.
    void abandon() {
        m_mapStamps.clear();
        m_lPixels = 0;
    }

private:
    /// The picture, the colour, and the corners in the picture and on the stamp.
    using Key = std::array<int32_t, 19>;
    struct Hash {
        size_t operator()(const Key& key) const;
    };
    struct Stamp {
        SDL_Texture* texture = nullptr;
        int uses = 0;
        int64_t pixels = 0;
        int64_t lastFrame = 0;
    };

    std::unordered_map<Key, Stamp, Hash> m_mapStamps;
    int64_t m_lPixels = 0;
    int64_t m_lFrame = 0;
};
