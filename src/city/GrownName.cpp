#include "city/GrownName.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/panels/PanelTitle.h"

namespace {

/// Of the window: bars and buttons begin there.
constexpr float kHighest = 0.86f;
constexpr float kBesideEdge = 0.03f;
/// Between the buttons on both sides.
constexpr float kBetweenButtons = 0.52f;

constexpr Color kGained{96, 214, 84};

/// Of the words that lie on it.
constexpr Size kRibbon{1.72f, 1.75f};
/// Of its height: its ends hang down.
constexpr float kRibbonDrop = 0.085f;
/// From its foot to the words, as a share of their height.
constexpr float kRibbonFoot = kRibbon.height * (0.5f + kRibbonDrop) - 0.5f;

}  // namespace

bool GrownName::init(BuildSprite& place, const std::vector<Line>& lines, bool isOnTop) {
    m_pPlace = &place;
    m_bIsOnTop = isOnTop;
    Node* sign = add(Node::create());
    float width = 0;
    float top = 0;
    for (const Line& line : lines) {
        const float room = kBetweenButtons * stage().size().width;
        PanelTitle* words = sign->add(PanelTitle::create(line.text, {.size = line.size, .maxWidth = room}));
        if (line.isGain) words->setMetal(kGained);
        words->setPosition({0, top + words->getHeight() / 2});
        width = std::max(width, words->getWidth());
        top += words->getHeight();
    }
    width *= kRibbon.width;
    setContentSize({width, top});
    if (Sprite* ribbon = sign->add(Sprite::create("growth/ribbon.png"),
                                   {.at = {0, (0.5f - kRibbonDrop * kRibbon.height) * top}, .z = -1}))
        ribbon->setScale(width / ribbon->getWidth(), kRibbon.height * top / ribbon->getHeight());
    sign->setPassesOpacity(true);
    sign->setOpacity(0);
    sign->setScale(0.6f);
    sign->run(together(fadeIn(0.1f), sequence(sineOut(scaleTo(0.14f, 1.08f)), sineInOut(scaleTo(0.1f, 1)))));
    schedule({this, &GrownName::follow});
    return true;
}

void GrownName::onEnter() {
    Node::onEnter();
    follow();
}

void GrownName::follow() {
    const Ref<BuildSprite> place = m_pPlace.lock();
    if (place == nullptr) return;
    const Size window = stage().size();
    const float edge = getWidth() / 2 + kBesideEdge * window.width;
    const Point roof = getParent()->toWorld({0, place->getSeenPart().height});
    // Only the highest buildings have it before their roofs.
    const float highest = kHighest * window.height - getHeight();
    const float up = m_bIsOnTop ? highest : std::min(roof.y + kRibbonFoot * getHeight(), highest);
    const float across = m_bIsOnTop ? window.width / 2 : std::clamp(roof.x, edge, std::max(edge, window.width - edge));
    setPosition(getParent()->toNode({across, up}));
    setScale(1 / place->getParent()->getScale());
}
