#include "host/Preview.h"

#include "base/BMLog.h"
#include "city/CityLayer.h"
#include "engine/io/UserDefaults.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/heroes/Hero.h"
#include "model/heroes/Weapon.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "net/SessionState.h"
#include "robot/Robot.h"
#include "sandbox/servers/Ports.h"
#include "session/CtrlSyncLayer.h"
#include "uikit/ScreenSlides.h"

namespace {

/// Until what slides in has arrived.
constexpr float kSettled = 1;
/// The servers start together with the client, and need longer.
constexpr float kPatience = 100;

bool logIn(Robot& robot) {
    userDefaults().setText("server_ip", "127.0.0.1");
    userDefaults().setInteger("server_port", kGamePort);
    DataModel::sm_oStrTokenKey = "demo";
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
    Robot robot;
    if (!logIn(robot)) {
        LOG_ERROR("The demo player can't log in");
        return false;
    }
    if (openWithRecord(name) == nullptr) {
        LOG_ERROR("There is no screen %s, or nothing that it shows", name);
        return false;
    }
    robot.wait(kSettled);
    if (picture.empty()) return true;
    // What the adviser has to say would hide half of the screen.
    if (Node* guide = stage().getRootLayer()->getChildByTag(iTAG_GUIDE_LAYER)) guide->setVisible(false);
    robot.save(picture);
    return true;
}
