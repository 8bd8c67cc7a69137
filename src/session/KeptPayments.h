#pragma once

#include <string>
#include <vector>

/// Payments that the platform reported while nobody could tell the game server. They survive the end of the program and
/// the replacement of the database, until the server has settled them.
class KeptPayments {
public:
    struct Payment {
        std::string orderId;
        std::string receipt;
    };

    static void keep(const Payment& payment);
    static std::vector<Payment> getAll();
    static void settle(const std::string& orderId);
};
