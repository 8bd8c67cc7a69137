#pragma once

#include <string>

#include "engine/scene/Layer.h"

/// Writes on the board of the player's own alliance.
class AllianceCommentEdit final : public Layer {
public:
    /// The function gets the text as it stands there.
    static Ref<AllianceCommentEdit> create(const Callback<std::string>& written) {
        return make<AllianceCommentEdit>(written);
    }
    bool init(const Callback<std::string>& written);

private:
    void reqAddComment(const std::string& text);
    void respAddComment(const std::string& text, int status);

    Callback<std::string> m_oWritten;
};
