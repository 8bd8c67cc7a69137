/*
 * Turns the stored content of a mail into what the player reads, and finds the gifts or the call
 * to arms in it. Several kinds of letters hold no sentences but pieces set apart by colons, and
 * the type decides who reads them; letters about gifts are known by their name instead. Some
 * readers take piece after piece off the front and leave the rest as the last one, while others
 * get a vector that is split beforehand. Text that belongs to no such kind goes through asWritten.
 */
#include "social/MailText.h"

#include <algorithm>
#include <regex>
#include <vector>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "engine/text/Marks.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/social/Email.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/MessageText.h"

namespace {

/// Kinds of letters, beside those that the model names. Two kinds call to an attack, and the next two for aid.
enum Letter {
    kFirstAttack = 4,
    kLastAttack = 5,
    kLastDefence = 7,
    kWonder = 8,
    kUnderAttack = 9,
    kFire = 10,
    kAllyNews = 11,
    kRanking = 12,
    kReward = 13,
};

/// More than any letter has.
constexpr size_t kMostPieces = 8;

/// Takes the piece before the next colon. Without one it is all there is, and stays there.
std::string take(std::string& rest) {
    const size_t colon = rest.find(':');
    std::string piece = rest.substr(0, colon);
    // "Rook:12" gives "Rook" and leaves "12". Without a colon, npos + 1 wraps to 0, so nothing is
    // erased, and a further call returns the same text again.
    rest.erase(0, colon + 1);
    return piece;
}

/// Only the three large lands have names here.
std::string getLandName(int land) {
    return land >= 1 && land <= 3 ? getLandNameById(land) : std::string();
}

/// "1:70:Rook:2121136:2122137:Bertram" tells that a fire has burned the city 70 down, and who has set it.
struct FireNews {
    // The example gives isBurnedDown true, the city ID 70, the name Rook, two places and the actor
    // Bertram. Each take moves on by one piece, so the order of the reads is the order in the
    // letter.
    explicit FireNews(std::string text)
        : isBurnedDown(string2int(take(text)) != 0), isMine(isMyCity(string2int64(take(text)))) {
        city = take(text);
        before = getXYFromTroopNodeId(string2int(take(text)));
        after = getXYFromTroopNodeId(string2int(take(text)));
        // What is left over, with any further colons in it.
        actor = text;
    }
    static bool isMyCity(int64_t id) {
        return std::ranges::any_of(DataModel::sharedInstance()->getCityArray(),
                                   [id](const Ref<City>& city) { return city->getId() == id; });
    }

    // These two must stay in this order: members are initialised as they are declared, and each
    // takes the next piece of the text.
    bool isBurnedDown;
    bool isMine;
    std::string city;
    /// Where the city stood, and where its people have built it anew.
    std::string before;
    std::string after;
    std::string actor;
};

std::string describeFire(const FireNews& fire) {
    if (!fire.isBurnedDown)
        return formatStr(TranslateUI(fire.isMine ? Text::FireIsOutCityStands : Text::FireYouSetIsOut), fire.city,
                         fire.before);
    // Only a city that burned down has a new place and someone named for it. The texts above do
    // with the city and where it stood.
    return formatStr(TranslateUI(fire.isMine ? Text::YourCityLost : Text::OthersCityLost), fire.city, fire.before,
                     fire.actor, fire.after);
}

std::string describeWonder(std::string text) {
    const std::string lord = take(text);
    return formatStr(TranslateUI(Text::NowHoldsWonder), lord, text);
}

std::string describeAttack(std::string text) {
    const std::string city = take(text);
    // The rest is the number of a node, from which both the land and the coordinates come. A land
    // outside 1 to 3 is shown without a name.
    const NodePlace place = resolve(string2int(text));
    return formatStr(TranslateUI(Text::IsUnderAttackAt), city, getLandName(place.land), place.x, place.y);
}

std::string describeAllyNews(const std::vector<std::string>& pieces) {
    const std::string format = TranslateUI(Text::NewsFromAllies);
    // Needs the true number of pieces. Three fill the text in order. With two, "a:b", it reads
    // Someone, a, b, and with one the last place stays empty.
    if (pieces.size() == 3) return formatStr(format, pieces[0], pieces[1], pieces[2]);
    return formatStr(format, TranslateUI(Text::Someone), pieces[0], pieces.size() > 1 ? pieces[1] : "");
}

std::string describeRanking(const std::vector<std::string>& pieces) {
    // The first piece picks the ranking. "0:5" means place 5, while in "2:Hunters:5" the name
    // comes in between and the place is the third piece. Other numbers give an empty text.
    switch (string2int(pieces[0])) {
        case 0:
            return formatStr(TranslateUI(Text::YourPlaceInPowerRanking), string2int(pieces[1]));
        case 1:
            return formatStr(TranslateUI(Text::YourPlaceInBattleRanking), string2int(pieces[1]));
        case 2:
            return formatStr(TranslateUI(Text::YourPlaceInNamedRanking), pieces[1], string2int(pieces[2]));
        default:
            return {};
    }
}

// Reads up to the fourth piece without checking, and relies on getMailText to have filled the
// vector up. A prop or weapon that isn't in the tables leaves its name empty.
std::string describeReward(const std::vector<std::string>& pieces) {
    const BaseProperty* prop = rowsOf<BaseProperty>().find(string2int(pieces[2]));
    const std::string propName = prop != nullptr ? prop->getName() : std::string();
    // In this area the pieces mean the same prop but go into the text in another order, and no
    // weapon is looked up.
    if (GameConfigs::shareConfigs().getToArea() == 1) {
        return formatStr(TranslateUI(Text::YouReceivedPropFor), pieces[1], propName, pieces[0]);
    }
    const Ref<BaseWeapon> weapon = rowsOf<BaseWeapon>().find(string2int(pieces[3]));
    const std::string weaponName = weapon != nullptr ? weapon->getName() : std::string();
    return formatStr(TranslateUI(Text::YouReceivedRewardFor), pieces[0], string2int(pieces[1]), propName, weaponName);
}

/// "Drum *2,Rope *1," as people write it.
std::string tidyGifts(const std::string& text) {
    // Matches a count only with a comma after it, either the plain one or that of the language.
    // "Drum *2,Rope *1," becomes "Drum × 2, Rope × 1, ", and the end is then cut off.
    const std::regex count(R"( \*(\d+)(,|)" + TranslateUI(Text::EnumerationComma) + ")");
    const std::string tidy = std::regex_replace(text, count, " × $1, ");
    return tidy.ends_with(", ") ? tidy.substr(0, tidy.size() - 2) : tidy;
}

/// The one whose name ends where the text does: "War Horn", and not "Horn".
template <class Row>
Ref<Row> findNamed(std::string_view text) {
    Ref<Row> found;
    for (const Ref<Row>& row : rowsOf<Row>().getRows()) {
        const std::string& name = row->getName();
        const size_t longest = found != nullptr ? std::string(found->getName()).size() : 0;
        // Only a longer name replaces the one found, so the order of the rows doesn't matter
        // between "Horn" and "War Horn". A row with an empty name can't match.
        if (name.size() > longest && text.ends_with(name)) found = row;
    }
    return found;
}

}  // namespace

