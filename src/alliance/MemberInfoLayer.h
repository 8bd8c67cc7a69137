#pragma once

#include <array>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/alliance/AllianceMember.h"

class Label;
class MenuItem;
class getAllianceRoleInfo;

/// A member of the player's alliance, and what the player may do with him.
class MemberInfoLayer final : public Layer {
public:
    /// The function runs when he is no member any more.
    static Ref<MemberInfoLayer> create(int64_t roleId, const Callback<>& expelled = {}) {
        return make<MemberInfoLayer>(roleId, expelled);
    }
    bool init(int64_t roleId, const Callback<>& expelled);

private:
    static constexpr size_t kDeeds = 6;
    struct Deed;
    static const std::array<Deed, kDeeds> kAllDeeds;

    void reqGetAllianceRoleInfo();
    void respGetAllianceRoleInfo(const getAllianceRoleInfo& result);
    void initRoleInfo();
    void showName(Node& front) const;
    /// All else that is known of him.
    void showSheet();
    /// What the player may do depends on both offices.
    void updateDroit();

    void callRaise() { reqChangeDroit(true); }
    void callLower() { reqChangeDroit(false); }
    void reqChangeDroit(bool isPromotion);
    void respChangeDroit(bool isPromotion, int status);
    void callSendEmail();
    void callApplyFriend();
    void callExpelAlliance();
    void callTransferAlliance();
    /// The member has got what he was asked about, or is gone.
    void respLastDeed(Text text, int status);

    int64_t m_lRoleId = 0;
    Callback<> m_oExpelled;
    /// Null until the server has told of him.
    Ref<AllianceMember> m_pMember;
    /// All that is told of him.
    Node* m_pFacts = nullptr;
    Label* m_pOffice = nullptr;
    std::array<MenuItem*, kDeeds> m_arrButtons{};
};
