/*
 * Frames the builder of troops with a page, a way back and a tab for the main city. The page and
 * the tab come first, because show measures the builder's room by them. Each call of show replaces
 * the builder, and the screen closes when the builder reports that it has finished.
 */
#include "troops/TroopGroupLayer.h"

#include "base/SceneTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "troops/BuildTroopLayer.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/widgets/RadioMenu.h"

bool TroopGroupLayer::init(const Ref<Troop>& troop) {
    if (!Layer::init()) return false;
    setTag(iTAG_CASTLE_CHOICE);
    const auto leave = [this] {
        letPlayerChoose(true);
        closeScreen(this);
    };
    m_pBoard = uiAddPage(this, {.title = TranslateUI(Text::BuildTroopTitle),
                                .help = Text::HelpOnBuildingTroop,
                                .back = {this, leave}})
                   .board;
    // A new troop belongs to the main city; one that is formed anew keeps its own, and the tab is
    // then marked only if the two are the same.
    const Ref<City> city(troop != nullptr ? TroopHelper::getCityOfTroop(*troop) : getMyCity());
    addTab(city == getMyCity());
    show(city, troop);
    return true;
}

void TroopGroupLayer::addTab(bool isChosen) {
    m_pTabs = m_pBoard->add(Sprite::create("shangfenyedi.png"), {.anchor = {0.5f, 1}});
    m_pTabs->setPosition(m_pBoard->at(0.5f, 1) - Point{0, 0.1f * m_pTabs->getHeight()});
    auto* menu = m_pTabs->add(RadioMenu::create());
    MenuItem* tab = menu->add(
        makeButton({.normal = "SecondUIBtn/fenyelweixuanzhong.png", .pressed = "SecondUIBtn/fenyelxuanzhong.png"},
                   {this, &TroopGroupLayer::callMainCity}),
        {.at = m_pTabs->at(0.18f, 0.5f)});
    tab->closeAutoMoveLabel();
    setCaption(tab, getMyCity()->getName());
    if (isChosen) menu->setSelectedRadioItem(tab);
}

// Passes no troop, so the tab turns to a new one even if another was being formed anew.
void TroopGroupLayer::callMainCity() {
    show(Ref<City>(getMyCity()), nullptr);
}

void TroopGroupLayer::show(const Ref<City>& city, const Ref<Troop>& troop) {
    if (m_pBuilder != nullptr) m_pBuilder->removeFromParent();
    // The builder reaches from the foot of the board up to the lower edge of the tabs.
    const Size size{m_pBoard->getWidth(), m_pTabs->getBoundingBox().y};
    m_pBuilder = m_pBoard->add(BuildTroopLayer::create(city, troop, size));
    m_pBuilder->setFinished({this, [this] { closeScreen(this); }});
}
