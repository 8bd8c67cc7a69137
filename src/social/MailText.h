#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "model/shop/Reward.h"

class Email;

// What a mail says. The server's own letters are made of names and numbers with colons between them.

std::string getMailTitle(const Email& mail);
std::string getMailText(const Email& mail);
/// What came with it into the player's bag.
Rewards readGifts(const Email& mail);

/// A letter that asks for troops, with a place to look at.
struct CallToArms {
    int64_t nodeId;
    /// Who calls.
    std::string lord;
    /// The place, and the sentence around it.
    std::string before;
    std::string place;
    std::string behind;
    /// What to do about it.
    std::string request;
};
/// Nothing for other mails.
std::optional<CallToArms> getCallToArms(const Email& mail);
