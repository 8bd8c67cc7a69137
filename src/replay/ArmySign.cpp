/*
 * Shows a plate with a lord's name and the number of his men. The number is a label whose text is
 * replaced step by step, upwards from 0 or down to those left.
 */
#include "replay/ArmySign.h"

#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "replay/CountOut.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"

bool ArmySign::init(const ItemPiece& team, Colours colours) {
    m_iMen = team.countBefore;
    m_iLeft = team.countAfter;
    Sprite* plate = add(createInColours("lord", colours));
    if (plate == nullptr) return false;
    const TextStyle style{.font = "Title", .size = 34, .maxWidth = 0.7f * plate->getWidth()};
    m_pCount = plate->add(Label::create(std::to_string(m_iMen), style), {.at = plate->at(0.5f, 0.33f)});
    const TextStyle name{.font = "Name", .size = 22, .color = kOnCloth.caption, .maxWidth = 0.8f * plate->getWidth()};
    plate->add(Label::create(cutName(getLord(team), name), name), {.at = plate->at(0.5f, 0.74f)});
    return true;
}

void ArmySign::countUp(float seconds) {
    constexpr int kSteps = 15;
    m_pCount->setText("0");
    // Whole-number division rounds down, but the last step always gives the exact count: 1000 men
    // show 66 first and 1000 at step 15.
    for (int i = 1; i <= kSteps; ++i)
        run(sequence(delay(seconds * static_cast<float>(i) / kSteps),
                     call({this, [this, i] { m_pCount->setText(std::to_string(m_iMen * i / kSteps)); }})));
}

void ArmySign::countOut() {
    // Those left are added back on: with 500 before and 380 after, a standing of 120 shows 500,
    // and 0 shows 380.
    CountOut::begin(*this, m_iMen - m_iLeft,
                    [this](int standing) { m_pCount->setText(std::to_string(m_iLeft + standing)); });
}
