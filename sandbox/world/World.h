#pragma once

#include <algorithm>
#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <random>
#include <string>
#include <vector>

#include "sandbox/world/Ask.h"
#include "sandbox/world/League.h"
#include "sandbox/world/Lord.h"

/// A small game server for one machine: its lords, their cities, and what they do to one another. It runs on the thread
/// that calls it, and knows neither clock nor chance of its own. One lord at a time is played; the others live there.
class World {
public:
    struct Options {
        /// The folder that tells how the world begins.
        std::string beginning;
        /// The folder that keeps it. Without one it is forgotten.
        std::string home;
        /// Milliseconds since 1970-01-01 UTC.
        std::function<int64_t()> clock;
        unsigned seed = 1;
        /// Off: players create their lords themselves.
        bool givesLords = true;
    };
    explicit World(Options options);
    bool givesLords() const { return m_oOptions.givesLords; }
    void letPlayersCreateLords() { m_oOptions.givesLords = false; }

    /// What the player hears in return.
    std::vector<args> answer(const args& request) { return answer(request, m_pPlayed); }
    /// The same for any lord; null for strangers.
    std::vector<args> answer(const args& request, Lord* visitor);
    /// What a lord hears who asks for something. The player hears what concerns him.
    args ask(Lord& lord, MessageName message, const Operands& operands);
    /// Whatever else he must be told by now.
    std::vector<args> pass();
    /// The player's connection is gone.
    void leave() { m_pPlayed = nullptr; }
    void save() const;

    // For the subjects.

    enum class Who : uint8_t { Lords, Anyone };
    /// Answers the message that the function fills. What it returns becomes the answer's status.
    template <class Reply>
    void on(int (*answer)(const Ask&, Reply&), Who who = Who::Lords) {
        const auto fill = [answer](const Ask& ask, google::protobuf::Message& reply) {
            return answer(ask, static_cast<Reply&>(reply));
        };
        m_mapAnswers[Reply::descriptor()->name()] = {fill, who};
    }
    /// Runs whenever time passes, for the lord who is played.
    using Work = std::function<void(World& world, Lord& player)>;
    void often(Work work) { m_vecWorks.push_back(std::move(work)); }
    /// The same with so many milliseconds between two times.
    enum class First : uint8_t { AtOnce, AfterThem };
    void every(int64_t millis, const Work& work, First first = First::AtOnce);
    bool answers(const std::string& message) const { return m_mapAnswers.contains(message); }
    int64_t now() const { return m_oOptions.clock(); }
    /// 0 up to the number before the end.
    int random(int end) { return static_cast<int>(m_oRandom() % static_cast<unsigned>(end)); }
    int64_t makeId() { return ++m_lLastId; }

    const std::vector<std::unique_ptr<Lord>>& getLords() const { return m_vecLords; }
    bool isPlayed(const Lord& lord) const { return &lord == m_pPlayed; }
    /// Null when there is none.
    Lord* findLord(int64_t roleId);
    template <std::predicate<const Lord&> Test>
    Lord* findLord(const Test& isHim) {
        const auto found = std::ranges::find_if(m_vecLords, [&isHim](const auto& lord) { return isHim(*lord); });
        return found != m_vecLords.end() ? found->get() : nullptr;
    }
    /// A new lord with the city of a beginner.
    Lord& addLord();
    /// Those that were dissolved are among them.
    const std::vector<std::unique_ptr<League>>& getLeagues() const { return m_vecLeagues; }
    /// Null when there never was one.
    League* findLeague(int64_t id) const;
    /// A new one without members.
    League& addLeague(const std::string& name, int64_t id);
    /// From now on he is the one who is played.
    void enter(Lord& lord) { m_pPlayed = &lord; }
    /// He hears it now, or when he comes back.
    void tell(Lord& lord, args message);
    template <class Message>
    void tell(Lord& lord, const Message& message) {
        tell(lord, wrap(message));
    }
    /// He hears what he missed.
    void tellMissed(Lord& lord);

    /// The message in its envelope, and its status where it has none yet.
    static args wrap(const google::protobuf::Message& message);

private:
    struct Answer {
        std::function<int(const Ask&, google::protobuf::Message&)> fill;
        Who who;
    };

    /// A lord as his file tells of him; what it tells of one who is known already only completes him.
    void add(std::vector<args> envelopes);
    /// An alliance as its file tells of it, unless it is known already.
    void addLeague(const std::vector<args>& envelopes);
    args makeNewcomer();

    Options m_oOptions;
    std::mt19937 m_oRandom;
    int64_t m_lLastId = 0;
    std::map<std::string, Answer> m_mapAnswers;
    std::vector<Work> m_vecWorks;
    std::vector<std::unique_ptr<Lord>> m_vecLords;
    std::vector<std::unique_ptr<League>> m_vecLeagues;
    Lord* m_pPlayed = nullptr;
    std::vector<args> m_vecPushes;
};
