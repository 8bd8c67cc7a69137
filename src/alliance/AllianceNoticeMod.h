#pragma once

#include <string>

#include "engine/scene/Layer.h"

/// Where an officer writes a new bulletin.
class AllianceNoticeMod final : public Layer {
public:
    static Ref<AllianceNoticeMod> create() { return make<AllianceNoticeMod>(); }
    bool init() override;

private:
    void reqChangeNotice(const std::string& text);
    void respChangeNotice(int status);
};
