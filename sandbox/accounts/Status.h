#pragma once

#include <json/value.h>

/// What the account server says of a request.
enum class Status {
    Done = 1,
    Incomplete = 2,
    UnknownName = 27001,
    WrongPassword = 27002,
    NameTaken = 27003,
    AlreadyBound = 27004,
    Busy = 27006
};

inline Json::Value answerWith(Status status) {
    Json::Value answer;
    answer["opStatus"] = static_cast<int>(status);
    return answer;
}
