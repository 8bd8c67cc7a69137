/*
 * Lets lords without an account reply to what a player writes in a channel. hearPlayer stores the
 * message in the player's own state with the time when an answer is due, and answer, which addTalk
 * gives the world to run often, waits there for that time. It then picks a speaker and goes from
 * special words to general ones: the speaker's own if he was named, then the subjects, then
 * manners, then a line that fits anything.
 */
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
    // Views of string literals, which live as long as the program. A space at the end asks for the
    // whole word: "star " isn't found in "start".
    std::vector<std::string_view> words;
    Sentences answers;
};
/// Whoever asks about one of these learns something.
const Topic kSubjects[] = {
    {{"varn", "wolf", "wolves"},
     {"Varn loves high towers. A wolf is his sign.", "Those are Varn's wolves. Make your wall strong, {}!",
      "Look at the world map: where his face is, there he lives."}},
    {{"wonder", "throne", "oak", "crown"},
     {"Take a village beside it first, {}.", "First its village, {}, then the wonder. We cheer!"}},
    {{"peace", "truce"}, {"I like peace, {}. It's quiet, and there is cake.", "Peace, {}? My hens would love it."}},
    {{"kell"}, {"Kell has riders. Look for horses on your land.", "Catch Kell while he sleeps, {}. Then talk to him."}},
    {{"star ", "stars"},
     {"With each star your hero leads more soldiers, {}.", "Stars cost soul fragments. Rebels have some."}},
    {{"hero"}, {"Heroes sit in the tavern, {}. Buy one a beer.", "Train your hero: then he leads more soldiers."}},
    {{"build", "upgrade", "first"},
     {"Your town hall first. It lets the others grow.", "A farm! Hungry masons drop stones.",
      "Houses, {}! Soldiers hate to sleep in the rain."}},
    {{"soldier", "troop", "army", "injured"},
     {"Train them in your military camp, {}.", "Whoever is injured gets up again in your infirmary.",
      "Build houses, {}: then you can have more soldiers."}},
    {{"attack", "fight", "battle", "rebel", "robber"},
     {"Look at your land: where the sign is green, you win.", "First the easy ones, {}. They have good things, too.",
      "Take a horn along. It makes your men stronger."}},
    {{"diamond", "gift"}, {"Look at your gifts each day, {}.", "Missions bring some."}},
    {{"gold", "coin", "rich", "money"},
     {"Your people pay in your town hall, {}. Every hour!", "Rebels have more of it than they need."}},
    {{"grain", "iron"}, {"Upgrade your farms and smelters, {}.", "Wish for it at the fountain. It's free!"}}};
// Asked only when kSubjects has nothing. The question mark stands last because the first match
// wins: "Hello, who are you?" is greeted.
const Topic kManners[] = {{{"thank"},
                           {"That's what we are here for, {}.", "Any time! Next time you carry the stones.",
                            "Don't thank us, {}. Bring cake."}},
                          {{"hello", "hi ", "hey ", "morning", "evening", "greetings"},
                           {"{}! We were just talking about you.", "Hello, {}! There is some soup left.",
                            "Hello! Is it raining over there, too?", "{}! Sit down, the fire is warm."}},
                          {{"?"},
                           {"Good question, {}. I'll sleep on it.", "Ask me again after supper, {}.",
                            "Not here, {}. Lord Varn reads along."}}};
const Sentences kOtherwise = {"Ha! My hen said the same, {}.",
                              "Aye. And keep an eye on your walls.",
                              "Ha! I'll tell my cook. He likes you.",
                              "True. Truer than most that is said here.",
                              "Say that again, {}. I'm writing it down.",
                              "My grandmother said that, too. She had an army."};

/// Words in small letters with a space on both sides; a question mark is a word.
std::string readWords(const std::string& text) {
    std::string words = " ";
    for (const char letter : text) {
        if (letter == '?') words += " ?";
        // isalpha must not get a negative char, hence the cast. Apostrophes become spaces too, so
        // "Varn's" is read as " varn s " and still names Varn.
        words += std::isalpha(static_cast<unsigned char>(letter)) != 0 ? static_cast<char>(std::tolower(letter)) : ' ';
    }
    return words + " ";
}

