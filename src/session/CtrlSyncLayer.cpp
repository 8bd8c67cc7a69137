/*
 * Logs the player in and leads him to where he goes on. Entering the layer sends the login;
 * checkReply turns away the replies that can't be used and sets the clock. Of the rest, a player
 * without a lord gets the prologue, an accepted login has its snapshot applied, and any other
 * status ends in a box with the reason. After the snapshot, guide step and house decide between
 * prologue and game. Until the first reply a new connection sends the login again; afterwards this
 * layer no longer hears that notice.
 */
#include "session/CtrlSyncLayer.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Host.h"
#include "engine/io/UserDefaults.h"
#include "engine/scene/Stage.h"
#include "localdb/Texts.h"
#include "localdb/rows/DialogCfg.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/role/RoleReport.h"
#include "net/BMNetMgr.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "net/SessionState.h"
#include "protocol/VLProtocol.pb.h"
#include "session/CtrlFunc.h"
#include "session/Decouple.h"
#include "session/EnterGame.h"
#include "session/HouseChoice.h"
#include "session/LoginStatus.h"
#include "session/Prolusion.h"
#include "session/snapshot/Snapshot.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/maps/ShownLand.h"

namespace {

// What the server answers to a login.
constexpr int iFAILURE = 3;
constexpr int kStarting = 7;
constexpr int iSERVER_IS_TOO_CROWDED = 10006;
constexpr int kNoRole = 10007;
constexpr int iTOO_MANY_ROLE_LOGIN_PER_DEVICE = 27200;

/// The prologue's scene for who has no lord yet.
constexpr int kNewPlayer = 0;

/// Where the prologue goes on, by the last step that the player has reported.
int getProlusionScene(int guideStep) {
    constexpr int kScenes[] = {7, 2, 3, 7, 2, 3, 4, 4, 4, 4, 4, 5, 6};
    constexpr int kHouseScene = 7;
    const auto step = static_cast<size_t>(guideStep);
    // Step 5 gives scene 3 and step 12 gives scene 6. From 13 on it is the scene of the house, and
    // so it is for a negative step, which becomes a huge number in the cast.
    return step < std::size(kScenes) ? kScenes[step] : kHouseScene;
}

/// A lord of Ambrel looks like one without a house, but has come further.
bool hasHouse(const DataModel& model) {
    return model.getRole()->getRaceType() != RaceType::Ambrel || model.getGuideStep() >= kHouseChosen;
}

bool isInProlusion(const DataModel& model) {
    // A choice that is still kept counts as made, even if the snapshot shows no house yet.
    if (isHouseChoiceKept()) return false;
    return model.getGuideStep() == 1 || model.getGuideStep() == 2 || !hasHouse(model);
}

std::string takeTokenKey() {
    // The flag is cleared as it is read, so the new key moves over once. A repeated login finds it
    // in its usual place and sends the same key.
    if (std::exchange(AccountValues::sm_bFixTokenKey, false)) {
        AccountValues::sm_oStrTokenKey = std::exchange(AccountValues::sm_oStrNewTokenKey, {});
    }
    return AccountValues::sm_oStrTokenKey;
}

}  // namespace

bool CtrlSyncLayer::init() {
    if (!Layer::init()) return false;
    // It must hear when there is no connection at all.
    Decouple::getInstance();
    BMNetMgr::sharedInstance().setServerIpAndPort(userDefaults().getText("server_ip"),
                                                  static_cast<int>(userDefaults().getInteger("server_port")));
    return true;
}

void CtrlSyncLayer::onEnter() {
    Layer::onEnter();
    // Asked once and kept, so that a login repeated over another connection describes the player
    // in the same way.
    m_bIsFirst = SessionState::sharedInstance().takeIsFirst();
    // Both observers are set before the login goes out, so that neither its reply nor a new
    // connection is missed.
    observe(this, "event_init_synchron", &CtrlSyncLayer::respLoginToCp);
    observe(this, "event_re_login", &CtrlSyncLayer::reqLoginToCp);
    reqLoginToCp();
}

void CtrlSyncLayer::reqLoginToCp() {
    const int series = BMNetMgr::sharedInstance().getSeries();
    // A connection that has carried the login already isn't used for a second one. The number is
    // stored below only if the request was sent, which leaves a failed one free to be tried again.
    if (series == m_iSeries) return;
    SessionState::sharedInstance().beginFirstLogin();
    const std::string device = jntGetUuid();
    const bool isSent =
        request(this, "loginToCp",
                {takeTokenKey(), m_bIsFirst ? "1" : "2", device, jntGetSPName(), device,
                 m_bIsFirst ? "" : AccountValues::sm_oStrGuid, "adr", userDefaults().getText("server_id"), "PK"});
    if (isSent) m_iSeries = series;
}

