/*
 * Joins a random surname and first name, both drawn from comma-separated lists in the first
 * BaseRoleName row, and strips a leading mark.
 */
#include "model/role/LordName.h"

#include <random>
#include <vector>

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/NumberText.h"
#include "engine/core/Utf8.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseRoleName.h"

std::string drawLordName(SexType sex, unsigned seed) {
    const auto& rows = rowsOf<BaseRoleName>().getRows();
    if (rows.empty()) {
        LOG_ERROR("There are no names of lords");
        return {};
    }
    std::mt19937 random(seed);
    const auto draw = [&random](const std::string& list) {
        const std::vector<std::string> pieces = splitStr(list, ",");
        // The remainder turns the random number into an index: 17 with 5 pieces takes the piece at
        // index 2.
        return pieces[random() % pieces.size()];
    };
    const BaseRoleName& names = *rows.front();
    // The surname is drawn first; the other order would change the names that the seeds give.
    std::string name = draw(names.getSurname());
    name += draw(sex == SexType::Male ? names.getBoy() : names.getGirl());
    // The lists of some languages begin each surname with a blank, which no name may have.
    const bool hasMark = GameConfigs::shareConfigs().isEnglish() || name.starts_with(' ');
    // Cuts by the byte length of the first character, so one of several bytes goes whole.
    return hasMark && !name.empty() ? name.substr(utf8::lengthAt(name, 0)) : name;
}
