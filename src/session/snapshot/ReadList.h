#pragma once

#include <functional>
#include <unordered_map>
#include <vector>

#include "engine/core/Ref.h"

/// Reads the server's list into the model's, in the server's order; a read() for each kind of entry sets every field. A
/// record that is there already stays the same object, for screens hold it. What the server no longer lists goes.
template <class Record, class Entries, class Key>
void readList(std::vector<Ref<Record>>& records, Entries&& entries, Key key) {
    std::unordered_map<int64_t, Ref<Record>> known;
    for (const Ref<Record>& record : records) known.emplace(std::invoke(key, *record), record);
    records.clear();
    for (const auto& entry : entries) {
        Ref<Record> record = Record::create();
        read(entry, *record);
        const auto same = known.extract(std::invoke(key, *record));
        if (!same.empty()) {
            record = same.mapped();
            read(entry, *record);
        }
        records.push_back(record);
    }
}
template <class Record, class Entries>
void readList(std::vector<Ref<Record>>& records, Entries&& entries) {
    readList(records, std::forward<Entries>(entries), &Record::getId);
}
