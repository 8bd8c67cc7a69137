#pragma once

#include <cairo.h>

#include <cmath>
#include <functional>
#include <initializer_list>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/render/Bitmap.h"
#include "sandbox/painter/Gradient.h"
#include "sandbox/painter/Ink.h"

struct Grain;

/// From one number to below another.
std::vector<float> steps(float from, float below, float by);

/// A colour that lies so far on the way from one to another.
uint32_t mixed(uint32_t from, uint32_t to, float share);

/// Paints a picture. Places count from its upper left corner. A shape is chosen first and then filled or lined, as
/// often as wanted.
class Brush {
public:
    Brush(int width, int height) : Brush(width, height, 0, height) {}
    /// Paints only so many rows of a picture, from one on, with so many dots for each unit across and down.
    Brush(int width, int height, int firstRow, int rows, int fineness = 1);
    /// Paints all of it, but takes only such a share of its pixels across and down.
    Brush(int width, int height, float share);
    Brush(const Brush&) = delete;
    Brush& operator=(const Brush&) = delete;
    ~Brush();

    float width() const { return m_oSize.width; }
    float height() const { return m_oSize.height; }
    Rect all() const { return {0, 0, width(), height()}; }
    /// How far its buildings have come; the cloth hangs alone, before what is being built.
    /// Its roof comes whole, and what adorns it comes last: both are painted alone.
    enum class Works : uint8_t { Finished, Scaffolded, Walls, Rafters, Roof, Ornaments };
    void choose(Works works) { m_eWorks = works; }
    Works getWorks() const { return m_eWorks; }
    bool hasGround() const { return m_eWorks <= Works::Rafters; }
    /// From where a scene is seen: where all ways end that lead straight ahead, and how far away things stand that are
    /// as long as they are painted.
    struct Eye {
        Point horizon;
        float far;
    };
    /// Paints a scene in which all that is built in space is seen from one place.
    void seenFrom(const Eye& eye, const std::function<void()>& paint);
    const std::optional<Eye>& getEye() const { return m_oEye; }
    /// Whether anything painted there would be seen.
    bool reaches(const Rect& area) const;
    /// Where something can be painted now.
    Rect sight() const;
    /// How many pixels long a unit is: details that would be smaller need not be painted.
    float pixels() const { return std::sqrt(std::abs(area())); }
    /// The painted rows.
    Bitmap take() const;

    /// The house that the player's people serve, by its number; any one while nobody has told.
    void serve(int house) { m_oHouse = house; }
    std::optional<int> getHouse() const { return m_oHouse; }

    /// What is painted lies in the snow.
    void beginWinter() { m_bIsWinter = true; }
    bool isWinter() const { return m_bIsWinter; }

    /// Sails are painted without what turns in them: whoever shows the picture puts it there.
    void leaveSails() { m_bLeavesSails = true; }
    bool leavesSails() const { return m_bLeavesSails && m_eWorks == Works::Finished; }
    /// Something solid comes before what was painted so far: what it hides doesn't stir.
    void hide(std::span<const Rect> solids);
    /// Water and clouds keep still behind what was just painted there.
    void rest(const Rect& place);
    /// What was just painted there moves a little while the picture is shown; `Stir` tells what its root is.
    void stir(Stir::Kind kind, const Rect& place, Point root, Point end = {});

    /// Paints with 100 by 100 units that lie as large as possible in the middle of a rectangle.
    void within(const Rect& target, const std::function<void()>& paint);
    /// Paints turned about a place, clockwise.
    void turned(Point about, float degrees, const std::function<void()>& paint);
    void mirrored(float middle, const std::function<void()>& paint);
    /// Paints something that can be seen through.
    void faint(float opacity, const std::function<void()>& paint);
    /// Paints with blurred edges, which reach so far.
    void soft(float reach, const std::function<void()>& paint);
    /// Paints something small with so many times as many dots, so that its lines are as fine as it is.
    void finely(int times, const std::function<void()>& paint);
    /// Paints something by itself, and then light or shadow that falls only on it.
    void lit(const std::function<void()>& paint, const std::function<void()>& light);
    /// Paints something of 100 by 100 units with dark lines by itself, which gets a body in the light.
    void modelled(const std::function<void()>& paint);
    /// What is being modelled has its own light and shade already, and stays as it is painted.
    void keepPlain() { m_bIsPlain = true; }
    /// Light that falls on all that was painted so far: pale colours brighten it, dark ones shade it, and none hides
    /// it.
    void sunlit(const std::function<void()>& light);
    /// Light from behind on what is lit: its edges towards there shine, so far in.
    void gleam(Point towards, uint32_t color, float opacity);
    /// Light that falls on what is lit from one place, and fades towards another: it keeps what 808080 falls on as it
    /// is, and makes the rest lighter or darker.
    void graded(Point from, uint32_t light, Point to, uint32_t shade);
    /// Paints with all places moved, each by its own way.
    void bent(const std::function<Point(Point)>& way, const std::function<void()>& paint);
    /// Paints a part of a wider picture, from so far on; all of it enlarged.
    void spread(float wholeWidth, float from, float scale, const std::function<void()>& paint);
    /// Paints only inside the shape, which is still the chosen one.
    void inside(const std::function<void()>& paint);

