/*
 * Writes what it is told about the player, payments and changes between background and foreground
 * to the log, and keeps nothing of it.
 */
#include "base/Analytics.h"

#include "base/BMLog.h"

Analytics& Analytics::sharedInstance() {
    static auto* analytics = new Analytics;
    return *analytics;
}

void Analytics::start(const std::string& appKey, const std::string& channel) {
    // The key itself stays out of the log, which only notes when it is empty.
    LOG_HISTORY("started for %s%s", channel, appKey.empty() ? ", without a key" : "");
}

void Analytics::setPlayer(const Player& player) {
    LOG_HISTORY("role %lld, level %d, sex %d, from %s", player.roleId, player.level, player.sex, player.platform);
}

void Analytics::pay(const Payment& payment) {
    LOG_HISTORY("recharge: %.2f in %s for %d diamonds", payment.price, payment.channel, payment.diamonds);
}

void Analytics::enterBackground() {
    LOG_HISTORY("");
}

void Analytics::enterForeground() {
    LOG_HISTORY("");
}
