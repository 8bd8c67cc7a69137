/*
 * Lays out the login panel and leads the player from it to a login. Names with passwords, new
 * guests and the kept guest go to PassportServer, and the callback from awaitPassport enters and
 * closes the panel. Other platforms answer through AccountValues::sm_iLoginStatus instead, which
 * checkPlatform watches on a schedule. The kept account and the first start decide which buttons
 * there are and what they do. While a guest is kept, a login under another name or through a
 * platform is held back.
 */
#include "login/TestLayer.h"

#include "base/Bytes.h"
#include "base/GameConfigs.h"
#include "base/Host.h"
#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "login/KeptAccount.h"
#include "login/LoginPanel.h"
#include "login/RegLayer.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/role/Account.h"
#include "uikit/Screens.h"
#include "uikit/alerts/AccountInput.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// Stands in the box for the password that is kept. It is never sent.
constexpr const char* kKeptPassword = "kept0kept0kept01";

/// Two large buttons are a little too wide for that.
constexpr float kBesideEachOther = 0.93f;
constexpr float kMainButton = 1.15f;

/// Whether players can also come through other platforms.
bool hasPlatforms() {
    return GameConfigs::shareConfigs().getToArea() != 0;
}

/// The height of a row on the panel, below the banner. Without platforms there is more room.
float getRow(float row) {
    // Rows count downwards and may be fractions. Row 1 lies at 0.391 with platforms and at 0.37
    // without; row 3.2, the lower buttons, at about 0.217 and 0.15.
    return 0.47f - row * (hasPlatforms() ? 0.079f : 0.1f);
}

bool isFirstStart() {
    return Settings::sharedInstance().getBoolForKey("isAppFresh");
}

/// Whoever comes for the first time plays at once: his button stands above the boxes.
float getFirstBox() {
    // On a first start the boxes take rows 1.2 and 2.2 under the guest's button in row 0.
    // Otherwise they take rows 0 and 1, and the main button follows in row 2.1.
    return isFirstStart() ? 1.2f : 0;
}

}  // namespace

bool TestLayer::init() {
    if (!Layer::init()) return false;
    Node* panel = addLoginGate(this, TranslateUI(Text::LogIn), TranslateUI(Text::YourCityWaits), 0.59f);
    addBoxes(panel);
    addButtons(panel);
    if (hasPlatforms()) addPlatforms(panel);
    AccountValues::sm_oStrTokenKey.clear();
    return true;
}

void TestLayer::addBoxes(Node* panel) {
    // Null when no account is kept; then both boxes start empty. m_oStrUserId has to hold the kept
    // name before the box is made, because userIdEnded compares with it.
    const Account* account = getKeptAccount();
    if (account != nullptr) {
        AccountValues::sm_bIsRegistered = account->getRegistered();
        m_oStrUserId = account->getUserName();
    }
    m_pUserId = addAccountBox(panel,
                              {.text = m_oStrUserId,
                               .placeholder = TranslateUI(Text::LoginUserName),
                               .ended = {this, &TestLayer::userIdEnded}},
                              getRow(getFirstBox()));
    m_pPassword = addAccountBox(panel,
                                {.text = account != nullptr ? kKeptPassword : "",
                                 .placeholder = TranslateUI(Text::LoginPassword),
                                 .password = true},
                                getRow(getFirstBox() + 1));
}

void TestLayer::addButtons(Node* panel) {
    const auto add = [panel](Text text, float x, const MenuItem::Call& act) {
        uiAddButton(panel, TranslateUI(text), x, getRow(3.2f), act, ButtonSize::LLL, ButtonRank::Quiet)
            ->setScale(kBesideEachOther);
    };
    const auto addMain = [panel](Text text, float row, const MenuItem::Call& act) {
        uiAddButton(panel, TranslateUI(text), 0.5f, getRow(row), act, ButtonSize::LLL, ButtonRank::Main)
            ->setScale(kMainButton);
    };
    // This case returns early, so a kept guest makes no difference to the buttons of a first
    // start.
    if (isFirstStart()) {
        addMain(Text::PlayAsGuest, 0, {this, &TestLayer::callLoginQ});
        add(Text::LogIn, 0.27f, {this, &TestLayer::callLoginN});
        return add(Text::RegisterAtLogin, 0.73f, {this, &TestLayer::callRegister});
    }
    addMain(Text::LogIn, 2.1f, {this, &TestLayer::callLoginN});
    // A guest's city can be lost: the other ways lie nearer.
    if (isGuestKept()) {
        // The kept guest comes back with callLoginQx, whereas callLoginQ would register a new one.
        add(Text::PlayAsGuest, 0.27f, {this, &TestLayer::callLoginQx});
        add(Text::RegisterAtLogin, 0.73f, {this, [this] { callUgpUidAlert(Text::BindGuestFirst); }});
    } else {
        add(Text::RegisterAtLogin, 0.5f, {this, &TestLayer::callRegister});
    }
}

