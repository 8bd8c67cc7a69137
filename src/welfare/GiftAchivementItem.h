#pragma once

#include "engine/scene/Node.h"
#include "localdb/rows/BaseFruition.h"

/// A line of achievements: what the player strives for now, and how many of its ten levels he has behind him.
class GiftAchivementItem final : public Node {
public:
    static Ref<GiftAchivementItem> create(const Ref<BaseFruition>& row, const Callback<int>& claim) {
        return make<GiftAchivementItem>(row, claim);
    }
    bool init(const Ref<BaseFruition>& row, const Callback<int>& claim);

private:
    void addProgress();
    void addReward(const Callback<int>& claim);

    Ref<BaseFruition> m_pRow;
};

/// So many levels of a line are behind the player, by what he strives for now.
int getReachedLevels(const BaseFruition& next);
/// The line's name alone: "Master Builder" of "Master Builder 3".
std::string getNameOfLine(const std::string& achievement);
