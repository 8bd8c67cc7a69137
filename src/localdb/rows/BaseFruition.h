#pragma once

#include "localdb/Row.h"

/// An achievement, with the progress that the server last told.
class BaseFruition final : public Row {
public:
    static constexpr const char* kTable = "base_fruition";
    using Row::Row;

    /// A new row each time, as it keeps the progress of one player. Null when there is no such achievement.
    static Ref<BaseFruition> createWithId(int id);

    int getComplete() const { return m_iComplete; }
    void setComplete(int complete) { m_iComplete = complete; }
    /// Whether the reward can be had, or was.
    int getStatus() const { return m_iStatus; }
    void setStatus(int status) { m_iStatus = status; }

    const Column<int> getId = column("Id");
    const Column<int> getType = column("Type");
    const Column<std::string> getDesc = column("Desc");
    const Column<std::string> getName = column("Name");
    const Column<int> getMoney = column("Money");
    const Column<int> getNeedNum = column("NeedNum");

private:
    int m_iComplete = 0;
    int m_iStatus = 0;
};
