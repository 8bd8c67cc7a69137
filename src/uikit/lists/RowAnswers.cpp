/*
 * Draws rows in which somebody asks for something, and the picture of such a person in the room
 * that the rows leave. uiAddAnswers lays a card on a row, with the likeness at its left and texts
 * and two buttons beside it, and passes the player's choice on as one bool. showCaller measures
 * the list's container, so it has to come after the rows are loaded.
 */
#include "uikit/lists/RowAnswers.h"

#include <algorithm>
#include <utility>

#include "engine/text/Label.h"
#include "engine/views/TableView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Buttons.h"

// The index isn't used, as all rows are equally high.
float getAnswerHeight(int) {
    constexpr float kHigh = 318;
    return BMLayout::toUnits(kHigh);
}

void showCaller(Node& ground, float x, std::string_view lord, const TableView& rows) {
    // Of the ground's width: how wide his picture is, and how far above the foot.
    constexpr float kWide = 0.76f;
    constexpr float kFoot = 0.02f;
    // For what is said below the rows, in pixels.
    constexpr float kTexts = 78;
    ground.removeAll();
    const Ref<Sprite> caller = lord.empty() ? nullptr : Sprite::create(getCaller(lord));
    if (caller == nullptr) return;
    // The height that goes with the wished width: on a ground 600 wide, a picture of 400 by 500
    // would be 456 wide and 570 high.
    const float usual = kWide * ground.getWidth() * caller->getHeight() / caller->getWidth();
    const float room = rows.getHeight() - rows.getContainer()->getHeight() - BMLayout::toUnits(kTexts);
    // He may shrink to 70 percent to fit; with less room, or none when the rows overflow, the
    // ground stays empty.
    if (room < 0.7f * usual) return;
    ground.add(caller, {.at = ground.at(x, 0) + Point{0, kFoot * ground.getWidth()},
                        .anchor = {0.5f, 0},
                        .height = std::min(usual, room)});
}

void uiAddAnswers(Node* row, const Ref<Sprite>& picture, const std::string& who, const std::string& note,
                  const Callback<bool>& answered, const std::string& about) {
    // In the pixels of pictures.
    constexpr float kGap = 20;
    constexpr float kRim = 12;
    constexpr float kText = 0.395f;
    constexpr float kEnd = 0.96f;
    const float gap = BMLayout::toUnits(kGap);
    const Size size{row->getWidth() - gap, row->getHeight() - gap};
    Node* card = row->add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = row->at(0.5f, 0.5f)});
    const float rim = BMLayout::toUnits(kRim);
    uiAddLikeness(card, picture, who, {rim, rim, kAnswerPicture * size.width - rim, size.height - 2 * rim});
    const TextStyle style{.font = "Title",
                          .size = 40,
                          .color = kOnPanel.value,
                          .box = {(kEnd - kText) * size.width, 0},
                          .align = Align::Left};
    // The name sits lower when it stands alone, and higher to make room for a note below it.
    const float name = note.empty() ? 0.69f : 0.78f;
    card->add(Label::create(who, style), {.at = card->at(kText, about.empty() ? name : 0.7f), .anchor = {0, 0.5f}});
    for (const auto& [text, height] : {std::pair{&about, 0.87f}, {&note, about.empty() ? 0.55f : 0.52f}}) {
        if (text->empty()) continue;
        card->add(
            Label::create(
                *text, {.font = "Helvetica-Bold", .size = 30, .color = kOnPanel.caption, .maxWidth = style.box.width}),
            {.at = card->at(kText, height), .anchor = {0, 0.5f}});
    }
    struct Answer {
        Text caption;
        float x;
        ButtonRank rank;
    };
    for (const Answer& answer :
         {Answer{Text::Accept, 0.53f, ButtonRank::Main}, {Text::Refuse, 0.83f, ButtonRank::Quiet}}) {
        // The call keeps the owner of the function it wraps, and the rank tells which of the two
        // buttons was pressed.
        uiAddButton(card, TranslateUI(answer.caption), answer.x, 0.23f,
                    {answered.owner(), [answered, accepts = answer.rank == ButtonRank::Main] { answered(accepts); }},
                    ButtonSize::LL, answer.rank);
    }
}
