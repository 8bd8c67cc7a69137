#pragma once

#include <string_view>

#include "engine/render/Sprite.h"

/// Above a window stands what it is about, large and free before a scene as wide as the screen. The window moves down
/// to make room; it has no medal, and isn't a small one.
///
///     Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::ResearchTitle), .emblem = nullptr}).panel;
///     OpenStage::addTo(panel, "raise/study.png")->stand("emblem/book.png");
class OpenStage final : public Node {
public:
    static OpenStage* addTo(Node* panel, std::string_view scene = "raise/dawn.png");
    /// The scene reaches up to the sky, which is as high as the screen.
    bool init(std::string_view scene, Size size, float sky);

    /// Of its whole height; the place sideways is a fraction of the window. Null without the picture.
    Sprite* stand(std::string_view picture, float height = 1, float x = 0.5f, float lift = 0);
    Sprite* stand(const Ref<Sprite>& thing, float height = 1, float x = 0.5f, float lift = 0);
    /// Pale rays turn slowly behind what stands there next.
    void shine(float width, Point middle);
    /// Whoever comes from the left does so in all languages, as in a battle.
    void keepSides() const;
    /// Takes away all that stands there.
    void clear() { m_pThings->removeAll(); }
    /// In the window, for what shines before it.
    Point getMiddle() const { return {getWidth() / 2, getPosition().y + getHeight() / 2}; }

private:
    /// Beside the window the scene sinks into the dark.
    void addNightfall(float width);

    Node* m_pThings = nullptr;
};