/// Null where none of them is spoken of.
const Topic* findTopic(std::span<const Topic> topics, const std::string& text) {
    const std::string words = readWords(text);
    const auto isSpokenOf = [&words](const Topic& topic) {
        return std::ranges::any_of(topic.words, [&words](std::string_view word) {
            return words.find(" " + std::string(word)) != std::string::npos;
        });
    };
    // The order of the topics decides when several match: "attack first" gets the advice on
    // building, as "first" stands in an earlier topic than "attack".
    const auto found = std::ranges::find_if(topics, isSpokenOf);
    return found != topics.end() ? &*found : nullptr;
}

// The name goes through readWords too and so has its spaces, which makes only whole words match:
// Kell is named in "Hello, KELL!" but not in "Kells".
bool isNamed(const Lord& lord, const std::string& text) {
    return readWords(text).find(readWords(lord.getRole().name())) != std::string::npos;
}

/// Who is named answers himself; otherwise whoever is in the channel, each for some time.
const Lord* findSpeaker(World& world, const Lord& player, Channel channel, const std::string& text, int turn) {
    constexpr int kAnswersOfOne = 2;
    std::vector<const Lord*> there;
    for (const auto& lord : world.getLords()) {
        if (!lord->getAccount().empty() || lord->getRole().name().empty()) continue;
        // Alliance 0 means none; without the first test two lords who have no alliance would pass
        // for allies.
        const bool isAlly =
            lord->getRole().allianceid() != 0 && lord->getRole().allianceid() == player.getRole().allianceid();
        // A lord from outside the player's alliance hears his name only in the realm channel.
        // Peasants are sorted out after this, so they answer when named but never take a turn.
        if ((isAlly || channel == kRealmChannel) && isNamed(*lord, text)) return lord.get();
        if (!isPeasant(*lord) && isAlly == (channel == kAllianceChannel)) there.push_back(lord.get());
    }
    // With three lords there, turns 0 and 1 go to the first, 4 and 5 to the third, and 6 to the
    // first again. An empty list is caught before, as it would mean a remainder by zero.
    return there.empty() ? nullptr : there[static_cast<size_t>(turn / kAnswersOfOne) % there.size()];
}

// The operands of a lord's own message keep when he is answered, what he has said and where, and how many answers he
// has had.

void answer(World& world, Lord& player) {
    if (!player.state.has_sendmessage()) return;
    auto& said = *player.state.mutable_sendmessage()->mutable_inputmeta();
    // The size is tested before any operand is read. An empty time means that nothing waits for an
    // answer.
    if (said.size() < 4 || said[0].empty() || string2int64(said[0]) > world.now()) return;
    // Emptied before a speaker is sought, so each message is dealt with once, even if nobody is
    // there to answer.
    said[0].clear();
    const int turn = string2int(said[3]);
    said[3] = std::to_string(turn + 1);
    const auto channel = static_cast<Channel>(string2int(said[2]));
    const Lord* speaker = findSpeaker(world, player, channel, said[1], turn);
    if (speaker == nullptr) return;
    // findSpeaker may have returned him for his turn alone, so the name is looked for again. An
    // empty text hands the question on to the next source.
    std::string text = isNamed(*speaker, said[1]) ? answerRobber(player, *speaker) : "";
    if (text.empty()) text = answerQuestion(player, said[1]);
    if (text.empty()) {
        const Topic* topic = findTopic(kManners, said[1]);
        text = chooseWords(player, topic != nullptr ? topic->answers : kOtherwise, player.getRole().name());
    }
    say(world, player, *speaker, channel, text);
}

}  // namespace

std::string answerQuestion(Lord& player, const std::string& text) {
    const Topic* topic = findTopic(kSubjects, text);
    return topic != nullptr ? chooseWords(player, topic->answers, player.getRole().name()) : "";
}

// A message that comes before the last one was answered takes its place and starts the wait anew.
// The fourth operand is left alone, as it counts the turns over all messages.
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
