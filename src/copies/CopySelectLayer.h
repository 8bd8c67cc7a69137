#pragma once

#include <vector>

#include "engine/scene/Layer.h"

class Label;
class MapView;
class Sprite;
class TouchSprite;

/// The map of the copies, with a castle for each zone. It tells how far the player has come.
class CopySelectLayer final : public Layer {
public:
    static Ref<CopySelectLayer> create() { return make<CopySelectLayer>(); }
    bool init() override;

private:
    void addHeading();
    void reqGetCopyDifficulty();
    void respGetCopyDifficulty(int status, const std::vector<int>& progress);
    void initWorldMap();
    /// Counted from 0. Null where its picture is missing.
    Node* addCastle(size_t zone);
    /// Who holds its last gate, or only a lock.
    void addMaster(Node& castle, bool isOpen);
    /// Counted from 0.
    bool isWon(size_t zone) const;
    /// From the first castle to this one.
    void showWay(size_t last);
    /// The last zone that is open lies in sight.
    void showFarthest();
    /// The player comes back from a zone, or has logged in again. A run that has begun takes the map's place.
    void refresh();
    /// Those that the window's edges cut wait until the map has moved.
    void showSigns();
    void callClickMap(const TouchSprite* castle);
    void callBack();

    MapView* m_pView = nullptr;
    Sprite* m_pMap = nullptr;
    Node* m_pZones = nullptr;
    Label* m_pWon = nullptr;
    std::vector<Node*> m_vecSigns;
    /// How many difficulties are open, zone by zone; 0 for a locked one.
    std::vector<int> m_vecDifficult;
};
