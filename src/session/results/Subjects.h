#pragma once

class Responser;

/// What the player has asked of the map: the wild land around his city, and the diamonds of his ores.
void observeMapResources(Responser* session);
