#pragma once

#include "base/Names.h"
#include "model/Field.h"

/// A building that the player owns.
class Building final : public Object {
public:
    static Ref<Building> create() { return Ref<Building>::adopt(new Building); }

    FIELD(int64_t, Id)
    FIELD(int, Type)
    FIELD(int64_t, CityId)

    /// Never above the highest level there is.
    int getLevel() const;
    /// Kept between 1 and the highest level.
    void setLevel(int level);
    /// Takes what the server says; reading it caps it.
    void setServerLevel(int level) { m_iLevel = level; }
    /// The highest level has none above it.
    int getNextLevel() const;

private:
    int m_iLevel = 0;
};
template <>
inline constexpr std::string_view kNoticesWith<Building>[] = {"event_add_new_building"};
