#include "login/RegisterLayer.h"

#include "localdb/TextConfig.h"
#include "login/KeptAccount.h"
#include "login/RegistrationForm.h"
#include "login/TreatyLayer.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"

bool RegisterLayer::init() {
    if (!Layer::init()) return false;
    uiAddPage(this, {.title = TranslateUI(119001)});
    m_pForm = add(
        RegistrationForm::create({0.8f * getWidth(), 0.46f * getHeight()}, {this, &RegisterLayer::callOpenProtocol}),
        {.at = at(0.1f, 0.26f)});
    m_pButton = uiAddButton(this, TranslateUI(166), 0.5f, 0.2f, {this, &RegisterLayer::callRegister}, ButtonSize::L);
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
