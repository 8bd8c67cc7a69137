#pragma once

#include <string>
#include <vector>

class args;

/// Reads the answers to a request from the file named like its message: envelopes in protobuf's text form, with "---"
/// between them. In it "@now" is the time in milliseconds, "@now+3600000" an hour later, and "@0" the first operand of
/// the request. Service and event are those of the request where the file doesn't name them.
std::vector<args> readReplies(const std::string& folder, const std::string& message, const args& request);
