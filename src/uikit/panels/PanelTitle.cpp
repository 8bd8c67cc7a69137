#include "uikit/panels/PanelTitle.h"

#include <algorithm>
#include <array>

#include "base/GameConfigs.h"
#include "engine/render/Renderer.h"
#include "uikit/BMLayout.h"

namespace {

// Buttons stand beside it.
constexpr float kOfPanel = 0.72f;
constexpr float kOfScreen = 0.6f;
/// How large the letters are for each unit of outline.
constexpr float kOutlined = 48;
constexpr Point kOutline[] = {{0, 1}, {-1, 0}, {0, -1}, {1, 0}};

/// Long English words need smaller letters.
TextStyle getTitleStyle(float latinSize, float otherSize, float room) {
    const bool latin = GameConfigs::shareConfigs().isEnglish();
    return {.size = latin ? latinSize : otherSize, .maxWidth = room};
}

}  // namespace

void PanelTitle::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    if (getText().empty() || !renderer.isInSight({0, 0, getWidth(), getHeight()}, toWorld)) return;
    const Ref<SpriteFrame> picture = getPicture();
    const Rect place = picture->getTrimmedRect();
    const Rect& texels = picture->getTexels();
    const float outline = std::max(1.0f, getStyle().size / kOutlined);
    for (const Point& side : kOutline) {
        const Point shift = side * outline;
        renderer.quad(*picture->getTexture(), texels, {place.x + shift.x, place.y + shift.y, place.width, place.height},
                      toWorld, faded(kBlack, opacity));
    }
    const ColorAlpha top = faded(kWhite, opacity);
    const ColorAlpha bottom = faded(m_oMetal, opacity);
    const std::array<Vertex, 4> corners{
        {{toWorld.apply(Point{place.x, place.y}), {texels.x, texels.top()}, bottom},
         {toWorld.apply(Point{place.right(), place.y}), {texels.right(), texels.top()}, bottom},
         {toWorld.apply(Point{place.right(), place.top()}), {texels.right(), texels.y}, top},
         {toWorld.apply(Point{place.x, place.top()}), {texels.x, texels.y}, top}}};
    static constexpr std::array kTriangles{0, 1, 2, 2, 3, 0};
    renderer.triangles(picture->getTexture().get(), corners, kTriangles);
}

PanelTitle* uiAddTitleSub(Node* panel, std::string_view text, float x, float y) {
    return panel->add(PanelTitle::create(text, getTitleStyle(32, 36, kOfPanel * panel->getWidth())),
                      {.at = panel->at(x, y), .tag = PanelTitle::kTag});
}

Ref<PanelTitle> makeSceneTitle(std::string_view text, float room) {
    return PanelTitle::create(text, getTitleStyle(60, 60, kOfPanel * room));
}

PanelTitle* uiAddTitleBig(Node* screen, std::string_view text, float size) {
    const Size window = BMLayout::size();
    return screen->add(PanelTitle::create(text, getTitleStyle(size == 48 ? 42 : size, size, kOfScreen * window.width)),
                       {.at = {window.width / 2, window.height * 0.96f}, .tag = PanelTitle::kTag});
}
