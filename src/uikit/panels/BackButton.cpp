/*
 * Makes the button at the upper right of a screen, as long as its caption needs within limits. The
 * caption is measured first, since both looks are cut to the final size before the button exists.
 */
#include "uikit/panels/BackButton.h"

#include <algorithm>

#include "engine/scene/Layer.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/Things.h"
#include "uikit/panels/Ground.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/Buttons.h"

MenuItem* uiAddBack(Layer* screen, const MenuItem::Call& act, Text leave) {
    // Of the button.
    constexpr float kArrow = 0.16f;
    constexpr float kWord = 0.55f;
    constexpr float kRoom = 0.56f;
    constexpr float kLongest = 1.25f;
    const std::string& caption = TranslateUI(leave != Text::None ? leave : Text::Back);
    // A long word needs a longer button.
    const Ref<Sprite> usual = createGround("SecondUIBtn/btn_back_n.png");
    const float word = Label::create(caption, {.font = "Title", .size = 24})->getWidth();
    const float most = kLongest * usual->getWidth();
    // The word should fill at most 0.56 of the button. If the usual width were 200, a word of 100
    // would keep it, 126 would make it 225, and 160 would stop at 250.
    const Size size{std::clamp(word / kRoom, usual->getWidth(), most), usual->getHeight()};
    const MenuItemLooks looks{.normal = NineSlice::create("SecondUIBtn/btn_back_n.png", size),
                              .pressed = NineSlice::create("SecondUIBtn/btn_back_p.png", size)};
    MenuItem* back = uiAddButton(screen, makeButton(looks, act), 1, 1 - kPageTitleDown / screen->getHeight());
    // Held by its right edge, so a longer button grows to the left and stays on the screen.
    back->setAnchor({1, 0.5f});
    Label* text = setCaption(back, caption, 24);
    // Only the plain way back has an arrow, and its word moves right to make room.
    if (leave == Text::None) {
        text->setPosition(back->at(kWord, 0.5f));
        text->setMaxWidth(kRoom * back->getWidth());
        back->add(Sprite::create("vista/back.png"), {.at = back->at(kArrow, 0.5f)});
    }
    nameThing(*back, Thing::Back);
    return back;
}
