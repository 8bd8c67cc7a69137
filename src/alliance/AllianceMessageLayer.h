/*
 * Adapts the shared log list to alliance comments by overriding how entries are requested from a
 * given time and how one comment fills a table row; the answer arrives as a whole board.
 */
#pragma once

#include "alliance/LogLayer.h"
#include "protocol/VLProtocol.pb.h"

/// The board of the player's alliance, where members and strangers write.
class AllianceMessageLayer final : public LogLayer<getAllianceComments_AllianceComment> {
public:
    static Ref<AllianceMessageLayer> create() { return make<AllianceMessageLayer>(); }
    bool init() override;

private:
    void reqOlder(int64_t time) override;
    void respGetAllianceComment(const getAllianceComments& board);
    void fillEntry(TableCell* row, const getAllianceComments_AllianceComment& comment) override;
    void callComment();
    void showOwn(const std::string& text);
};
