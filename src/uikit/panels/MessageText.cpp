/*
 * Turns a message's type, names and content into coloured pieces of rich text, for a room with
 * several lines or for the bar with one. The type picks a row of a table, and the row names the
 * speaker, the channel, what can be tapped, and the function that writes the sentence.
 * getMessageText calls that function with Many; getMessageLine calls it with One and puts channel
 * and sender before it. The content is packed text: free words, pieces between colons, or a name
 * and a node that CalledPlace takes apart. Types outside the table end at its empty first row and
 * give an empty result.
 */
#include "uikit/panels/MessageText.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"

namespace {

// Pieces are made in this size; getMessageLine afterwards replaces it by the size its caller asks
// for.
constexpr float kTextSize = 28;
constexpr int kHighestBadge = 9;
/// Who draws a hero for being asked, not by luck.
constexpr int64_t kInvitingRole = 5;

using Words = std::vector<RichElement>;
/// The room has a line for who speaks, and more of them for what he says. The bar has one for everything.
enum class Lines : uint8_t { Many, One };

// The quality numbers go with the hero grades: a hero of grade 5 is written in this colour, one of
// grade 4 in the next.
constexpr Color kNamed = kOnBoard.ofQuality(5);
constexpr Color kHero = kOnBoard.ofQuality(4);

// Empty text adds no element, so callers can hand over parts that a sentence lacks without asking
// first.
void say(Words& words, const std::string& text, Color color = kWhite, const char* font = "Helvetica") {
    if (!text.empty()) words.emplace_back(RichPiece{text, font, kTextSize, color});
}

// An empty name still gives a pair of brackets, so say doesn't drop it.
std::string bracketed(const std::string& name) {
    return "[" + asWritten(name) + "]";
}

// A level outside 0 to 9 loses its badge, and the rest of the sentence stays as it is. Level 0 has
// a picture too.
void showBadge(Words& words, int level) {
    if (level < 0 || level > kHighestBadge) return;
    words.emplace_back(RichPicture{.name = formatStr("SecondUIBG/vip%d.png", level), .scaleX = 0.9f, .scaleY = 0.9f});
}

/// Pieces of a content that are named by their numbers; those that are missing are empty.
std::vector<std::string> getPieces(const MessageInfo& message, size_t count) {
    std::vector<std::string> pieces = splitStr(message.getMsgContent(), ":");
    // The list may grow but isn't cut. Indexes below count can be read whatever was sent, and a
    // count of 0 leaves the number of pieces as it came, which tellBossFallen needs.
    pieces.resize(std::max(count, pieces.size()));
    return pieces;
}

/// Fills a format with names, each in a colour of its own.
struct Named {
    std::string text;
    Color color = kWhite;
};
// Names come in after the format has been filled, so a percent sign in one of them isn't read as
// part of a format. A text made of the first name, " against " and the second name gives three
// elements, each name in its own colour and the rest in white.
Words fill(const std::string& format, const std::vector<Named>& names) {
    // A sign that no text has stands for each name until the format is filled.
    const std::string filled = formatStr(format, "\x01", "\x02", "\x03", "\x04");
    Words words;
    std::string plain;
    for (const char sign : filled) {
        // The signs 1 to 4 become the indexes 0 to 3. Whatever else is found counts as plain text:
        // a 0 wraps round to the largest size_t, and the bytes of UTF-8 letters beyond ASCII are
        // 128 or more.
        const auto index = static_cast<size_t>(static_cast<unsigned char>(sign)) - 1;
        if (index >= 4) {
            plain += sign;
            continue;
        }
        // What has been gathered goes out before the name, and the buffer starts anew. Between two
        // names that touch, it is empty and adds nothing.
        say(words, std::exchange(plain, {}));
        // A sign for which no name was given vanishes from the text.
        if (index < names.size()) say(words, names[index].text, names[index].color);
    }
    say(words, plain);
    return words;
}

// What the system tells of lords: a beginning, the lord, what he has done, a name, and an end.

struct Sentence {
    // Callers name the fields they need and skip the others, hence the defaults. The order must
    // stay too, as designated initializers have to follow the declaration.
    std::string prefix = {};
    std::string action = {};
    std::string name = {};
    std::string end = {};
    Color nameColor = kHero;
};

// The order is fixed here, so the translated parts have to fit around it: prefix, badge, lord,
// action, name, end.
Words tell(const MessageInfo& message, const Sentence& sentence) {
    Words words;
    say(words, sentence.prefix);
    showBadge(words, message.getVipLeve());
    say(words, bracketed(message.getRoleName()), kOnBoard.good, "Helvetica-Bold");
    say(words, sentence.action);
    say(words, sentence.name, sentence.nameColor);
    say(words, sentence.end);
    return words;
}

// The hero's grade picks the sentence. Grade 4 keeps the default colour kHero, grade 5 asks for
// kNamed.
Words tellRecruit(const MessageInfo& message, Lines) {
    const std::string hero = bracketed(message.getHeroName());
    if (message.getHeroGrade() == 4) {
        return tell(
            message,
            {.action = TranslateUI(Text::HasRecruitedHero), .name = hero, .end = TranslateUI(Text::InTheTavern)});
    }
    // Other grades have no sentence: the lord and the hero just stand side by side.
    if (message.getHeroGrade() != 5) return tell(message, {.name = hero});
    return tell(message, {.action = TranslateUI(Text::HasRecruitedLegend),
                          .name = hero,
                          .end = TranslateUI(Text::InTheTavernToBeSung),
                          .nameColor = kNamed});
}

// The text is given no level; the badge that tell puts before the name shows it.
Words tellVip(const MessageInfo& message, Lines) {
    return tell(message,
                {.prefix = TranslateUI(Text::CongratulationsTo), .end = TranslateUI(Text::OnReachingVipLevel)});
}

// Here the whole content is the city's level; it isn't split into pieces.
Words tellCityRaised(const MessageInfo& message, Lines) {
    return tell(message, {.action = TranslateUI(Text::HasRaisedCity),
                          .name = bracketed(message.getCityName()),
                          .end = formatStr(TranslateUI(Text::ToLevel), message.getMsgContent()),
                          .nameColor = kNamed});
}

Words tellDraw(const MessageInfo& message, Lines) {
    // In English the prefix is empty, and say leaves it out.
    const auto prefix = [](Text text) {
        return GameConfigs::shareConfigs().isEnglish() ? std::string() : TranslateUI(text);
    };
    const std::string hero = bracketed(message.getHeroName());
    // The role id tells the kind of draw here. It is asked before the grade, so such a hero gets
    // this sentence at any grade.
    if (message.getRoleId() == kInvitingRole) {
        return tell(message, {.prefix = prefix(Text::GoodNews),
                              .action = TranslateUI(Text::WasJoinedByHero),
                              .name = hero,
                              .end = TranslateUI(Text::MayTheyRideTogether),
                              .nameColor = kNamed});
    }
    if (message.getHeroGrade() == 4) {
        return tell(message, {.prefix = prefix(Text::LuckyDraw),
                              .action = TranslateUI(Text::HasDrawnHero),
                              .name = hero,
                              .end = TranslateUI(Text::InTheTreasureDraw)});
    }
    if (message.getHeroGrade() != 5) return tell(message, {.name = hero});
    return tell(message, {.prefix = prefix(Text::RareDraw),
                          .action = TranslateUI(Text::HasDrawnLegend),
                          .name = hero,
                          .end = TranslateUI(Text::InTheDrawRareSight),
                          .nameColor = kNamed});
}

// The fields are borrowed: the hero's name is that of the lord from whom the city was taken, and
// an empty one means that it had none. The sentence has its own order and no badge, so it doesn't
// go through tell.
Words tellConquest(const MessageInfo& message, Lines) {
    const std::string& lord = message.getHeroName();
    Words words;
    say(words, bracketed(message.getRoleName()), kNamed);
    say(words, TranslateUI(Text::HasTakenCity));
    say(words,
        bracketed(message.getCityName()) +
            (lord.empty() ? TranslateUI(Text::WhichHadNoLord) : TranslateUI(Text::FromPlace) + lord + "]"),
        kNamed);
    // The role id merely chooses between two texts. Both are given the grade first and then the
    // level, so their placeholders have to keep that order.
    say(words,
        formatStr(TranslateUI(message.getRoleId() != 0 ? Text::WithHeroOfGradeAtVip : Text::WithHeroOfGradeAndVip),
                  message.getHeroGrade(), message.getVipLeve()));
    return words;
}

// The content holds two pieces, as in "chest:prize". If the second one is missing, the text is
// filled with an empty string.
Words tellChest(const MessageInfo& message, Lines) {
    const std::vector<std::string> names = getPieces(message, 2);
    return tell(message, {.prefix = TranslateUI(Text::WhatLuck),
                          .end = formatStr(TranslateUI(Text::HasOpenedAndFound), names[0], names[1])});
}

// What lords write.

Words tellWritten(const MessageInfo& message, Lines lines) {
    Words words;
    // In the bar the colon parts the words from the sender before them; in the room they stand
    // alone.
    say(words, (lines == Lines::One ? ": " : "") + asWritten(message.getMsgContent()));
    return words;
}

// The system speaks here, so in the bar the colon comes right behind the channel, and the words
// have the colour of names.
Words tellNews(const MessageInfo& message, Lines lines) {
    Words words;
    say(words, (lines == Lines::One ? ": " : "") + asWritten(message.getMsgContent()), kNamed);
    return words;
}

// A place that troops are called to.

Words tellPlace(const CalledPlace& place, const std::string& before, const std::string& behind) {
    Words words;
    say(words, before);
    // The place is a piece of its own, so that it can have a colour.
    say(words, place.inBrackets(), kNamed);
    say(words, behind);
    return words;
}

// The bar's form is a single white piece. Its formats get name, land, x and y in this order.
Words tellOnLine(const CalledPlace& place, const std::string& format) {
    Words words;
    say(words, formatStr(format, place.name, place.land, place.x, place.y));
    return words;
}

// In the bar the sender already stands before this sentence; the format gets the name from the
// content besides.
Words tellAttack(const MessageInfo& message, Lines lines) {
    const CalledPlace place(message.getMsgContent());
    if (lines == Lines::One) return tellOnLine(place, TranslateUI(Text::IsAttackingPlace));
    return tellPlace(place, formatStr(TranslateUI(Text::IsAttacking), place.name), TranslateUI(Text::ToArms));
}

Words tellDefence(const MessageInfo& message, Lines lines) {
    const CalledPlace place(message.getMsgContent());
    if (lines == Lines::One) return tellOnLine(place, TranslateUI(Text::IsDefendingPlace));
    return tellPlace(place, formatStr(TranslateUI(Text::IsDefending), place.name), TranslateUI(Text::AndCallsForAid));
}

// The system says this and no sender is put before it, so the name from the content opens the
// sentence.
Words tellSiege(const MessageInfo& message, Lines lines) {
    const CalledPlace place(message.getMsgContent());
    return lines == Lines::One ? tellOnLine(place, TranslateUI(Text::PlaceIsUnderAttack))
                               : tellPlace(place, place.name + " ", TranslateUI(Text::IsUnderAttackNow));
}

Words tellNewMaster(const MessageInfo& message, Lines lines) {
    const CalledPlace place(message.getMsgContent());
    return lines == Lines::One ? tellOnLine(place, TranslateUI(Text::PlaceHasNewMaster))
                               : tellPlace(place, place.name + " ", TranslateUI(Text::HasNewMaster));
}

// The boss of the world.

/// "Green Plains(121, 136), (130, 140)": each land is named once.
std::string getPlaces(std::vector<int> nodes) {
    // The vector is a copy, so sorting leaves the message alone. A land is compared with the one
    // just before it, so naming each land once relies on the sorted numbers keeping its nodes
    // together.
    std::ranges::sort(nodes);
    std::string places;
    // No land has been named yet. A first node whose land is 0 would therefore stand without a
    // name.
    int land = 0;
    for (const int node : nodes) {
        const NodePlace place = resolve(node);
        if (!places.empty()) places += ", ";
        if (place.land != land) places += getLandNameById(place.land);
        land = place.land;
        places += formatStr("(%d, %d)", place.x, place.y);
    }
    return places;
}

Words tellOfBoss(const std::string& text) {
    Words words;
    say(words, text, kNamed);
    return words;
}

Words tellBossHere(const MessageInfo& message, Lines lines) {
    // There may be many places, too many for one line, so the bar shows dots instead.
    const std::string places = lines == Lines::One ? "..." : getPlaces(message.getVecBossNodeId());
    return tellOfBoss(formatStr(TranslateUI(Text::BossHasAppeared), places));
}

Words tellBossFallen(const MessageInfo& message, Lines) {
    // Asked with 0 to learn how many pieces were sent: the node and one name for each victor.
    // "2121136:Ada:Bo" has three, so the text for two is taken; any number but 3 or 4 takes the
    // text for one.
    const std::vector<std::string> pieces = getPieces(message, 0);
    const Text text = pieces.size() == 3   ? Text::BossFellToTwo
                      : pieces.size() == 4 ? Text::BossFellToThree
                                           : Text::BossFellToOne;
    // Split again with at least four, so that the names can be read up to index 3. Each text is
    // handed all three names, and those not sent are empty.
    const std::vector<std::string> names = getPieces(message, 4);
    const NodePlace place = resolve(string2int64(names[0]));
    return tellOfBoss(formatStr(TranslateUI(text), place.x, place.y, names[1], names[2], names[3]));
}

Words tellBossGone(const MessageInfo&, Lines) {
    return tellOfBoss(TranslateUI(Text::BossHasLeft));
}

// The contest for the lands.

/// Lands are named "1" to "3"; the text is that of the first one.
std::string getContested(const std::string& land, Text first) {
    // Comparing before converting keeps the offset within 0 to 2, whatever the content says.
    const bool isKnown = land == "1" || land == "2" || land == "3";
    // "3" gives the text two behind the first, so the three texts of a group have to follow one
    // another in Text, in the order of the lands. An unknown land gives an empty string.
    return isKnown ? TranslateUI(first + (string2int(land) - 1)) : "";
}

Words tellRivals(const MessageInfo& message, Lines) {
    const std::vector<std::string> names = getPieces(message, 2);
    return fill(TranslateUI(Text::AlliancesFightForLands), {{names[0]}, {names[1]}});
}

Words tellWinner(const MessageInfo& message, Lines) {
    // The first piece chooses both the land and the title of its lord; the third and fifth are
    // names. The second and fourth aren't shown, but they have to be counted.
    const std::vector<std::string> pieces = getPieces(message, 5);
    return fill(TranslateUI(Text::AllianceHasWonLand),
                {{bracketed(pieces[2]), kNamed},
                 {getContested(pieces[0], Text::FirstLandOfContest)},
                 {bracketed(pieces[4]), kOnBoard.good},
                 {bracketed(getContested(pieces[0], Text::FirstLordOfLand)), kNamed}});
}

// The whole content is the number of the land.
Words tellContest(const MessageInfo& message, Lines) {
    return fill(TranslateUI(Text::ContestForLandBegins),
                {{getContested(message.getMsgContent(), Text::FirstContestedLand)}});
}

// Who says what.

enum class Channel : uint8_t { World, Alliance, System, Boss };

// A row's position in the table is the message's type, so a new kind belongs at the end; a row put
// in between would give all later types the wrong sentence. The rows now serve types 1 to 21.
struct MessageKind {
    MessageSpeaker speaker = MessageSpeaker::Nobody;
    /// Named at the beginning of the bar's line.
    Channel channel = Channel::System;
    // Null in the empty first row alone. Both public functions check it before calling.
    Words (*tell)(const MessageInfo& message, Lines lines) = nullptr;
    /// What can be tapped: the sender, or the place.
    enum Tapped : uint8_t { Nothing, Sender, Place } tapped = Nothing;
};

/// By their types.
constexpr MessageKind kKinds[] = {
    {},
    {MessageSpeaker::System, Channel::System, tellRecruit},
    {MessageSpeaker::System, Channel::System, tellVip},
    {MessageSpeaker::System, Channel::System, tellCityRaised},
    {MessageSpeaker::Lord, Channel::World, tellWritten, MessageKind::Sender},
    {MessageSpeaker::Lord, Channel::Alliance, tellWritten, MessageKind::Sender},
    {MessageSpeaker::System, Channel::System, tellDraw},
    {MessageSpeaker::System, Channel::System, tellConquest},
    {MessageSpeaker::System, Channel::System, tellNews},
    {MessageSpeaker::Lord, Channel::World, tellAttack, MessageKind::Place},
    {MessageSpeaker::Lord, Channel::Alliance, tellAttack, MessageKind::Place},
    {MessageSpeaker::Lord, Channel::World, tellDefence, MessageKind::Place},
    {MessageSpeaker::Lord, Channel::Alliance, tellDefence, MessageKind::Place},
    {MessageSpeaker::System, Channel::Boss, tellBossHere},
    {MessageSpeaker::System, Channel::Boss, tellBossFallen},
    {MessageSpeaker::System, Channel::Boss, tellBossGone},
    {MessageSpeaker::System, Channel::System, tellSiege, MessageKind::Place},
    {MessageSpeaker::System, Channel::System, tellNewMaster, MessageKind::Place},
    {MessageSpeaker::System, Channel::System, tellChest},
    {MessageSpeaker::System, Channel::System, tellRivals},
    {MessageSpeaker::System, Channel::System, tellWinner},
    {MessageSpeaker::System, Channel::System, tellContest},
};

// Hands out a row for any number. 0, negative ones and those past the end are logged and get the
// empty row, so callers needn't check the type, but they must check tell.
const MessageKind& getKind(const MessageInfo& message) {
    const int type = message.getType();
    if (type >= 1 && type < static_cast<int>(std::size(kKinds))) return kKinds[type];
    LOG_WARN("unknow information type: [%d]", type);
    return kKinds[0];
}

RichPiece nameChannel(Channel channel) {
    const auto name = [](const std::string& text, Color color) {
        return RichPiece{text, "Helvetica-Bold", kTextSize, color};
    };
    switch (channel) {
        case Channel::World:
            return name(TranslateUI(Text::FromWorld), kNamed);
        case Channel::Alliance:
            return name(TranslateUI(Text::FromAlliance), kOnBoard.good);
        case Channel::Boss:
            return name(TranslateUI(Text::FromWorldBoss), kOnBoard.bad);
        // The system's own channel comes here.
        default:
            return name(TranslateUI(Text::FromSystem), kOnCloth.caption);
    }
}

}  // namespace

