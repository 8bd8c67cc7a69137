#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <stop_token>
#include <string>
#include <string_view>

/// What goes over HTTP, as the thread sees it that waits for it.
struct Transfer {
    std::string address;
    /// What is posted; without it the address is read.
    std::optional<std::string> body;
    float connectSeconds = 10;
    /// 0: as long as bytes keep coming.
    float totalSeconds = 0;
};

/// Takes the bytes as they arrive, with the size of the whole, 0 while it isn't known. False ends the transfer.
using TransferSink = std::function<bool(std::string_view bytes, int64_t total)>;

/// Carries out a transfer on the thread that calls, until it is done or told to stop. Gives the reason when it failed,
/// otherwise an empty text.
std::string carryOut(const Transfer& transfer, const TransferSink& sink, const std::stop_token& stop);
