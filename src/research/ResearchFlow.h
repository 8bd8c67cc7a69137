#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "model/city/Building.h"

/// What follows a tap on a technology's research button, wherever that stands: it checks the scholars and the purse,
/// offers diamonds for what is missing, and celebrates what was found out. Screens refresh themselves by `raised`.
class ResearchFlow final : public Object {
public:
    static Ref<ResearchFlow> create(const Ref<Building>& seminary, const Callback<>& raised) {
        return make<ResearchFlow>(seminary, raised);
    }
    bool init(const Ref<Building>& seminary, const Callback<>& raised);

    void research(int techId);

private:
    void request(int techId, bool byDiamonds);
    void answered(int techId, const std::string& worth, int status);
    void offerQueue();

    Ref<Building> m_pSeminary;
    Callback<> m_oRaised;
};
