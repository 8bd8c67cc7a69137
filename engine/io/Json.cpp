#include "engine/io/Json.h"

#include <json/json.h>

#include <memory>

Json::Value parseJson(std::string_view text, std::string* error) {
    Json::Value root;
    try {
        const std::unique_ptr<Json::CharReader> reader(Json::CharReaderBuilder().newCharReader());
        if (reader->parse(text.data(), text.data() + text.size(), &root, error)) return root;
    } catch (const Json::Exception& exception) {
        // Thrown for values that lie too deep in one another.
        if (error != nullptr) *error = exception.what();
    }
    return {};
}
