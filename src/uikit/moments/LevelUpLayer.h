#pragma once

#include <string>
#include <vector>

#include "engine/render/RenderTexture.h"
#include "engine/scene/Layer.h"
#include "uikit/moments/LevelNews.h"

/// A banner with a light that sweeps over it: a new lord level, or a completed mission of the guide.
class LevelUpLayer final : public Layer {
public:
    enum LuType { MissionComplete = 0, LordLevel = 1 };

    /// Tells of a new lord level in its turn: he and his town fill the window, with what the level opens for him. Where
    /// it opens nothing that the main line doesn't lead a young lord to anyway, only a ribbon hangs on his portrait.
    /// Whoever reads a page is told when he has left it.
    static void show(int level);
    /// Null when its picture is missing.
    static Ref<LevelUpLayer> create(LuType type);
    bool init(LuType type, const std::string& words);

    /// Adds the banner to the layer of boxes and toasts, for so many seconds or until the player goes on.
    void setPassTime(float seconds);
    bool touchBegan(const Touch& touch) override;

private:
    void leave(float seconds);
    void passBy();
    void sweep();
    /// His own town on a great day, and what the level brings on cards before it.
    void fillWindow(int level, const std::vector<LevelGain>& news);
    /// The map below hears all touches.
    void hangOnPortrait();

    /// All that is seen.
    Node* m_pGroup = nullptr;
    Ref<Sprite> m_pBanner;
    Ref<Sprite> m_pLight;
    Ref<RenderTexture> m_pMixed;
    bool m_bLeaves = false;
};
