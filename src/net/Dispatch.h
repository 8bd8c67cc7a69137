#pragma once

#include <functional>
#include <memory>

class args;

/// Live messages came from the network now; replayed ones were parked, and whoever waited for them waits no more.
enum class Delivery { Live, Replayed };

/// Brings a message to its observers, under the names that its route gives it. They get it as const args&, to read
/// only; it lives as long as somebody holds it.
void dispatch(std::shared_ptr<const args> message, Delivery delivery);

/// The next login reply is the answer to a first login, not to a repeated one, and goes out under its name.
void expectFirstLogin(bool isExpected);

/// Set by the model: applies the end of an occupation to the player's own city, and tells whether it was that one.
void setOccupationEnd(std::function<bool(int nodeId)> endOccupation);
