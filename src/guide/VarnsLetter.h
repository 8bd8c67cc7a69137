#pragma once

#include "localdb/Texts.h"

/// Whether he has written it before: the player did early what it is about.
bool isVarnsLetterKept(int mission);
/// What the player's enemy lets him know when a mission begins, if anything: in its turn, in front of all screens,
/// until he has read it. What the adviser answers stands below it. False when there is no letter.
bool showVarnsLetter(int mission, Text answer = Text::None);

/// Tells a grown lord who threatens him, and what he plays for: when he logs in, until he has read it once. Each map
/// that he comes to may call it.
void showVarnsThreat();
/// Keeps that a lord, named by his number, has read it.
inline constexpr const char* kVarnsThreatRead = "varns_threat_%lld";

/// Lord Varn has moved, and tells the player so by mail: it fills the window once, as his other letters do.
void showVarnsMail();
