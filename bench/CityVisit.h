#pragma once

#include <ctime>
#include <functional>
#include <memory>
#include <string>

#include "robot/Robot.h"
#include "sandbox/painter/KeepingPainter.h"
#include "sandbox/world/World.h"
#include "sandbox/world/WorldServer.h"

/// The demo player in one of his cities or on a map, with the world around him in the same program.
class CityVisit {
public:
    CityVisit(const std::string& city, bool software);
    ~CityVisit();
    CityVisit(const CityVisit&) = delete;
    CityVisit& operator=(const CityVisit&) = delete;

    Robot& robot() { return m_oRobot; }
    WorldServer& server() { return *m_pServer; }
    /// So that nothing that a drag brings into sight has to be loaded any more.
    void lookAround();
    /// A finger that moves the ground to and fro comes as far as it does in a frame, and the frame is drawn.
    void dragOn();
    /// As after a login: it stays open.
    void openNews();
    /// A second in which nobody touches it. Gives the processor time that it takes, in seconds.
    double rest();
    /// He comes back to his city after something has happened. Gives the processor time that the client takes for it,
    /// in seconds.
    double logInAgain(const std::function<void(World& world, Lord& lord)>& meanwhile);

private:
    void openPackage();
    void logIn();
    void enter();

    std::string m_oStrCity;
    std::string m_oStrFolder;
    /// Real pictures come from files, and so do these once they have been painted.
    KeepingPainter m_oPainter;
    Robot m_oRobot;
    std::unique_ptr<World> m_pWorld;
    std::unique_ptr<WorldServer> m_pServer;
    float m_fWay = 0;
    /// The processor time that the world has taken.
    std::clock_t m_lServed = 0;
};
