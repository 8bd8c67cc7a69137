#include "troops/TeamEditLayer.h"

#include <algorithm>

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/BattleValue.h"
#include "model/battle/SoldierCard.h"
#include "uikit/Screens.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/SoldierHead.h"

bool TeamEditLayer::init(const TeamEditOptions& options) {
    const Soldier* soldier = rowsOf<Soldier>().find(options.soldierType);
    if (!Layer::init() || soldier == nullptr) return false;
    m_oChosen = options.chosen;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::ChooseSoldiers), .emblem = "emblem/people.png"}).panel;
    uiAddSoldierHead(panel, *soldier, soldier->getName());
    m_pCount = CountPicker::addTo(panel, {.caption = TranslateUI(Text::NumberBefore),
                                          .height = 0.47f,
                                          .most = options.most,
                                          .count = options.count,
                                          .isStrict = true,
                                          .changed = {this, &TeamEditLayer::callSlide}});
    m_pConfirm = uiAddButton(panel, TranslateUI(Text::Confirm), 0.5f, 0.11f, {this, &TeamEditLayer::callConfirm},
                             ButtonSize::LL, ButtonRank::Main);
    addWorth(panel, *soldier);
    callSlide(m_pCount->getCount());
    return true;
}

void TeamEditLayer::addWorth(Node* panel, const Soldier& soldier) {
    const AddInfo more = getAddInfo({.soldierType = soldier.getType(), .type = SoldierItemType::MiliCamp});
    const int defence =
        std::max({soldier.getDefendInfantry() + more.defendInfantry, soldier.getDefendCavalry() + more.defendCavalry,
                  soldier.getDefendArchers() + more.defendArchers, soldier.getDefendMage() + more.defendMage});
    const struct {
        const char* sign;
        Text caption;
        int ofOne;
    } values[] = {{"emblem/swords.png", Text::TroopAttack, soldier.getAttackDamage() + more.attack},
                  {"emblem/shield.png", Text::TroopDefence, defence},
                  {"emblem/bag.png", Text::TroopCarry, soldier.getCarry()}};
    uiAddSpSpliter(panel, 0.335f);
    float x = 0.2f;
    for (const auto& value : values) {
        Label* caption = uiAddCaption(panel, TranslateUI(value.caption), x, 0.285f);
        caption->setMaxWidth(0.18f * panel->getWidth());
        uiAddSign(*caption, value.sign);
        Label* sum = uiAddPlainText(panel, "", x, 0.22f);
        sum->setFont("Title", 30);
        sum->setMaxWidth(0.2f * panel->getWidth());
        m_vecWorth.push_back({sum, value.ofOne});
        x += 0.28f;
    }
}

void TeamEditLayer::callSlide(int64_t count) {
    setUsable(m_pConfirm, count > 0);
    for (const auto& [sum, ofOne] : m_vecWorth) sum->setText(std::to_string(count * ofOne));
}

void TeamEditLayer::callConfirm() {
    m_oChosen(toInt(m_pCount->getCount()));
    closeScreen(this);
}
