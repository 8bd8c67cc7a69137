/*
 * Answers the player's letters after a while, and lets Lord Varn write when something has befallen
 * him. awaitAnswer stores each letter as one string in the player's own state; writeBack, which
 * the world calls often, takes out the first one once it is due and chooses who answers and how.
 * hearFromVarn and mournTent both go through writeAsVarn, which remembers in the player's state
 * what he has already been told.
 */
#include <algorithm>
#include <sstream>

#include "base/NumberText.h"
#include "localdb/Texts.h"
#include "model/guide/MissionIds.h"
#include "model/world/Wonders.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

// Whoever gets a letter from the player writes back, once he has found his pen.

namespace {

// In milliseconds, like the world's clock: an answer takes 10 seconds and a random part of the
// next 10.
constexpr int kFirstPost = 10'000;
constexpr int kLastPost = 20'000;
/// He is no lord among others.
constexpr int64_t kVarnsId = -1;

struct Writer {
    std::string_view name;
    Sentences answers;
};
const Writer kWriters[] = {
    {"Tilda",
     {"What a nice letter! I have read it to my scarecrow. Now he wants one, too.",
      "You again! I was hoping so. The cake is still warm.",
      "I like letters. They never ask for soldiers. Write again!", "The scarecrow asks whether you are married."}},
    {"Osric",
     {"Thank you. Your letter was open when it came. At least it is now.",
      "I never rob those who write to me. Not on the same day.", "Nice paper. Do you keep more of it? In which room?",
      "You write that all is well. Your back door says otherwise."}},
    {"Bertram",
     {"Short, clear, and no spots of ink. The Iron Oath could use you.",
      "I have read your letter to my officers. Two of them woke up.",
      "Well written. Now go and count your soldiers. I have counted mine.",
      "A letter a day keeps the rust away. From the pen, not from the sword."}},
    {"Edda",
     {"I wrote my answer on marble first. Nobody could carry it.",
      "Thank you! Your letter holds up my window now. It fits.",
      "I'm up on the scaffold. Next time shout, it's faster.",
      "Your letter was flat and square. I have built it in."}}};
const Writer kPeasant{"",
                      {"A letter! My goat has read it first. She liked it.",
                       "I can't write. My cousin writes this for me. He can't, either.",
                       "Thank you, my lord. Please write smaller: my goat is getting fat.",
                       "My goat has written this answer. I only held the pen."}};
/// Who writes to his captain hears from him, too.
const Writer kVarn{
    "",
    {"You dare to write to me? Nobody writes to me. Write again.",
     "My captain has eaten your letter. He says it was better than dinner.",
     "My wolf has read your letter to me. He does all the voices.", "Do you write to other villains, too? I must know.",
     "My riders ask when you write again. I don't care. When?"}};
const Writer kOthers{
    "",
    {"Thank you for your letter! I shall hang it above my bed.",
     "Good to hear from you. Here it rains, and all are well.", "I'd write more, but somebody is knocking at the gate.",
     "Your letter came by pigeon. The pigeon has stayed for dinner.",
     "All is well here, but for the hens. They have elected a king."}};

// Peasants are told by isPeasant before the names are searched, as none of them stands in
// kWriters. A lord whose name isn't there exactly gets the common answers.
const Writer& getWriter(const Lord& lord) {
    if (isPeasant(lord)) return kPeasant;
    const auto* known = std::ranges::find(kWriters, lord.getRole().name(), &Writer::name);
    return known != std::end(kWriters) ? *known : kOthers;
}

// Each operand of a lord's own letter keeps when he gets an answer, and from whom, with what he has written to him.

void writeBack(World& world, Lord& player) {
    // This look doesn't create anything, while mutable_sendemail would add an empty message to the
    // state of a player who has never written.
    if (player.state.sendemail().inputmeta().empty()) return;
    auto& letters = *player.state.mutable_sendemail()->mutable_inputmeta();
    std::istringstream letter(letters[0]);
    int64_t time = 0;
    int64_t readerId = 0;
    std::string written;
    letter >> time >> readerId;
    // Only the first letter is looked at. If it is due at 63'000 and the second at 61'000, the
    // second waits behind it.
    if (time > world.now()) return;
    // Reads up to a null character instead of a line's end, so that a text of several lines stays
    // whole.
    std::getline(letter, written, '\0');
    // Taken out before anybody answers: no letter is answered twice, and one whose reader is gone
    // doesn't block those behind it.
    letters.DeleteSubrange(0, 1);
    if (readerId == kVarnsId)
        return sendLetter(world, player,
                          {TranslateUI(Text::LordVarn), "Your letter", chooseWords(player, kVarn.answers)});
    const Lord* reader = world.findLord(readerId);
    if (reader == nullptr) return;
    // What lies between the two as robber and victim comes first, then an answer to what was
    // asked, and the writer's stock sentences only when both have nothing to say.
    std::string answer = answerRobber(player, *reader);
    if (answer.empty()) answer = answerQuestion(player, written);
    if (answer.empty()) answer = chooseWords(player, getWriter(*reader).answers);
    sendLetter(world, player, {reader->getRole().name(), "Your letter", answer});
}

// writeBack reads the parts in this order, and the text must be last because it may contain
// spaces. At 50'000, with 3'000 drawn, a letter to lord 7 becomes "63000 7 Hello".
void awaitAnswer(World& world, Lord& player, int64_t readerId, const std::string& text) {
    const int64_t time = world.now() + kFirstPost + world.random(kLastPost - kFirstPost);
    player.state.mutable_sendemail()->add_inputmeta(std::to_string(time) + " " + std::to_string(readerId) + " " + text);
}

/// What Lord Varn writes from each wonder to which he has fled, by its number, and when he has none left.
struct Refuge {
    int wonder;
    Text words;
};
constexpr Refuge kRefuges[] = {{0, Text::VarnHasNowhere},
                               {1, Text::VarnLeftSlippers},
                               {4, Text::VarnWearsHat},
                               {5, Text::VarnInBucket},
                               {2, Text::VarnBehindGate}};

// Number 0 stands for a home that is no wonder and has its own row. A wonder without a row gives
// Text::None, on which writeAsVarn stays silent.
Text describeRefuge(const World& world) {
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(findVarnsHome(world));
    const auto* refuge = std::ranges::find(kRefuges, wonder != nullptr ? wonder->getWonderId() : 0, &Refuge::wonder);
    return refuge != std::end(kRefuges) ? refuge->words : Text::None;
}

/// Each of his letters is true only once.
void writeAsVarn(World& world, Lord& winner, Text words) {
    if (winner.getAccount().empty() || words == Text::None) return;
    auto* heard = winner.state.mutable_systemmessage()->mutable_inputmeta();
    // The translated letter itself is the mark that it has been sent, so the same event with the
    // same words is told once per lord.
    const std::string letter = TranslateUI(words);
    if (std::ranges::find(*heard, letter) != heard->end()) return;
    *heard->Add() = letter;
    sendLetter(world, winner, {TranslateUI(Text::LordVarn), TranslateUI(Text::LetterForYou), letter});
}

}  // namespace

// Flight goes before the tower. If neither holds, Text::None goes on and no letter is sent.
void hearFromVarn(World& world, Lord& winner, bool hasFled) {
    writeAsVarn(world, winner,
                hasFled                    ? describeRefuge(world)
                : holdsVarnHisTower(world) ? Text::VarnHasView
                                           : Text::None);
}

void mournTent(World& world, Lord& winner) {
    // Whoever was sent there reads it with his next mission.
    if (getMission(winner) != kWinWithRiders) writeAsVarn(world, winner, Text::VarnLostHisTent);
}

void readLetter(World& world, Lord& player, const Lord& reader, const std::string& text) {
    awaitAnswer(world, player, reader.getId(), text);
}

// True means that the name was Varn's or his captain's and that an answer is on its way. On false
// nothing has been stored, and the caller has to look for the reader elsewhere.
bool reachVarn(World& world, Lord& player, std::string_view name) {
    if (name != TranslateUI(Text::LordVarn) && name != TranslateUI(Text::VarnsCaptain)) return false;
    awaitAnswer(world, player, kVarnsId, "");
    return true;
}

void addLetters(World& world) {
    world.often(writeBack);
}
