/*
 * Draws the names of four stages from top to bottom and moves a mark onto one of them. A stage's
 * number is both the index of its name here and its offset from Text::Defences, so their order
 * must stay the same.
 */
#include "replay/StageColumn.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"

namespace {

constexpr float kTextWidth = 0.8f;

}  // namespace

bool StageColumn::init(Size size) {
    setContentSize(size);
    Sprite* ground = add(Sprite::create("battle/stages.png"), {.at = at(0.5f, 0.5f)});
    ground->setScale(size.width / ground->getWidth(), 1.06f * size.height / ground->getHeight());
    m_pMark = add(Sprite::create("SecondUIBG/biaoqitishiandi.png"));
    m_pMark->setScale(0.96f * size.width / m_pMark->getWidth(), 1);
    for (size_t i = 0; i < kStages; ++i) {
        const TextStyle style{.font = "Helvetica-Bold", .size = 22, .maxWidth = kTextWidth * size.width};
        // The middle of each quarter, from the top: 0.875, 0.625, 0.375 and 0.125.
        const float y = 1 - (static_cast<float>(i) + 0.5f) / kStages;
        m_arrNames[i] =
            add(Label::create(TranslateUI(Text::Defences + static_cast<int>(i)), style), {.at = at(0.5f, y)});
    }
    show(BattleStage::Defence);
    return true;
}

void StageColumn::show(BattleStage stage) {
    const auto now = static_cast<size_t>(stage);
    // A stage numbered 4 or more has no name here, and the mark stays where it was.
    if (now < kStages) m_pMark->setPosition(m_arrNames[now]->getPosition());
}
