#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"

class EditBox;

/// A place of the region maps, which the player tells by its land and its coordinates.
class MoveTarget final : public Node {
public:
    static constexpr int kLands = 3;

    /// Changed runs with each letter that he types, and with each choice.
    static MoveTarget* addTo(Node* panel, const Callback<>& changed);
    bool init(const Callback<>& changed, Size size);

    /// 0 as long as it is no place.
    int getNodeId() const;

private:
    void addLands();
    EditBox* addCoordinate(Text hint, const char* name, float height);
    void typed(EditBox* box);
    void ended();

    Callback<> m_oChanged;
    int m_iLand = 1;
    EditBox* m_pX = nullptr;
    EditBox* m_pY = nullptr;
};
