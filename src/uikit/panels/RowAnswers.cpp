#include "uikit/panels/RowAnswers.h"

#include "localdb/Texts.h"
#include "uikit/widgets/Buttons.h"

void uiAddAnswers(Node* row, const Callback<bool>& answered) {
    struct Answer {
        Text caption;
        float x;
        ButtonRank rank;
    };
    for (const Answer& answer :
         {Answer{Text::Accept, 0.69f, ButtonRank::Main}, {Text::Refuse, 0.88f, ButtonRank::Quiet}}) {
        uiAddButton(row, TranslateUI(answer.caption), answer.x, 0.5f,
                    {answered.owner(), [answered, accepts = answer.rank == ButtonRank::Main] { answered(accepts); }},
                    ButtonSize::S, answer.rank);
    }
}