void CtrlSyncLayer::respLoginToCp(const loginToCp& login) {
    // From now on it is for the session to come back.
    unobserve(this, "event_re_login");
    if (!login.has_operatestatus()) {
        LOG_ERROR("The login has no status");
        return refuse(getDialogInfoByStatusCode(0));
    }
    if (!checkReply(login)) return;
    // Kept before the status is looked at, as a player who has no lord yet is given one too.
    if (login.has_guid()) AccountValues::sm_oStrGuid = login.guid();
    const int status = login.operatestatus();
    // No failure: the account is good, but has no lord, so the prologue starts from its beginning
    // without a snapshot.
    if (status == kNoRole) {
        if (!login.has_guid()) LOG_ERROR("Field is missing:%s", "guid");
        return showProlusion(kNewPlayer);
    }
    if (status != iSUCCESS && status != kWelcomeBack) return refuse(getDialogInfoByStatusCode(status));
    begin(login);
}

bool CtrlSyncLayer::checkReply(const loginToCp& login) {
    // The first refusals are told before a time is demanded, so they need none. An invalid key and
    // a full server come after it, and without a time they end in the general message instead.
    const int status = login.operatestatus();
    if (status == iFAILURE) {
        LOG_WARN("iFAILURE");
        refuse(getDialogInfoByStatusCode(0));
        return false;
    }
    if (status == kStarting) {
        refuse(TranslateUI(Text::ServerIsStarting));
        return false;
    }
    LOG_DEBUG("Players on this device: %d", login.logincountperdevice());
    if (status == iTOO_MANY_ROLE_LOGIN_PER_DEVICE) {
        LOG_WARN("iTOO_MANY_ROLE_LOGIN_PER_DEVICE");
        // The sentence is put together from two texts with the number of lords between them.
        refuse(TranslateUI(Text::TooManyLordsAlready) + std::to_string(login.logincountperdevice()) +
                   TranslateUI(Text::TooManyLordsOnDevice),
               callTooMany);
        return false;
    }
    if (!login.has_currenttime()) {
        LOG_ERROR("The login has no time");
        refuse(getDialogInfoByStatusCode(0));
        return false;
    }
    LOG_DEBUG("server: %lld, client: %lld", login.currenttime(), getMillisClient());
    // Set before the last two refusals and before the snapshot, so whatever follows already runs
    // on the server's time.
    BMClock::sharedInstance().setMillisServer(login.currenttime());
    if (status == kTokenInvalid) {
        LOG_WARN("Tokenkey is invalid!");
        refuse(TranslateUI(Text::LoginExpired), [] { logout(false); });
        return false;
    }
    if (status == iSERVER_IS_TOO_CROWDED) {
        LOG_WARN("iSERVER_IS_TOO_CROWDED");
        refuse(TranslateUI(Text::ServerIsFull));
        return false;
    }
    return true;
}

void CtrlSyncLayer::refuse(const std::string& reason, void (*leave)()) {
    // The box has to be answered, as there is nothing behind it to go on with. What is to be done
    // on leaving comes from the caller.
    BMMessageBox::show(
        {.text = reason, .button = TranslateUI(Text::LogInAgain), .ok = {this, leave}, .mustAnswer = true});
}

void CtrlSyncLayer::callTooMany() {
    LOG_DEBUG("");
    // Besides ending the session, this asks for the stored account to be deleted, so that the
    // device doesn't offer the same one again.
    logout(true);
    jntLogoutAndShowLoginUI();
}

void CtrlSyncLayer::begin(const loginToCp& login) {
    // The map shows where the city stands: a house can have brought it to another land.
    ShownLand::sm_eLandType = 0;
    // Guide step, role and house are read from the model below, so they mean something only once
    // the snapshot is in it.
    if (!applySnapshot(login)) return refuse(getDialogInfoByStatusCode(0));
    syncTitles(login);
    DataModel& model = *DataModel::sharedInstance();
    if (isInProlusion(model)) return showProlusion(getProlusionScene(model.getGuideStep()));
    // Reached only by players past the prologue, and done before the session is ready, as the game
    // is entered from that call.
    syncNormal(login);
    SessionState::sharedInstance().setReady([&model] {
        LOG_DEBUG("guideStep = %d", model.getGuideStep());
        enterGame();
    });
}

void CtrlSyncLayer::showProlusion(int scene) {
    // A new player arrives here without a snapshot, so the model is asked for by createInstance.
    // The scene's number takes the place of the guide step.
    DataModel::createInstance()->setGuideStep(scene);
    const auto* open = dynamic_cast<const Prolusion*>(stage().getRootLayer());
    // A login repeated during the prologue leaves the scene running if it is the right one;
    // otherwise the root is shown anew.
    if (open != nullptr && open->isAt(scene)) return;
    if (!showRoot("NoviceProlusionLayer")) LOG_WARN("There is no prologue for the new player");
}
