/*
 * Starts the client when the first surface arrives, and handles later surfaces and pauses. The
 * launch sets up the log, search paths and screens before the window opens. It then either shows
 * the second logo and prepares the rest afterwards, or prepares at once and shows the download or
 * login scene. Pauses are handled from prepareGame on. Coming back schedules a short delay, after
 * which the server is asked for news if the player is in the game.
 */
#include "shell/AppLauncher.h"

#include <vector>

#include "actions/ActionScreens.h"
#include "activities/ActivityScreens.h"
#include "alliance/AllianceScreens.h"
#include "base/Analytics.h"
#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/Host.h"
#include "base/SdkMgr.h"
#include "base/TextFiles.h"
#include "buildings/BuildingScreens.h"
#include "chat/ChatScreens.h"
#include "city/CityScreens.h"
#include "copies/CopyScreens.h"
#include "empire/EmpireScreens.h"
#include "engine/core/FramePool.h"
#include "engine/core/Log.h"
#include "engine/core/Scheduler.h"
#include "engine/io/Files.h"
#include "engine/io/MessageBox.h"
#include "engine/render/Pictures.h"
#include "engine/scene/Stage.h"
#include "engine/sound/Sound.h"
#include "equipment/EquipmentScreens.h"
#include "friends/FriendScreens.h"
#include "guide/GuideScreens.h"
#include "heroes/HeroScreens.h"
#include "localdb/DBConnector.h"
#include "localdb/Settings.h"
#include "localdb/VarMgr.h"
#include "login/LoadingSecondLogoLayer.h"
#include "login/LoginScreens.h"
#include "map/MapScreens.h"
#include "market/MarketScreens.h"
#include "missions/MissionScreens.h"
#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/Notices.h"
#include "queues/QueueScreens.h"
#include "replay/ReplayScreens.h"
#include "reports/ReportScreens.h"
#include "research/ResearchScreens.h"
#include "session/AutoRequester.h"
#include "session/Responser.h"
#include "shell/GetResLayer.h"
#include "shop/ShopScreens.h"
#include "social/SocialScreens.h"
#include "soldiers/SoldierScreens.h"
#include "training/TrainingScreens.h"
#include "trials/TrialScreens.h"
#include "troops/TroopScreens.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Toolkit.h"
#include "welfare/WelfareScreens.h"

namespace {

constexpr int kAllLevels = 126;
constexpr float kRefreshDelay = 0.5f;

void writeLog(LogLevel level, const std::string& line) {
    // The number of the level is the index, so this order must follow that of LogLevel, with
    // values from 0 to 3.
    static constexpr BMLogType kTypes[] = {BMLogType::Debug, BMLogType::Info, BMLogType::Warn, BMLogType::Error};
    BMLog::printLog(kTypes[static_cast<int>(level)], line);
}

/// The player is in the game, and the connection stands.
bool isPlaying() {
    const AutoRequester* requester = AutoRequester::sharedInstance();
    // True also means that the requester exists, so callers may use the instance without checking
    // it again.
    return requester != nullptr && requester->isChecking();
}

}  // namespace

void AppLauncher::surfaceCreated(int width, int height) {
    // Lives as long as the process, so null marks the first surface. The pause handler and the
    // refresh timer may therefore keep pointing to it.
    static AppLauncher* launcher = nullptr;
    const Size frame{static_cast<float>(width), static_cast<float>(height)};
    if (launcher == nullptr) {
        launcher = new AppLauncher;
        stage().prepare({.frame = frame, .title = "Velmara"});
        launcher->applicationDidFinishLaunching();
        return;
    }
    stage().setFrameSize(frame);
    // Textures are lost together with the graphics context, so they are loaded again while the
    // running game goes on.
    pictures().reloadAll();
}

AppLauncher::AppLauncher() {
    GameConfigs::shareConfigs();
}

void AppLauncher::applicationDidFinishLaunching() {
    setUpLogger();
    markFirstRun();
    BMNotiQue::sharedInstance().start();
    multipleDevices();
    registerScreens();
    const bool needsDownload = isDownloadNeeded();
    // While the package is still to be loaded the logo is left out here: GetResLayer shows it when
    // the download has succeeded.
    const bool hasLogo = !needsDownload && jntNeedShowOwnSecLog();
    if (hasLogo) pictures().readAhead(LoadingSecondLogoLayer::kPicture);
    stage().openWindow();
    // When the logo can't be shown, the launch falls through to the plain way below and still
    // reaches a scene.
    if (hasLogo && showRoot("LoadingSecondLogoLayer")) {
        // The player sees the logo already while the next frame prepares what comes after it.
        stage().step(0);
        return runOnMainThread([this] { prepareGame(); });
    }
    prepareGame();
    // Whichever scene it is, it comes after prepareGame, when the steps for database, analytics
    // and toolkit have run.
    needsDownload ? showRoot("GetResLayer") : showLoginScene();
}

void AppLauncher::prepareGame() {
    openDatabase();
    VarMgr::cache();
    setUpAnalytics();
    // True means that the app leaves the screen, false that it comes back. The launcher is not
    // deleted, so the captured pointer stays valid.
    stage().setPauseHandler([this](bool away) {
        if (away) {
            applicationDidEnterBackground();
        } else {
            applicationWillEnterForeground();
        }
    });
    setUpToolkit();
}

