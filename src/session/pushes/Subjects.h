#pragma once

class Responser;

// What arrives unasked, a function for each subject. It observes the subject's notifications for the session.

/// Wars and truces between lords.
void observeDiplomacy(Responser* session);
/// Cities on fire.
void observeBurning(Responser* session);
void observeCityMoves(Responser* session);
/// Marches that other lords begin, order or show.
void observeMarches(Responser* session);
/// Soldiers who recover, die or desert.
void observeSoldiers(Responser* session);

/// What others decide about the player's alliance, and who wants to join it.
void observeAlliance(Responser* session);
/// What members of an alliance do for one another.
void observeAllianceHelp(Responser* session);
void observeFriends(Responser* session);
/// Mails and talk.
void observeMails(Responser* session);
/// What the server gives to the player, and what he has sold.
void observeGifts(Responser* session);

/// Diamonds for money, and what recharging brings.
void observePayments(Responser* session);
void observeMissions(Responser* session);
/// What goes on in the realm, and the end of the session.
void observeEvents(Responser* session);
