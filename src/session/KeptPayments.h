#pragma once

#include <cstdint>
#include <string>
#include <vector>

/// Payments that the platform has reported and the game server has yet to settle. They survive the end of the program
/// and the replacement of the database.
class KeptPayments {
public:
    struct Payment {
        std::string orderId;
        std::string receipt;
        /// Who has paid; 0 when nobody was in the game.
        int64_t roleId = 0;
    };

    /// Who has ordered what the platform takes the money for. It may tell of it much later, when another lord plays.
    static void keepBuyer(const std::string& orderId, int64_t roleId);
    /// 0 when it isn't known.
    static int64_t getBuyer(const std::string& orderId);

    static void keep(const Payment& payment);
    static std::vector<Payment> getAll();
    static bool isKept(const Payment& payment);
    static void settle(const Payment& payment);
};
