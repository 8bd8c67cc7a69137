/*
 * Keeps the lords and alliances in memory as protobuf envelopes, turns a lord's request into a
 * reply, and reads and writes one text file for each of them. The constructor first lets the
 * subjects register their answers and timed works, then loads the kept files, then those of the
 * beginning, so that what was kept wins. A request goes through answer(), which calls the
 * registered function or falls back to the message stored in the lord's state. News for the played
 * lord gathers in m_vecPushes until pass() hands it out; news for the others waits in their missed
 * list, which is saved with them.
 */
#include "sandbox/world/World.h"

#include <google/protobuf/reflection.h>

#include <algorithm>
#include <filesystem>
#include <iostream>

#include "engine/io/Files.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseTechAlliance.h"
#include "net/Request.h"
#include "sandbox/envelopes/EnvelopeFile.h"
#include "sandbox/envelopes/Loopback.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/subjects.h"

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

// The constructor calls these in this order. Works registered with often() therefore run in this
// order too, and a later on() for the same message replaces an earlier one.
constexpr auto kSubjects = {
    addLogin,    addCity,       addHall,     addTraining,   addTroops,    addOrders,        addTavern,
    addHeroes,   addEquipment,  addTrials,   addRankings,   addMarches,   addWild,          addMap,
    addAlliance, addHelp,       addSocial,   addWars,       addFires,     addBoss,          addProps,
    addShop,     addMarket,     addMissions, addNeighbours, addOffices,   addTreasury,      addBoard,
    addAllies,   addStars,      addForge,    addWonders,    addGarrisons, addBattlegrounds, addHoldings,
    addLessons,  addCopies,     addGifts,    addDraws,      addWishes,    addAchievements,  addChores,
    addTargets,  addActivities, addContests, addTalk,       addLetters,   addGrudges,       addVarn};
/// Below the folder of a world.
constexpr const char* kLeagues = "/alliances";
/// How many a beginner's city needs.
constexpr size_t kNewIds = 20;

// Null when the message type has no such field. Callers here pass the result straight to
// reflection, so they need a message that has it.
const FieldDescriptor* findField(const Message& message, const char* name) {
    return message.GetDescriptor()->FindFieldByName(name);
}

/// The highest id in a message and its parts.
int64_t findLastId(const Message& message) {
    // ListFields yields only fields that are set, so an empty message gives 0. An id of 7 beside a
    // nested roleId of 12 gives 12. Repeated numbers and nodeId don't count. makeId() goes on from
    // the highest result, which keeps new ids apart from loaded ones.
    int64_t last = 0;
    const auto* reflection = message.GetReflection();
    std::vector<const FieldDescriptor*> fields;
    reflection->ListFields(message, &fields);
    for (const FieldDescriptor* field : fields) {
        if (field->cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE) {
            const int size = field->is_repeated() ? reflection->FieldSize(message, field) : 1;
            for (int i = 0; i < size; ++i) {
                last =
                    std::max(last, findLastId(field->is_repeated() ? reflection->GetRepeatedMessage(message, field, i)
                                                                   : reflection->GetMessage(message, field)));
            }
        } else if (field->cpp_type() == FieldDescriptor::CPPTYPE_INT64 && !field->is_repeated() &&
                   (field->name() == "id" || (field->name().ends_with("Id") && field->name() != "nodeId"))) {
            last = std::max(last, reflection->GetInt64(message, field));
        }
    }
    return last;
}

/// Adds the messages that a state lacks.
void addMissing(const args& from, args& state) {
    // Works on whole messages at the top level: one that the state has stays as it is, even if
    // parts within it are missing. A field that the state lacks must be a single message, since
    // GetMessage and MutableMessage take nothing else.
    const auto* reflection = from.GetReflection();
    std::vector<const FieldDescriptor*> fields;
    reflection->ListFields(from, &fields);
    for (const FieldDescriptor* field : fields) {
        if (reflection->HasField(state, field)) continue;
        reflection->MutableMessage(&state, field)->CopyFrom(reflection->GetMessage(from, field));
    }
}

