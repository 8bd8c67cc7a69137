#pragma once

#include <string>

/// Where the account server is: in the maker's own network, or in public. Each start begins with the public one.
class NetCtrl {
public:
    static NetCtrl& sharedInstance();

    const std::string& getPassServIp() const { return m_bInner ? m_oStrInner : m_oStrPublic; }
    /// Goes to the other one.
    void changePassServIp();

private:
    NetCtrl();
    void persistCurrState() const;

    std::string m_oStrInner;
    std::string m_oStrPublic;
    bool m_bInner = false;
};
