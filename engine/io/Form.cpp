/*
 * Joins the fields with "&" and escapes their values through curl; names go in as they are, so
 * they must not contain "&" or "=".
 */
#include "engine/io/Form.h"

#include <curl/curl.h>

#include <memory>

#include "engine/core/Closer.h"

namespace {

std::string encode(std::string_view value) {
    // Of an empty text the library would look for the end.
    if (value.empty()) return {};
    // curl allocates the text, so curl_free must release it. A space becomes "%20", not "+".
    const std::unique_ptr<char, Closer<curl_free>> encoded(
        curl_easy_escape(nullptr, value.data(), static_cast<int>(value.size())));
    return encoded != nullptr ? encoded.get() : std::string();
}

}  // namespace

std::string encodeForm(std::initializer_list<std::pair<std::string_view, std::string_view>> fields) {
    std::string body;
    for (const auto& [name, value] : fields) {
        if (!body.empty()) body += '&';
        body += std::string(name) + "=" + encode(value);
    }
    return body;
}
