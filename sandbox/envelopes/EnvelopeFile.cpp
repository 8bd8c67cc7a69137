/*
 * Converts between lists of envelopes and protobuf's text form. Reading goes from readFile() to
 * parse(), which cuts the text at the separators; fillEnvelopes() puts fill() in between.
 * Placeholders are thus replaced before protobuf sees the text, and can stand where a bare number
 * is expected.
 */
#include "sandbox/envelopes/EnvelopeFile.h"

#include <google/protobuf/text_format.h>

#include <fstream>
#include <iostream>
#include <regex>
#include <sstream>

#include "protocol/VLProtocol.pb.h"

namespace {

std::string fill(const std::string& text, int64_t now, const std::vector<std::string>& operands) {
    // Group 1 is the name without the @, group 2 the signed offset: "@now-500" gives "now-500" and
    // "-500".
    static const std::regex kPlaceholder(R"(@(now([+-]\d+)?|\d+))");
    std::string filled;
    size_t end = 0;
    for (std::sregex_iterator match(text.begin(), text.end(), kPlaceholder), none; match != none; ++match) {
        filled += text.substr(end, static_cast<size_t>(match->position()) - end);
        end = static_cast<size_t>(match->position() + match->length());
        const std::string name = (*match)[1];
        if (name.starts_with("now")) {
            // With now at 1000, "@now+500" becomes 1500, and a plain "@now" 1000.
            filled += std::to_string(now + ((*match)[2].matched ? std::stoll((*match)[2]) : 0));
        } else if (const size_t index = std::stoul(name); index < operands.size()) {
            // A number beyond the operands leaves nothing in its place: with one operand, "@1"
            // vanishes.
            filled += operands[index];
        }
    }
    return filled + text.substr(end);
}

std::string readFile(const std::string& path) {
    std::ifstream file(path);
    // A file that can't be opened reads as an empty text, without an error here.
    return {std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>()};
}

std::vector<args> parse(const std::string& text, const std::string& path) {
    std::vector<args> envelopes;
    std::istringstream lines(text);
    std::string part;
    const auto finish = [&] {
        args envelope;
        if (google::protobuf::TextFormat::ParseFromString(part, &envelope)) {
            envelopes.push_back(std::move(envelope));
        } else {
            std::cerr << path << " can't be read\n";
        }
        // Emptied after a failure too, so that one bad envelope doesn't spoil the next.
        part.clear();
    };
    for (std::string line; std::getline(lines, line);) {
        // Only a line of exactly these three signs separates; with a space behind them it becomes
        // part of the envelope.
        if (line == "---") {
            finish();
        } else {
            part += line + "\n";
        }
    }
    // The last envelope has no separator after it.
    finish();
    return envelopes;
}

}  // namespace

std::vector<args> readEnvelopes(const std::string& path) {
    return parse(readFile(path), path);
}

std::string toText(const std::vector<args>& envelopes) {
    google::protobuf::TextFormat::Printer printer;
    printer.SetUseUtf8StringEscaping(true);
    std::string text;
    for (const args& envelope : envelopes) {
        if (!text.empty()) text += "---\n";
        std::string part;
        printer.PrintToString(envelope, &part);
        text += part;
    }
    return text;
}

std::vector<args> fillEnvelopes(const std::string& path, int64_t now, const std::vector<std::string>& operands) {
    return parse(fill(readFile(path), now, operands), path);
}
