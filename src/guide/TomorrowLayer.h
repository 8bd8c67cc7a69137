#pragma once

#include <cstdint>

#include "guide/StoryLayer.h"

class MenuItem;

/// How long nobody may attack the player's city any more.
int64_t getProtectedSeconds();

/// The player on his wall, who sees Lord Varn on his way, and what he can do until he comes.
class TomorrowLayer final : public StoryLayer {
public:
    static Ref<TomorrowLayer> create() { return make<TomorrowLayer>(); }
    bool init() override;

private:
    /// The picture begins near its subject; what lies before it comes when all of it is seen.
    void pullBack();
    void addTomorrow();
    /// The masons come with the next town hall.
    void goOn(Point touched) override;

    MenuItem* m_pAim = nullptr;
};
