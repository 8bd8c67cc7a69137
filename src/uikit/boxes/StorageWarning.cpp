#include "uikit/boxes/StorageWarning.h"

#include <algorithm>

#include "localdb/Texts.h"
#include "model/city/ResourceChange.h"
#include "uikit/boxes/BMMessageBox.h"

BMMessageBox* takeIntoStorage(const Rewards& gains, const Callback<>& take, const std::string& warning) {
    const bool fits = std::ranges::none_of(gains, [](const Reward& gain) {
        const auto* resource = std::get_if<RsType>(&gain.what);
        return resource != nullptr && checkStorageOverbrim(*resource, gain.amount);
    });
    if (fits) {
        take();
        return nullptr;
    }
    return BMMessageBox::show(
        {.title = TranslateUI(Text::StorageFull), .text = warning, .ok = {take.owner(), [take] { take(); }}});
}
