#pragma once

#include "base/Search.h"
#include "model/DataModel.h"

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
