/*
 * Declares the list of members, which is loaded from the server, put in order by office and shown
 * row by row.
 */
#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "model/alliance/AllianceMember.h"

class RowList;
class TableCell;
class getAllianceMemberList;

/// The members of the player's alliance. A tap shows one of them.
class AllianceMemberLayer final : public Layer {
public:
    static Ref<AllianceMemberLayer> create() { return make<AllianceMemberLayer>(); }
    bool init() override;

private:
    void reqMemberList();
    void respMemberList(const getAllianceMemberList& result);
    void showMembers();
    float getRowHeight(int index) const;
    void fillRow(TableCell* row, int index);
    void callMember(int index);

    // In the order of the rows once showMembers() has run; getRowHeight(), fillRow() and
    // callMember() index it without testing the range.
    std::vector<Ref<AllianceMember>> m_vecMembers;
    RowList* m_pList = nullptr;
};
