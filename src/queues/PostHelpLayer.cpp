#include "queues/PostHelpLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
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
#include "uikit/panels/Vista.h"

namespace {

constexpr float kUnit = 1000;
// Of the panel.
constexpr float kIconX = 0.06f;
constexpr float kLimitX = 0.14f;
constexpr float kBoxX = 0.48f;
constexpr float kSumX = 0.76f;
constexpr float kGrainY = 0.43f;
constexpr float kIronY = 0.33f;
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
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::AskForResources), .emblem = "emblem/grain.png"}).panel;
    const bool mayAsk = countPosted() < m_pGrants->getResourceHelpTimes();
    Vista::addToWindow(panel, "vista/card_store.png")
        ->write("", TranslateUI(mayAsk ? Text::HowToAskForResources : Text::AskedOftenEnough));
    m_pGrain = addTextField(panel, IconType::Grain, Text::AskForGrain, kGrainY);
    m_pIron = addTextField(panel, IconType::Iron, Text::AskForIron, kIronY);
    addButtons(panel);
    observe(this, "event_alliance_changed", &PostHelpLayer::closeWhenTold);
    return true;
}

EditBox* PostHelpLayer::addTextField(Node* panel, IconType icon, Text text, float height) const {
    panel->add(Sprite::create(getIcon(icon)), {.at = panel->at(kIconX, height), .anchor = {0, 0.5f}});
    uiAddCaption(panel, formatStr(TranslateUI(text), m_pGrants->getResourceTransCount() / 1000), kLimitX, height)
        ->setMaxWidth((kBoxX - kLimitX - 0.01f) * panel->getWidth());
    Label* sum = uiAddPlainText(panel, "", kSumX, height);
    sum->setFont("Title", 28);
    const auto tell = [sum](const EditBox* typed) {
        const float amount = getAmount(*typed);
        sum->setText("= " + num2str(toInt(std::max(amount, 0.0f))));
    };
    auto* box =
        panel->add(EditBox::create({.background = "SecondUIBG/shurukuang03.png",
                                    .size = {BMLayout::toUnits(kBoxSize.width), BMLayout::toUnits(kBoxSize.height)},
                                    .mode = InputMode::Decimal,
                                    .changed = {panel, tell}}),
                   {.at = panel->at(kBoxX, height), .anchor = {0, 0.5f}});
    tell(box);
    uiAddPlainText(panel, "K", (box->getBoundingBox().right() + 5) / panel->getWidth(), height);
    return box;
}

void PostHelpLayer::addButtons(Node* panel) {
    const int most = m_pGrants->getResourceHelpTimes();
    const int left = std::max(most - countPosted(), 0);
    uiAddValue(panel, TranslateUI(Text::RequestsLeftToday), formatStr("(%d/%d)", left, most), kLimitX, 0.23f);
    MenuItem* post = uiAddButton(panel, TranslateUI(Text::AskForHelp), 0.5f, 0.11f, {this, &PostHelpLayer::callPost},
                                 ButtonSize::LL, ButtonRank::Main);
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
