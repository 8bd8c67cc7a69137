#pragma once

#include "engine/scene/Node.h"

class Email;
class args;
class battleEnd;
struct ReportResult;

/// The upper part of a report: how it ended, and what it brought or cost.
class ReportPanel final : public Node {
public:
    static Ref<ReportPanel> create(const Email& mail, const ReportResult& result) {
        return make<ReportPanel>(mail, result);
    }
    bool init(const Email& mail, const ReportResult& result);

private:
    void addHeader(const std::string& title, const ReportResult& result);
    void addGoods(const ReportResult& result, bool isScouting);
    void addDefences(const args& report);
    void addRewards(const battleEnd& report);
};
