#pragma once

#include <string>

#include "engine/core/Callback.h"

class Node;

/// Opens the shop for diamonds over whatever asks for them. That stays as it is until the player comes back; then the
/// function runs. Null when the running scene has no place for it.
Node* openRecharge(const Callback<>& returned = {});

/// "$4.99", for the offer with so many diamonds; empty where there is none.
std::string getOfferPrice(int diamonds);
