/*
 * Registers the chat bar and the chat room, each under its class name.
 */
#include "chat/ChatScreens.h"

#include "chat/ChatBarLayer.h"
#include "chat/ChatRoomLayer.h"
#include "uikit/Screens.h"

void registerChatScreens() {
    registerScreen<ChatBarLayer>("ChatBarLayer");
    registerScreen<ChatRoomLayer>("ChatRoomLayer");
}
