/*
 * Reads a comma-separated word list once and searches texts for its words, byte for byte and with
 * case. Without a list nothing is forbidden.
 */
#include "model/social/SensitiveWords.h"

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "engine/core/Utf8.h"
#include "localdb/DBConnector.h"

SensitiveWords::SensitiveWords() {
    Statement statement = database().query("SELECT forbidden FROM base_txt;");
    if (!statement.next()) {
        LOG_DEBUG("not get sensitive word library");
        return;
    }
    m_vecWords = splitStr(statement.getText(0), ",");
    // An empty word would be found in every text, and the replacing loop below would never end.
    std::erase(m_vecWords, "");
}

bool SensitiveWords::hasForbidden(std::string_view text) const {
    for (const std::string& word : m_vecWords) {
        if (text.find(word) == text.npos) continue;
        LOG_DEBUG("from [%s] has examination sensitive word :[%s]", text, word);
        return true;
    }
    return false;
}

std::string SensitiveWords::filterSensitiveWord(std::string text) const {
    for (const std::string& word : m_vecWords) {
        const std::string stars(utf8::count(word), '*');
        // Goes on behind the stars. A word of two characters with three bytes each shrinks from
        // six bytes to two.
        for (size_t at = text.find(word); at != text.npos; at = text.find(word, at + stars.size())) {
            text.replace(at, word.size(), stars);
        }
    }
    return text;
}