    /// Several shapes that are filled or lined at once, which is faster.
    Brush& gather(const std::function<void()>& shapes);
    Brush& box(const Rect& area, float radius = 0);
    Brush& polygon(std::span<const Point> corners);
    Brush& polygon(std::initializer_list<Point> corners) { return polygon(std::span(corners.begin(), corners.size())); }
    /// A closed line that bends softly through all points; one that is told twice is a corner.
    Brush& curve(std::span<const Point> points);
    Brush& curve(std::initializer_list<Point> points) { return curve(std::span(points.begin(), points.size())); }
    /// The same with tips: every other point is one, from the second on.
    Brush& tufts(std::span<const Point> points);
    /// An open line that bends softly.
    Brush& bend(std::span<const Point> points);
    Brush& bend(std::initializer_list<Point> points) { return bend(std::span(points.begin(), points.size())); }
    /// An open line with corners.
    Brush& path(std::span<const Point> points);
    Brush& path(std::initializer_list<Point> points) { return path(std::span(points.begin(), points.size())); }
    /// A stroke that bends softly and ends in a point. It is thickest in its middle, or from the start on where that is
    /// 1 instead of 0.
    Brush& sweep(std::span<const Point> points, float thick, float start = 0);
    Brush& sweep(std::initializer_list<Point> points, float thick, float start = 0) {
        return sweep(std::span(points.begin(), points.size()), thick, start);
    }
    Brush& circle(Point middle, float radius) { return ellipse(middle, radius, radius); }
    Brush& ellipse(Point at, float across, float up);
    /// A part of a circle's line; degrees, clockwise from the right.
    Brush& arc(Point middle, float radius, float from, float to);
    /// A star, a sun or a gear: so many points between two radii.
    Brush& star(Point middle, int points, float outer, float inner, float turn = 0);

    /// The outlines of a line of letters, as high as told and no wider than the space, in the middle of a place.
    Brush& letters(std::string_view text, Point middle, float height, float space);

    Brush& fill(uint32_t color, float opacity = 1);
    /// From one colour at the shape's top to another at its bottom.
    Brush& fillDown(uint32_t top, uint32_t bottom, float opacity = 1);
    /// From one colour at a place to another at a second one.
    Brush& fillAlong(Point from, uint32_t color, Point to, uint32_t otherColor, float opacity = 1,
                     float otherOpacity = 1);
    /// From its middle outwards.
    Brush& fillOut(uint32_t middle, uint32_t edge, float middleOpacity = 1, float edgeOpacity = 1);
    Brush& line(uint32_t color, float width, float opacity = 1);
    /// A line around a thing, finer where it is painted large.
    Brush& rim(uint32_t color, float width) { return line(color, 0.65f * width * m_fEdge); }
    /// As a thing of this ink: lit from above, with a dark edge.
    Brush& shade(const Ink& ink, float edge = 2.5f);
    /// Takes away what is there.
    Brush& cut();
    /// All that was painted so far fades: it is whole at one height, and beyond another nothing is left.
    void fade(float whole, float gone);
    /// Lays a grain over the shape's colour, from a place on in all directions.
    Brush& lay(const Grain& grain, float opacity, Point from = {});
    /// Fills the shape with a picture that is stretched over an area.
    Brush& print(const Grain& picture, const Rect& area, float opacity = 1);
    /// Has all pixels of an area that are in sight painted one by one, and lays them over the picture. It is told how
    /// to get from their places to those of the brush.
    void pixelwise(const Rect& area, const std::function<void(const Affine& toBrush, Grain& picture)>& paint);
    /// A soft dark edge along the shape's inner side.
    Brush& hollow(float depth, float opacity = 0.5f);
    /// A soft shadow around the shape.
    Brush& shadow(float reach, float opacity = 0.35f);

    /// Lays a colour over all that was painted so far.
    void tint(uint32_t color, float opacity);

    /// Letters with a dark edge.
    void text(std::string_view text, Point middle, float height, float space, const Ink& ink);

private:
    void startShape();
    /// From the brush's units to shares of the picture.
    Affine inPicture() const;
    /// Tells by how much the letters had to shrink.
    float chooseLetters(std::string_view text, Point middle, float height, float space);
    Point placeOf(Point point) const { return m_pWay != nullptr ? (*m_pWay)(point) : point; }
    /// What is done with a picture's pixels where something was painted; it tells the part to be shown.
    using Finish = std::function<Rect(cairo_surface_t* surface, const Rect& touched)>;
    /// Paints by itself, so many pixels beyond all sides, each as large as told, and then lays it over the picture.
    void aside(double step, int margin, const std::function<void()>& paint, const Finish& finish);
    /// No eye blinks below what was just painted there.
    void coverEyes(const Rect& seen, const Grain& picture);
    /// Notes where something is painted aside.
    void touch(double lineWidth = 0);
    /// Tells which whole pixels of the path are in sight, and the way from the first one to the brush's units.
    template <class Paint>
    void onSeenPixels(const Paint& paint);
    Brush& fillWith(std::initializer_list<GradientStop> stops, GradientForm form, const Affine& toGradient);
    Rect extents() const;
    /// How many pixels a unit by a unit has, less than 0 where all is mirrored.
    float area() const;
    void bendThrough(std::span<const Point> points, bool closed);

    Works m_eWorks = Works::Finished;
    bool m_bIsWinter = false;
    std::optional<Eye> m_oEye;
    Size m_oSize;
    int m_iFirstRow;
    float m_fEdge = 1;
    /// 0 when each shape is for itself.
    int m_iGathered = 0;
    const std::function<Point(Point)>* m_pWay = nullptr;
    /// Parts of something modelled get their body with the whole.
    bool m_bIsModelled = false;
    bool m_bIsPlain = false;
    /// Where something has been painted aside, in its pixels.
    Rect* m_pTouched = nullptr;
    /// From the pixels that are painted now to shares of the picture.
    Affine m_oInPicture;
    std::vector<Stir> m_vecStirs;
    std::optional<int> m_oHouse;
    bool m_bLeavesSails = false;
    cairo_surface_t* m_pSurface;
    cairo_t* m_pCairo;
};
