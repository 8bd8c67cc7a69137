/*
 * Keeps the player's list of enemies in step with wars and truces. A declaration adds an enemy, a
 * request for a truce waits in the MessageCentre, and the answer to the player's own offer either
 * leaves the enemy in the list or takes him out. The three handlers don't ask whether the push is
 * older than the login.
 */
#include "base/Format.h"
#include "base/Search.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/social/Email.h"
#include "model/social/MessageCentre.h"
#include "model/world/Enemy.h"
#include "model/world/Neighbours.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "uikit/moments/News.h"

namespace {

void respDeclareWar(const declareWar& push) {
    addEnemy(push.roleid(), push.rolename());
    Email::storeNotice(TranslateUI(Text::War), formatStr(TranslateUI(Text::HasDeclaredWarOnYou), push.rolename()));
}

void respTruceRequest(const truceRequest& push) {
    // The message carries the id and name of the lord who asks, and the war goes on meanwhile.
    const auto message = MessagePush::create();
    message->setId(push.roleid());
    message->setName(push.rolename());
    MessageCentre::sharedInstance().insertPushArray(message);
}

void respConfirmTruceResponse(const conformTruceReponse& push) {
    DataModel& model = *DataModel::sharedInstance();
    // The answer brings no id, so the enemy is found by his name.
    const auto isHim = [&push](const Enemy& enemy) { return enemy.getRoleName() == push.reponsername(); };
    // Held by a Ref, because he is still asked for his id after the model has let go of him.
    const Ref<Enemy> enemy(findFirst(model.getEnemyArray(), isHim));
    if (enemy == nullptr) return LOG_WARN("There is no war with %s", push.reponsername());
    if (!push.requesttype()) {
        // The war goes on, but the offer no longer counts as pending.
        enemy->setIsRequested(false);
        return showNews({TranslateUI(Text::TruceOfferRefused), "emblem/swords.png"});
    }
    // Removed before the event, so whoever picks the colour of the name anew finds him gone from
    // the list.
    model.remove(enemy.get());
    post("event_change_name_color", enemy->getRoleId());
    showNews({TranslateUI(Text::TruceOfferAccepted), "emblem/handshake.png"});
}

}  // namespace

void observeDiplomacy(Responser* session) {
    observe(session, "event_declare_war_x", onSuccess(&respDeclareWar, {"roleId", "roleName"}));
    observe(session, "event_truece_request_x", onSuccess(&respTruceRequest, {"roleId", "roleName"}));
    observe(session, "event_confirm_truce_x", onSuccess(&respConfirmTruceResponse, {"requestType", "reponserName"}));
}
