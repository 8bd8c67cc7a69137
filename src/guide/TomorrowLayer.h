#pragma once

#include <cstdint>

#include "guide/StoryLayer.h"

class MenuItem;
class Node;

/// How long nobody may attack the player's city any more.
int64_t getProtectedSeconds();

/// The masons whom he has called wait for his word: what he presses there. Null where there are none.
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
    /// The masons raise his wall, and else whatever they can, the town hall first.
    void goOn(Point touched) override;

    MenuItem* m_pAim = nullptr;
};
