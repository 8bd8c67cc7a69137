#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/Callback.h"

/// Named notifications with an optional object, delivered at once in the order of registration.
class Notifications {
public:
    using Handler = Callback<Object*>;

    /// The same owner and name again is the same observer, with the later handler in the first one's place.
    void observe(std::string_view name, Handler handler);
    void unobserve(const Object* owner, std::string_view name);
    void unobserveAll(const Object* owner);
    /// Removes every observer there is. The engine keeps none of its own here.
    void removeAllObserverBM();
    /// Hears whose observers all go, null for everybody's: who keeps other things for their owners lets go of them,
    /// too.
    void setFarewell(std::function<void(const Object* owner)> farewell) { m_oFarewell = std::move(farewell); }

    /// Calls the observers that stand now, without those removed meanwhile.
    void post(std::string_view name, Object* object = nullptr);
    /// The name of the post that is running; empty when there is none.
    std::string_view getPosted() const { return m_oPosted; }
    bool isObservedBy(const Object* owner, std::string_view name) const;

private:
    struct Observer {
        Handler handler;
        // Only to count by; it may be gone.
        const Object* counted = nullptr;
        bool isRemoved = false;

        bool isOver() const { return isRemoved || handler.owner() == nullptr; }
        bool isFor(const Object* owner) const { return !isOver() && handler.owner() == owner; }
    };
    using Observers = std::vector<Observer>;
    struct Name {
        Observers observers;
        int posting = 0;
        bool hasRemoved = false;
        // Observers that went without a word are looked for when the list has doubled.
        size_t tidyAt = 16;
    };
    struct Hash {
        using is_transparent = void;
        size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };

    struct Recent {
        std::string_view name;
        Name* entry = nullptr;
    };

    /// Null when nobody ever observed the name.
    Name* find(std::string_view name);
    Recent& recentAt(std::string_view name);
    template <class Condition>
    static void removeWhere(Name& entry, const Condition& condition);
    /// Takes out what is over, unless a post is running. The caller destroys it when the lists are in order.
    [[nodiscard]] Observers tidy(Name& entry);

    // Entries stay for good: a post in progress may hold on to one.
    std::unordered_map<std::string, Name, Hash, std::equal_to<>> m_mapNames;
    std::string_view m_oPosted;
    // Most names are literals: where the text lies tells the entry without hashing it.
    std::array<Recent, 64> m_arrRecent{};
    // How many observers an owner has: most nodes that leave the stage have none.
    std::unordered_map<const Object*, int> m_mapCounts;
    std::function<void(const Object* owner)> m_oFarewell = [](const Object*) {};
};

/// The program's notifications.
Notifications& notifications();
