#pragma once

class getAllianceTechInfo;

// The technologies of the player's alliance. They stand among his own, with numbers from 20000 to 20008, and help him
// while they are in force.

/// Asks which ones there are. The session applies the answer.
void reqAllianceTechs();
void readAllianceTechs(const getAllianceTechInfo& reply);
/// False when the player doesn't know the technology.
bool raiseAllianceTech(int id, int level);
/// The player has no alliance any more.
void forgetAllianceTechs();
