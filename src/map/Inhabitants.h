#pragma once

class OpenStage;
class getMapInfo_NodeInfo;

/// Beside a place of the region map stand some of those who are there: villagers wave to their own lord,
/// their militia stands ready against all others, and rebels laugh.
void addInhabitants(OpenStage& stage, const getMapInfo_NodeInfo& place, bool isPlayers);
