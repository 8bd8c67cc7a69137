#include <algorithm>
#include <array>

#include "base/NumberText.h"
#include "localdb/Texts.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

// Whoever gets a letter from the player writes back, once he has found his pen.

namespace {

constexpr int kFirstPost = 10'000;
constexpr int kLastPost = 20'000;
/// He is no lord among others.
constexpr int64_t kVarnsId = -1;

struct Writer {
    std::string_view name;
    std::array<const char*, 3> answers;
};
constexpr Writer kWriters[] = {
    {"Tilda",
     {"What a nice letter! I have read it to my scarecrow. Come by for apple cake, and bring a fork.",
      "You again! I was hoping so. The cake is still warm.",
      "I like letters. They never ask for soldiers. Write again!"}},
    {"Osric",
     {"Thank you. Your letter was open when it came. At least it is now.",
      "I never rob those who write to me. Not on the same day.", "Nice paper. Do you keep more of it? In which room?"}},
    {"Bertram",
     {"Short, clear, and no spots of ink. The Iron Oath could use you.",
      "I have read your letter to my officers. Two of them woke up.",
      "Well written. Now go and count your soldiers. I have counted mine."}},
    {"Edda",
     {"I wrote my answer on marble first. Nobody could carry it.",
      "Thank you! Your letter holds up my window now. It fits.",
      "I'm up on the scaffold. Next time shout, it's faster."}}};
constexpr Writer kPeasant{"",
                          {"A letter! My goat has read it first. She liked it.",
                           "I can't write. My cousin writes this for me. He can't, either.",
                           "Thank you, my lord. Please write smaller: my goat is getting fat."}};
/// Who writes to his captain hears from him, too.
constexpr Writer kVarn{"",
                       {"You dare to write to me? Nobody writes to me. Write again.",
                        "My captain has eaten your letter. He says it was better than dinner.",
                        "I read your letter on the Dawn Tower. Nice view. You can't have it."}};
constexpr Writer kOthers{"",
                         {"Thank you for your letter! I shall hang it above my bed.",
                          "Good to hear from you. Here it rains, and all are well.",
                          "I'd write more, but somebody is knocking at the gate."}};

const Writer& getWriter(const Lord& lord) {
    if (isPeasant(lord)) return kPeasant;
    const auto* known = std::ranges::find(kWriters, lord.getRole().name(), &Writer::name);
    return known != std::end(kWriters) ? *known : kOthers;
}

// The operands of a lord's own letter keep how many answers he has had, and then when he gets the next ones, and from
// whom, with what he has written to him behind a space.

void writeBack(World& world, Lord& player) {
    if (!player.state.has_sendemail()) return;
    auto& letters = *player.state.mutable_sendemail()->mutable_inputmeta();
    if (letters.size() < 3 || string2int64(letters[1]) > world.now()) return;
    const int turn = string2int(letters[0]);
    const std::string written = letters[2];
    const size_t space = std::min(written.find(' '), written.size());
    const int64_t readerId = string2int64(written.substr(0, space));
    letters[0] = std::to_string(turn + 1);
    letters.DeleteSubrange(1, 2);
    const auto answer = [turn](const Writer& writer) { return writer.answers[static_cast<size_t>(turn) % 3]; };
    if (readerId == kVarnsId)
        return sendLetter(world, player, {TranslateUI(Text::LordVarn), "Your letter", answer(kVarn)});
    const Lord* reader = world.findLord(readerId);
    if (reader == nullptr) return;
    const std::string known = answerQuestion(player, written.substr(space), turn);
    sendLetter(world, player,
               {reader->getRole().name(), "Your letter", known.empty() ? answer(getWriter(*reader)) : known.c_str()});
}

void awaitAnswer(World& world, Lord& player, int64_t readerId, const std::string& text) {
    auto& letters = *player.state.mutable_sendemail()->mutable_inputmeta();
    if (letters.empty()) letters.Add("0");
    letters.Add(std::to_string(world.now() + kFirstPost + world.random(kLastPost - kFirstPost)));
    letters.Add(std::to_string(readerId) + " " + text);
}

}  // namespace

void readLetter(World& world, Lord& player, const Lord& reader, const std::string& text) {
    awaitAnswer(world, player, reader.getId(), text);
}

bool reachVarn(World& world, Lord& player, std::string_view name) {
    if (name != TranslateUI(Text::LordVarn) && name != TranslateUI(Text::VarnsCaptain)) return false;
    awaitAnswer(world, player, kVarnsId, "");
    return true;
}

void addLetters(World& world) {
    world.often(writeBack);
}
