#pragma once

#include <functional>
#include <string_view>

#include "base/Names.h"
#include "base/SceneTable.h"
#include "engine/core/Callback.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Stage.h"
#include "uikit/ScreenSlides.h"
#include "uikit/ScreenSubjects.h"

// The screens by the names of their classes, so that they can open one another without knowing each other.

/// The name of a screen that shows a subject of this type, as ScreenSubjects.h tells. Another one does not compile.
template <class Subject>
class ScreenWith {
public:
    template <size_t N>
    consteval ScreenWith(const char (&name)[N]) : m_oName(name, N - 1) {
        if (!isListed(kScreensWith<Subject>, m_oName)) theNameStandsForAnotherType();
    }
    operator std::string_view() const { return m_oName; }

private:
    std::string_view m_oName;
};

/// Makes a screen that shows the data. Null when it refuses.
using ScreenMaker = Ref<Layer> (*)(const Ref<Object>& data);
void registerScreen(std::string_view name, ScreenMaker maker);

namespace screens {

/// Gives a screen's create what it takes.
template <class Create>
struct Maker;
template <class Screen>
struct Maker<Ref<Screen> (*)()> {
    using Create = Ref<Screen> (*)();
    using Name = std::string_view;
    static Ref<Screen> make(Create create, const Ref<Object>& data) {
        Ref<Screen> screen = create();
        if (screen != nullptr && data != nullptr) screen->setUserData(data);
        return screen;
    }
};
template <class Screen, class Subject>
struct Maker<Ref<Screen> (*)(const Ref<Subject>&)> {
    using Create = Ref<Screen> (*)(const Ref<Subject>&);
    using Name = ScreenWith<Subject>;
    static Ref<Screen> make(Create create, const Ref<Object>& data) {
        const Ref<Subject> subject(dynamic_cast<Subject*>(data.get()));
        return subject != nullptr ? create(subject) : nullptr;
    }
};
template <class Screen, class Value>
struct Maker<Ref<Screen> (*)(Value)> {
    using Create = Ref<Screen> (*)(Value);
    using Name = ScreenWith<std::remove_cvref_t<Value>>;
    static Ref<Screen> make(Create create, const Ref<Object>& data) {
        const auto* value = unbox<std::remove_cvref_t<Value>>(data.get());
        return value != nullptr ? create(*value) : nullptr;
    }
};
/// Opens without its subject, too.
template <class Screen, class Subject>
struct Maker<Ref<Screen> (*)(Subject*)> {
    using Create = Ref<Screen> (*)(Subject*);
    using Name = ScreenWith<std::remove_const_t<Subject>>;
    static Ref<Screen> make(Create create, const Ref<Object>& data) {
        if constexpr (std::is_base_of_v<Object, Subject>) {
            return create(dynamic_cast<Subject*>(data.get()));
        } else {
            return create(unbox<std::remove_const_t<Subject>>(data.get()));
        }
    }
};
template <class Screen>
using MakerOf = Maker<decltype(&Screen::create)>;

}  // namespace screens

/// registerScreen<MarketMainLayer>("MarketMainLayer"). A screen opens with what its create takes, an object or a value,
/// and not without it, unless it takes a pointer:
///
///     static Ref<MarketMainLayer> create(const Ref<Building>& market);
///     static Ref<TroopCapLayer> create(int64_t troopId);
///     static Ref<TroopGroupLayer> create(Troop* troop);
///
/// ScreenSubjects.h lists the names by these types. A create that takes nothing opens with anything, and gets it as its
/// user data.
template <class Screen>
void registerScreen(typename screens::MakerOf<Screen>::Name name) {
    registerScreen(std::string_view(name), [](const Ref<Object>& data) {
        return Ref<Layer>(screens::MakerOf<Screen>::make(&Screen::create, data));
    });
}

/// For names that are known only when the program runs. Null when there is no screen of this name, or when it refuses.
Ref<Layer> makeScreen(std::string_view name, const Ref<Object>& data = nullptr);
/// Makes one that isn't opened: makeScreen("TroopCapLayer", troopId).
template <class T>
requires(!std::is_same_v<typename Carried<T>::Type, Object>) Ref<Layer> makeScreen(
    ScreenWith<typename Carried<T>::Type> name, const T& subject) {
    return makeScreen(name, Carried<T>::pack(subject));
}

/// The open screen with this tag, as one of its faces; null when it is closed, or when no scene runs.
template <class Face>
Face* findScreen(int tag) {
    const Node* root = stage().getRootLayer();
    return root != nullptr ? dynamic_cast<Face*>(root->getChildByTag(tag)) : nullptr;
}

/// How a screen opens over the others.
struct ScreenOptions {
    /// Where it goes; the root layer when it isn't given. Its touch is switched off while the screen is open.
    Node* in = nullptr;
    int z = iZ_SCREEN;
    /// For a screen that has none of its own.
    int tag = INT_MIN;
    /// The side that it slides in from, and out to.
    ExitDirection slide = ExitDirection::None;
    /// What lies beside it isn't drawn while it is open.
    bool covers = false;
    /// Runs when the screen has gone.
    Callback<> closed = {};
};

/// Makes a screen and opens it: nothing behind it hears a touch. Null when it isn't there, which the player is told, or
/// when it refuses; then nothing was changed.
///
///     openScreen("MissionMainLayer", {.slide = ExitDirection::Down, .covers = true});
Node* openScreen(std::string_view name, const ScreenOptions& options = {});
/// For names and subjects that are known only when the program runs.
Node* openScreen(std::string_view name, const Ref<Object>& data, const ScreenOptions& options);
/// The same with what it shows: openScreen("MarketMainLayer", market, {.covers = true}).
template <class T>
requires(!std::is_same_v<T, ScreenOptions>) Node* openScreen(ScreenWith<typename Carried<T>::Type> name,
                                                             const T& subject, const ScreenOptions& options = {}) {
    return openScreen(name, Carried<T>::pack(subject), options);
}
/// Opens one that is made already, as screens of one folder do: openScreen(TroopInfoLayer::create(troop), {.in =
/// this}).
Node* openScreen(const Ref<Layer>& screen, const ScreenOptions& options = {});

/// Closes a screen and undoes all that opening it did; one that somebody added by hand is only removed. It hears
/// nothing more, and a second call changes nothing.
void closeScreen(Node* screen);
/// The same, by another side than it came from.
void closeScreen(Node* screen, ExitDirection slide);

/// The one that was opened last; null when none is open.
Node* getLastScreen();
/// What opens the first of all open screens again, as things are then. Empty when there is none that can.
std::function<void()> getReopening();
/// Where the player comes to once he has left this screen by its own way out.
void setWayBack(Node* screen, const std::function<void()>& back);

/// A new scene that holds the screen takes the place of the running one. False, and nothing changes, when there is none
/// of this name, or when it refuses.
bool showRoot(std::string_view name);
/// What comes before a game: the server list, or the platform's login where the build uses that.
bool showLoginScene();
