#include "host/Preview.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <cctype>
#include <numeric>

#include "base/BMLog.h"
#include "city/CityLayer.h"
#include "engine/io/UserDefaults.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/heroes/Hero.h"
#include "model/heroes/Weapon.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "net/Notices.h"
#include "net/SessionState.h"
#include "robot/Robot.h"
#include "sandbox/servers/Ports.h"
#include "session/CtrlSyncLayer.h"
#include "uikit/ScreenNames.h"
#include "uikit/ScreenSlides.h"

namespace {

/// Until what slides in has arrived.
constexpr float kSettled = 1;
/// The servers start together with the client, and need longer.
constexpr float kPatience = 100;

/// How many letters have to be added, left out or changed to make one name of the other.
size_t getDistance(const std::string& one, const std::string& other) {
    std::vector<size_t> row(other.size() + 1);
    std::iota(row.begin(), row.end(), size_t{0});
    for (size_t i = 0; i < one.size(); ++i) {
        size_t diagonal = std::exchange(row[0], i + 1);
        for (size_t j = 0; j < other.size(); ++j) {
            const size_t same = diagonal + (std::tolower(one[i]) != std::tolower(other[j]) ? 1 : 0);
            diagonal = row[j + 1];
            row[j + 1] = std::min({same, row[j] + 1, row[j + 1] + 1});
        }
    }
    return row.back();
}

/// The screens whose names are most like this one.
std::string listNear(const std::string& name) {
    constexpr size_t kMost = 5;
    std::vector<std::string> names = listScreens();
    std::ranges::stable_sort(names, {}, [&name](const std::string& one) {
        // Nobody has to write how all of them end.
        return std::min(getDistance(name, one), getDistance(name + "Layer", one));
    });
    names.resize(std::min(names.size(), kMost));
    return fmt::format("{}", fmt::join(names, ", "));
}

bool logIn(Robot& robot) {
    userDefaults().setText("server_ip", "127.0.0.1");
    userDefaults().setInteger("server_port", kGamePort);
    AccountValues::sm_oStrTokenKey = "demo";
    // Nobody wants to read the news first.
    CityLayer::sm_bAnnouncement = true;
    const auto scene = Scene::create();
    Node* root = scene->add(Layer::create());
    root->add(CtrlSyncLayer::create());
    addPopupLayer(root);
    stage().replaceScene(scene);
    const bool isIn = robot.until([] { return SessionState::sharedInstance().isReady(); }, kPatience);
    robot.wait(kSettled);
    return isIn;
}

template <class Record>
void append(std::vector<Ref<Object>>& all, const std::vector<Ref<Record>>& records) {
    all.insert(all.end(), records.begin(), records.end());
}

std::vector<Ref<Object>> listRecords() {
    const DataModel& model = *DataModel::sharedInstance();
    const City& city = *getMyCity();
    std::vector<Ref<Object>> all = {nullptr, Ref<Object>(model.getRole()), Ref<Object>(getMyCity())};
    append(all, city.getBuildingArray());
    append(all, city.getTroopArray());
    append(all, model.getHeroArray());
    append(all, model.getWeaponArray());
    return all;
}

}  // namespace

Node* openWithRecord(const std::string& name, const ScreenOptions& options) {
    for (const Ref<Object>& record : listRecords()) {
        if (Node* screen = openScreen(name, record, options)) return screen;
    }
    return nullptr;
}

bool showScreen(const std::string& name, const std::string& picture) {
    // The first frame after the logo prepares the game.
    stage().step(0);
    const std::vector<std::string> names = listScreens();
    if (std::ranges::find(names, name) == names.end()) {
        LOG_ERROR("There is no screen %s. Near it are %s.", name, listNear(name));
        return false;
    }
    Robot robot;
    if (!logIn(robot)) {
        LOG_ERROR("The demo player can't log in");
        return false;
    }
    const auto callAdviser = [] { post("event_add_click_event_listenter"); };
    if (openWithRecord(name, {.closed = {stage().getRootLayer(), callAdviser}}) == nullptr) {
        LOG_ERROR("The demo player has nothing that %s shows", name);
        return false;
    }
    // What she has to say would hide half of the screen.
    post("event_del_click_event_listenter");
    robot.wait(kSettled);
    if (picture.empty()) return true;
    robot.save(picture);
    return true;
}
