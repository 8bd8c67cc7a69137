#include "uikit/panels/DoneCard.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/TextConfig.h"
#include "uikit/TextLook.h"

Node* uiAddDoneCard(Node* panel, Text text, Point place, Size size) {
    Node* card =
        panel->add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = panel->at(place.x, place.y)});
    card->add(Sprite::create("SecondUIBG/yinzhangyilingqu.png"), {.at = card->at(0.5f, 0.62f)});
    card->add(Label::create(TranslateUI(text),
                            {.font = "Title", .size = 30, .color = kOnPanel.value, .maxWidth = 0.9f * size.width}),
              {.at = card->at(0.5f, 0.25f)});
    return card;
}
