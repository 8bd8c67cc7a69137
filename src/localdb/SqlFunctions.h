#pragma once

#include <map>
#include <string>
#include <vector>

// Rows of tables that have no class of their own. Table and column names come from the program, values from anywhere.

/// The texts of a row by column name; a missing value is empty.
using RowTexts = std::map<std::string, std::string, std::less<>>;

/// Which rows a condition keeps.
enum class TYPE { All = 0, Any = 1, Every = 2 };

std::vector<RowTexts> getDataSort(const std::string& sql);
std::vector<RowTexts> getAllDataByTable(const std::string& table);
std::vector<RowTexts> getDataByKey(const std::string& table, const RowTexts& conditions, TYPE type);
/// 0, or the database's code for the failure.
int updateData(const std::string& table, const RowTexts& values, const RowTexts& conditions);
