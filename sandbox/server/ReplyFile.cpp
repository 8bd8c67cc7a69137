/*
 * Makes the envelopes that answer a request out of a text template. The request's operands are
 * found by reflection, so no message type has to be named here. Placeholders are filled over the
 * whole text first; only then is it cut at the separators and parsed part by part.
 */
#include "sandbox/server/ReplyFile.h"

#include <google/protobuf/reflection.h>
#include <google/protobuf/text_format.h>

#include <chrono>
#include <fstream>
#include <iostream>
#include <regex>
#include <sstream>

#include "protocol/VLProtocol.pb.h"

namespace {

int64_t now() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

// The message has to name a field of args whose type has a repeated string field "inputMeta".
// Where the request leaves that field unset, there are no operands.
std::vector<std::string> getOperands(const args& request, const std::string& message) {
    const auto* field = args::descriptor()->FindFieldByName(message);
    const auto& payload = request.GetReflection()->GetMessage(request, field);
    const auto* inputMeta = payload.GetDescriptor()->FindFieldByName("inputMeta");
    const auto operands = payload.GetReflection()->GetRepeatedFieldRef<std::string>(payload, inputMeta);
    return {operands.begin(), operands.end()};
}

// With the operands "7" and "x", "@1/@5" becomes "x/": an index beyond the last operand leaves
// nothing behind.
std::string fill(const std::string& text, const std::vector<std::string>& operands) {
    static const std::regex kPlaceholder(R"(@(now([+-]\d+)?|\d+))");
    std::string filled;
    size_t end = 0;
    for (std::sregex_iterator match(text.begin(), text.end(), kPlaceholder), none; match != none; ++match) {
        filled += text.substr(end, static_cast<size_t>(match->position()) - end);
        end = static_cast<size_t>(match->position() + match->length());
        const std::string name = (*match)[1];
        if (name.starts_with("now")) {
            filled += std::to_string(now() + ((*match)[2].matched ? std::stoll((*match)[2]) : 0));
        } else if (const size_t index = std::stoul(name); index < operands.size()) {
            filled += operands[index];
        }
    }
    return filled + text.substr(end);
}

}  // namespace

std::vector<args> readReplies(const std::string& folder, const std::string& message, const args& request) {
    std::vector<args> replies;
    std::ifstream file(folder + "/" + message + ".txt");
    if (!file) return replies;
    std::stringstream content;
    content << file.rdbuf();
    std::istringstream lines(fill(content.str(), getOperands(request, message)));
    std::string text;
    const auto finish = [&] {
        args reply;
        reply.set_servicekey(request.servicekey());
        reply.set_eventkey(request.eventkey());
        google::protobuf::TextFormat::Parser parser;
        // Parsing clears its target first, so it gets a message of its own; merged afterwards,
        // what the file names wins over the request's keys.
        args written;
        if (parser.ParseFromString(text, &written)) {
            reply.MergeFrom(written);
            replies.push_back(std::move(reply));
        } else {
            std::cerr << message << ".txt can't be read\n";
        }
        text.clear();
    };
    for (std::string line; std::getline(lines, line);) {
        if (line == "---") {
            finish();
        } else {
            text += line + "\n";
        }
    }
    // No separator follows the last part; a file that ends in one therefore adds an empty part.
    finish();
    return replies;
}
