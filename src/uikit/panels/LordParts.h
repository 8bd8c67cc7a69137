#pragma once

class Label;
class Node;
class Role;

// What the pages of all lords have in common. Places are fractions of the panel's size.

/// The lord as he stands before a vista.
const char* getLordPicture(const Role& lord);
void addPortrait(Node* panel, const Role& lord, float x, float y);
/// Before his name on a row of a list: whether he plays now.
void addPresence(Node* row, bool isOnline);
/// The crown of a guardian behind his name. Again after the name has changed.
void addCrown(Node* panel, bool isGuardian, const Label& name);
/// The land that his alliance is lord of, behind its name.
void addLand(Node* panel, const Role& lord, const Label& alliance);
