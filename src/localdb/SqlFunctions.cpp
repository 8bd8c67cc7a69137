/*
 * Builds SQL for tables whose rows are kept as maps of texts, runs it on database() and copies the
 * results out. Both functions that take conditions go through compareAll, which writes the
 * placeholders and collects their values in the same order. Values are bound, while table and
 * column names are pasted into the SQL as they stand.
 */
#include "localdb/SqlFunctions.h"

#include "base/BMLog.h"
#include "localdb/DBConnector.h"

namespace {

std::vector<RowTexts> readAll(Statement& statement) {
    std::vector<RowTexts> rows;
    while (statement.next()) {
        RowTexts& row = rows.emplace_back();
        for (int column = 0; column < statement.getColumnCount(); ++column) {
            // Copies both texts, since the views end with the next step. Of two columns with one
            // name the first stays.
            row.emplace(statement.getColumnName(column), statement.getText(column));
        }
    }
    return rows;
}

/// "name=?,city=?", with the values appended to those that will be bound.
std::string compareAll(const RowTexts& texts, const char* between, std::vector<SqlValue>& values) {
    std::string sql;
    for (const auto& [column, text] : texts) {
        if (!sql.empty()) sql += between;
        sql += column + "=?";
        // Holds only a view of the text, so the map must outlive the statement.
        values.emplace_back(text);
    }
    return sql;
}

}  // namespace

std::vector<RowTexts> getDataSort(const std::string& sql) {
    Statement statement = database().query(sql);
    return readAll(statement);
}

std::vector<RowTexts> getAllDataByTable(const std::string& table) {
    return getDataSort("SELECT * FROM " + table + ";");
}

std::vector<RowTexts> getDataByKey(const std::string& table, const RowTexts& conditions, TYPE type) {
    if (type == TYPE::All) return getAllDataByTable(table);
    std::vector<SqlValue> values;
    // Conditions must not be empty here, or nothing follows WHERE and the SQL is invalid.
    const std::string condition = compareAll(conditions, type == TYPE::Any ? " OR " : " AND ", values);
    Statement statement = database().queryWith("SELECT * FROM " + table + " WHERE " + condition + ";", values);
    return readAll(statement);
}

int updateData(const std::string& table, const RowTexts& values, const RowTexts& conditions) {
    std::vector<SqlValue> bound;
    // Assignments are collected before conditions because values bind by position: {level: 5} and
    // {id: 7} give "SET level=? WHERE id=?" with 5, then 7.
    const std::string assignments = compareAll(values, ",", bound);
    const std::string condition = compareAll(conditions, " AND ", bound);
    const std::string sql = "UPDATE " + table + " SET " + assignments + " WHERE " + condition + ";";
    const int result = database().executeWith(sql, bound);
    if (result != 0) LOG_ERROR("modify data failed \n sql = %s \n status code:[%d]", sql, result);
    return result;
}
