#pragma once

#include "engine/scene/Node.h"

class BaseVip;

/// What a VIP level grants and costs, and the next one beside it, below the room for a throne.
Ref<Node> createVipPage(const BaseVip& vip, Size size);
