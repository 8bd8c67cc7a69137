#include "queues/PostHelpLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
#include "engine/controls/EditBox.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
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
// Of the panel: a card for each kind.
constexpr Size kCard{0.425f, 0.27f};
constexpr float kGrainCardX = 0.28f;
constexpr float kIronCardX = 0.72f;
constexpr float kCardY = 0.37f;
constexpr float kLeftY = 0.2f;
/// Pixels on the widest screen.
constexpr Size kBoxSize{150, 54};
constexpr float kKindSize = 92;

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
    m_pGrain = addTextField(panel, IconType::Grain, Text::AskForGrain, kGrainCardX);
    m_pIron = addTextField(panel, IconType::Iron, Text::AskForIron, kIronCardX);
    addButtons(panel);
    observe(this, "event_alliance_changed", &PostHelpLayer::closeWhenTold);
    return true;
}

EditBox* PostHelpLayer::addTextField(Node* panel, IconType icon, Text text, float x) const {
    Node* card = panel->add(NineSlice::create("SecondUIBG/tanchukuang04.png",
                                              {kCard.width * panel->getWidth(), kCard.height * panel->getHeight()}),
                            {.at = panel->at(x, kCardY)});
    if (const Ref<Sprite> kind = Sprite::create(getIcon(icon)))
        card->add(kind, {.at = card->at(0.175f, 0.42f), .scale = BMLayout::toUnits(kKindSize) / kind->getHeight()});
    card->add(Label::create(formatStr(TranslateUI(text), m_pGrants->getResourceTransCount() / 1000),
                            {.size = 26, .color = kOnBoard.caption, .maxWidth = 0.9f * card->getWidth()}),
              {.at = card->at(0.5f, 0.84f)});
    Label* sum = card->add(Label::create("", {.font = "Title", .size = 36}), {.at = card->at(0.6f, 0.17f)});
    const auto tell = [sum](const EditBox* typed) {
        const int amount = toInt(std::max(getAmount(*typed), 0.0f));
        sum->setText(amount > 0 ? "= " + num2str(amount) : "");
    };
    auto* box =
        card->add(EditBox::create({.background = "SecondUIBG/shurukuang03.png",
                                   .size = {BMLayout::toUnits(kBoxSize.width), BMLayout::toUnits(kBoxSize.height)},
                                   .placeholder = "0",
                                   .fontSize = 30,
                                   .placeholderColor = kOnBoard.caption,
                                   .mode = InputMode::Decimal,
                                   .changed = {panel, tell}}),
                  {.at = card->at(0.6f, 0.5f)});
    uiAddLbl(card, "K", 0.875f, 0.5f, kOnBoard.value)->setFont("Title", 30);
    return box;
}

void PostHelpLayer::addButtons(Node* panel) {
    const int most = m_pGrants->getResourceHelpTimes();
    const int left = std::max(most - countPosted(), 0);
    uiAddValue(panel, TranslateUI(Text::RequestsLeftToday), formatStr("(%d/%d)", left, most), 0.09f, kLeftY);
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
