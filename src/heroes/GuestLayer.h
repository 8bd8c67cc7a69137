#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/heroes/Hero.h"

/// Whom the player takes a closer look at, and what he has said at his table.
struct Guest {
    Ref<BaseHeroEx> variant;
    float growth = 0;
    /// What he is good for, in plain words.
    std::string merit;
    std::string words;
};

/// A hero of the tavern, large: what he can do now, what he will learn, and how strong he grows.
class GuestLayer final : public Layer {
public:
    static Ref<GuestLayer> create(const Guest& guest, const Callback<>& recruit) {
        return make<GuestLayer>(guest, recruit);
    }
    bool init(const Guest& guest, const Callback<>& recruit);

private:
    void addHimself();
    void addGrowth();
    /// Known, or with the quality in which he learns it.
    void addSkill(int slot);
    void addRecruit(const Callback<>& recruit);

    Guest m_oGuest;
    Ref<Hero> m_pHero;
    Node* m_pPanel = nullptr;
};
