/*
 * Lays out the names of the stages that occur in a battle and moves a mark onto one of them. The
 * map drops repeated stages and sorts the others by number, whatever the order of the pieces. Init
 * gives the mark no place yet: that takes a call to show.
 */
#include "replay/StageRow.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"

namespace {

/// Of a stage's place.
constexpr float kTextWidth = 0.84f;
constexpr float kMarkWidth = 0.98f;

}  // namespace

bool StageRow::init(const std::vector<BattlePiece>& battle, Size size) {
    for (const BattlePiece& piece : battle) m_mapNames.emplace(piece.stage, nullptr);
    // The map may hold a null label then, but show stops at the missing mark before it would
    // follow it.
    if (m_mapNames.size() < 2) return true;
    // A place is a quarter of the width, however few there are: with 800 and three stages the row
    // is 600 wide, and the names stand at 100, 300 and 500.
    const float step = size.width / 4;
    setContentSize({step * static_cast<float>(m_mapNames.size()), size.height});
    Sprite* ground = add(Sprite::create("battle/stages.png"), {.at = at(0.5f, 0.5f)});
    ground->setScale(getWidth() / ground->getWidth(), size.height / ground->getHeight());
    m_pMark = add(Sprite::create("SecondUIBG/biaoqitishiandi.png"));
    m_pMark->setScale(kMarkWidth * step / m_pMark->getWidth(), 0.9f * size.height / m_pMark->getHeight());
    float x = step / 2;
    for (auto& [stage, name] : m_mapNames) {
        const TextStyle style{.font = "Helvetica-Bold", .size = 24, .maxWidth = kTextWidth * step};
        name = add(Label::create(TranslateUI(Text::Defences + static_cast<int>(stage)), style),
                   {.at = {x, size.height / 2}});
        x += step;
    }
    return true;
}

void StageRow::show(BattleStage stage) {
    const auto name = m_mapNames.find(stage);
    if (m_pMark != nullptr && name != m_mapNames.end()) m_pMark->setPosition(name->second->getPosition());
}
