/*
 * Builds a page with two tabs, one for help with waiting times and one for resources, and fills
 * each with a layer of the tab's size.
 */
#include "queues/AllianceHelpLayer.h"

#include "localdb/Texts.h"
#include "queues/CoolingHelpLayer.h"
#include "queues/ResourceHelpLayer.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"

bool AllianceHelpLayer::init() {
    if (!Layer::init()) return false;
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::AllianceHelp),
                                       .explain = {this, &AllianceHelpLayer::callHelp},
                                       .ground = "ground/building_site.png"});
    m_pTabs = TabPages::addTo(
        page.board, {{TranslateUI(Text::SpeedUpTab),
                      {this, [](Node* tab) { tab->add(CoolingHelpLayer::create(tab->getContentSize())); }}},
                     {TranslateUI(Text::ResourceHelp),
                      {this, [](Node* tab) { tab->add(ResourceHelpLayer::create(tab->getContentSize())); }}}});
    return true;
}

void AllianceHelpLayer::callHelp() {
    // The number of the chosen tab is added to the first help text, so the texts must follow one
    // another in Text in the order of the tabs.
    HelpLayer::show(this, Text::HelpOnHelpingBuilders + m_pTabs->getChosen());
}