MessageText getMessageText(const MessageInfo& message) {
    const MessageKind& kind = getKind(message);
    if (kind.tell == nullptr) return {};
    const bool hasPlace = kind.tapped == MessageKind::Place;
    // For kinds that lead to a place, the content is taken apart once more to get its node;
    // without a colon in it the node is 0, and the message leads nowhere.
    return {.speaker = kind.speaker,
            .isChat = kind.tapped == MessageKind::Sender,
            .words = kind.tell(message, Lines::Many),
            .nodeId = hasPlace ? CalledPlace(message.getMsgContent()).nodeId : 0};
}

// A lord's chat reads: channel, [name], [title], badge, a colon and his words. What the system
// says has the sentence right behind the channel.
std::vector<RichElement> getMessageLine(const MessageInfo& message, float size) {
    const MessageKind& kind = getKind(message);
    if (kind.tell == nullptr) return {};
    const bool isWritten = kind.tapped == MessageKind::Sender;
    Words line{nameChannel(kind.channel)};
    if (kind.speaker == MessageSpeaker::Lord) {
        say(line, bracketed(message.getRoleName()), kWhite, "Helvetica-Bold");
        if (!message.getMsgTitle().empty()) say(line, " " + bracketed(message.getMsgTitle()), kNamed, "Helvetica-Bold");
        showBadge(line, message.getVipLeve());
        // Written words bring their own colon from tellWritten; other sentences of a lord need
        // this space.
        if (!isWritten) say(line, " ");
    }
    std::ranges::move(kind.tell(message, Lines::One), std::back_inserter(line));
    // Done at the end, since the functions that write the sentence know nothing of the size.
    // Badges aren't pieces of text and keep their scale.
    for (RichElement& element : line) {
        if (auto* piece = std::get_if<RichPiece>(&element)) piece->size = size;
    }
    return line;
}

// Here the badge comes first and the name last; in the bar it is the name that leads.
std::vector<RichElement> getSender(const MessageInfo& message) {
    Words words;
    showBadge(words, message.getVipLeve());
    if (!message.getMsgTitle().empty()) say(words, bracketed(message.getMsgTitle()), kNamed, "Helvetica-Bold");
    say(words, bracketed(message.getRoleName()), kWhite, "Helvetica-Bold");
    return words;
}

CalledPlace::CalledPlace(const std::string& text) {
    // "Ada:2121136" is cut at index 3 into the name "Ada" and the node 2121136. Without a colon,
    // substr takes the whole text as the name, and the node is 0.
    const size_t colon = text.find(':');
    name = text.substr(0, colon);
    nodeId = colon != std::string::npos ? string2int64(text.substr(colon + 1)) : 0;
    // Also asked for node 0, so land, x and y are set in every case.
    const NodePlace place = resolve(nodeId);
    // Only the three large lands have names here.
    land = place.land >= 1 && place.land <= 3 ? getLandNameById(place.land) : "";
    x = place.x;
    y = place.y;
}

std::string CalledPlace::inBrackets() const {
    return formatStr("[%s (%d,%d)]", land, x, y);
}
