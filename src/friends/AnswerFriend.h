#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"

class RowList;
class TableCell;
class getFriendRequestInfo;

/// The lords who want to be the player's friends. He accepts or refuses each.
class AnswerFriend final : public Layer {
public:
    static Ref<AnswerFriend> create() { return make<AnswerFriend>(); }
    bool init() override;

    /// What follows when the player has a new friend.
    void setBefriended(const Callback<>& befriended) { m_oBefriended = befriended; }

private:
    struct Applicant {
        int64_t id;
        std::string name;
    };

    void reqGetFriendRequestInfo();
    void respGetFriendRequestInfo(const getFriendRequestInfo& result);
    void loadAddFriend();
    void fillRow(TableCell* row, int index);
    void respAnswerFriend(const Applicant& applicant, bool accepts, int status);

    std::vector<Applicant> m_vecApplicants;
    Node* m_pDoor = nullptr;
    RowList* m_pList = nullptr;
    Callback<> m_oBefriended;
};
