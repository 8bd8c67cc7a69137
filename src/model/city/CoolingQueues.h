#pragma once

#include <array>

#include "model/Field.h"
#include "model/city/DailyCount.h"

enum class QueueKind { Build = 0, Tech = 1 };

/// The three queues of one kind of work. Work is done at once; its time then cools down on a queue, and a queue takes
/// more work as long as it ends before the limit. Queues are numbered from 1.
class CoolingQueues {
public:
    static constexpr int kCount = 3;
    static bool exists(int queue) { return queue >= 1 && queue <= kCount; }

    /// What the log calls a full queue and one that doesn't exist.
    struct Names {
        const char* full;
        const char* missing;
    };
    explicit CoolingQueues(const Names& names) : m_oNames(names) {}

    /// The first queue is always open, others by what the VIP level grants.
    void open(int additional) { m_iOpen = std::max(m_iOpen, 1 + std::min(additional, kCount - 1)); }
    void closeAdditional() { m_iOpen = 1; }
    /// The most milliseconds of work that a queue takes on.
    void setLimit(int64_t millis) { m_lLimit = millis; }
    int64_t getLimit() const { return m_lLimit; }

    /// 0 for an idle queue.
    int64_t getEnd(int queue) const { return exists(queue) ? m_arrEnds[index(queue)] : 0; }
    void setEnd(int queue, int64_t end);
    /// Whether an open queue has work.
    bool isBusy(int queue) const;
    /// Whether the queue, open or not, ends before the limit.
    bool takesWork(int queue, int64_t now) const;
    bool isAnyFree(int64_t now) const;
    /// False when the queue is closed or full.
    bool insert(int queue, int seconds, int64_t now);
    void finishPassed(int64_t now);

    /// The queue that a screen shows: the first open one that takes work, else the one that ends first.
    int choose(int64_t now) const;

    struct Rest {
        /// The queue that does the next work.
        int next = 1;
        /// Milliseconds until one can begin, now and after this work; 0 for at once.
        int64_t now = 0;
        int64_t then = 0;
    };
    /// When the open queues take work, now and once they have done this.
    Rest foresee(int64_t work, int64_t now) const;

    /// What clearing a queue costs in diamonds, without the rise that each clearing of a day brings.
    int getBaseCost(int queue, int64_t now) const;
    int getClearCost(int queue, int64_t now) const;
    /// The clearings of the day.
    DailyCount& getClears() { return m_oClears; }

private:
    static size_t index(int queue) { return static_cast<size_t>(queue - 1); }
    bool isOpen(int queue) const { return queue <= m_iOpen; }
    bool check(int queue) const;

    Names m_oNames;
    std::array<int64_t, kCount> m_arrEnds{};
    int64_t m_lLimit = 0;
    int m_iOpen = 1;
    DailyCount m_oClears;
};
