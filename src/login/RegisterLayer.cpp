#include "login/RegisterLayer.h"

#include "localdb/Texts.h"
#include "login/KeptAccount.h"
#include "login/RegistrationForm.h"
#include "login/TreatyLayer.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

bool RegisterLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::RegisterTitle)}).board;
    Vista::addOnTop(board, "vista/flat_gate.png")
        ->write(TranslateUI(Text::KeepRealmSafe), TranslateUI(Text::RegisteredAccountIsSafe), 32);
    m_pForm = add(RegistrationForm::create({0.8f * getWidth(), 0.46f * getHeight()}, kOnBoard,
                                           {this, &RegisterLayer::callOpenProtocol}),
                  {.at = at(0.1f, 0.18f)});
    m_pButton = uiAddButton(this, TranslateUI(Text::Confirm), 0.5f, 0.13f, {this, &RegisterLayer::callRegister},
                            ButtonSize::LL);
    return true;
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
