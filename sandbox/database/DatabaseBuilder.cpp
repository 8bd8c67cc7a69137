// database_builder SOURCE TARGET: builds the packaged database in the folder TARGET from the tables in SOURCE.

// The header declares the passphrase functions only for programs that ask for them.
#define SQLITE_HAS_CODEC 1
#include <sqlite3.h>

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

namespace fs = std::filesystem;

namespace {

constexpr const char* kVersion = "1.0.0";

using Cells = std::vector<std::string>;

std::string read(const fs::path& path) {
    std::ifstream stream(path, std::ios::binary);
    if (!stream) throw std::runtime_error(path.string() + " can't be read");
    return {std::istreambuf_iterator<char>(stream), {}};
}

void write(const fs::path& path, const std::string& text) {
    std::ofstream stream(path, std::ios::binary);
    if (!(stream << text << std::flush)) throw std::runtime_error(path.string() + " can't be written");
}

Cells split(const std::string& line) {
    Cells cells(1);
    for (const char character : line) {
        if (character == '\t') {
            cells.emplace_back();
        } else {
            cells.back() += character;
        }
    }
    return cells;
}

/// The files of a folder with this ending, by name.
std::vector<fs::path> list(const fs::path& folder, const std::string& ending) {
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(folder)) {
        if (entry.path().extension() == ending) files.push_back(entry.path());
    }
    std::sort(files.begin(), files.end());
    return files;
}

class Builder {
public:
    explicit Builder(const fs::path& path) {
        check(sqlite3_open(path.c_str(), &m_pDatabase));
        const std::string passphrase = DATABASE_PASSPHRASE;
        check(sqlite3_key(m_pDatabase, passphrase.data(), static_cast<int>(passphrase.size())));
    }
    ~Builder() { sqlite3_close_v2(m_pDatabase); }
    Builder(const Builder&) = delete;
    Builder& operator=(const Builder&) = delete;

    void run(const std::string& sql) { check(sqlite3_exec(m_pDatabase, sql.c_str(), nullptr, nullptr, nullptr)); }

    /// Runs one statement with these texts for its question marks and gives the first value of its first row.
    std::string ask(const std::string& sql, const Cells& values) {
        sqlite3_stmt* made = nullptr;
        check(sqlite3_prepare_v2(m_pDatabase, sql.c_str(), -1, &made, nullptr));
        const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(made, sqlite3_finalize);
        for (size_t i = 0; i < values.size(); ++i) {
            check(sqlite3_bind_text(made, static_cast<int>(i + 1), values[i].c_str(), -1, SQLITE_TRANSIENT));
        }
        const int result = sqlite3_step(made);
        if (result != SQLITE_ROW) {
            check(result == SQLITE_DONE ? SQLITE_OK : result);
            return {};
        }
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(made, 0));
        return text != nullptr ? text : "";
    }

    /// The first line names the columns; an empty cell is left out.
    void insert(const std::string& table, const Cells& columns, const Cells& cells) {
        std::string names, marks;
        Cells values;
        for (size_t i = 0; i < cells.size(); ++i) {
            if (cells[i].empty()) continue;
            names += (values.empty() ? "" : ",") + columns[i];
            marks += values.empty() ? "?" : ",?";
            values.push_back(cells[i]);
        }
        ask("INSERT INTO " + table + " (" + names + ") VALUES (" + marks + ");", values);
    }

private:
    void check(int result) const {
        if (result != SQLITE_OK) throw std::runtime_error(sqlite3_errmsg(m_pDatabase));
    }

    sqlite3* m_pDatabase = nullptr;
};

/// Hands each row of a table file to a function, which gets the names of the columns and the cells.
template <class Function>
void forEachRow(const fs::path& path, const Function& function) {
    std::ifstream stream(path);
    std::string line;
    std::getline(stream, line);
    const Cells columns = split(line);
    for (int number = 2; std::getline(stream, line); ++number) {
        if (line.empty()) continue;
        const Cells cells = split(line);
        try {
            if (cells.size() > columns.size()) throw std::runtime_error("more cells than columns");
            function(columns, cells);
        } catch (const std::exception& error) {
            throw std::runtime_error(path.string() + ":" + std::to_string(number) + ": " + error.what());
        }
    }
}

void runFile(Builder& builder, const fs::path& path) {
    try {
        builder.run(read(path));
    } catch (const std::exception& error) {
        throw std::runtime_error(path.string() + ": " + error.what());
    }
}

void build(const fs::path& source, const fs::path& target) {
    fs::create_directories(target);
    const fs::path fresh = target / "VLConfig.db.new";
    fs::remove(fresh);
    // A new build is a new version, so that clients that have run before take its tables.
    const std::string version = kVersion + ("." + std::to_string(std::time(nullptr)));
    {
        Builder builder(fresh);
        builder.run("PRAGMA journal_mode = OFF; BEGIN;");
        runFile(builder, source / "schema.sql");
        for (const fs::path& path : list(source / "tables", ".tsv")) {
            forEachRow(path, [&](const Cells& columns, const Cells& cells) {
                builder.insert(path.stem().string(), columns, cells);
            });
        }
        for (const fs::path& path : list(source / "tables", ".sql")) runFile(builder, path);
        builder.ask("UPDATE settings SET value = ? WHERE key = 'version';", {version});
        builder.run("COMMIT;");
    }
    fs::rename(fresh, target / "VLConfig.db");
    write(target / "DBVersions.txt", "[" + version + "]\n");
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "Usage: database_builder SOURCE TARGET\n";
        return 2;
    }
    try {
        build(arguments[1], arguments[2]);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
