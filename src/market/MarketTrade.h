#pragma once

#include "engine/core/Callback.h"
#include "model/ModelTypes.h"

class Building;

/// What the player can do on the market without the offers of others.
enum class MarketTrade : uint8_t { SellToPlayers, BuyOnBlackMarket, SellOnBlackMarket };

/// What a resource looks like on a stall.
const char* getGoodsPicture(RsType type);
/// How much may be traded in a day with a market of this level. There is no limit to what the black market takes.
int getDailyLimit(MarketTrade trade, int marketLevel);
int getTradedToday(MarketTrade trade);
/// How much the main city has of a resource.
int getStock(RsType type);
/// How much of it can be traded now.
int getMostToTrade(MarketTrade trade, RsType type, const Building& market);
/// Tells the lowest price that other players ask for one, if there are any.
void findOthersPrice(RsType type, const Callback<float>& found);
