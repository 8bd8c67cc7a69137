#pragma once

#include <cstdint>

#include "guide/StoryLayer.h"

class Building;
class Node;

/// How long nobody may attack the player's city any more.
int64_t getProtectedSeconds();

/// Where he has gone from here to make his city strong: what he presses there. Null where he hasn't.
Node* findCalledWorks();

/// The player on his wall, who sees Lord Varn on his way, and what he can do until he comes.
class TomorrowLayer final : public StoryLayer {
public:
    static Ref<TomorrowLayer> create() { return make<TomorrowLayer>(); }
    bool init() override;

private:
    /// The picture begins near its subject; what lies before it comes when all of it is seen.
    void pullBack();
    void addTomorrow();
    /// He raises what the button names.
    void goOn() override;

    Ref<Building> m_pWorks;
};
