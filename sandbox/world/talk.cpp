#include <cctype>
#include <span>

#include "base/NumberText.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

// Whoever says something in a channel is answered there, by somebody who has to think and to write first.

namespace {

constexpr int kShortestThought = 2000;
constexpr int kLongestThought = 4000;

/// What is said to somebody, by his name, who has used one of the words. They may go on, as in "building".
struct Topic {
    std::vector<std::string_view> words;
    std::vector<std::string_view> answers;
};
const Topic kTopics[] = {
    {{"build", "upgrade", "first"},
     {"Your town hall first. No other building may be higher.", "A farm! Hungry masons drop stones.",
      "Houses, {}. Soldiers don't like to sleep in the rain."}},
    {{"varn", "kell"},
     {"Varn? He never gets up before noon. Go early.", "I heard he sleeps with a lamp on, {}.",
      "Let him come. We have plenty of old pans for his head."}},
    {{"attack", "fight", "battle", "troop", "soldier", "army", "rebel"},
     {"Take the healed along. They have something to tell.", "First the easy ones, {}. Then you have friends there.",
      "A horn before the fight, soup after it. That's all I know of war."}},
    {{"diamond", "gold", "coin", "grain", "iron", "rich"},
     {"Look behind the gifts, {}. Something new lies there each day.", "Rebels have more of it than they need.",
      "I keep mine under the bed. Don't tell anybody."}},
    {{"thank"}, {"That's what we are here for, {}.", "Any time! Next time you carry the stones."}},
    {{"hello", "hi ", "hey ", "morning", "evening", "greetings"},
     {"{}! We were just talking about you. Only good things.", "Hello, {}! There is some soup left.",
      "Good to hear from you! Is it raining over there, too?"}},
    {{"?"},
     {"Good question. I'd try it, and blame the wind.", "Ask me again after supper, {}.",
      "My grandmother knew that. She told nobody."}},
};
const std::string_view kOtherwise[] = {"Well said, {}!", "Aye. And keep an eye on your walls.",
                                       "Ha! I'll tell my cook. He likes you.",
                                       "True. Truer than most that is said here."};

/// Words in small letters with a space on both sides; a question mark is a word.
std::string readWords(const std::string& text) {
    std::string words = " ";
    for (const char letter : text) {
        if (letter == '?') words += " ?";
        words += std::isalpha(static_cast<unsigned char>(letter)) != 0 ? static_cast<char>(std::tolower(letter)) : ' ';
    }
    return words + " ";
}

std::span<const std::string_view> findAnswers(const std::string& text) {
    const std::string words = readWords(text);
    for (const Topic& topic : kTopics) {
        const auto isSaid = [&words](std::string_view word) {
            return words.find(" " + std::string(word)) != std::string::npos;
        };
        if (std::ranges::any_of(topic.words, isSaid)) return topic.answers;
    }
    return kOtherwise;
}

/// Whoever is in the channel, each for some time.
const Lord* findSpeaker(World& world, const Lord& player, Channel channel, int turn) {
    constexpr int kAnswersOfOne = 2;
    std::vector<const Lord*> there;
    for (const auto& lord : world.getLords()) {
        const bool isAlly =
            lord->getRole().allianceid() != 0 && lord->getRole().allianceid() == player.getRole().allianceid();
        if (lord->getAccount().empty() && !lord->getRole().name().empty() && !isPeasant(*lord) &&
            isAlly == (channel == kAllianceChannel))
            there.push_back(lord.get());
    }
    return there.empty() ? nullptr : there[static_cast<size_t>(turn / kAnswersOfOne) % there.size()];
}

// The operands of a lord's own message keep when he is answered, what he has said and where, and how many answers he
// has had.

void answer(World& world, Lord& player) {
    if (!player.state.has_sendmessage()) return;
    auto& said = *player.state.mutable_sendmessage()->mutable_inputmeta();
    if (said.size() < 4 || said[0].empty() || string2int64(said[0]) > world.now()) return;
    said[0].clear();
    const int turn = string2int(said[3]);
    said[3] = std::to_string(turn + 1);
    const auto channel = static_cast<Channel>(string2int(said[2]));
    const Lord* speaker = findSpeaker(world, player, channel, turn);
    if (speaker == nullptr) return;
    const auto answers = findAnswers(said[1]);
    std::string text(answers[static_cast<size_t>(turn) % answers.size()]);
    if (const size_t name = text.find("{}"); name != std::string::npos) text.replace(name, 2, player.getRole().name());
    say(world, player, *speaker, channel, text);
}

}  // namespace

void hearPlayer(World& world, Lord& player, int channel, const std::string& text) {
    auto& said = *player.state.mutable_sendmessage()->mutable_inputmeta();
    while (said.size() < 4) said.Add();
    const int64_t thought = kShortestThought + world.random(kLongestThought - kShortestThought);
    said[0] = std::to_string(world.now() + thought);
    said[1] = text;
    said[2] = std::to_string(channel);
}

void addTalk(World& world) {
    world.often(answer);
}
