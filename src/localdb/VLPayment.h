#pragma once

#include <string>

/// An order that was paid for and that the game server has yet to confirm.
class VLPayment {
public:
    explicit VLPayment(std::string paymentId) : m_oStrPaymentId(std::move(paymentId)) {}

    /// Forgets the order. One that isn't there counts as forgotten.
    void erase() const;

private:
    std::string m_oStrPaymentId;
};
