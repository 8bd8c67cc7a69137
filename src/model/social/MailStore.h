#pragma once

#include <vector>

#include "model/social/Email.h"

// The mails of the current server and role, newest first. The collected list has the texts before the reports.

std::vector<Ref<Email>> getPersonalEmailArr_();
std::vector<Ref<Email>> getBattleEmailArr_();
std::vector<Ref<Email>> getCollectEmailArr_();
