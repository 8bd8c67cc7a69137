#include "base/GetInitConfig.h"

#include <openssl/evp.h>

#include <memory>

#include "base/BMLog.h"
#include "base/TextFiles.h"

namespace {

constexpr std::string_view kPlainMarker = "[no_encrypt]";
constexpr size_t kMarkerPlaces = 10;

struct FreeContext {
    void operator()(EVP_ENCODE_CTX* context) const { EVP_ENCODE_CTX_free(context); }
};

std::string decodeBase64(const std::string& content) {
    const std::unique_ptr<EVP_ENCODE_CTX, FreeContext> context(EVP_ENCODE_CTX_new());
    std::string text(content.size(), '\0');
    auto* out = reinterpret_cast<unsigned char*>(text.data());
    int length = 0;
    int rest = 0;
    EVP_DecodeInit(context.get());
    const int result =
        EVP_DecodeUpdate(context.get(), out, &length, reinterpret_cast<const unsigned char*>(content.data()),
                         static_cast<int>(content.size()));
    if (result < 0) LOG_WARN("The configuration is neither plain text nor base64");
    if (EVP_DecodeFinal(context.get(), out + length, &rest) > 0) length += rest;
    text.resize(static_cast<size_t>(length));
    return text;
}

}  // namespace

GetInitConfig::GetInitConfig(std::string_view path) : m_oStrText(decode(file2str(path))) {
    LOG_DEBUG("GetInitConfig::init m_pAllContent:%s", m_oStrText);
}

std::string GetInitConfig::decode(const std::string& content) {
    return content.find(kPlainMarker) < kMarkerPlaces ? content : decodeBase64(content);
}

std::string GetInitConfig::getValueByKey(std::string_view text, std::string_view key) {
    if (text.empty() || key.empty()) {
        LOG_DEBUG("GetInitConfig::getValueByKey error  _res:%s, _key:%s", text, key);
        return {};
    }
    const std::string opening = "<" + std::string(key) + ">";
    const std::string closing = "</" + std::string(key) + ">";
    const size_t start = text.find(opening);
    if (start == text.npos) return {};
    const size_t end = text.find(closing, start + opening.size());
    if (end == text.npos) return {};
    return std::string(text.substr(start + opening.size(), end - start - opening.size()));
}
