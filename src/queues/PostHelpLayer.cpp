/*
 * Builds the window in which the player enters grain and iron, and sends the request off. The
 * texts of the two boxes hold the amounts: slider and button write into the box, and showReady and
 * callPost read it back through getAmount. The row for the lord's level limits both the amount and
 * the number of requests. After a success the window closes and calls back whoever opened it;
 * after a lost answer m_bIsOpenRequest stays set until an alliance change settles it.
 */
#include "queues/PostHelpLayer.h"

#include <algorithm>

#include "base/Format.h"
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
#include "uikit/widgets/Sliders.h"

namespace {

constexpr float kUnit = 1000;
// Of the panel: a row for each kind.
constexpr Size kRow{0.92f, 0.155f};
constexpr float kPostGrainY = 0.437f;
constexpr float kPostIronY = 0.278f;
constexpr float kLeftY = 0.172f;
// Of a row.
constexpr float kPostTextX = 0.15f;
constexpr float kUpperLine = 0.7f;
constexpr float kLowerLine = 0.27f;
constexpr float kSliderX = 0.43f;
constexpr float kSliderWidth = 0.53f;
constexpr float kMostX = 0.85f;
constexpr float kBoxX = 0.79f;
/// Of the box.
constexpr float kUnitX = 0.86f;
/// Pixels on the widest screen.
constexpr Size kBoxSize{220, 58};
constexpr float kKindSize = 74;

/// Typed in thousands.
float getAmount(const EditBox& box) {
    // The box holds thousands: 2.5 typed comes to 2500.
    return string2float(box.getText()) * kUnit;
}

int countPosted() {
    return CoolingManager::sharedInstance()->getResourceTransHelpCount();
}

}  // namespace

bool PostHelpLayer::init(const Callback<>& posted) {
    m_pGrants = rowsOf<BaseRoleCfg>().find(getMyRole()->getLevel());
    // Without a row for the level there is no window, since the limits are read from it
    // throughout.
    if (!Layer::init() || m_pGrants == nullptr) return false;
    m_oPosted = posted;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::AskForResources), .emblem = "emblem/grain.png"}).panel;
    const bool mayAsk = countPosted() < m_pGrants->getResourceHelpTimes();
    Vista::addToWindow(panel, "vista/card_carters.png")
        ->write("", TranslateUI(mayAsk ? Text::HowToAskForResources : Text::AskedOftenEnough));
    // Both boxes have to exist before addButtons, whose showReady reads them.
    m_pGrain = addAmount(panel, IconType::Grain, Text::AskForGrain, kPostGrainY);
    m_pIron = addAmount(panel, IconType::Iron, Text::AskForIron, kPostIronY);
    addButtons(panel);
    observe(this, "event_alliance_changed", &PostHelpLayer::closeWhenTold);
    return true;
}

EditBox* PostHelpLayer::addAmount(Node* panel, IconType icon, Text text, float y) {
    Node* row = panel->add(
        NineSlice::create("uiEffects/didis01.png", {kRow.width * panel->getWidth(), kRow.height * panel->getHeight()}),
        {.at = panel->at(0.5f, y)});
    if (const Ref<Sprite> kind = Sprite::create(getIcon(icon)))
        row->add(kind,
                 {.at = row->at(kPostTextX / 2, 0.5f), .scale = BMLayout::toUnits(kKindSize) / kind->getHeight()});
    // Whole thousands: a limit of 12500 gives 12, where slider and button end. Typing 12.5 still
    // passes callPost, which compares with the full 12500.
    const int most = m_pGrants->getResourceTransCount() / toInt(kUnit);
    row->add(Label::create(formatStr(TranslateUI(text), most),
                           {.size = 26, .color = kOnPanel.caption, .maxWidth = 0.45f * row->getWidth()}),
             {.at = row->at(kPostTextX, kUpperLine), .anchor = {0, 0.5f}});
    Slider* slider = row->add(makeSlider({.maximum = static_cast<float>(most)}),
                              {.at = row->at(kSliderX, kLowerLine), .anchor = {0.5f, 0.5f}});
    slider->setScale(kSliderWidth * row->getWidth() / slider->getWidth());
    // Carries the text of the box over to the slider. It must not run while the row is being
    // built, since showReady needs both boxes and m_pPost, which are set later.
    const auto tell = [this, slider](const EditBox* typed) {
        // Back to thousands, the scale of the slider; a negative amount puts it at 0.
        slider->setValue(std::max(getAmount(*typed), 0.0f) / kUnit);
        showReady();
    };
    auto* box =
        row->add(EditBox::create({.background = "SecondUIBG/shurukuang03.png",
                                  .size = {BMLayout::toUnits(kBoxSize.width), BMLayout::toUnits(kBoxSize.height)},
                                  .placeholder = "0",
                                  .fontSize = 30,
                                  .color = kOnPanel.value,
                                  .placeholderColor = kOnPanel.wanted,
                                  .mode = InputMode::Decimal,
                                  .changed = {panel, tell}}),
                 {.at = row->at(kBoxX, kUpperLine)});
    box->add(Label::create("K", {.font = "Title", .size = 30, .color = kOnPanel.caption}),
             {.at = box->at(kUnitX, 0.5f), .z = 1});
    // The way from slider and button into the box. For 0 the text is emptied, so that the
    // placeholder shows. tell follows, so that the slider and m_pPost match the new text.
    const auto choose = [box, tell](int thousands) {
        box->setText(thousands > 0 ? std::to_string(thousands) : "");
        tell(box);
    };
    // Without the test, typing 2.5 would move the slider, which would then write a whole number
    // over the text still being typed.
    slider->setChanged({panel, [box, choose](const Slider* moved) {
                            // What is being typed moves it, too.
                            if (EditBox::getEdited() != box) choose(toInt(moved->getValue()));
                        }});
    uiAddButton(row, TranslateUI(Text::MostThereIs), kMostX, kLowerLine, {panel, [choose, most] { choose(most); }},
                ButtonSize::S, ButtonRank::Quiet);
    return box;
}

