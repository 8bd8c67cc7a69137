/*
 * Declares a layer made for one lord; its static helpers receive panel and lord as arguments and
 * touch no layer state.
 */
#pragma once

#include "engine/scene/Layer.h"
#include "model/role/Role.h"

/// The card of another player's lord.
class ShowRoleInfoLayer final : public Layer {
public:
    static Ref<ShowRoleInfoLayer> create(const Ref<Role>& lord) { return make<ShowRoleInfoLayer>(lord); }
    bool init(const Ref<Role>& lord);

private:
    static void addHeader(Node* panel, const Role& lord);
    static void addRows(Node* panel, const Role& lord);
};
