#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/text/RichText.h"
#include "model/social/MessageInfo.h"

// What the messages of the chat and of the system say. What players write is text, whatever is in it.

enum class MessageSpeaker : uint8_t { Nobody, Lord, System };

struct MessageText {
    /// Nobody speaks in a message that isn't known.
    MessageSpeaker speaker = MessageSpeaker::Nobody;
    /// Who has sent it can be asked for something.
    bool isChat = false;
    /// The sentence, in the order in which it is read.
    std::vector<RichElement> words = {};
    /// Where it leads to when it is tapped; 0 for nowhere.
    int64_t nodeId = 0;
};
MessageText getMessageText(const MessageInfo& message);

/// All of it on one line: the channel, who speaks, and the sentence. Empty for a message that isn't known.
std::vector<RichElement> getMessageLine(const MessageInfo& message, float size);

/// Badge, title and name of the lord who has sent it.
std::vector<RichElement> getSender(const MessageInfo& message);

/// "Ada:2121136" names somebody and a place.
struct CalledPlace {
    std::string name;
    int64_t nodeId;
    std::string land;
    int x;
    int y;

    explicit CalledPlace(const std::string& text);
    /// "[Green Plains (121,136)]"
    std::string inBrackets() const;
};
