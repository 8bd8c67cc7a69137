/*
 * Plays the client and the world it talks to in one process, on a clock that the robot owns. The
 * constructor opens the package, the stage and the screens, then logs in and shows the city. After
 * that the methods step frames or measure processor time. The world's server is advanced by a
 * callback given to the robot, except in rest(), which steps it itself. The destructor takes the
 * setup down again, as stage, pictures, clock and database are shared by the whole program.
 */
#include "bench/CityVisit.h"

#include <unistd.h>

#include <chrono>
#include <ctime>
#include <filesystem>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "bench/Trial.h"
#include "city/CityScreens.h"
#include "engine/io/Files.h"
#include "engine/io/UserDefaults.h"
#include "engine/render/Pictures.h"
#include "localdb/DBConnector.h"
#include "localdb/VarMgr.h"
#include "login/SysNoticeBoardLayer.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/FrameHandler.h"
#include "net/SessionState.h"
#include "session/CtrlFunc.h"
#include "session/CtrlSyncLayer.h"
#include "tests/BareRoot.h"
#include "tests/Places.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Toolkit.h"

namespace {

/// Until the finger is back where it came down.
constexpr int kFramesToAndFro = 70;

}  // namespace

CityVisit::CityVisit(const std::string& city, bool software)
    : m_oStrCity(city),
      m_oStrFolder(std::filesystem::temp_directory_path() / ("visit" + std::to_string(::getpid()))),
      m_oPainter(keptPictures()) {
    openPackage();
    // Small frames are painted just as large ones are, only sooner.
    stage().open({.frame = isTrial ? Size{192, 256} : Size{768, 1024}, .software = software});
    pictures().setStandIn(&m_oPainter);
    std::vector<std::string> paths;
    BMLayout::initialize(paths);
    setUpToolkit();
    registerCityScreens();
    // What a logout leads to.
    registerScreen<BareRoot>("QuickLoginLayer");
    registerScreen<BareRoot>("LoadingPicLayer");
    logIn();
    showRoot(city);
    m_oRobot.wait(2);
    pictures().awaitAhead();
}

CityVisit::~CityVisit() {
    logout(false);
    stage().close();
    // Where times don't count, the next one needn't have them painted again.
    if (!isTrial) pictures().dropAll();
    pictures().setStandIn(nullptr);
    // The clock set in logIn() reads this object's robot and must not be asked once that is gone.
    BMClock::sharedInstance().reset();
    database().close();
    std::filesystem::remove_all(m_oStrFolder);
}

void CityVisit::lookAround() {
    for (int i = 0; i < (isTrial ? 1 : kFramesToAndFro); ++i) dragOn();
    pictures().awaitAhead();
    dragOn();
}

void CityVisit::dragOn() {
    if (m_fWay == 0) m_oRobot.down({380, 500});
    // The finger's place is a sine of the way: 70 steps of 9 make 630, just over 2π × 100, so it
    // swings between x 180 and 580 and ends near 380, where it began. The way never returns to 0,
    // so the finger comes down only once in a visit.
    m_fWay += 9;
    m_oRobot.move({380 + 200 * std::sin(m_fWay / 100), 500});
    stage().step(Scheduler::kFrame);
}

double CityVisit::logInAgain(const std::function<void(World& world, Lord& lord)>& meanwhile) {
    Lord& lord = *m_pWorld->findLord(getMyRoleId());
    logout(false);
    // The change is made only once the world has noticed the logout, and before the measuring
    // starts.
    m_oRobot.until([&] { return !m_pWorld->isPlayed(lord); });
    meanwhile(*m_pWorld, lord);
    const std::clock_t before = std::clock();
    const std::clock_t served = m_lServed;
    enter();
    showRoot(m_oStrCity);
    m_oRobot.wait(0.1f);
    // std::clock() counts the whole process, the world included. If 0.9 s passed and the world
    // took 0.3 s of them, the client's share is 0.6 s.
    return static_cast<double>(std::clock() - before - (m_lServed - served)) / CLOCKS_PER_SEC;
}

void CityVisit::openNews() {
    const auto news = SysNoticeBoardLayer::create();
    for (int i = 0; i < 5; ++i)
        news->setDataText("From the market", "The merchants of the south have come with new goods.");
    openScreen(news);
    m_oRobot.wait(1);
}

double CityVisit::rest() {
    using Clock = std::chrono::steady_clock;
    const int64_t millis = m_oRobot.getMillis();
    const std::clock_t before = std::clock();
    const auto start = Clock::now();
    const auto length = std::chrono::milliseconds(isTrial ? 50 : 1000);
    // The robot's clock follows the real one here. The world's steps are part of the result, since
    // they bypass the callback that counts them apart.
    for (auto passed = start - start; passed < length; passed = Clock::now() - start) {
        m_oRobot.setMillis(millis + std::chrono::duration_cast<std::chrono::milliseconds>(passed).count());
        stage().frame();
        m_pServer->step();
    }
    return static_cast<double>(std::clock() - before) / CLOCKS_PER_SEC;
}

void CityVisit::openPackage() {
    BMLog::setLogLevel(0);
    files().setPackageRoot(packagedFile());
    files().setSearchPaths({""});
    files().setWritablePath(m_oStrFolder);
    GameConfigs::shareConfigs().load("ipad");
    database().initAndOpenDB();
    VarMgr::cache();
}

void CityVisit::logIn() {
    const auto clock = [this] { return m_oRobot.getMillis(); };
    m_pWorld = std::make_unique<World>(World::Options{.beginning = sourceFile("sandbox/world"), .clock = clock});
    m_pServer = std::make_unique<WorldServer>(*m_pWorld);
    m_oRobot.accompany([this] {
        const std::clock_t before = std::clock();
        m_pServer->step();
        m_lServed += std::clock() - before;
    });
    BMClock::sharedInstance().setDeviceClock(clock);
    BMNotiQue::sharedInstance().start();
    BMNetMgr::sharedInstance().setFrameHandler(handleByteArray);
    userDefaults().setText("server_ip", "127.0.0.1");
    // The server has to exist by now, as it tells the port that is used for the login.
    userDefaults().setInteger("server_port", m_pServer->getPort());
    enter();
}

void CityVisit::enter() {
    AccountValues::sm_oStrTokenKey = "demo";
    const auto scene = Scene::create();
    scene->add(Layer::create())->add(CtrlSyncLayer::create());
    stage().replaceScene(scene);
    m_oRobot.until([] { return SessionState::sharedInstance().isReady(); });
}
