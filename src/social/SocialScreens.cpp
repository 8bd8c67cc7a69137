/*
 * Registers four layer classes, for mail and rankings, each under a string equal to its class
 * name, by which it can be asked for.
 */
#include "social/SocialScreens.h"

#include "social/EmailContentLayer.h"
#include "social/EmailMainLayer.h"
#include "social/EmailSendlayer.h"
#include "social/RankMainLayer.h"
#include "uikit/Addressee.h"
#include "uikit/Screens.h"

void registerSocialScreens() {
    registerScreen<EmailContentLayer>("EmailContentLayer");
    registerScreen<EmailMainLayer>("EmailMainLayer");
    registerScreen<EmailSendlayer>("EmailSendlayer");
    registerScreen<RankMainLayer>("RankMainLayer");
}
