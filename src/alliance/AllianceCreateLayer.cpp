/*
 * Lets the player type a name for a new alliance while a coat of arms and a title follow what he
 * types. Two needs stand below the field, and they work differently: too low a level closes the
 * form and is refused again in canFound, but too few coins merely lead to an offer to pay in
 * diamonds. Both ways of paying meet in reqCreateAlliance, whose answer goes to
 * respCreateAlliance.
 */
#include "alliance/AllianceCreateLayer.h"

#include "alliance/Membership.h"
#include "base/Format.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceOrders.h"
#include "model/role/Role.h"
#include "model/social/SensitiveWords.h"
#include "uikit/BMLayout.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"
#include "uikit/people/Crest.h"

namespace {

// Used for the closed form, for canFound and for the line that tells the need, so the three agree.
constexpr int kLeastLevel = 6;

// What it takes, line by line, of the panel.
constexpr float kWallMiddle = 0.4163f;
constexpr Point kNewArms{0.5f, 0.62f};
constexpr float kNewNameY = 0.352f;
constexpr float kNewHintY = 0.312f;
constexpr float kFieldY = 0.26f;
constexpr float kNeedsY = 0.198f;
// The second need stands one step below the first, at 0.198 - 0.046 = 0.152, which is still above
// the button at 0.072.
constexpr float kNeedStep = 0.046f;
constexpr float kFoundY = 0.072f;
constexpr float kNeedIconX = 0.16f;
constexpr float kNeedX = 0.22f;
constexpr float kNeedSignX = 0.86f;

void addNeed(Node* panel, const char* emblem, Text text, int number, bool isMet, float height) {
    // Without its picture a need is still told by text and sign. The scale brings a picture of
    // whatever size to the same height.
    if (const Ref<Sprite> icon = Sprite::create(emblem)) {
        panel->add(icon, {.at = panel->at(kNeedIconX, height), .scale = BMLayout::toUnits(40) / icon->getHeight()});
    }
    // The text is held to 0.86 - 0.22 - 0.04 = 0.6 of the panel's width, so it ends before the
    // sign.
    uiAddLbl(panel, formatStr(TranslateUI(text), number), kNeedX, height, isMet ? kOnPanel.value : kOnPanel.bad)
        ->setMaxWidth((kNeedSignX - kNeedX - 0.04f) * panel->getWidth());
    panel->add(Sprite::create(isMet ? "state/there.png" : "state/lacking.png"), {.at = panel->at(kNeedSignX, height)});
}

/// Tells the player what is wrong.
bool canFound(const std::string& name) {
    // The level comes first: a lord below it gets that warning, and his name isn't looked at.
    if (getMyRole()->getLevel() >= kLeastLevel)
        // The stars of a forbidden word are no letters.
        return isNameComplete(SensitiveWords::sharedInstance()->filterSensitiveWord(name));
    showWarning(TranslateUI(Text::LordLevelTooLowToFound));
    return false;
}

}  // namespace

bool AllianceCreateLayer::init() {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::CreateAlliance),
                                     .emblem = "emblem/handshake.png",
                                     .size = WindowSize::Tall})
                      .panel;
    panel->add(Sprite::create("alliance/wall_of_arms.png"), {.at = panel->at(0.5f, kWallMiddle)});
    Sprite* crest = panel->add(Sprite::create(getCrest("")), {.at = panel->at(kNewArms.x, kNewArms.y), .scale = 1.25f});
    const float width = 0.9f * panel->getWidth();
    Label* title = panel->add(Label::create(TranslateUI(Text::YourCoatOfArms),
                                            {.font = "Title", .size = 38, .color = kOnPanel.value, .maxWidth = width}),
                              {.at = panel->at(0.5f, kNewNameY)});
    panel->add(
        Label::create(TranslateUI(Text::CrestGoesWithName), {.size = 25, .color = kOnPanel.caption, .maxWidth = width}),
        {.at = panel->at(0.5f, kNewHintY)});
    // Both pointers belong to children of the panel, and the callback is bound to that same panel.
    // An emptied field brings back the caption and the arms of the empty name, as at the start.
    const auto showName = [crest, title](const std::string& name) {
        crest->setPicture(getCrest(name));
        title->setText(name.empty() ? TranslateUI(Text::YourCoatOfArms) : asWritten(name));
    };
    TextForm::addTo(panel, {.placeholder = TranslateUI(Text::FoundingName),
                            .height = kFieldY,
                            .changed = {panel, showName},
                            .button = TranslateUI(Text::FoundAlliance),
                            .buttonHeight = kFoundY,
                            .isClosed = getMyRole()->getLevel() < kLeastLevel,
                            .check = canFound,
                            .commit = {this, &AllianceCreateLayer::callCreateAlliance}});
    // Whether a need is met is settled once, when the window is built. The coins are compared anew
    // when the player commits.
    addNeed(panel, "emblem/coin.png", Text::FoundingCost, kFoundingCoins, getMyRole()->getCoin() >= kFoundingCoins,
            kNeedsY);
    addNeed(panel, "emblem/crown.png", Text::FoundingLordLevel, kLeastLevel, getMyRole()->getLevel() >= kLeastLevel,
            kNeedsY - kNeedStep);
    return true;
}

void AllianceCreateLayer::callCreateAlliance(const std::string& name) {
    // Enough coins are spent without a further question.
    if (getMyRole()->getCoin() >= kFoundingCoins) return reqCreateAlliance(name, false);
    const int price = getFoundingDiamonds();
    // The price is captured, so the amount that is checked is the one the question showed. The
    // diamonds are checked after the player has agreed, not before he is asked.
    const auto pay = [this, name, price] {
        if (checkDiamonds(price)) reqCreateAlliance(name, true);
    };
    askIn(this, {.price = PriceText{.first = TranslateUI(Text::NotEnoughCoins),
                                    .before = TranslateUI(Text::Spend),
                                    .amount = price,
                                    .after = TranslateUI(Text::Instead)},
                 .ok = {this, pay}});
}

void AllianceCreateLayer::reqCreateAlliance(const std::string& name, bool inDiamonds) {
    foundAlliance(name, inDiamonds, {this, &AllianceCreateLayer::respCreateAlliance});
}

void AllianceCreateLayer::respCreateAlliance(int status) {
    // A taken name has a warning of its own, and other statuses go to alertRespInfo. The window
    // isn't closed here, so another name can be tried.
    status == kNameTaken ? showWarning(TranslateUI(Text::AllianceNameTaken)) : alertRespInfo(status);
}
