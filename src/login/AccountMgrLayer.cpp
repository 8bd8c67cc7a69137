#include "login/AccountMgrLayer.h"

#include "localdb/TextConfig.h"
#include "login/RegisterLayer.h"
#include "model/DataModel.h"
#include "session/CtrlFunc.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/panels/Frames.h"

namespace {

void addLine(Node* page, const std::string& text, float height, Color color = kWhite) {
    const TextStyle style{.font = "Helvetica-Bold", .size = 32, .color = color, .maxWidth = 0.9f * page->getWidth()};
    page->add(Label::create(text, style), {.at = page->at(0.5f, height)});
}

}  // namespace

bool AccountMgrLayer::init() {
    if (!Layer::init()) return false;
    uiAddPage(this, {.title = TranslateUI(2001)});
    const std::string lord = TranslateUI(2002) + getMyRole()->getName();
    if (DataModel::sm_bIsRegistered) {
        addLine(this, lord, 0.7f);
        uiAddButton(this, TranslateUI(2005), 0.5f, 0.4f, {this, &AccountMgrLayer::callLogout}, ButtonSize::LLL);
        return true;
    }
    addLine(this, lord, 0.825f);
    add(Sprite::create("SecondUIBG/fengexianlan02.png"), {.at = at(0.5f, 0.72f)});
    addLine(this, TranslateUI(163409), 0.68f, kOnBoard.ofQuality(5));
    uiAddButton(this, TranslateUI(163360), 0.5f, 0.59f, {this, &AccountMgrLayer::callRegister}, ButtonSize::LL);
    return true;
}

void AccountMgrLayer::callLogout() {
    BMMessageBox::show({.text = TranslateUI(163406), .ok = {this, [] { logout(true); }}});
}

void AccountMgrLayer::callRegister() {
    const auto open = [this] { openScreen(RegisterLayer::create(), {.in = this}); };
    BMMessageBox::show({.text = TranslateUI(2006), .ok = {this, open}});
}
