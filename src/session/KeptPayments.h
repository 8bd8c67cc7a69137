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

    static void keep(const Payment& payment);
    static std::vector<Payment> getAll();
    static void settle(const Payment& payment);
};
