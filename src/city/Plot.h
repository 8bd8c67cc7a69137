#pragma once

#include "engine/scene/Node.h"

class BuildSprite;
class Building;
class NamePlate;
class SignRoom;

/// Here the player's builders wait beside their wood, and wave: a tap lets them put up what a higher town hall has
/// brought. Whoever doesn't care finds it built when he logs in again.
class Plot final : public Node {
public:
    /// Lies on the map in the place of the building, which is out of sight until then.
    static Plot* addFor(BuildSprite& place);
    bool init(BuildSprite& place);

    /// Its builders begin: what they build is the player's to show. Null when it is gone.
    Ref<BuildSprite> clear();
    bool isFor(const Building* building) const;
    /// What the guide shows of it.
    BuildSprite& getWood() const { return *m_pWood; }
    /// Names beside it keep off its own.
    void settle(SignRoom& room, bool isNamed) const;

private:
    void addBuilders();

    Weak<BuildSprite> m_pPlace;
    BuildSprite* m_pWood = nullptr;
    NamePlate* m_pName = nullptr;
};