void PostHelpLayer::addButtons(Node* panel) {
    const int most = m_pGrants->getResourceHelpTimes();
    // Held at 0 where more was posted than the level grants, so that the line can't read (-1/3).
    const int left = std::max(most - countPosted(), 0);
    uiAddValue(panel, TranslateUI(Text::RequestsLeftToday), formatStr("(%d/%d)", left, most), 0.09f, kLeftY);
    m_pPost = uiAddButton(panel, TranslateUI(Text::AskForHelp), 0.5f, 0.095f, {this, &PostHelpLayer::callPost},
                          ButtonSize::LLL, ButtonRank::Main);
    showReady();
    // showReady goes by the amounts alone, so a used-up count needs a mark of its own.
    if (left == 0) ashing(m_pPost);
}

void PostHelpLayer::showReady() {
    // Grain or iron alone is enough; callPost makes the same test and warns.
    setPale(*m_pPost, getAmount(*m_pGrain) <= 0 && getAmount(*m_pIron) <= 0);
}

void PostHelpLayer::callPost() {
    const float grain = getAmount(*m_pGrain);
    const float iron = getAmount(*m_pIron);
    // The limit holds for each kind by itself: with 5000 allowed, 5000 grain and 5000 iron pass
    // together.
    const int most = m_pGrants->getResourceTransCount();
    if (grain <= 0 && iron <= 0) return showWarning(TranslateUI(Text::EnterHowMuchYouNeed));
    if (grain > static_cast<float>(most)) return showWarning(formatStr(TranslateUI(Text::AskForLessGrain), most));
    if (iron > static_cast<float>(most)) return showWarning(formatStr(TranslateUI(Text::AskForLessIron), most));
    if (CityHelper::getBuildingByType(iTYPE_TOWN_MARKET) == nullptr)
        return showWarning(TranslateUI(Text::ResourcesNeedMarket));
    // Counted afresh, as the number may have changed since the window was built.
    if (countPosted() >= m_pGrants->getResourceHelpTimes()) return showWarning(TranslateUI(Text::AskedOftenEnough));
    // Set before the sending, so that the answer can clear it however soon it comes.
    m_bIsOpenRequest = true;
    askForResources(static_cast<int>(grain), static_cast<int>(iron), {this, &PostHelpLayer::respPostResourceTransHelp});
}

void PostHelpLayer::respPostResourceTransHelp(int status) {
    // An answer other than kUnanswered settles the matter; a lost one leaves the flag set for
    // closeWhenTold.
    m_bIsOpenRequest = status == kUnanswered;
    // A refusal leaves the window and its amounts in place for another try.
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::AllianceAskedForResources));
    closeScreen(this);
    m_oPosted();
}

// Runs at each event_alliance_changed. Without the flag, such an event would close a window that
// the player is still filling in.
void PostHelpLayer::closeWhenTold() {
    // The next login after a lost answer: the list tells how it went.
    if (!m_bIsOpenRequest) return;
    closeScreen(this);
    m_oPosted();
}
