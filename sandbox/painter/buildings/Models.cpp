/*
 * Keeps drawn pictures by name and shares them among callers, marks each with the picture number
 * of its last lookup, and drops those left unasked for too long.
 */
#include "sandbox/painter/buildings/Models.h"

#include <map>
#include <mutex>

namespace models {

namespace {

/// A town is drawn first, and then what stands in it.
constexpr int kRemembered = 40;

struct Model {
    std::once_flag drawn;
    Grain picture;
    int lastPicture = 0;
};

struct Store {
    std::mutex mutex;
    std::map<std::string, std::shared_ptr<Model>, std::less<>> models;
    int picture = 0;
};

Store& store() {
    static Store store;
    return store;
}

}  // namespace

std::shared_ptr<const Grain> find(const std::string& name, const std::function<Grain()>& draw) {
    std::shared_ptr<Model> model;
    {
        const std::lock_guard lock(store().mutex);
        std::shared_ptr<Model>& known = store().models[name];
        if (known == nullptr) known = std::make_shared<Model>();
        known->lastPicture = store().picture;
        model = known;
    }
    // Drawing happens outside the lock, so a slow one does not block lookups of other names.
    std::call_once(model->drawn, [&] { model->picture = draw(); });
    // The pointer shares ownership of the whole model, so the picture outlives its erasure from
    // the store.
    return {model, &model->picture};
}

void beginPicture() {
    const std::lock_guard lock(store().mutex);
    // At picture 100 this is 60: a model last asked for at 59 goes, one at 60 stays.
    const int oldest = ++store().picture - kRemembered;
    std::erase_if(store().models, [oldest](const auto& entry) { return entry.second->lastPicture < oldest; });
}

}  // namespace models
