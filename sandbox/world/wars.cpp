#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

auto* findWar(Lord& lord, int64_t enemyId) {
    return findIn(lord.getLogin().mutable_hostilityinfo(),
                  [enemyId](const auto& war) { return war.roleid() == enemyId; });
}

void beginWar(const World& world, Lord& lord, const Lord& enemy) {
    auto& war = *lord.getLogin().add_hostilityinfo();
    war.set_roleid(enemy.getId());
    war.set_rolename(enemy.getRole().name());
    war.set_millisbegin(world.now());
    // He stays on the list of enemies when there is peace again.
    auto* enemies = lord.state.mutable_declarewar()->mutable_inputmeta();
    const std::string id = std::to_string(enemy.getId());
    if (std::ranges::find(*enemies, id) == enemies->end()) *enemies->Add() = id;
}

void makePeace(Lord& lord, int64_t enemyId) {
    eraseFrom(lord.getLogin().mutable_hostilityinfo(), [enemyId](const auto& war) { return war.roleid() == enemyId; });
}

/// The operands of all three begin with the lord and the other one.
int declare(const Ask& ask, declareWar&) {
    const Lord* other = ask.world.findLord(ask.number(1));
    if (other == nullptr || other == &ask.lord() || findWar(ask.lord(), other->getId()) != nullptr) return kRefused;
    beginWar(ask.world, ask.lord(), *other);
    return kDone;
}

/// Every second enemy agrees.
int askForTruce(const Ask& ask, truceRequest&) {
    const auto* war = findWar(ask.lord(), ask.number(1));
    if (war == nullptr) return kRefused;
    conformTruceReponse answer;
    answer.set_reponsername(war->rolename());
    answer.set_requesttype(ask.world.random(2) == 0);
    if (answer.requesttype()) makePeace(ask.lord(), ask.number(1));
    ask.world.tell(ask.lord(), answer);
    return kDone;
}

/// The last operand tells whether he agrees.
int answerOffer(const Ask& ask, conformTruceReponse&) {
    if (findWar(ask.lord(), ask.number(1)) == nullptr) return kRefused;
    if (ask.flag(2)) makePeace(ask.lord(), ask.number(1));
    return kDone;
}

}  // namespace

void quarrel(World& world, Lord& player) {
    const auto& wars = player.getLogin().hostilityinfo();
    if (!wars.empty()) {
        truceRequest offer;
        offer.set_roleid(wars[0].roleid());
        offer.set_rolename(wars[0].rolename());
        return world.tell(player, offer);
    }
    const Lord* stranger = findStranger(world, player);
    if (stranger == nullptr) return;
    beginWar(world, player, *stranger);
    declareWar news;
    news.set_roleid(stranger->getId());
    news.set_rolename(stranger->getRole().name());
    world.tell(player, news);
}

void addWars(World& world) {
    world.on(declare);
    world.on(askForTruce);
    world.on(answerOffer);
}
