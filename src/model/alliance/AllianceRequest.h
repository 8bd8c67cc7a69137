#pragma once

#include "model/Field.h"

/// A join request, an invitation or a search hit.
class AllianceRequest final : public Object {
public:
    static Ref<AllianceRequest> create() { return Ref<AllianceRequest>::adopt(new AllianceRequest); }

    /// The requesting role, or the alliance.
    FIELD(int64_t, ID)
    FIELD(std::string, Name)
    FIELD(std::string, Parameter)
    FIELD(int64_t, RequesterId)
    FIELD(int, RequestType)
};
