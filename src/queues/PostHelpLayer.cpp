#include "queues/PostHelpLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "queues/MemberHelp.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr float kUnit = 1000;
constexpr float kLimitY = 0.72f;
constexpr float kBoxY = 0.58f;
/// Pixels on the widest screen.
constexpr Size kBoxSize{150, 54};

/// Typed in thousands.
float getAmount(const EditBox& box) {
    return string2float(box.getText()) * kUnit;
}

int countPosted() {
    return CoolingManager::sharedInstance()->getResourceTransHelpCount();
}

}  // namespace

bool PostHelpLayer::init(const Callback<>& posted) {
    m_pGrants = rowsOf<BaseRoleCfg>().find(getMyRole()->getLevel());
    if (!Layer::init() || m_pGrants == nullptr) return false;
    m_oPosted = posted;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::AskForResources),
                                     .emblem = "emblem/grain.png",
                                     .size = WindowSize::Small})
                      .panel;
    m_pGrain = addTextField(panel, IconType::Grain, Text::AskForGrain, 0.08f);
    m_pIron = addTextField(panel, IconType::Iron, Text::AskForIron, 0.53f);
    panel->add(
        Label::create(TranslateUI(countPosted() < m_pGrants->getResourceHelpTimes() ? Text::HowToAskForResources
                                                                                    : Text::AskedOftenEnough),
                      {.font = "Arial", .size = 24, .color = kOnPanel.value, .box = {0.84f * panel->getWidth(), 0}}),
        {.at = panel->at(0.5f, 0.42f)});
    addButtons(panel);
    observe(this, "event_alliance_changed", &PostHelpLayer::closeWhenTold);
    return true;
}

EditBox* PostHelpLayer::addTextField(Node* panel, IconType icon, Text text, float x) const {
    Label* limit =
        uiAddPlainText(panel, formatStr(TranslateUI(text), m_pGrants->getResourceTransCount() / 1000), x, kLimitY);
    limit->setMaxWidth(0.4f * panel->getWidth());
    Label* gap = uiAddSpIconText(panel, icon, "", x, kBoxY);
    auto* box =
        panel->add(EditBox::create({.background = "SecondUIBG/shurukuang03.png",
                                    .size = {BMLayout::toUnits(kBoxSize.width), BMLayout::toUnits(kBoxSize.height)},
                                    .mode = InputMode::Decimal}),
                   {.at = gap->getPosition(), .anchor = {0, 0.5f}});
    uiAddPlainText(panel, "K", (box->getBoundingBox().right() + 5) / panel->getWidth(), kBoxY);
    return box;
}

void PostHelpLayer::addButtons(Node* panel) {
    const int most = m_pGrants->getResourceHelpTimes();
    const int left = std::max(most - countPosted(), 0);
    uiAddValue(panel, TranslateUI(Text::RequestsLeftToday), formatStr("(%d/%d)", left, most), 0.08f, 0.29f);
    MenuItem* post = uiAddButton(panel, TranslateUI(Text::AskForHelp), 0.5f, 0.15f, {this, &PostHelpLayer::callPost},
                                 ButtonSize::L, ButtonRank::Main);
    if (left == 0) ashing(post);
}

void PostHelpLayer::callPost() {
    const float grain = getAmount(*m_pGrain);
    const float iron = getAmount(*m_pIron);
    const int most = m_pGrants->getResourceTransCount();
    if (grain <= 0 && iron <= 0) return showToast(TranslateUI(Text::EnterHowMuchYouNeed));
    if (grain > static_cast<float>(most)) return showToast(formatStr(TranslateUI(Text::AskForLessGrain), most));
    if (iron > static_cast<float>(most)) return showToast(formatStr(TranslateUI(Text::AskForLessIron), most));
    if (CityHelper::getBuildingByType(iTYPE_TOWN_MARKET) == nullptr)
        return showToast(TranslateUI(Text::ResourcesNeedMarket));
    if (countPosted() >= m_pGrants->getResourceHelpTimes()) return showToast(TranslateUI(Text::AskedOftenEnough));
    m_bIsOpenRequest = true;
    askForResources(static_cast<int>(grain), static_cast<int>(iron), {this, &PostHelpLayer::respPostResourceTransHelp});
}

void PostHelpLayer::respPostResourceTransHelp(int status) {
    m_bIsOpenRequest = status == kUnanswered;
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::AllianceAskedForResources));
    closeScreen(this);
    m_oPosted();
}

void PostHelpLayer::closeWhenTold() {
    // The next login after a lost answer: the list tells how it went.
    if (!m_bIsOpenRequest) return;
    closeScreen(this);
    m_oPosted();
}