// A folder that doesn't exist gives an empty list. Subfolders aren't entered, so the alliances
// below the home folder aren't taken for lords.
std::vector<std::string> listFiles(const std::string& folder) {
    std::vector<std::string> paths;
    if (!std::filesystem::is_directory(folder)) return paths;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (entry.path().extension() == ".txt") paths.push_back(entry.path());
    }
    // The directory iterator promises no order. Sorting makes the lords load in the same order
    // each time, and the first file that tells of a lord is the one that counts.
    std::sort(paths.begin(), paths.end());
    return paths;
}

}  // namespace

World::World(Options options) : m_oOptions(std::move(options)), m_oRandom(m_oOptions.seed) {
    for (const auto add : kSubjects) add(*this);
    for (const std::string& path : listFiles(m_oOptions.home)) add(readEnvelopes(path));
    // Runs before the beginning is read, so it doesn't see what those files add.
    reviseTechs(*this);
    // What the beginning has learnt since, a kept world learns as well.
    for (const std::string& path : listFiles(m_oOptions.beginning + "/lords")) add(fillEnvelopes(path, now()));
    // Made after the lords are loaded, so that its ids lie above theirs. This newcomer doesn't
    // join the world: he only lends his messages to lords who lack them.
    const args newcomer = makeNewcomer();
    for (const auto& lord : m_vecLords) addMissing(newcomer, lord->state);
    // Without this check an empty home would turn the path into "/alliances" at the root of the
    // file system.
    if (!m_oOptions.home.empty()) {
        for (const std::string& path : listFiles(m_oOptions.home + kLeagues)) addLeague(readEnvelopes(path));
    }
    // An alliance that was kept is known by now, and addLeague skips it here.
    for (const std::string& path : listFiles(m_oOptions.beginning + kLeagues)) addLeague(fillEnvelopes(path, now()));
    reconcile(*this);
    armSettlers(*this);
    openBuildings(*this, newcomer.logintocp());
}

void World::add(std::vector<args> envelopes) {
    // What can't be read was named on the console.
    if (envelopes.empty() || envelopes[0].logintocp().roleinfo().empty()) return;
    // A known lord is only completed: his own messages stay, and the further envelopes of the
    // second file are not taken.
    if (Lord* known = findLord(envelopes[0].logintocp().roleinfo(0).id())) {
        // In older worlds the neighbours have no heroes.
        if (known->state.getheroesinfo().heroinfo().empty()) known->state.clear_getheroesinfo();
        return addMissing(envelopes[0], known->state);
    }
    auto lord = std::make_unique<Lord>();
    // The first envelope is the lord's state, and the rest are the messages he missed. save()
    // writes them in the same order.
    lord->state = std::move(envelopes[0]);
    lord->missed.assign(std::make_move_iterator(envelopes.begin() + 1), std::make_move_iterator(envelopes.end()));
    m_lLastId = std::max(m_lLastId, findLastId(lord->state));
    m_vecLords.push_back(std::move(lord));
}

// The id makes the file name, so each save replaces the file of the one before. A world without a
// home writes nothing.
void World::save() const {
    if (m_oOptions.home.empty()) return;
    for (const auto& lord : m_vecLords) {
        std::vector<args> envelopes = {lord->state};
        envelopes.insert(envelopes.end(), lord->missed.begin(), lord->missed.end());
        const std::string path = m_oOptions.home + "/" + std::to_string(lord->getId()) + ".txt";
        files().write(path, toText(envelopes));
    }
    for (const auto& league : m_vecLeagues) {
        files().write(m_oOptions.home + kLeagues + "/" + std::to_string(league->getId()) + ".txt",
                      toText({league->state}));
    }
}

