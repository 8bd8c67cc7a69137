#pragma once

#include <vector>

#include "model/social/Email.h"

/// Stores new texts that came together: all of them, or none. The newest stay where the mailbox is full.
void storeMails(std::vector<Ref<Email>> mails);

// Much faster than one by one.
void markMailsRead(const std::vector<Ref<Email>>& mails);
void eraseMails(const std::vector<Ref<Email>>& mails);

/// Saves a mail from making room for others, and lets go of one that is saved. The oldest saved ones make room for it.
void switchCollected(Email& mail);

/// The id of the last mail that was stored.
int getNewestMail();

// The mails of the current server and role, newest first. The collected list has the texts before the reports.

std::vector<Ref<Email>> getPersonalEmailArr();
std::vector<Ref<Email>> getBattleEmailArr();
std::vector<Ref<Email>> getCollectEmailArr();
