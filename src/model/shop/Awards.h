#pragma once

#include "model/shop/Reward.h"

namespace awards {

// The server's messages have several names for the same things.

template <class Prop>
int64_t countOf(const Prop& prop) {
    if constexpr (requires { prop.propcount(); }) {
        return prop.propcount();
    } else if constexpr (requires { prop.propnum(); }) {
        return prop.propnum();
    } else {
        return prop.count();
    }
}

/// One that is given has a number, and is one of its kind.
template <class Piece>
Reward readPiece(const Piece& piece) {
    if constexpr (requires { piece.equipid(); }) {
        return {EquipmentReward{piece.baseequipid(), piece.equipid()}};
    } else if constexpr (requires { piece.equipmentid(); }) {
        return {EquipmentReward{piece.baseequipmentid(), piece.equipmentid()}};
    } else if constexpr (requires { piece.equipmentnum(); }) {
        return {EquipmentReward{piece.baseequipmentid()}, piece.equipmentnum()};
    } else {
        return {EquipmentReward{piece.baseequipmentid()}, piece.equipmentcount()};
    }
}

template <class Hero>
Reward readHero(const Hero& hero) {
    HeroReward read{hero.baseheroid(), hero.initgrowth()};
    if constexpr (requires { hero.heroid(); }) read.id = hero.heroid();
    return {read};
}

}  // namespace awards

/// What a message of the server gives or promises: heroes, props and equipment, as far as it knows them.
template <class Message>
Rewards readAwards(const Message& message) {
    Rewards rewards;
    if constexpr (requires { message.awardhero(); }) {
        for (const auto& hero : message.awardhero()) rewards.push_back(awards::readHero(hero));
    }
    for (const auto& prop : message.awardprop()) rewards.push_back({prop.propid(), awards::countOf(prop)});
    if constexpr (requires { message.awardequipment(); }) {
        for (const auto& piece : message.awardequipment()) rewards.push_back(awards::readPiece(piece));
    }
    return rewards;
}
