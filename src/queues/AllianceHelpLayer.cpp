#include "queues/AllianceHelpLayer.h"

#include "localdb/Texts.h"
#include "queues/CoolingHelpLayer.h"
#include "queues/ResourceHelpLayer.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TabPages.h"

namespace {

/// Of the first tab; the other's follows.
constexpr int kHelpTexts = 73;

}  // namespace

bool AllianceHelpLayer::init() {
    if (!Layer::init()) return false;
    const Page page =
        uiAddPage(this, {.title = TranslateUI(Text::AllianceHelp), .explain = {this, &AllianceHelpLayer::callHelp}});
    m_pTabs = TabPages::addTo(
        page.board, {{TranslateUI(Text::SpeedUpTab),
                      {this, [](Node* tab) { tab->add(CoolingHelpLayer::create(tab->getContentSize())); }}},
                     {TranslateUI(Text::ResourceHelp),
                      {this, [](Node* tab) { tab->add(ResourceHelpLayer::create(tab->getContentSize())); }}}});
    return true;
}

void AllianceHelpLayer::callHelp() {
    HelpLayer::show(this, kHelpTexts + m_pTabs->getChosen());
}
