#pragma once

class World;
class battleEnd;

/// A battle of which a file tells only who fought, with which troop, for what (see Order), and where. It is fought now
/// for its report, and nobody loses anything by it. Other reports stay as they are.
void remember(World& world, battleEnd& battle);
