#include "uikit/panels/RowAnswers.h"

#include "localdb/Texts.h"
#include "uikit/widgets/Buttons.h"

void uiAddAnswers(Node* row, const Callback<bool>& answered) {
    struct Answer {
        Text caption;
        float x;
        bool accepts;
    };
    for (const Answer& answer : {Answer{Text::Accept, 0.71f, true}, {Text::Refuse, 0.88f, false}}) {
        uiAddButton(row, TranslateUI(answer.caption), answer.x, 0.5f,
                    {answered.owner(), [answered, accepts = answer.accepts] { answered(accepts); }}, ButtonSize::S);
    }
}
