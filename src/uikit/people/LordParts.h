#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"
#include "model/ModelTypes.h"
#include "uikit/TextLook.h"

class Label;
class Role;

// What the pages of all lords have in common. Places are fractions of the panel's size.

/// The lord as he stands before a vista.
std::string getLordPicture(const Role& lord);
/// "lady_1": what the player looks like, as pictures name it that show him with others.
std::string getOwnLook();

// A row of a list that tells of a lord begins with his face before his banner, which are always the same, or with the
// coat of arms of an alliance, and then with the name.

/// He looks at somebody on his right, in the picture.
std::string getListener(std::string_view lord);
/// The same of one of those who follow an alliance's leader, by his number.
std::string getListener(std::string_view alliance, int number);
/// He raises his mug to a guest.
std::string getHost(std::string_view leader);
/// A head alone, small.
std::string getHead(std::string_view lord);
/// The same of the player, if he were that.
std::string getOwnHead(SexType sex, RaceType house);
std::string getFollowersHead(std::string_view alliance, int number);

/// Fills a card with a part of an alliance's hall: somebody stands on its left, and the rest is for texts. Each office
/// has a place of its own. Gives back what shows those who stand there.
Node* uiAddHallTo(Node* card, int office);

constexpr float kNameX = 0.15f;
std::string getArms(std::string_view lord);
/// He himself down to his hips, cut out.
std::string getFigure(std::string_view lord);
/// The same with a quill.
std::string getWriter(std::string_view lord);
/// The same who has lost his city, with folded arms.
std::string getBeaten(std::string_view lord);
/// From head to foot, waving: he stands at the player's door.
std::string getCaller(std::string_view lord);
/// His face before the dusk, in a square.
std::string getFramed(std::string_view lord);
/// A window with a figure or a coat of arms in it, as large as it fits, before a colour that goes with the name.
Node* uiAddLikeness(Node* panel, const Ref<Sprite>& picture, std::string_view name, const Rect& window);
/// At the row's end: a tap leads on.
void addWayOn(Node* row);

// Where somebody is what a list is about, he is seen: on a high row, with his banner as large as it fits.

/// What is told of somebody below his name.
struct PersonFact {
    /// Before the value, if that doesn't speak for itself.
    std::string caption = {};
    std::string value;
    /// Before both.
    std::string sign = {};
};
struct PersonOptions {
    /// His banner, the arms of an alliance, or a face.
    Ref<Sprite> picture;
    std::string name;
    std::vector<PersonFact> facts = {};
    /// Where the picture begins and the texts end, of the row's width.
    float left = 0.015f;
    float right = 0.95f;
    Color color = kOnPanel.value;
};
/// Gives back his name and the values of the facts.
std::vector<Label*> uiAddPerson(Node* row, const PersonOptions& options);

/// The crown of a guardian behind his name. Again after the name has changed.
void addCrown(Node* panel, bool isGuardian, const Label& name);
/// The land that his alliance is lord of, behind its name.
void addLand(Node* panel, const Role& lord, const Label& alliance);
