#pragma once

#include "model/Field.h"

/// A line of the alliance log. Screens may split its text into three parts.
class AllianceEvent final : public Object {
public:
    static Ref<AllianceEvent> create() { return Ref<AllianceEvent>::adopt(new AllianceEvent); }

    FIELD(int, Id)
    FIELD(int, Type)
    FIELD(int64_t, Time)
    FIELD(std::string, Began)
    FIELD(std::string, Center)
    FIELD(std::string, End)
};
