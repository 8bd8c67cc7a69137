#pragma once

#include "localdb/TextConfig.h"

class BMMessageBox;
class Layer;
struct MessageBoxOptions;
struct Missing;

// The screens follow the player into an alliance and out of it, however that comes about.

/// For a screen of lords who have no alliance: once the player has one, its home screen takes the place.
void followIntoAlliance(Layer* screen);
/// Puts a screen in the place of another one, which closes.
void replaceScreen(Layer* screen, const char* name);
/// Tells the player that he is in an alliance now, or no longer.
void tellOfMembership();

/// What an alliance or one of its members can't pay, with the way to where members give to it.
Missing missFunds(Layer* screen, Text why);

/// Asks something in front of a screen. Unlike other boxes, this one goes with its screen.
BMMessageBox* askIn(Layer* screen, const MessageBoxOptions& question);
