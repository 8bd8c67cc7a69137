#pragma once

#include <vector>

#include "model/social/Email.h"

// The mailbox in the local database. Everything concerns the mails of the current server and role only. What changes
// the table gives 0, or the database's code for the failure.

/// Deletes mails of more than 40 days, collected ones too.
int checkEmailValidByDate_();

// Make room for one more mail where a category is full, oldest first; mails of one date go together.
int checkPersonalEmail_();
int checkBattleEmail_();
int checkCollectEmail_();

// Newest first. The collected list has the texts before the reports.
std::vector<Ref<Email>> getPersonalEmailArr_();
std::vector<Ref<Email>> getBattleEmailArr_();
std::vector<Ref<Email>> getCollectEmailArr_();

/// Unread mails that were not collected.
int getUnreadEmailCount_();

/// Stores a report with its bytes; of one that is stored only the marks change.
int saveReportEmail_(const Email& mail);
