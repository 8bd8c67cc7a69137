#pragma once

#include <string>

class args;

/// An envelope as the log shows it: without tokens, passwords, device ids, receipts, gift codes, phone numbers and mail
/// bodies.
std::string toLogText(const args& envelope);
