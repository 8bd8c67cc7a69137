/*
 * Fills a row with a picture, a name, a note and two buttons that answer through the same
 * callback. The note is made before the name, because the name may only use the width that the
 * note leaves.
 */
#include "uikit/panels/RowAnswers.h"

#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/Buttons.h"

void uiAddAnswers(Node* row, const Ref<Sprite>& picture, const std::string& who, const std::string& note,
                  const Callback<bool>& answered) {
    constexpr float kPicture = 0.13f;
    constexpr float kText = 0.265f;
    constexpr float kEnd = 0.96f;
    constexpr float kTextHeight = 0.73f;
    // Without a picture its place stays empty, and the texts don't move.
    if (picture != nullptr)
        row->add(picture, {.at = row->at(kPicture, 0.5f), .scale = 0.88f * row->getHeight() / picture->getHeight()});
    const Label* told =
        note.empty() ? nullptr
                     : row->add(Label::create(note, {.font = "Helvetica-Bold", .size = 26, .color = kOnBoard.caption}),
                                {.at = row->at(kEnd, kTextHeight), .anchor = {1, 0.5f}});
    // On a row 1000 wide there are 695 for both texts. A note of 200 takes 230 of them, gap
    // included, and leaves 465 for the name; without a note it has all 695.
    const float room = (kEnd - kText) * row->getWidth() - (told != nullptr ? 1.15f * told->getWidth() : 0);
    row->add(Label::create(who, {.font = "Title", .size = 34, .maxWidth = room}),
             {.at = row->at(kText, kTextHeight), .anchor = {0, 0.5f}});
    struct Answer {
        Text caption;
        float x;
        ButtonRank rank;
    };
    for (const Answer& answer :
         {Answer{Text::Accept, 0.45f, ButtonRank::Main}, {Text::Refuse, 0.78f, ButtonRank::Quiet}}) {
        // The rank tells the two answers apart: Main reports true, Quiet false. The function and
        // the result are copied into the button's callback, since the loop's answer no longer
        // exists when it is tapped.
        uiAddButton(row, TranslateUI(answer.caption), answer.x, 0.27f,
                    {answered.owner(), [answered, accepts = answer.rank == ButtonRank::Main] { answered(accepts); }},
                    ButtonSize::L, answer.rank);
    }
}
