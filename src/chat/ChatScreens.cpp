#include "chat/ChatScreens.h"

void registerChatScreens() {}
