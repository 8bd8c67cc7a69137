#pragma once

#include <string>

/// Who gets a mail that the player is about to write: openScreen("EmailSendlayer", Addressee{"Osric"}).
struct Addressee {
    std::string lord;
    /// All members of his alliance, and no single lord.
    bool isAlliance = false;
};
