#include "uikit/boxes/StorageWarning.h"

#include <algorithm>

#include "localdb/Texts.h"
#include "model/city/ResourceChange.h"
#include "uikit/boxes/BMMessageBox.h"

BMMessageBox* takeIntoStorage(const std::vector<std::pair<RsType, int64_t>>& gains, const Callback<>& take,
                              const std::string& warning) {
    const bool fits =
        std::ranges::none_of(gains, [](const auto& gain) { return checkStorageOverbrim(gain.first, gain.second); });
    if (fits) {
        take();
        return nullptr;
    }
    return BMMessageBox::show(
        {.title = TranslateUI(Text::StorageFull), .text = warning, .ok = {take.owner(), [take] { take(); }}});
}
