#pragma once

class args;

/// Applies what the server says when others decide about the player's alliance: to his role, to the alliance's
/// technologies, to the open alliance screen. A notice in the mailbox tells him. What he missed only leaves the notice:
/// the login has told how things are.
class AllianceRequestMgr {
public:
    /// An alliance wants the player.
    static void parseAllianceInvite();
    /// The player's request to join was answered.
    static void parseRequestConfirm(const args& push);
    static void parseAllianceMemberBeExpel(const args& push);
    /// The alliance will end, will not, or has ended.
    static void parseAllianceDisband(const args& push);
    /// There is another leader.
    static void parseAllianceTransfer(const args& push);
    static void parseAllianceUpgrade(const args& push);
    static void parseAllianceTechUpgrade(const args& push);
    /// The player was promoted or demoted.
    static void parseRegulateGrade(const args& push);
    /// Somebody whom the alliance wanted has answered.
    static void parseConfirmInvite(const args& push);
};
