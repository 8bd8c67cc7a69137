#include "uikit/boxes/Victory.h"

#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr float kVictorySeconds = 2;
constexpr float kVictoryFade = 0.3f;
constexpr uint8_t kVictoryDusk = 170;
constexpr float kVictoryHeight = 0.62f;
/// Paler than the word.
constexpr uint8_t kRaysOpacity = 130;
/// Of the window, from edge to edge.
constexpr float kRaysWidth = 1.5f;
constexpr float kWordWidth = 0.86f;

}  // namespace

Ref<Node> createVictoryWord(std::string_view word) {
    const float width = BMLayout::size().width;
    Ref<Node> moment = Node::create();
    moment->setPassesOpacity(true);
    if (Sprite* rays = moment->add(Sprite::create("moment/rays.png"))) {
        rays->setOpacity(kRaysOpacity);
        rays->setScale(kRaysWidth * width / rays->getWidth());
        rays->run(rotateBy(kVictorySeconds, 15));
    }
    moment->add(PanelTitle::create(word, {.size = 120, .maxWidth = kWordWidth * width}));
    return moment;
}

Node* showVictory() {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return nullptr;
    Node* victory = popup->add(Node::create());
    victory->run(sequence(delay(kVictorySeconds), removeSelf()));
    const Size window = BMLayout::size();
    const float shown = kVictorySeconds - 2 * kVictoryFade;
    ColorLayer* dusk = victory->add(ColorLayer::create({0, 0, 0, 0}));
    dusk->run(sequence(fadeTo(kVictoryFade, kVictoryDusk), delay(shown), fadeTo(kVictoryFade, 0)));

    Node* moment = victory->add(createVictoryWord(TranslateUI(Text::Victory)),
                                {.at = {window.width / 2, window.height * kVictoryHeight}});
    moment->setScale(0.2f);
    moment->run(sequence(together(fadeIn(kVictoryFade), scaleTo(kVictoryFade, 1.12f)), scaleTo(0.1f, 1),
                         delay(shown - 0.1f), fadeOut(kVictoryFade)));
    return victory;
}
