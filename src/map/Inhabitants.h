#pragma once

class OpenStage;
class getMapInfo_NodeInfo;

/// Beside a place of the region map stand some of those who are there: villagers wave to their own lord,
/// and whoever would fight the player waits for him, as many and of such kinds as he knows of.
void addInhabitants(OpenStage& stage, const getMapInfo_NodeInfo& place, bool isPlayers);
