#pragma once

#include <optional>
#include <string>

#include "city/Feast.h"
#include "engine/scene/Node.h"
#include "uikit/maps/Raising.h"

class BuildSprite;

/// A building grows before the player's eyes, behind a scaffold. People come running and cheer before rays of light,
/// and then its name and level rise above it. A new field springs up at once. Bars and buttons make room meanwhile,
/// and hear no touch. A touch finishes the work at once, and the next one ends it and still does what it does without
/// it.
class Growth final : public Node {
public:
    static constexpr float kSeconds = 3;
    /// Until its new looks are seen.
    static constexpr float kWorkSeconds = 0.6f;
    /// Before any words.
    static constexpr float kWordsSeconds = 1.75f;
    /// Of a new building.
    static constexpr float kShortSeconds = 1.8f;

    struct Options {
        /// What rises above it: its level, or what is new.
        std::string text;
        /// Of what has a new level, and what that brings.
        std::string name = {};
        std::string brings = {};
        bool isNew = false;
        /// There is ground around it for those who cheer.
        bool hasGround = true;
        /// How masons put it up; none for what only springs up.
        std::optional<Raising::Plan> plan = {};
        /// The light around what is new on it, which stays a little longer.
        std::string gain = {};
        /// Until it begins.
        float wait = 0;
        /// Draws the building into view.
        Callback<> begins;
        /// Gives the building its new looks.
        Callback<> changes;
    };
    /// Lies on the same map, over all that stands there.
    static Growth* show(BuildSprite& place, const Options& options);
    bool init(BuildSprite& place, const Options& options);

    /// Null when nothing grows there.
    static Growth* find(const Node& place);

    bool touchBegan(const Touch& touch) override;
    void onExit() override;

private:
    bool isNew() const { return m_oOptions.isNew; }
    float getWorkSeconds() const;
    void begin();
    void addScaffold();
    void change();
    /// Nobody has to wait for masons.
    void finish();
    Ref<Action> leaveAfter(float seconds);
    void addText();
    static void fadeControls(uint8_t opacity);
    /// Before all that stands around it.
    void comeForward();
    void addLight();
    void pointOutGain(BuildSprite& place) const;
    void putUp();
    /// Of people around it.
    Circle getCircle() const;
    /// Whether no other building stands there.
    bool isFree(Point at) const;
    void spring() const;
    void end();

    Weak<BuildSprite> m_pPlace;
    Options m_oOptions;
    /// What is seen of the building.
    Size m_oSeen;
    Point m_oHome;
    float m_fSize = 1;
    int m_iHomeZ = 0;
    /// What lies below the building, and above all else on the map.
    Weak<Node> m_pBelow;
    Node* m_pScaffold = nullptr;
    Raising* m_pRaising = nullptr;
    Node* m_pBuilders = nullptr;
    bool m_bHasChanged = false;
};
