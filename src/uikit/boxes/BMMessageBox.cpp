/*
 * Builds the standard box from its options and turns a press of a button into the caller's
 * callbacks. init() stores the callbacks and lays out the panel, and the private handlers run them
 * later, each ending with the box off its parent. OK and the button of addWay() both go through
 * callClose(), which is where the closing callback runs; the second button goes round it. show()
 * hands a box to the popup layer, and offerRecharge() is a ready-made question built on show() and
 * addWay().
 */
#include "uikit/boxes/BMMessageBox.h"

#include <algorithm>
#include <utility>

#include "base/SceneTable.h"
#include "localdb/Texts.h"
#include "model/shop/Backpack.h"
#include "uikit/Recharge.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Screens.h"
#include "uikit/TextFit.h"
#include "uikit/Things.h"
#include "uikit/panels/Ground.h"
#include "uikit/panels/WindowMedal.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

constexpr float kBoxCaptionSize = 26;
constexpr float kMiddle = 0.5f;
constexpr float kLeft = 0.3f;
constexpr float kRight = 0.7f;
/// Props that hold diamonds.
constexpr int kDiamondBags[] = {15047, 15048};
// Of the plate below the box.
constexpr float kReasonLeft = 0.05f;
// With the left margin the reason ends at 0.65 of the plate's width, which leaves the rest to the
// button around 0.82.
constexpr float kReasonWidth = 0.6f;
constexpr float kWayX = 0.82f;

}  // namespace

// The popup layer owns the box. The pointer is lent, and good only while the box is open.
BMMessageBox* BMMessageBox::show(const MessageBoxOptions& options) {
    Node* popup = getPopupLayer();
    return popup != nullptr ? popup->add(create(options), {.z = iZ_BOX}) : nullptr;
}

BMMessageBox* BMMessageBox::offerRecharge(const Callback<>& returned, const std::string& text) {
    BMMessageBox* box = show({.emblem = getResourceEmblem(RsType::Diamond),
                              .text = text.empty() ? TranslateUI(Text::NotEnoughDiamonds) : text,
                              .ok = {getPopupLayer(), [returned] { openRecharge(returned); }}});
    const Backpack* bag = Backpack::sharedInstance();
    // The hint at the bag belongs to the standard text: a caller with words of its own gets the
    // box without it, whatever the bag holds.
    const bool isInBag = text.empty() && bag != nullptr &&
                         std::ranges::any_of(kDiamondBags, [bag](int prop) { return bag->getPropertyCount(prop) > 0; });
    if (isInBag && box != nullptr)
        box->addWay(TranslateUI(Text::SomeInBag),
                    {getPopupLayer(), [] {
                         openScreen("PropertyMainLayer",
                                    {.tag = iTAG_BACKPACK, .slide = ExitDirection::Down, .covers = true});
                     }});
    return box;
}

bool BMMessageBox::init(const MessageBoxOptions& options) {
    if (!PanelBox::init()) return false;
    m_oOk = options.ok;
    m_oBack = options.back;
    m_oClosed = options.closed;
    // Two buttons need a callback for OK and no forced answer; they stand at 0.3 and 0.7.
    // Otherwise OK is alone in the middle, and backButton and back have no effect.
    const bool asks = m_oOk && !options.mustAnswer;
    // The caller's own caption wins over both of these; a price is written on the button only
    // where that caption is empty.
    const std::string ok = options.price ? getPayCaption(*options.price, Text::Ok) : TranslateUI(Text::Ok);
    m_pOk = addButton(options.button.empty() ? ok : options.button, kBoxCaptionSize, asks ? kLeft : kMiddle,
                      {this, &BMMessageBox::callClickMenu}, options.rank);
    nameThing(*m_pOk, Thing::Ok);
    if (asks)
        addButton(options.backButton.empty() ? TranslateUI(Text::Close) : options.backButton, kBoxCaptionSize, kRight,
                  {this, &BMMessageBox::callBtnBack}, ButtonRank::Quiet);
    // The close button is left out only when there is a callback for OK and the player must
    // answer. A box without that callback keeps it even with mustAnswer set.
    if (!m_oOk || !options.mustAnswer) addCloseButton({this, &BMMessageBox::callClose});
    if (!options.price && options.lords.empty()) uiStandOnBox(getPanel(), Sprite::create(options.emblem));
    if (options.hasPlainTitle) {
        addPlainTitle(options.title, {.font = "Arial", .size = 30, .color = kWhite});
    } else {
        addTitle(options.title);
    }
    if (!options.text.empty())
        addText(options.text, {.font = "Arial", .size = 26, .color = options.color},
                options.lords.empty() ? 0.55f : 0.68f);
    addLords(options.lords, options.lordsFacts, options.content == nullptr);
    if (options.price) {
        addPrice(*options.price, 0.53f);
        getPanel()->add(Sprite::create("figure/seller.png"),
                        {.at = getPanel()->at(0.5f, 0.985f), .z = -1, .anchor = {0.5f, 0}});
    }
    // Half the width is taken off because the content is placed by its left edge; its foot rests
    // on the middle line of the panel.
    if (const Ref<Layer>& content = options.content) {
        getPanel()->add(content, {.at = getPanel()->at(0.5f, 0.5f) - Point{content->getWidth() / 2, 0}});
    }
    return true;
}

void BMMessageBox::addWay(std::string_view reason, const Callback<>& way, const std::string& caption, ButtonRank rank) {
    const Ref<Sprite> plate = createGround("tanchukuang04.png");
    // Hung by its upper edge a little below the panel, and behind it because of the negative z.
    getPanel()->add(plate, {.at = getPanel()->at(0.5f, -0.03f), .z = -1, .anchor = {0.5f, 1}});
    const Rect place = plate->getBoundingBox();
    const float width = kReasonWidth * plate->getWidth();
    plate->add(makeFittingLabel(reason, {.size = 24, .color = kOnBoard.value, .box = {width, 0}, .align = Align::Left},
                                0.8f * plate->getHeight()),
               {.at = plate->at(kReasonLeft, 0.5f), .anchor = {0, 0.5f}});
    // The box closes before the way is taken, so its closing callback runs first. Closing may drop
    // the last reference to the box, and with it the button that keeps this very function; the
    // held reference keeps both alive until the way has been called.
    const auto go = [this, way] {
        const Ref<BMMessageBox> held(this);
        callClose();
        way();
    };
    MenuItem* button =
        addButton(caption.empty() ? TranslateUI(Text::GoThere) : caption, kBoxCaptionSize, 0, {this, go}, rank);
    // The button was made at 0 and gets its real place from the plate's rectangle in the panel: a
    // plate at x 50 that is 500 wide puts it at 50 + 0.82 * 500 = 460.
    button->setPosition({place.x + kWayX * place.width, place.y + place.height / 2});
}

// The callback runs while the box is still on its parent, so it can use the box it is given. A box
// that merely tells something has this button too, and then calls an empty callback here.
void BMMessageBox::callClickMenu() {
    m_oOk(this);
    callClose();
}

void BMMessageBox::callBtnBack() {
    m_oBack(this);
    removeFromParent();
}

// The callback is taken out of the member before it is called. If it calls callClose() again, the
// inner call finds an empty one, so the closing callback runs once and doesn't recurse.
void BMMessageBox::callClose() {
    // What it calls may close the box too.
    std::exchange(m_oClosed, {})(this);
    removeFromParent();
}
