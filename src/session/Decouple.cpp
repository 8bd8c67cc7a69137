/*
 * Turns a lost connection into one dialog, and its button into a way back to the login. A time-out
 * goes straight to respNetOutTime, while the two notices of a broken connection reach it half a
 * second later by way of tellIn. It closes the connection before it looks for a scene, and puts
 * itself off while the stage is replacing one. The button then leads through callReloading to
 * change().
 */
#include "session/Decouple.h"

#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "engine/core/Scheduler.h"
#include "engine/scene/Stage.h"
#include "localdb/Texts.h"
#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/Notices.h"
#include "session/CtrlFunc.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/BMModalLayer.h"

namespace {

constexpr int kTag = 500;
/// Lets what is under way come to its end.
constexpr float kDelay = 0.5f;

}  // namespace

Decouple& Decouple::getInstance() {
    // Never deleted, so what is bound to it stays valid from one session to the next; the
    // observers are asked for at each call.
    static auto* decouple = new Decouple;
    observe(decouple, "event_toast_time_out", &Decouple::respNetOutTime);
    observe(decouple, "event_toast_conn_broken", &Decouple::respNetBrokenReLogin);
    observe(decouple, "event_netbroken_relogin", &Decouple::respNetBrokenReLogin);
    return *decouple;
}

void Decouple::respNetBrokenReLogin() {
    LOG_DEBUG("respNetBrokenReLogin------");
    tellIn(kDelay);
}

void Decouple::tellIn(float seconds) {
    timers().schedule({this, &Decouple::respNetOutTime}, {.repeats = 0, .delay = seconds});
    // Otherwise a dialog still due could open after the session has ended.
    atSessionEnd([this] { timers().unscheduleAll(this); });
}

void Decouple::respNetOutTime() {
    LOG_DEBUG("Responser::respNetOutTime");
    BMNetMgr::sharedInstance().closeConn();
    Scene* scene = stage().getScene();
    // Without a scene no dialog comes and no new attempt is set, but the connection is closed by
    // then.
    if (scene == nullptr) return;
    // The box would go with the scene.
    if (stage().isReplacing()) return tellIn(0);
    const auto box = BMMessageBox::create({.hasPlainTitle = true,
                                           .text = TranslateUI(Text::ConnectionLostLogIn),
                                           .color = kOnBoard.bad,
                                           .button = TranslateUI(Text::LogInAgain),
                                           .ok = {this, &Decouple::callReloading},
                                           .mustAnswer = true});
    // Nobody waits any longer, and there is one such box at most.
    scene->removeByTag(BMModalLayer::kTag);
    // Has to come before the add: the new box bears the same tag and would be taken away itself.
    scene->removeByTag(kTag);
    scene->add(box, {.z = iZ_CONNECTION_LOST, .tag = kTag});
}

void Decouple::callReloading() {
    BMNetMgr::sharedInstance().closeConn();
    BMNotiQue::sharedInstance().removeAllNotifications();
    change();
}
