#include "troops/TeamEditLayer.h"

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "uikit/Screens.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/SoldierHead.h"

bool TeamEditLayer::init(const TeamEditOptions& options) {
    const Soldier* soldier = rowsOf<Soldier>().find(options.soldierType);
    if (!Layer::init() || soldier == nullptr) return false;
    m_oChosen = options.chosen;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::ChooseSoldiers), .emblem = "emblem/people.png"}).panel;
    uiAddSoldierHead(panel, *soldier, soldier->getName());
    m_pCount = CountPicker::addTo(panel, {.caption = TranslateUI(Text::NumberBefore),
                                          .height = 0.42f,
                                          .most = options.most,
                                          .count = options.count,
                                          .isStrict = true,
                                          .changed = {this, &TeamEditLayer::callSlide}});
    m_pConfirm = uiAddButton(panel, TranslateUI(Text::Confirm), 0.5f, 0.17f, {this, &TeamEditLayer::callConfirm},
                             ButtonSize::LL, ButtonRank::Main);
    callSlide(m_pCount->getCount());
    return true;
}

void TeamEditLayer::callSlide(int64_t count) {
    setUsable(m_pConfirm, count > 0);
}

void TeamEditLayer::callConfirm() {
    m_oChosen(toInt(m_pCount->getCount()));
    closeScreen(this);
}
