/*
 * Lays out one row that sets a soldier of the player against the foe's soldier from the forecast's
 * hardest pair. Line appends captions, pictures and numbers from left to right and keeps track of
 * where the row ends; that end then serves to shrink the row to the panel and to centre it.
 */
#include "uikit/maps/ManForMan.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/troops/TroopHelper.h"
#include "model/world/RebelFight.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

// In pixels.
constexpr float kSign = 36;
constexpr float kLetters = 28;
constexpr float kGap = 6;
constexpr float kBetweenSides = 26;

/// One thing behind the other.
class Line {
public:
    // Keeps only a reference, so the node has to outlive the line.
    explicit Line(Node& node) : m_oNode(node) {}

    // A missing picture takes no room; the next thing moves up into its place.
    void add(const std::string& picture) {
        const Sprite* sign = m_oNode.add(Sprite::create(picture),
                                         {.at = {m_fEnd, 0}, .anchor = {0, 0.5f}, .height = BMLayout::toUnits(kSign)});
        if (sign != nullptr) m_fEnd = sign->getBoundingBox().right() + BMLayout::toUnits(kGap);
    }
    void add(std::string_view text, Color color) {
        const Label* label = m_oNode.add(Label::create(text, {.font = "Title", .size = kLetters, .color = color}),
                                         {.at = {m_fEnd, 0}, .anchor = {0, 0.5f}});
        m_fEnd = label->getBoundingBox().right() + BMLayout::toUnits(kGap);
    }
    void leaveGap() { m_fEnd += BMLayout::toUnits(kBetweenSides); }
    float getEnd() const { return m_fEnd; }

private:
    Node& m_oNode;
    // Where the next thing begins, in the node's own units. It includes the gap after the last
    // thing.
    float m_fEnd = 0;
};

}  // namespace

Node* addManForMan(Node* panel, float height, const Forecast& forecast) {
    constexpr const char* kStrikes = "emblem/swords.png";
    constexpr const char* kWithstands = "emblem/shield.png";
    const ManForMan& pair = forecast.hardest;
    // No pair, or a soldier of his who is at least as strong: equal powers give no row either.
    if (pair.own == 0 || pair.ownPower >= pair.foePower) return nullptr;
    Node* node = panel->add(Node::create());
    Line line(*node);
    line.add(TranslateUI(Text::ManForMan), kOnPanel.caption);
    line.leaveGap();
    line.add(TroopHelper::getEffectDescBySoldierType(pair.own));
    // The signs go crosswise: when his soldier strikes, he gets the swords and the foe the shield,
    // otherwise the reverse.
    line.add(pair.strikes ? kStrikes : kWithstands);
    line.add(std::to_string(pair.ownPower), kOnPanel.bad);
    line.leaveGap();
    line.add(TroopHelper::getEffectDescBySoldierType(pair.foe));
    line.add(pair.strikes ? kWithstands : kStrikes);
    line.add(std::to_string(pair.foePower), kOnPanel.value);
    // The row is only ever shrunk, to at most 88% of the panel. On a panel 600 wide, a row of 660
    // gets the scale 528 / 660 = 0.8 and starts at (600 - 528) / 2 = 36. The caption has been
    // added by now, so the end is above 0.
    const float scale = std::min(1.0f, 0.88f * panel->getWidth() / line.getEnd());
    node->setScale(scale);
    node->setPosition({(panel->getWidth() - scale * line.getEnd()) / 2, height * panel->getHeight()});
    return node;
}