// Scenes are opened by name, so the names must be known before the launch calls showRoot for the
// first time.
void AppLauncher::registerScreens() {
    registerLoginScreens();
    registerCityScreens();
    registerQueueScreens();
    registerMarketScreens();
    registerSoldierScreens();
    registerTroopScreens();
    registerActionScreens();
    registerTrialScreens();
    registerMissionScreens();
    registerWarTrainingScreens();
    registerHeroScreens();
    registerEquipmentScreens();
    registerMapScreens();
    registerReportScreens();
    registerReplayScreens();
    registerEmpireScreens();
    registerSocialScreens();
    registerBuildingScreens();
    registerResearchScreens();
    registerGuideScreens();
    registerShopScreens();
    registerAllianceScreens();
    registerFriendScreens();
    registerChatScreens();
    registerWelfareScreens();
    registerActivityScreens();
    registerCopyScreens();
    registerScreen<GetResLayer>("GetResLayer");
}

void AppLauncher::setUpLogger() {
    const std::string storage = BMSystemHelper::getExternalStorageDir();
    // External storage is preferred, and the writable folder serves where there is none. A slash
    // is added only to the former, as in "/storage/vlm.log"; the writable path has to end in one
    // already.
    BMLog::setWritePath((storage.empty() ? files().getWritablePath() : storage + "/") + "vlm.log");
    BMLog::setLogLevel(kAllLevels);
    // Engine lines go through writeLog into the same log, once its path and level are set.
    setEngineLog(writeLog);

    std::string stamp = file2str("TimeStamp.txt");
    if (stamp.empty()) {
        stamp = "xxxx-xx-xx xx:xx:xx,xxx";
    } else {
        // The last character of the file, such as a closing line break, is kept out of the log
        // line.
        stamp.pop_back();
    }
    LOG_WARN("TimeStamp: %s", stamp);

    jntSetupSdkMgr();
    LOG_DEBUG("platform: %s", SdkMgr::sharedInstance().getPlatformName());
}

void AppLauncher::markFirstRun() {
    constexpr const char* kMarker = "test.log";
    // The empty marker file stands for an earlier launch. While it is in the writable folder,
    // neither install event is logged again.
    if (files().exists(files().getWritablePath() + kMarker)) return;
    str2file("", "wt", kMarker);
    jntFBLogEvent("install");
    jntAFLogEvent("install");
}

void AppLauncher::multipleDevices() {
    const std::string writable = files().getWritablePath();
    const std::string resources = GameConfigs::shareConfigs().getResRootPath();
    LOG_DEBUG("%s", writable);
    std::vector<std::string> paths = {"./"};
    // The layout gets the list while it holds only "./". The folders below are appended behind
    // that.
    BMLayout::initialize(paths);
    // The names are joined without a slash, so the writable path must end in one, and so must the
    // external path below. The shared path gets its slash here.
    paths.insert(paths.end(), {"audio", writable, writable + "audio", resources});
    if (GameConfigs::shareConfigs().getIsNeedDownRes()) {
        const std::string external = jntGetExtResPath();
        paths.insert(paths.end(), {external, external + "audio", external + resources});
    }
    const std::string shared = jntGetSharedPath();
    LOG_DEBUG("shared = %s", shared);
    paths.insert(paths.end(), {shared, shared + "/audio"});
    files().setSearchPaths(std::move(paths));
}

void AppLauncher::openDatabase() {
    // Only 1 counts as opened. After any other result the player gets a message, and the launch
    // goes on.
    if (database().initAndOpenDB() == 1) return;
    showNativeMessage("Error", "The game can't open its data in " + files().getWritablePath() +
                                   "\nPlease make room for it there, or install it anew.");
}

void AppLauncher::setUpAnalytics() {
    const std::string key = jntGetAnalyticsAppKey();
    // An empty key is only logged; analytics is started with it all the same.
    if (key.empty()) LOG_ERROR("analytics app key is null..........");
    Analytics::sharedInstance().start(key, SdkMgr::sharedInstance().getSpName());
}

bool AppLauncher::isDownloadNeeded() {
    // A build that doesn't load its resources never needs the download, whatever its folders hold.
    if (!GameConfigs::shareConfigs().getIsNeedDownRes()) return false;
    const std::string external = jntGetExtResPath();
    const std::string audio = external + "audio";
    LOG_DEBUG("audio = %s", audio);
    // The audio folder may be there although a download broke off, so its presence alone doesn't
    // settle the matter.
    return !files().folderExists(audio) || PackageDownload::wasInterrupted(external);
}

void AppLauncher::applicationDidEnterBackground() {
    LOG_INFO("begin");
    sound().pauseMusic();
    sound().pauseAllEffects();
    // The status goes out before setResting(true) below; the other way round, the request would
    // meet a network manager at rest.
    if (isPlaying()) Responser::sharedInstance()->reqGameStatus(Responser::GameStatus::Away);
    BMNetMgr::sharedInstance().setResting(true);
    Analytics::sharedInstance().enterBackground();
    LOG_INFO("end");
}

void AppLauncher::applicationWillEnterForeground() {
    LOG_INFO("begin");
    // The setting for music decides about the effects as well.
    if (Settings::sharedInstance().getBoolForKey("isBgMusicOn")) {
        sound().resumeMusic();
        sound().resumeAllEffects();
    } else {
        // Effects that rest for ever would take the places of new ones.
        sound().stopAllEffects();
    }
    BMNetMgr::sharedInstance().setResting(false);
    // The network manager has been woken above, and the refresh follows half a second later.
    timers().scheduleOnce({this, &AppLauncher::backGameRefresh}, kRefreshDelay);
    Analytics::sharedInstance().enterForeground();
    LOG_INFO("end");
}

void AppLauncher::backGameRefresh() {
    // The two requests are for a player in the game, but the event below is posted in either case.
    if (isPlaying()) {
        AutoRequester::sharedInstance()->reqBackGame();
        AutoRequester::sharedInstance()->reqBackMicroSync();
    }
    post("event_refresh_event_hint");
}
