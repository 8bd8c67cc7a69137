#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Layer.h"
#include "login/PassportServer.h"

class getNoticeInfo;

/// The board of announcements. It shows the notices that it was given before it opened; without any it asks the game
/// server for the current announcement, and closes when there is none.
class SysNoticeBoardLayer final : public Layer {
public:
    static Ref<SysNoticeBoardLayer> create() { return make<SysNoticeBoardLayer>(); }
    /// The first one stands on top.
    void setDataText(std::string_view title, std::string_view content);

    void onEnter() override;
    void onExit() override;

private:
    /// All notices, one below the other.
    void upSpriteUI();
    void reqGetNoticeInfo();
    void respGetNoticeInfo(const getNoticeInfo& notice);
    /// The announcement alone, a marked-up text.
    void setMultiText(const std::string& title, const std::string& content);

    /// Gives the plate for the texts.
    Node* addBoard(const std::string& headline);
    void callBack();

    std::vector<ServerNotice> m_vecNotices;
};
