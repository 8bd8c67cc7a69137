#pragma once

#include <optional>

#include "replay/BattleField.h"
#include "replay/Fighter.h"
#include "replay/Ground.h"

/// One of all those who fight behind the first ranks: he goes where he is told, and strikes, falls or runs there. His
/// places are told as the attackers see them.
struct Brawler {
    enum class Deed : uint8_t { Waits, Fights, Storms, Cheers, Falls, Lies, Leaves };
    /// Nobody is seen beyond it.
    static constexpr float kEdge = 430;

    /// Null as soon as he has gone.
    Sprite* body;
    const Ground* ground;
    BattleSide side;
    int looks;
    /// No two do the same at once.
    int dice;
    Color light;
    Point place;
    /// Where he waits or fights.
    Point spot;
    Deed deed = Deed::Waits;
    Fighter::Pose pose = Fighter::kStands;
    int beat = 0;
    /// Until he does something else.
    float wait = 0;
    /// Until he falls, if he has to.
    std::optional<float> doom = {};
    /// Or else until he runs.
    bool flees = false;
    /// He flies high and far when he falls.
    bool isBlownAway = false;
    /// So long he answers to a touch, and so far forward, or back.
    float answers = 0;
    float lunges = 0;
    /// How he moves from one pose to the next: by how many degrees he leans forward, and how far he has gone for it.
    float leans = 0;
    float reaches = 0;
    /// How high his feet are as he is pushed.
    float steps = 0;
    /// Null where he has none.
    const Brawler* foe = nullptr;

    bool stands() const { return deed <= Deed::Cheers; }
    bool needsFoe() const { return deed == Deed::Fights && (foe == nullptr || !foe->stands()); }
    bool runs() const { return pose == Fighter::kRuns || pose == Fighter::kStrides; }
    int getType() const { return looks % kNeighbour; }
    /// From his breast to a world point.
    float getDistance(Point world) const;

    /// Whether he falls now.
    bool meetsDoom(float seconds);
    /// Those who fight are pushed so far to the right.
    void act(float seconds, float push);
    void take(Fighter::Pose next);
    /// For a moment.
    void answer(Fighter::Pose next, float way);
    /// So far above the ground, and looking so far to the right.
    void show(float up, float way) const;

private:
    /// Whether he is there.
    bool walk(Point goal, float seconds);
    void strike(float seconds);
    /// Whether both strike at each other.
    bool meetsFoe() const;
    /// From now on both take turns.
    void answerBlows();
    /// Sparks fly where their weapons meet.
    void clash() const;
    /// From how he leaned before.
    void lean(float seconds);
    /// At his foe.
    void shoot() const;
    void fly(float seconds);
    void leave(float seconds);
};
