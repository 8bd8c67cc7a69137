#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Color.h"
#include "engine/render/Blend.h"
#include "engine/render/Stir.h"
#include "engine/render/Texture.h"

class Renderer;

/// Moves what stirs in a picture: its pixels are shown a little aside. Towards the edges of each place they come to
/// rest, so that nobody sees where it ends.
class Stirring {
public:
    /// Null where nothing does.
    static std::shared_ptr<Stirring> of(const Texture& texture);
    explicit Stirring(const Texture& texture);

    /// How a part of the texture is shown.
    struct Look {
        const Texels& texels;
        /// In the node.
        const Rect& target;
        const Affine& toWorld;
        ColorAlpha tint;
        Blend blend;
    };
    /// False where all is at rest, as it is when it is first drawn: then nothing was drawn.
    bool draw(Renderer& renderer, Texture& texture, const Look& look);

    /// A frame has passed. Those that come late don't count: where the device is slow, it has no time for this.
    static void pass(int64_t microseconds);

private:
    /// What stirs, in pixels of the texture.
    struct Thing {
        Stir::Kind kind;
        Rect place;
        Point root;
        Point end;
        /// Where it moves anything.
        Rect reach;
        /// Its own time, in seconds.
        float ahead;
        /// Somebody of whom the whole picture is.
        bool isAlone = false;
        /// Where the head is of whom an arm or an eye is, and how high it is.
        Point head = {};
        float headHigh = 0;
    };
    /// An arm or an eye belongs to whoever has his head nearest to it.
    void join(Thing& part) const;
    /// Cuts the texture into squares that stir and the rest.
    void cut(Size texture);
    /// A part of a row that rests; it joins the one above it that is as long.
    void addRest(const Rect& strip);
    bool stirs(const Rect& square) const;
    /// How much a place belongs to a thing, from 0 to 1.
    float shareOf(const Thing& thing, Point at) const;
    /// How far it is from where it rests.
    Point moved(const Thing& thing, Point at, float seconds) const;
    Point moved(Point at, float seconds) const;
    /// The same for somebody with such a head, so far from its middle.
    Point movedBy(float head, Point from, float seconds) const;
    /// The same where an arm is held up as high as it ever is.
    Point raised(const Thing& arm, Point at) const;
    void drawRest(Renderer& renderer, Texture& texture, const Look& look, const Affine& toNode) const;
    /// Finds out how far each corner is from where it rests.
    void move(float seconds);
    void drawMoved(Renderer& renderer, Texture& texture, const Look& look, const Affine& toNode) const;
    void drawSails(Renderer& renderer, const Thing& thing, const Look& look, const Affine& toNode, float seconds) const;
    void blink(Renderer& renderer, Texture& texture, const Thing& eye, const Look& look, const Affine& toNode,
               float seconds) const;
    /// A small flock, behind whatever stands before the sky.
    void drawBirds(Renderer& renderer, const Thing& sky, const Affine& toWorld, float seconds) const;
    void drawSnow(Renderer& renderer, const Thing& air, const Affine& toWorld, float seconds) const;
    void sparkle(Renderer& renderer, const Thing& thing, const Affine& toWorld, float seconds) const;

    std::vector<Thing> m_vecThings;
    bool m_bIsCutOut;
    /// Of windmills, which turn by themselves.
    Ref<Texture> m_pSails;
    /// So many pixels are as long as one of the screen.
    float m_fUnit;
    std::vector<Rect> m_vecRest;
    std::vector<Point> m_vecCorners;
    std::vector<int> m_vecIndices;
    std::vector<Point> m_vecMoved;
    /// When they were moved last, in seconds.
    float m_fMoved = 0;
    /// When it was first drawn.
    int64_t m_lStart = -1;
};
