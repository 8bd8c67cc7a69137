#include "model/world/Scouted.h"

#include <map>
#include <optional>

#include "base/BMClock.h"
#include "base/Lifetime.h"
#include "model/social/MailStore.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int64_t kFreshMillis = 3'600'000;

/// The newest report of each place, once somebody has asked for it.
std::optional<std::map<int, Ref<Email>>>& reports() {
    static auto& known = ofSession<std::optional<std::map<int, Ref<Email>>>>();
    return known;
}

}  // namespace

Ref<Email> findScoutReport(int nodeId) {
    if (!reports()) {
        reports().emplace();
        for (const Ref<Email>& mail : getBattleEmailArr()) {
            const args& report = mail->getArgs();
            reports()->try_emplace(
                report.has_scoutend() ? report.scoutend().dstnodeid() : report.battleend().dstnodeid(), mail);
        }
    }
    const auto found = reports()->find(nodeId);
    const bool isSeen = found != reports()->end() && found->second->getArgs().has_scoutend() &&
                        found->second->getDate() + kFreshMillis > getMillisServer();
    return isSeen ? found->second : nullptr;
}

void forgetScoutReports() {
    reports().reset();
}
