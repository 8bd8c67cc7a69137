#pragma once

#include <string>
#include <string_view>

class Label;
class Node;
class Role;

// What the pages of all lords have in common. Places are fractions of the panel's size.

/// The lord as he stands before a vista.
const char* getLordPicture(const Role& lord);
void addPortrait(Node* panel, const Role& lord, float x, float y);

// A row of a list that tells of a lord begins with his own banner, which is always the same, or with the coat of arms
// of an alliance, and then with the name. Whether he plays now stands before that.

constexpr float kArmsX = 0.095f;
constexpr float kNameX = 0.15f;
std::string getArms(std::string_view lord);
void uiAddArms(Node* row, std::string_view lord, float x = kArmsX);
void addPresence(Node* row, bool isOnline);
/// At the row's end: a tap leads on.
void addWayOn(Node* row);

/// The crown of a guardian behind his name. Again after the name has changed.
void addCrown(Node* panel, bool isGuardian, const Label& name);
/// The land that his alliance is lord of, behind its name.
void addLand(Node* panel, const Role& lord, const Label& alliance);
