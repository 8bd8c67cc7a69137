/*
 * Lays a registration form over the account panel and turns it into an account. A tap on the
 * button passes the form's check, then registerKeptAccount, whose answer comes to respRegister;
 * that one enters with the new passport or upgrades the guest.
 */
#include "login/RegLayer.h"

#include "localdb/Texts.h"
#include "login/KeptAccount.h"
#include "login/LoginPanel.h"
#include "login/ProLayer.h"
#include "login/RegistrationForm.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"

bool RegLayer::init() {
    if (!Layer::init()) return false;
    Node* panel = addLoginGate(this, TranslateUI(Text::Register), TranslateUI(Text::KeepCityAnywhere), 0.71f,
                               GateSheet::Parchment);
    m_pForm = panel->add(RegistrationForm::create({panel->getWidth(), 0.43f * panel->getHeight()}, kOnPanel,
                                                  {this, &RegLayer::callOpenProtocol}),
                         {.at = panel->at(0, 0.16f)});
    m_pButton = uiAddButton(panel, TranslateUI(Text::Register), 0.5f, 0.11f, {this, &RegLayer::callBindOrRegister},
                            ButtonSize::LLL, ButtonRank::Main);
    // The form tints this button by its tick, so the button must exist before it is handed over.
    m_pForm->setSend(m_pButton);
    return true;
}

void RegLayer::callOpenProtocol() {
    openScreen(ProLayer::create(), {.in = this});
}

void RegLayer::callBindOrRegister() {
    if (!m_pForm->check()) return;
    ashing(m_pButton);
    registerKeptAccount(m_pForm->getUserId(), m_pForm->getPassword(), {this, &RegLayer::respRegister});
}

void RegLayer::respRegister(const std::optional<Passport>& passport) {
    // Undoes the ashing of callBindOrRegister before any return, so that a failed registration
    // leaves a button for another try.
    deashing(m_pButton);
    if (!passport) return;
    // An overtaken passport without a guest id changes nothing here.
    if (!isOvertaken(*this, *passport)) {
        enterWith(*passport, true);
        closeScreen(getParent());
    } else if (!passport->guestId.empty()) {
        // The guest who plays has a name of his own now, and his old password is worth nothing.
        upgradeTo(*passport);
    }
}
