#include "login/RegisterLayer.h"

#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "login/KeptAccount.h"
#include "login/RegistrationForm.h"
#include "login/TreatyLayer.h"
#include "model/DataModel.h"
#include "model/shop/Awards.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/Vista.h"

namespace {

/// What is promised for it.
constexpr int kBinding = 1;

}  // namespace

bool RegisterLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::RegisterTitle)}).board;
    Vista::addOnTop(board, "vista/flat_gate.png")
        ->write(TranslateUI(Text::KeepRealmSafe), TranslateUI(Text::RegisteredAccountIsSafe), 32);
    m_pForm = add(RegistrationForm::create({1.1f * getWidth(), 0.352f * getHeight()}, kOnBoard,
                                           {this, &RegisterLayer::callOpenProtocol}),
                  {.at = at(-0.05f, 0.314f)});
    m_pButton = uiAddButton(this, TranslateUI(Text::Confirm), 0.5f, 0.085f, {this, &RegisterLayer::callRegister},
                            ButtonSize::LLL, ButtonRank::Main);
    m_pForm->setSend(m_pButton);
    request(this, "getSystemAwardInfo", {getMyRoleId(), kBinding}, &RegisterLayer::showGifts, {.wait = false});
    return true;
}

void RegisterLayer::showGifts(const getSystemAwardInfo& reply) {
    if (reply.operatestatus() != iSUCCESS) return;
    Node* frame = add(NineSlice::create("SecondUIBG/tanchukuang04.png", {0.9f * getWidth(), 0.2f * getHeight()}),
                      {.at = at(0.5f, 0.23f)});
    frame->add(Label::create(TranslateUI(Text::GiftsForRegistering),
                             {.font = "Title", .size = 28, .color = kOnCloth.caption, .maxWidth = 0.9f * getWidth()}),
               {.at = frame->at(0.5f, 0.87f)});
    uiAddNamedRewards(frame, readAwards(reply), 0.5f, 0.52f, kOnBoard.value, 0.95f);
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
    deashing(m_pButton);
    if (passport) upgradeTo(*passport);
}
