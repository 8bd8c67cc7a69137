#pragma once

/// Makes the screens known that show all that a lord holds.
void registerEmpireScreens();
