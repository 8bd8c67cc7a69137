#pragma once

#include <cstdint>
#include <string>
#include <vector>

class args;

/// Envelopes in protobuf's text form, with "---" between them. What can't be read is named on the console.
std::vector<args> readEnvelopes(const std::string& path);
std::string toText(const std::vector<args>& envelopes);

/// The same from files that are written by hand: in them "@now" is the time in milliseconds, "@now+3600000" an hour
/// later, and "@0" the first operand.
std::vector<args> fillEnvelopes(const std::string& path, int64_t now, const std::vector<std::string>& operands = {});
