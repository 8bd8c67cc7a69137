#pragma once

class battleEnd;

/// Fights the battle that a report is going to tell, as its replay will show it. The report comes with the soldiers of
/// all troops and with what they came for; it gets what each team and the place lost, and who won.
bool decideBattle(battleEnd& report);