std::vector<args> World::answer(const args& request, Lord* visitor) {
    // The reply carries the same payload field as the request, with the same service and event
    // keys. A request without a payload gets no reply at all.
    const FieldDescriptor* field = findPayload(request);
    if (field == nullptr) return {};
    const auto found = m_mapAnswers.find(field->name());
    // Null when no subject answers this message. The lord's stored state may still do so below.
    const Answer* answer = found != m_mapAnswers.end() ? &found->second : nullptr;
    // Strangers are let in, and told nothing else.
    if (visitor == nullptr && (answer == nullptr || answer->who != Who::Anyone)) return {};

    const auto* reflection = request.GetReflection();
    const Message& asked = reflection->GetMessage(request, field);
    const auto texts = asked.GetReflection()->GetRepeatedFieldRef<std::string>(asked, findField(asked, "inputMeta"));

    args reply;
    reply.set_servicekey(request.servicekey());
    reply.set_eventkey(request.eventkey());
    Message& payload = *reflection->MutableMessage(&reply, field);
    // Comes before the answer is made, so that the function, or the copy from the state, sees the
    // lord as grow() leaves him.
    if (visitor != nullptr) grow(*visitor, now());
    // Stays refused when neither a function nor the stored state has an answer.
    int status = kRefused;
    if (answer != nullptr) {
        const Ask ask{*this, visitor, {texts.begin(), texts.end()}};
        status = answer->fill(ask, payload);
        if (visitor != nullptr && status == kDone) noteRequest(ask, field->name());
    } else if (reflection->HasField(visitor->state, field)) {
        payload.CopyFrom(reflection->GetMessage(visitor->state, field));
        status = kDone;
    } else {
        std::cerr << "The world has no answer to " << field->name() << "\n";
    }
    // Set last, since the function or CopyFrom may have overwritten the whole payload, its status
    // included.
    payload.GetReflection()->SetInt32(&payload, findField(payload, "operateStatus"), status);
    if (visitor != nullptr && status == kDone) noteActivity(*this, *visitor, field->name());
    return {std::move(reply)};
}

// Builds the request that a client would send, with the operands as inputMeta, and takes it
// through answer(). The keys stay unset, as answer() finds the payload without them being filled
// in here. An empty envelope comes back when there is no answer.
args World::ask(Lord& lord, MessageName message, const Operands& operands) {
    args asked;
    Message* payload = asked.GetReflection()->MutableMessage(&asked, message.getRoute()->getField());
    for (const std::string& text : operands.getTexts()) {
        payload->GetReflection()->AddString(payload, findField(*payload, "inputMeta"), text);
    }
    const std::vector<args> answers = answer(asked, &lord);
    return answers.empty() ? args() : answers[0];
}

void World::every(int64_t millis, const Work& work, First first) {
    // The time of the next run lives in the stored function itself. It is one for the whole world,
    // so a change of player doesn't start it anew.
    often([=, next = int64_t{0}](World& world, Lord& player) mutable {
        if (world.now() < next) return;
        // A next of 0 marks the first call. With 1000 millis and a first pass at 5000, next
        // becomes 6000: a pass at 5900 does nothing, and one at 6300 works and sets 7300, not
        // 7000. With AfterThem the call at 5000 only starts the wait.
        const bool isFirst = std::exchange(next, world.now() + millis) == 0;
        if (!isFirst || first == First::AtOnce) work(world, player);
    });
}

std::vector<args> World::pass() {
    // Marches are settled even while nobody plays; the works need a player.
    settleMarches(*this);
    if (m_pPlayed != nullptr) {
        for (const Work& work : m_vecWorks) work(*this, *m_pPlayed);
    }
    // Taken after the works have run, so their news goes out with this pass. The exchange leaves
    // the queue empty, and nothing is told twice.
    return std::exchange(m_vecPushes, {});
}

Lord* World::findLord(int64_t roleId) {
    return findLord([roleId](const Lord& lord) { return lord.getId() == roleId; });
}

