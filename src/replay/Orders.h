#pragma once

#include <functional>
#include <optional>

#include "replay/Cheers.h"
#include "replay/Dilemma.h"
#include "replay/GreatDeed.h"
#include "replay/WarBeast.h"

class Battery;

/// A round whose blow waits for the player's order.
class OrderedClash {
public:
    /// All stand where they are, and go on with what they do there, until they fight on.
    virtual void holdOn() = 0;
    virtual void fightOn() = 0;
    /// All who fight are seen smaller for a while, as something else needs room below them.
    virtual void makeRoomBelow(bool isNeeded) = 0;
    /// Some of his men are seen large, and then it goes on. It may be told what they shout, too.
    virtual void showDeed(Choice choice, bool isTold, const std::function<void()>& goOn) = 0;
    /// Those of his men who are to fall in the clash do so now.
    virtual void bleed() = 0;
    /// The blow falls: his foes fly at once, or one after the other.
    virtual void strike(bool isStorming) = 0;

protected:
    ~OrderedClash() = default;
};

/// What the player orders in a round, and what comes of it.
class Orders final : public Node {
public:
    struct Options {
        OrderedClash* clash;
        BattleSide own;
        OfBoth<Army*> armies;
        const BattlePiece& piece;
        Cheers* cheers;
        Ref<Herald> herald;
        /// Null where there is none.
        Ref<WarBeast> beast;
        FieldLook look;
        Ground ground;
        Node* field;
        /// What his foes are about to do; where it is nothing that he could answer, he beats the drum.
        std::optional<Dilemma> dilemma;
        /// What he has chosen for this battle, where it turns this round.
        std::optional<Choice> choice;
        /// So many of his men the right order saves.
        int saving;
    };
    static Ref<Orders> create(const Options& options) { return make<Orders>(options); }
    bool init(const Options& options);

    /// He gives one now.
    void await();

private:
    Army& getOwn() const { return *getSide(m_arrArmies, m_eOwn); }
    Army& getFoes() const { return *getSide(m_arrArmies, other(m_eOwn)); }
    /// Both sides stand apart, each in a row.
    void lineUp();
    /// Both take their places again.
    void fightOn();
    void charge(ChargeCall::Order order);
    void ask();
    void addBattery();
    void obey(std::optional<Command> given);
    /// His men answer what their foes do.
    void succeed();
    /// They do something else, and suffer for it.
    void fail(std::optional<Command> given);
    /// What his foes have been about to do.
    void suffer();
    /// What the right order would have saved.
    void teach(const char* sign, Text words);
    void showChoice(const std::function<void()>& goOn);

    OrderedClash* m_pClash = nullptr;
    BattleSide m_eOwn = BattleSide::Attack;
    OfBoth<Army*> m_arrArmies{};
    ItemPiece m_oFoes;
    /// Of his soldiers' pictures.
    int m_iLooks = 0;
    Cheers* m_pCheers = nullptr;
    Ref<Herald> m_pHerald;
    Ref<WarBeast> m_pBeast;
    FieldLook m_eLook = FieldLook::Meadow;
    Ground m_oGround;
    Node* m_pField = nullptr;
    std::optional<Dilemma> m_oDilemma;
    std::optional<Choice> m_oChoice;
    int m_iSaving = 0;
    /// Null where no foes load catapults.
    Battery* m_pBattery = nullptr;
};
