// database_builder SOURCE TARGET AREA [LANGUAGE TEXTS]: builds the packaged database in the folder TARGET from the
// tables in SOURCE, for a build whose config.ini names this language area. With a LANGUAGE, a column of the phrases,
// its rows and the packaged texts, read from the folder TEXTS, speak it.

// The header declares the passphrase functions only for programs that ask for them.
#define SQLITE_HAS_CODEC 1
#include <sqlite3.h>

#include <algorithm>
#include <cctype>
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
    if (!stream) throw std::runtime_error("can't be read");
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

/// Puts a # in the place of each number, and the numbers aside.
std::string takeNumbers(const std::string& text, Cells& numbers) {
    std::string pattern;
    bool isInNumber = false;
    for (const char character : text) {
        const bool isDigit = std::isdigit(static_cast<unsigned char>(character)) != 0;
        if (isDigit && !isInNumber) {
            pattern += '#';
            numbers.emplace_back();
        }
        if (isDigit) {
            numbers.back() += character;
        } else {
            pattern += character;
        }
        isInNumber = isDigit;
    }
    return pattern;
}

std::string textOf(sqlite3_value* value) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_value_text(value));
    return text != nullptr ? text : "";
}

void giveBack(sqlite3_context* context, const std::string& text) {
    sqlite3_result_text(context, text.c_str(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
}

/// pattern(text) for SQL: the text with a # for each number.
void pattern(sqlite3_context* context, int, sqlite3_value** values) {
    Cells numbers;
    giveBack(context, takeNumbers(textOf(values[0]), numbers));
}

/// fill(phrase, text) for SQL: the phrase with the numbers of the text.
void fill(sqlite3_context* context, int, sqlite3_value** values) {
    Cells numbers;
    takeNumbers(textOf(values[1]), numbers);
    std::string filled;
    size_t next = 0;
    for (const char character : textOf(values[0])) {
        if (character == '#' && next < numbers.size()) {
            filled += numbers[next++];
        } else {
            filled += character;
        }
    }
    giveBack(context, filled);
}

/// The phrases of each subject have a file of their own. All others are named after their table.
std::string tableOf(const fs::path& path) {
    const std::string name = path.stem();
    return name.starts_with("phrase_") ? "phrase" : name;
}

std::string translationOf(const std::string& table, const std::string& column, const std::string& key) {
    return "INSERT INTO base_translate (tname, fname, row, rowid, ch, en, tw, sa, vn)"
           " SELECT ?, ?, ?, id, fill(ch, text), text, fill(tw, text), fill(sa, text), fill(vn, text)"
           " FROM (SELECT " +
           key + " AS id, " + column + " AS text FROM " + table +
           ")"
           " JOIN phrase ON en IN (text, pattern(text));";
}

class DatabaseBuilder {
public:
    explicit DatabaseBuilder(const fs::path& path) {
        check(sqlite3_open(path.c_str(), &m_pDatabase));
        const std::string passphrase = DATABASE_PASSPHRASE;
        check(sqlite3_key(m_pDatabase, passphrase.data(), static_cast<int>(passphrase.size())));
        const int kind = SQLITE_UTF8 | SQLITE_DETERMINISTIC;
        check(sqlite3_create_function(m_pDatabase, "pattern", 1, kind, nullptr, pattern, nullptr, nullptr));
        check(sqlite3_create_function(m_pDatabase, "fill", 2, kind, nullptr, fill, nullptr, nullptr));
    }
    ~DatabaseBuilder() { sqlite3_close_v2(m_pDatabase); }
    DatabaseBuilder(const DatabaseBuilder&) = delete;
    DatabaseBuilder& operator=(const DatabaseBuilder&) = delete;

    void run(const std::string& sql) { check(sqlite3_exec(m_pDatabase, sql.c_str(), nullptr, nullptr, nullptr)); }

    /// Runs one statement with these texts for its question marks, and gives the rows that it finds.
    std::vector<Cells> query(const std::string& sql, const Cells& values = {}) {
        sqlite3_stmt* made = nullptr;
        check(sqlite3_prepare_v2(m_pDatabase, sql.c_str(), -1, &made, nullptr));
        const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(made, sqlite3_finalize);
        for (size_t i = 0; i < values.size(); ++i) {
            check(sqlite3_bind_text(made, static_cast<int>(i + 1), values[i].c_str(), -1, SQLITE_TRANSIENT));
        }
        std::vector<Cells> rows;
        int result = sqlite3_step(made);
        for (; result == SQLITE_ROW; result = sqlite3_step(made)) {
            rows.emplace_back();
            for (int i = 0; i < sqlite3_column_count(made); ++i) {
                rows.back().push_back(textOf(sqlite3_column_value(made, i)));
            }
        }
        check(result == SQLITE_DONE ? SQLITE_OK : result);
        return rows;
    }

    /// The first line names the columns; an empty cell is left out.
    void insertRows(const fs::path& path) {
        std::ifstream stream(path);
        std::string line;
        std::getline(stream, line);
        const Cells columns = split(line);
        for (int number = 2; std::getline(stream, line); ++number) {
            if (line.empty()) continue;
            try {
                insertRow(tableOf(path), columns, split(line));
            } catch (const std::exception& error) {
                const std::string first = line.substr(0, line.find('\t'));
                throw std::runtime_error("line " + std::to_string(number) + " (" + first + "): " + error.what());
            }
        }
    }

    /// Looks up the texts of the listed columns among the phrases.
    void translate() {
        for (const Cells& place : query("SELECT tname, fname, row FROM make_translation;")) {
            query(translationOf(place[0], place[1], place[2]), place);
        }
    }

    /// Writes the translations into the tables.
    void speak(const std::string& language) {
        for (const Cells& text : query("SELECT tname, fname, row, \"rowid\", " + language + " FROM base_translate;")) {
            if (text[4].empty()) continue;
            query("UPDATE " + text[0] + " SET " + text[1] + " = ? WHERE " + text[2] + " = ?;", {text[4], text[3]});
        }
    }

    /// What isn't translated stays English.
    std::string translate(const std::string& text, const std::string& language) {
        const std::vector<Cells> found = query("SELECT " + language + " FROM phrase WHERE en = ?;", {text});
        return found.empty() || found[0][0].empty() ? text : found[0][0];
    }

private:
    void insertRow(const std::string& table, const Cells& columns, const Cells& cells) {
        if (cells.size() > columns.size()) throw std::runtime_error("more cells than columns");
        std::string names, marks;
        Cells values;
        for (size_t i = 0; i < cells.size(); ++i) {
            if (cells[i].empty()) continue;
            names += (values.empty() ? "" : ",") + columns[i];
            marks += values.empty() ? "?" : ",?";
            values.push_back(cells[i]);
        }
        query("INSERT INTO " + table + " (" + names + ") VALUES (" + marks + ");", values);
    }
    void check(int result) const {
        if (result != SQLITE_OK) throw std::runtime_error(sqlite3_errmsg(m_pDatabase));
    }

    sqlite3* m_pDatabase = nullptr;
};

void fillTables(DatabaseBuilder& builder, const fs::path& source) {
    std::vector<fs::path> files{source / "schema.sql"};
    for (const char* ending : {".tsv", ".sql"}) {
        for (const fs::path& path : list(source / "tables", ending)) files.push_back(path);
    }
    for (const fs::path& path : files) {
        try {
            if (path.extension() == ".tsv") {
                builder.insertRows(path);
            } else {
                builder.run(read(path));
            }
        } catch (const std::exception& error) {
            throw std::runtime_error(path.string() + ": " + error.what());
        }
    }
}

/// Runs each piece between these signs through the function, and puts the text together again.
template <class Change>
std::string changeEach(const std::string& text, char sign, const Change& change) {
    std::string changed;
    for (size_t begin = 0; begin <= text.size();) {
        const size_t end = std::min(text.find(sign, begin), text.size());
        changed += change(text.substr(begin, end - begin));
        if (end < text.size()) changed += sign;
        begin = end + 1;
    }
    return changed;
}

/// Translates the numbered texts and the user agreement.
void packTexts(DatabaseBuilder& builder, const fs::path& texts, const fs::path& target, const std::string& language) {
    const auto translate = [&](const std::string& text) { return builder.translate(text, language); };
    const fs::path numbered = target.parent_path() / "text_config";
    fs::create_directories(numbered);
    for (const fs::path& path : list(texts / "text_config", ".txt")) {
        write(numbered / path.filename(), changeEach(read(path), '\n', [&](const std::string& line) {
                  const size_t text = line.find('=') + 1;
                  return line.substr(0, text) + translate(line.substr(text));
              }));
    }
    write(target / "treaty.txt", changeEach(read(texts / "data/treaty.txt"), '\r', translate));
}

/// How a build speaks that is not English.
struct Speech {
    std::string language;
    fs::path texts;
};

void build(const fs::path& source, const fs::path& target, const std::string& area, const Speech& speech) {
    fs::create_directories(target);
    const fs::path fresh = target / "VLConfig.db.new";
    fs::remove(fresh);
    // A new build is a new version, so that clients that have run before take its tables.
    const std::string version = kVersion + ("." + std::to_string(std::time(nullptr)));
    {
        DatabaseBuilder builder(fresh);
        builder.run("PRAGMA journal_mode = OFF; BEGIN;");
        // For formulas, like all tables of such a name.
        builder.run("CREATE TEMP TABLE make_build (language TEXT);");
        builder.query("INSERT INTO make_build VALUES (?);", {area});
        fillTables(builder, source);
        builder.translate();
        if (!speech.language.empty()) {
            builder.speak(speech.language);
            packTexts(builder, speech.texts, target, speech.language);
        }
        builder.query("UPDATE settings SET value = ? WHERE key = 'version';", {version});
        builder.run("COMMIT;");
    }
    fs::rename(fresh, target / "VLConfig.db");
    write(target / "DBVersions.txt", "[" + version + "]\n");
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 4 && count != 6) {
        std::cerr << "Usage: database_builder SOURCE TARGET AREA [LANGUAGE TEXTS]\n";
        return 2;
    }
    try {
        build(arguments[1], arguments[2], arguments[3], count == 6 ? Speech{arguments[4], arguments[5]} : Speech{});
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
