#pragma once

#include "base/Search.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/Tech.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroTraining.h"
#include "model/heroes/Weapon.h"
#include "model/role/Role.h"
#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "model/world/ActionStart.h"
#include "model/world/Enemy.h"
#include "model/world/LandZhuHouInfo.h"
#include "model/world/MarchInfo.h"
#include "model/world/Marching.h"
#include "model/world/WildNode.h"

// All that the model holds, for whoever reads across its subjects.

/// The model's records of one kind; none outside a session.
template <class T>
const std::vector<Ref<T>>& all(std::vector<Ref<T>>& (DataModel::*records)()) {
    static const std::vector<Ref<T>> none;
    DataModel* model = DataModel::sharedInstance();
    return model != nullptr ? (model->*records)() : none;
}

inline const std::vector<Ref<City>>& cities() {
    return all<City>(&DataModel::getCityArray);
}

/// The first match in any city.
template <class T, class Test>
T* findInCities(const std::vector<Ref<T>>& (City::*records)() const, Test test) {
    for (const Ref<City>& city : cities()) {
        if (T* found = findFirst((city.get()->*records)(), test)) return found;
    }
    return nullptr;
}
