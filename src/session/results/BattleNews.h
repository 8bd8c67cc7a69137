#pragma once

#include <functional>

#include "model/social/Email.h"

class battleEnd;

/// A battle of the player's is decided. He sees it as soon as nothing is in front of him, and then what it came to. To
/// older ones, and where nobody was there to see it, he is called, and the call waits until he answers it or has read
/// the report in his mailbox. So it does when scouts have come to tell what they saw.
/// What the battle brings about happens when he begins to see it, so that nothing tells him before how it went.
void tellOfBattle(const Ref<Email>& report, const std::function<void()>& happen = {});
/// The same for what else may tell of it; where no battle of his is due, it happens at once.
void happenAfterBattle(const std::function<void()>& happen);
/// Riders have come to the player's gate, and he sees them any moment.
bool areRidersAtGate();
/// What a battle has brought flies home, for those who don't see its end.
void showSpoils(const battleEnd& result);
