/*
 * Declares a window that builds its form in init and then goes from the commit to the request to
 * its answer.
 */
#pragma once

#include <string>

#include "engine/scene/Layer.h"

/// Where a lord founds an alliance.
class AllianceCreateLayer final : public Layer {
public:
    static Ref<AllianceCreateLayer> create() { return make<AllianceCreateLayer>(); }
    bool init() override;

private:
    void callCreateAlliance(const std::string& name);
    void reqCreateAlliance(const std::string& name, bool inDiamonds);
    void respCreateAlliance(int status);
};