Rewards readGifts(const Email& mail) {
    // Lords may write what they like.
    if (mail.getType() == EmailType::None || mail.getEmailName() != TranslateUI(Text::GiftsReceivedTitle)) return {};
    const std::string& text = mail.getEmailContent();
    // Unlike in tidyGifts no comma is asked for, so a last gift without one counts too.
    const std::regex count(R"( \*(\d+))");
    Rewards gifts;
    for (std::sregex_iterator one(text.begin(), text.end(), count); one != std::sregex_iterator(); ++one) {
        // All the text up to the count, earlier gifts included. In "Drum *2,Rope *1," the second
        // round sees "Drum *2,Rope", and findNamed looks just at its end.
        const std::string_view before = std::string_view(text).substr(0, static_cast<size_t>(one->position()));
        const int amount = string2int((*one)[1].str());
        // Props are tried before weapons, and a name found in neither table is left out.
        if (const auto prop = findNamed<BaseProperty>(before)) {
            gifts.push_back({prop->getId(), amount});
        } else if (const auto piece = findNamed<BaseWeapon>(before)) {
            gifts.push_back({EquipmentReward{piece->getId()}, amount});
        }
    }
    return gifts;
}

std::string getMailTitle(const Email& mail) {
    // Only letters about fires get their title from the content, where it depends on whose city it
    // was and whether it stands.
    if (static_cast<int>(mail.getType()) != kFire) return asWritten(mail.getEmailName());
    const FireNews fire(mail.getEmailContent());
    if (fire.isMine) return TranslateUI(fire.isBurnedDown ? Text::YourCityBurnedDown : Text::FireInYourCityIsOut);
    return TranslateUI(fire.isBurnedDown ? Text::CityYouSetOnFireBurnedDown : Text::CityYouSetOnFireWasSaved);
}

std::string getMailText(const Email& mail) {
    const std::string& text = mail.getEmailContent();
    std::vector<std::string> pieces = splitStr(text, ":");
    // Before the resize below, because describeAllyNews goes by how many pieces there are.
    if (static_cast<int>(mail.getType()) == kAllyNews) return describeAllyNews(pieces);
    if (mail.getEmailName() == TranslateUI(Text::GiftsReceivedTitle)) return tidyGifts(text);
    // Fills up with empty pieces, so that a letter with too few can still be read by index. A
    // longer vector isn't cut.
    pieces.resize(std::max(pieces.size(), kMostPieces));
    switch (static_cast<int>(mail.getType())) {
        case kWonder:
            // Gets the whole text and not the pieces, as it takes them off itself. The same goes
            // for attacks and fires.
            return describeWonder(text);
        case kUnderAttack:
            return describeAttack(text);
        case kFire:
            return describeFire(FireNews(text));
        case kRanking:
            return describeRanking(pieces);
        case kReward:
            return describeReward(pieces);
        default:
            return asWritten(text);
    }
}

std::optional<CallToArms> getCallToArms(const Email& mail) {
    const auto type = static_cast<int>(mail.getType());
    // Types 4 to 7 are calls. Type 6 passes here and, being above 5, asks for aid, while type 8
    // gives nothing. The list of mails uses this merely to ask whether a mail is a call at all.
    if (type < kFirstAttack || type > kLastDefence) return std::nullopt;
    const CalledPlace place(mail.getEmailContent());
    const bool isAttack = type <= kLastAttack;
    return CallToArms{.nodeId = place.nodeId,
                      .lord = place.name,
                      .before = formatStr(TranslateUI(isAttack ? Text::IsAttacking : Text::IsDefending), place.name),
                      .place = place.inBrackets(),
                      .behind = isAttack ? "," : TranslateUI(Text::CallsForAid),
                      .request = TranslateUI(isAttack ? Text::CallToArms : Text::SendTroopsToHelp)};
}
