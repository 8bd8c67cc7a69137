#pragma once

#include <json/forwards.h>

#include <string>

struct HttpResponse;

/// Reads an answer of the account server. False when it is none, or a refusal; the player is told why then.
bool parseRespHttp(Json::Value& reply, const HttpResponse& response);
/// What the player is told of the account server's status; empty for unknown ones.
std::string getDescByCodeStatusHttp(int status);