void World::addLeague(const std::vector<args>& envelopes) {
    // The id is read from createalliance, but an envelope without allianceinfo is not accepted
    // either.
    if (envelopes.empty() || envelopes[0].getallianceinfo().allianceinfo().empty()) return;
    if (findLeague(envelopes[0].createalliance().allianceid()) != nullptr) return;
    m_vecLeagues.push_back(std::make_unique<League>());
    m_vecLeagues.back()->state = envelopes[0];
    m_lLastId = std::max(m_lLastId, findLastId(envelopes[0]));
}

// The id must be new. For a known one the overload below adds nothing, and the last alliance in
// the list would be a different one.
League& World::addLeague(const std::string& name, int64_t id) {
    args state;
    state.mutable_createalliance()->set_allianceid(id);
    auto& info = *state.mutable_getallianceinfo()->add_allianceinfo();
    info.set_alliancename(name);
    info.set_alliancelevel(1);
    info.set_alliancecoin(0);
    info.set_alliancemoney(0);
    info.set_alliancestatus(0);
    info.set_autoapplystatus(0);
    // The alliance gets an entry for each tech of the table, at level 0, so later code finds a row
    // to raise.
    for (const Ref<BaseTechAlliance>& row : rowsOf<BaseTechAlliance>().getRows()) {
        auto& tech = *state.mutable_getalliancetechinfo()->add_alliancetechinfo();
        tech.set_techid(row->getId());
        tech.set_techlevel(0);
        tech.set_techstatus(1);
    }
    addLeague(std::vector{state});
    return *m_vecLeagues.back();
}

League* World::findLeague(int64_t id) const {
    const auto found = std::ranges::find_if(m_vecLeagues, [id](const auto& league) { return league->getId() == id; });
    return found != m_vecLeagues.end() ? found->get() : nullptr;
}

args World::makeNewcomer() {
    // Each call uses up 20 ids, whether or not the file needs them all. They are passed as texts
    // for fillEnvelopes to put in.
    std::vector<std::string> ids(kNewIds);
    for (std::string& id : ids) id = std::to_string(makeId());
    // Throws when the file yields no envelope, because at() checks the range.
    return fillEnvelopes(m_oOptions.beginning + "/newcomer.txt", now(), ids).at(0);
}

Lord& World::addLord() {
    // The newcomer's role id must be one that no lord has; otherwise add() would only complete
    // that lord, and the last one in the list would be somebody else.
    add({makeNewcomer()});
    return *m_vecLords.back();
}

args World::wrap(const Message& message) {
    const std::string& name = message.GetDescriptor()->name();
    // The route is found by the name of the message's type, so only messages that have a route can
    // be wrapped.
    const Route& route = *MessageName(name).getRoute();
    args envelope;
    envelope.set_servicekey(route.service);
    envelope.set_eventkey(route.event);
    Message& payload = *envelope.GetReflection()->MutableMessage(&envelope, route.getField());
    payload.CopyFrom(message);
    const FieldDescriptor* status = findField(payload, "operateStatus");
    // A status that the caller has set stays; only a missing one becomes kDone.
    if (!payload.GetReflection()->HasField(payload, status)) payload.GetReflection()->SetInt32(&payload, status, kDone);
    return envelope;
}

void World::tell(Lord& lord, args message) {
    // The played lord's news waits for the next pass(). Only what is stored for later is marked as
    // offline.
    if (&lord == m_pPlayed) return m_vecPushes.push_back(std::move(message));
    message.set_isoffline(true);
    lord.missed.push_back(std::move(message));
}

void World::tellMissed(Lord& lord) {
    // The list is emptied before the loop, so a battle that is skipped here is gone for good. The
    // rest joins the queue of the played lord, so enter() has to come first.
    for (args& message : std::exchange(lord.missed, {})) {
        // Of some battles a kept world tells only who fought them.
        if (message.battleend().inputmeta().empty()) m_vecPushes.push_back(std::move(message));
    }
}
