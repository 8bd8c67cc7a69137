#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class EditBox;
class PlaceForm;

/// Where the player's city is to go.
class MoveTarget final : public Node {
public:
    /// Changed runs with each letter that he types, and with each choice.
    static MoveTarget* addTo(Node* panel, const Callback<>& changed);
    bool init(const Callback<>& changed, Size size);

    /// 0 as long as it is no place.
    int getNodeId() const;

private:
    void typed(EditBox* box);
    void ended();

    void refresh();

    Callback<> m_oChanged;
    int m_iLand = 1;
    PlaceForm* m_pPlace = nullptr;
    Node* m_pMissing = nullptr;
};
