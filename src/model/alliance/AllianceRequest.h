#pragma once

#include <vector>

#include "model/Field.h"

class getAllianceRequestInfo;

/// A join request, an invitation or a search hit.
class AllianceRequest final : public Object {
public:
    static Ref<AllianceRequest> create() { return Ref<AllianceRequest>::adopt(new AllianceRequest); }
    static std::vector<Ref<AllianceRequest>> readAll(const getAllianceRequestInfo& reply);

    /// The requesting role, or the alliance.
    FIELD(int64_t, ID)
    FIELD(std::string, Name)
    FIELD(std::string, Parameter)
};
