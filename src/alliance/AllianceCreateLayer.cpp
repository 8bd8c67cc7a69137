#include "alliance/AllianceCreateLayer.h"

#include "alliance/Membership.h"
#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceOrders.h"
#include "model/role/Role.h"
#include "model/social/SensitiveWords.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"

namespace {

constexpr int kLeastLevel = 6;
constexpr int kAllianceNameTaken = 11009;

void addNeed(Node* panel, Text text, int number, bool isMet, float height) {
    const TextStyle style{
        .font = "Arial", .color = isMet ? kOnPanel.caption : kOnPanel.bad, .maxWidth = 0.8f * panel->getWidth()};
    const Label* need =
        panel->add(Label::create(formatStr(TranslateUI(text), number), style), {.at = panel->at(0.5f, height)});
    panel->add(Sprite::create(isMet ? "state/there.png" : "state/lacking.png"),
               {.at = {need->getBoundingBox().right(), need->getPosition().y}, .anchor = {-0.3f, 0.5f}});
}

/// Tells the player what is wrong.
bool canFound(const std::string& name) {
    // The stars of a forbidden word are no letters.
    if (!isNameComplete(SensitiveWords::sharedInstance()->filterSensitiveWord(name))) return false;
    if (getMyRole()->getLevel() >= kLeastLevel) return true;
    showWarning(TranslateUI(Text::LordLevelTooLowToFound));
    return false;
}

}  // namespace

bool AllianceCreateLayer::init() {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::CreateAlliance),
                                     .emblem = "emblem/handshake.png",
                                     .size = WindowSize::Small})
                      .panel;
    TextForm::addTo(panel, {.placeholder = TranslateUI(Text::FoundingName),
                            .button = TranslateUI(Text::FoundAlliance),
                            .check = canFound,
                            .commit = {this, &AllianceCreateLayer::callCreateAlliance}});
    addNeed(panel, Text::FoundingCost, kFoundingCoins, getMyRole()->getCoin() >= kFoundingCoins, 0.375f);
    addNeed(panel, Text::FoundingLordLevel, kLeastLevel, getMyRole()->getLevel() >= kLeastLevel, 0.295f);
    followIntoAlliance(this);
    return true;
}

void AllianceCreateLayer::callCreateAlliance(const std::string& name) {
    if (getMyRole()->getCoin() >= kFoundingCoins) return reqCreateAlliance(name, false);
    const int price = getFoundingDiamonds();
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
    status == kAllianceNameTaken ? showWarning(TranslateUI(Text::AllianceNameTaken)) : alertRespInfo(status);
}
