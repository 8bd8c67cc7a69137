/*
 * Draws titles whose letters change colour from foot to top, like metal. draw takes the picture of
 * the text, lays black copies around it as an outline, and covers them with strips of the same
 * picture whose corners carry the colours. Letters from kForged up get a richer gleam and a
 * shadow. The functions at the end choose size and width, and so also which of the two looks a
 * title has.
 */
#include "uikit/panels/PanelTitle.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <vector>

#include "base/GameConfigs.h"
#include "engine/render/Renderer.h"
#include "uikit/BMLayout.h"

namespace {

// Buttons stand beside it.
constexpr float kOfPanel = 0.72f;
constexpr float kOfScreen = 0.6f;
/// How large the letters are for each unit of outline.
constexpr float kOutlined = 48;
// Each point is one black copy of the letters, shifted by so many outlines.
constexpr Point kOutline[] = {{0, 1}, {-1, 0}, {0, -1}, {1, 0}};
/// Larger letters are forged, and throw a shadow.
constexpr float kForged = 50;
// The last two lie far below the letters and make the shadow.
constexpr Point kForgedOutline[] = {{0, 1}, {-1, 0}, {1, 0}, {0, -1}, {0.7f, -2.6f}, {0.7f, -3.4f}};

/// The colour of letters at a height, from their foot up.
struct Gleam {
    float height;
    Color color;
};

Color towards(Color from, Color to, float share) {
    const auto part = [share](uint8_t one, uint8_t other) {
        // Reckoned in float, as the difference may be negative. From 200 towards 255 by 0.5 is
        // 227.5, rounded to 228.
        return static_cast<uint8_t>(std::lround(static_cast<float>(one) + (static_cast<float>(other) - one) * share));
    };
    return {part(from.red, to.red), part(from.green, to.green), part(from.blue, to.blue)};
}

/// Polished metal mirrors the dark ground in its middle, and the sky above.
std::vector<Gleam> forge(Color metal) {
    // Heights have to rise from 0 to 1, since draw joins each stop to the next. Dark at 0.46 and
    // bright at 0.52 lie close together, which makes the edge of the reflection sharp.
    return {{0, towards(metal, kWhite, 0.5f)},     {0.3f, metal},  {0.46f, towards(metal, kBlack, 0.3f)},
            {0.52f, towards(metal, kWhite, 0.5f)}, {0.8f, kWhite}, {1, towards(metal, kWhite, 0.7f)}};
}

/// Each line gleams by itself, from the foot of its letters to their top.
std::vector<Gleam> repeat(const std::vector<Gleam>& line, size_t lines) {
    // Between two lines, in heights of their letters.
    constexpr float kGap = 0.6f;
    const auto count = static_cast<float>(lines);
    // Two lines measure 2.6 letter heights: the lower one runs from 0 to about 0.38, the upper one
    // from 0.62 to 1. A single line keeps its heights. There has to be at least one.
    const float whole = count + kGap * (count - 1);
    std::vector<Gleam> all;
    for (size_t i = 0; i < lines; ++i) {
        for (const auto& [height, color] : line)
            all.push_back({((1 + kGap) * static_cast<float>(i) + height) / whole, color});
    }
    return all;
}

/// Long English words need smaller letters.
TextStyle getTitleStyle(float latinSize, float otherSize, float room) {
    const bool latin = GameConfigs::shareConfigs().isEnglish();
    return {.size = latin ? latinSize : otherSize, .maxWidth = room};
}

}  // namespace

void PanelTitle::draw(Renderer& renderer, const Affine& seen, float opacity) {
    const Affine toWorld = keepReadable(seen, getWidth());
    if (getText().empty() || !renderer.isInSight({0, 0, getWidth(), getHeight()}, toWorld)) return;
    const Ref<SpriteFrame> picture = getPicture();
    const Rect place = picture->getTrimmedRect();
    const Rect& texels = picture->getTexels();
    // Size 36 still gets an outline of 1, size 60 one of 1.25.
    const float outline = std::max(1.0f, getStyle().size / kOutlined);
    const bool isForged = getStyle().size >= kForged;
    for (const Point& side : isForged ? std::span<const Point>(kForgedOutline) : std::span<const Point>(kOutline)) {
        const Point shift = side * outline;
        renderer.quad(*picture->getTexture(), texels, {place.x + shift.x, place.y + shift.y, place.width, place.height},
                      toWorld, faded(kBlack, opacity));
    }
    const std::vector<Gleam> line = isForged ? forge(m_oMetal) : std::vector<Gleam>{{0, m_oMetal}, {1, kWhite}};
    std::vector<Vertex> corners;
    std::vector<int> triangles;
    for (const auto& [height, color] : repeat(line, std::max<size_t>(getLines().size(), 1))) {
        const float y = place.y + height * place.height;
        // Rows of the texture count downwards while heights count upwards, hence the subtraction.
        const float texel = texels.top() - height * texels.height;
        const auto first = static_cast<int>(corners.size());
        corners.push_back({toWorld.apply(Point{place.x, y}), {texels.x, texel}, faded(color, opacity)});
        corners.push_back({toWorld.apply(Point{place.right(), y}), {texels.right(), texel}, faded(color, opacity)});
        // Each stop adds a left and a right corner. From the second stop on, they form a strip
        // with the pair before: 0, 1, 3 and 3, 2, 0 for the first one.
        if (first > 0)
            triangles.insert(triangles.end(), {first - 2, first - 1, first + 1, first + 1, first, first - 2});
    }
    renderer.triangles(picture->getTexture().get(), corners, triangles);
}

PanelTitle* uiAddTitleSub(Node* panel, std::string_view text, float x, float y) {
    // Both sizes lie below kForged, so these titles have the plain outline.
    return panel->add(PanelTitle::create(text, getTitleStyle(32, 36, kOfPanel * panel->getWidth())),
                      {.at = panel->at(x, y), .tag = PanelTitle::kTag});
}

Ref<PanelTitle> makeSceneTitle(std::string_view text, float room) {
    // At 60 the letters are forged. The title isn't added anywhere yet; that is left to the
    // caller.
    return PanelTitle::create(text, getTitleStyle(60, 60, kOfPanel * room));
}

PanelTitle* uiAddTitleBig(Node* screen, std::string_view text, float size) {
    const Size window = BMLayout::size();
    // In English a size of 48 becomes 42; other sizes are the same in all languages.
    return screen->add(PanelTitle::create(text, getTitleStyle(size == 48 ? 42 : size, size, kOfScreen * window.width)),
                       {.at = {window.width / 2, window.height - kPageTitleDown}, .tag = PanelTitle::kTag});
}
