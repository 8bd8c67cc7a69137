/*
 * Keeps the author, time and text of a board entry as fields, on an object made through create().
 */
#pragma once

#include "model/Field.h"

/// An entry of the alliance message board.
class AllianceComment final : public Object {
public:
    static Ref<AllianceComment> create() { return Ref<AllianceComment>::adopt(new AllianceComment); }

    FIELD(int, VipLevel)
    FIELD(std::string, AllianceName)
    FIELD(std::string, RoleName)
    FIELD(int64_t, CommentTime)
    FIELD(std::string, CommentContent)
};
