#pragma once

#include <cstdint>
#include <string>

/// Counts how the game is used. No service stands behind it on a desktop: what it would be told goes to the log.
class Analytics {
public:
    static Analytics& sharedInstance();

    void start(const std::string& appKey, const std::string& channel);
    struct Player {
        int level;
        int64_t roleId;
        /// 1 male, 2 female.
        int sex;
        std::string platform;
    };
    void setPlayer(const Player& player);
    struct Payment {
        float price;
        std::string channel;
        int diamonds;
    };
    void pay(const Payment& payment);
    void enterBackground();
    void enterForeground();
};
