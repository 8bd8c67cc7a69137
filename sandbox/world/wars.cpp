#include "sandbox/world/Neighbours.h"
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

/// A lord who is played hears who is at war with him.
void bringWar(World& world, Lord& player, const Lord& enemy) {
    beginWar(world, player, enemy);
    declareWar news;
    news.set_roleid(enemy.getId());
    news.set_rolename(enemy.getRole().name());
    world.tell(player, news);
}

// Who would like a truce with a lord is kept until he answers: a lost connection loses no offer.

auto* getOffers(Lord& lord) {
    return lord.state.mutable_trucerequest()->mutable_inputmeta();
}

void tellOffer(World& world, Lord& player, const loginToCp::HostilityInfo& war) {
    truceRequest offer;
    offer.set_roleid(war.roleid());
    offer.set_rolename(war.rolename());
    world.tell(player, offer);
}

void offerTruce(World& world, Lord& player, const loginToCp::HostilityInfo& war) {
    const std::string id = std::to_string(war.roleid());
    auto* offers = getOffers(player);
    if (std::ranges::find(*offers, id) == offers->end()) *offers->Add() = id;
    // Whoever is away hears of it when he comes.
    if (world.isPlayed(player)) tellOffer(world, player, war);
}

/// Whoever has asked for a truce hears what became of it.
void answerTruce(World& world, Lord& lord, const Lord& enemy, bool agrees) {
    if (agrees) {
        makePeace(lord, enemy.getId());
    } else if (auto* war = findWar(lord, enemy.getId())) {
        war->set_isrequested(false);
    }
    conformTruceReponse answer;
    answer.set_reponsername(enemy.getRole().name());
    answer.set_requesttype(agrees);
    world.tell(lord, answer);
}

/// The operands of all three begin with the lord and the other one.
int declare(const Ask& ask, declareWar&) {
    Lord* other = ask.world.findLord(ask.number(1));
    if (other == nullptr || other == &ask.lord() || findWar(ask.lord(), other->getId()) != nullptr) return kRefused;
    beginWar(ask.world, ask.lord(), *other);
    for (const auto& lord : ask.world.getLords()) {
        if (!lord->getAccount().empty())
            say(ask.world, *lord, *other, kRealmChannel, ask.lord().getRole().name() + " has declared war on me!");
    }
    const bool isNews = !other->getAccount().empty() && findWar(*other, ask.lord().getId()) == nullptr;
    if (isNews) bringWar(ask.world, *other, ask.lord());
    if (other->getAccount().empty())
        speakAsAlly(ask.world, ask.lord(), "War with " + other->getRole().name() + "? I'll sharpen my spoon.");
    return kDone;
}

/// Of those whom nobody plays every second one agrees.
int askForTruce(const Ask& ask, truceRequest&) {
    auto* war = findWar(ask.lord(), ask.number(1));
    Lord* enemy = ask.world.findLord(ask.number(1));
    if (war == nullptr || enemy == nullptr) return kRefused;
    const auto* theirs = findWar(*enemy, ask.lord().getId());
    if (enemy->getAccount().empty() || theirs == nullptr) {
        answerTruce(ask.world, ask.lord(), *enemy, ask.world.random(2) == 0);
        return kDone;
    }
    war->set_isrequested(true);
    offerTruce(ask.world, *enemy, *theirs);
    return kDone;
}

/// The last operand tells whether he agrees.
int answerOffer(const Ask& ask, conformTruceReponse&) {
    if (findWar(ask.lord(), ask.number(1)) == nullptr) return kRefused;
    eraseFrom(getOffers(ask.lord()), [&ask](const std::string& id) { return id == ask.text(1); });
    if (ask.flag(2)) makePeace(ask.lord(), ask.number(1));
    Lord* enemy = ask.world.findLord(ask.number(1));
    if (enemy != nullptr && !enemy->getAccount().empty()) answerTruce(ask.world, *enemy, ask.lord(), ask.flag(2));
    return kDone;
}

}  // namespace

void quarrel(World& world, Lord& player) {
    const auto& wars = player.getLogin().hostilityinfo();
    if (!wars.empty()) return offerTruce(world, player, wars[0]);
    const Lord* stranger = findStranger(world, player);
    if (stranger != nullptr) bringWar(world, player, *stranger);
}

void tellOfTruces(World& world, Lord& player) {
    for (const std::string& id : *getOffers(player)) {
        if (const auto* war = findWar(player, std::stoll(id))) tellOffer(world, player, *war);
    }
}

void addWars(World& world) {
    world.on(declare);
    world.on(askForTruce);
    world.on(answerOffer);
}