void TestLayer::addPlatforms(Node* panel) {
    const Text text = isGuestKept() && !isFirstStart() ? Text::GuestOnThisDeviceOnly : Text::OrLogInWith;
    panel->add(
        Label::create(TranslateUI(text), {.size = 25, .color = kOnBoard.caption, .maxWidth = 0.9f * panel->getWidth()}),
        {.at = panel->at(0.5f, 0.152f)});
    const auto add = [this, panel](const char* picture, Text name, float x, PassPortType platform, void (*ask)()) {
        // The platform and the function are copied into the call, as it runs long after this
        // function has ended.
        const MenuItem::Call logIn{this, [=, this] { callLoginBy(platform, ask); }};
        MenuItem* button = uiAddButton(panel, TranslateUI(name), x, 0.09f, logIn, ButtonSize::LLL, ButtonRank::Quiet);
        button->setScale(kBesideEachOther);
        button->add(Sprite::create(picture), {.at = button->at(0.11f, 0.5f), .scale = 0.5f});
    };
    // With both platforms the buttons stand side by side; a single one goes to the middle.
    const bool hasBoth = GameConfigs::shareConfigs().isEnglish();
    add("SpecialUI/facebook_logo.png", Text::SocialNetwork, hasBoth ? 0.27f : 0.5f, PassPortType::Fb, jntLoginByFB);
    if (hasBoth) add("SpecialUI/googlePlay_logo.png", Text::AppStore, 0.73f, PassPortType::Gp, jntLoginByGP);
}

void TestLayer::userIdEnded() {
    // Leaving the box without a change keeps the password. After a change the new name becomes the
    // one to compare with, so typing the kept name again empties the password box once more, and
    // the password has to be typed.
    if (m_pUserId->getText() == m_oStrUserId) return;
    m_oStrUserId = m_pUserId->getText();
    m_pPassword->setText("");
}

void TestLayer::callLoginN(MenuItem* button) {
    const std::string& userId = m_pUserId->getText();
    const std::string& typed = m_pPassword->getText();
    if (!isUidValid(userId) || !isPwdValid(typed, PasswordField::Login)) return;
    const Account* account = getKeptAccount();
    // The account may be null, so the later uses of it stand behind isKept.
    const bool isKept = account != nullptr && account->getUserName() == userId;
    if (!isKept && isGuestKept()) return callUgpUidAlert(Text::GuestNotBoundYet);
    // The kept password goes out as it is stored, and only a typed one is turned into its MD5. The
    // placeholder counts only together with the kept name. A name that isn't the kept one is taken
    // as registered.
    PassportServer::loginToSp(userId, isKept && typed == kKeptPassword ? account->getPassword() : getStrMd5(typed),
                              awaitPassport(button, !isKept || account->getRegistered()));
}

void TestLayer::callLoginQ(MenuItem* button) {
    PassportServer::registGuestToSp(awaitPassport(button, false));
}

void TestLayer::callLoginQx(MenuItem* button) {
    // Needs a kept account: addButtons offers this way only where isGuestKept() holds.
    const Account& guest = *getKeptAccount();
    PassportServer::loginToSp(guest.getUserName(), guest.getPassword(), awaitPassport(button, guest.getRegistered()));
}

void TestLayer::callRegister() {
    openScreen(RegLayer::create(), {.in = this});
}

void TestLayer::callUgpUidAlert(Text text) {
    BMMessageBox::show({.text = TranslateUI(text), .color = kOnBoard.bad, .ok = {this, &TestLayer::callRegister}});
}

PassportServer::Answer<Passport> TestLayer::awaitPassport(MenuItem* button, bool isRegistered) {
    ashing(button);
    return {this, [this, button, isRegistered](const std::optional<Passport>& passport) {
                // Comes before the checks, so that after a failed or overtaken answer the panel is
                // still open and the button can be used again.
                deashing(button);
                if (!passport || isOvertaken(*this, *passport)) return;
                enterWith(*passport, isRegistered);
                closeScreen(this);
            }};
}

void TestLayer::callLoginBy(PassPortType platform, void (*ask)()) {
    if (isGuestKept()) return showWarning(TranslateUI(Text::RegisterGuestFirst));
    SdkMgr::sharedInstance().updateSpInfo(platform, SdkMgr::getGameArea());
    // What an earlier login has left doesn't count.
    AccountValues::sm_iLoginStatus = 0;
    // Gives nothing back: the answer arrives in sm_iLoginStatus. That is why the status is set to
    // 0 before the call and not after it, where it could wipe out a quick answer.
    ask();
    schedule({this, &TestLayer::checkPlatform});
}

void TestLayer::checkPlatform() {
    const int status = AccountValues::sm_iLoginStatus;
    // The status stays at 0 while the platform is busy, and the check goes on. Values from 1 to 3
    // end it: 1 is a login and closes the panel, 2 and 3 leave it open for another try.
    if (status < 1 || status > 3) return;
    unschedule({this, &TestLayer::checkPlatform});
    if (status != 1) return;
    AccountValues::sm_bIsRegistered = true;
    closeScreen(this);
}
