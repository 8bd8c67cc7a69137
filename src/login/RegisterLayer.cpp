/*
 * Builds the page on which a guest binds his account to a name, with the charter, the form and the
 * button laid over each other in that order. The reply to getSystemAwardInfo adds a chest with the
 * promised gifts later, and the page works without it. A tap runs the form's check, then
 * registerKeptAccount, and its answer reaches respHttpBindUserToSp.
 */
#include "login/RegisterLayer.h"

#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "login/KeptAccount.h"
#include "login/LoginPanel.h"
#include "login/RegistrationForm.h"
#include "login/TreatyLayer.h"
#include "model/DataModel.h"
#include "model/shop/Awards.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

/// What is promised for it.
constexpr int kBinding = 1;

// Of the screen.
constexpr Point kClerk{0.18f, 0.766f};
constexpr float kPromiseX = 0.34f;
constexpr float kPromiseY = 0.878f;
constexpr float kPromiseWidth = 0.61f;
constexpr Rect kCharter{0.015f, 0.302f, 0.97f, 0.482f};
// Wider than the screen on purpose of layout: it runs from -0.02 to 1.02 of the width, so the
// boxes, placed by shares of the form's width, spread a little further.
constexpr Rect kFields{-0.02f, 0.376f, 1.04f, 0.364f};
constexpr float kSignY = 0.352f;
constexpr float kChestY = 0.163f;

}  // namespace

bool RegisterLayer::init() {
    if (!Layer::init()) return false;
    uiAddPage(this, {.title = TranslateUI(Text::RegisterTitle)});
    addCharter();
    m_pForm = add(RegistrationForm::create({kFields.width * getWidth(), kFields.height * getHeight()}, kOnPanel,
                                           {this, &RegisterLayer::callOpenProtocol}),
                  {.at = at(kFields.x, kFields.y)});
    // Lies over the charter's edge.
    Node* foot = add(Node::create());
    // A bare node has no size of its own; with the layer's size, kSignY means the same height here
    // as on the screen.
    foot->setContentSize(getContentSize());
    m_pButton = uiAddButton(foot, TranslateUI(Text::Confirm), 0.5f, kSignY, {this, &RegisterLayer::callRegister},
                            ButtonSize::LLL, ButtonRank::Main);
    m_pForm->setSend(m_pButton);
    request(this, "getSystemAwardInfo", {getMyRoleId(), kBinding}, &RegisterLayer::showGifts, {.wait = false});
    return true;
}

void RegisterLayer::addCharter() {
    // The clerk looks over its upper edge.
    add(Sprite::create("AdrMain/merissexiao.pvr.ccz"),
        {.at = at(kClerk.x, kClerk.y), .anchor = {0.5f, 0}, .scale = BMLayout::choose(0.82f, 0.9f, 0.7f)});
    // Both texts share this width. They begin at 0.34 and may take 0.61, so they end at 0.95 of
    // the screen's width.
    const float width = kPromiseWidth * getWidth();
    add(Label::create(TranslateUI(Text::KeepRealmSafe),
                      {.font = "Title", .size = 40, .color = kOnPanel.value, .maxWidth = width}),
        {.at = at(kPromiseX, kPromiseY), .anchor = {0, 0.5f}});
    const TextStyle style{.size = 27, .color = kOnPanel.caption, .box = {width, 0}, .align = Align::Left};
    // Hangs by its upper left corner, so more lines grow downwards and never into the heading
    // above.
    add(Label::create(TranslateUI(Text::RegisteredAccountIsSafe), style),
        {.at = at(kPromiseX, kPromiseY - 0.022f), .anchor = {0, 1}});
    // The rectangle gives a lower left corner, but the sheet is placed by its middle: 0.015 + 0.97
    // / 2 = 0.5 across and 0.302 + 0.482 / 2 = 0.543 up.
    add(createScroll({kCharter.width * getWidth(), kCharter.height * getHeight()}),
        {.at = at(kCharter.x + kCharter.width / 2, kCharter.y + kCharter.height / 2)});
}

void RegisterLayer::showGifts(const getSystemAwardInfo& reply) {
    // On a refusal the page simply stays without a chest, and no message is shown.
    if (reply.operatestatus() != iSUCCESS) return;
    Node* chest = add(Sprite::create("login/gift_chest.png"), {.at = at(0.5f, kChestY)});
    chest->add(Label::create(TranslateUI(Text::GiftsForRegistering),
                             {.font = "Title", .size = 29, .color = kOnCloth.caption, .maxWidth = 0.8f * getWidth()}),
               {.at = chest->at(0.5f, 0.825f)});
    uiAddNamedRewards(chest, readAwards(reply), 0.5f, 0.425f, kOnBoard.value, 1.1f);
}

void RegisterLayer::callOpenProtocol() {
    openScreen(TreatyLayer::create(), {.in = this});
}

void RegisterLayer::callRegister() {
    if (!m_pForm->check()) return;
    ashing(m_pButton);
    registerKeptAccount(m_pForm->getUserId(), m_pForm->getPassword(), {this, &RegisterLayer::respHttpBindUserToSp});
}

void RegisterLayer::respHttpBindUserToSp(const std::optional<Passport>& passport) {
    // Comes first, so that the button is restored after a failure too; the form keeps what was
    // typed.
    deashing(m_pButton);
    if (passport) upgradeTo(*passport);
}
