/*
 * Turns SDL events into calls on the touch dispatcher, the stage and the box that is edited.
 * readInput() empties the queue and hands each event to readEvent(), which sorts them by type.
 * Movements are held back in s_oMoves, one place for each finger, and go out before the next event
 * of another kind and once more at the end, so that a finger's way and its lifting keep their
 * order.
 */
#include "engine/touch/Input.h"

#include <SDL.h>

#include <map>
#include <optional>

#include "engine/controls/EditBox.h"
#include "engine/render/Renderer.h"
#include "engine/render/Window.h"
#include "engine/scene/Stage.h"
#include "engine/touch/TouchDispatcher.h"

namespace {

constexpr int kMouse = 0;

/// Fingers by small numbers, as long as they are down. The mouse is number 0.
class Fingers {
public:
    int number(SDL_FingerID id) {
        const auto found = m_mapNumbers.find(id);
        if (found != m_mapNumbers.end()) return found->second;
        int number = kMouse + 1;
        // One above the highest number in use: with 1 and 3 down the next finger gets 4, and once
        // all are lifted counting begins at 1 again. So a finger never shares its number with the
        // mouse or with another that is down.
        for (const auto& [other, taken] : m_mapNumbers) number = std::max(number, taken + 1);
        return m_mapNumbers[id] = number;
    }
    void lifted(SDL_FingerID id) { m_mapNumbers.erase(id); }

private:
    std::map<SDL_FingerID, int> m_mapNumbers;
};

/// A mouse can report its way a thousand times a second; nodes hear of it once a frame.
class Moves {
public:
    void add(int finger, Point place) { m_mapPlaces[finger] = place; }
    void send() {
        // The map is emptied before the first call, so a place added while nodes are told waits
        // for the next sending and doesn't disturb this loop.
        for (const auto& [finger, place] : std::exchange(m_mapPlaces, {})) touches().moved(finger, place);
    }

private:
    std::map<int, Point> m_mapPlaces;
};

Fingers s_oFingers;
Moves s_oMoves;

void readMouse(const SDL_Event& event) {
    if (event.type == SDL_MOUSEMOTION) {
        // SDL can report a touch a second time as a mouse event with this id. It is read as a
        // finger already and would otherwise count twice.
        if (event.motion.which == SDL_TOUCH_MOUSEID) return;
        const Point pixel{static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)};
        s_oMoves.add(kMouse, stage().toUnits(pixel));
        return;
    }
    if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) return;
    const Point place = stage().toUnits({static_cast<float>(event.button.x), static_cast<float>(event.button.y)});
    if (event.type == SDL_MOUSEBUTTONDOWN) {
        touches().began(kMouse, place);
    } else {
        touches().ended(kMouse, place);
    }
}

void readFinger(const SDL_TouchFingerEvent& event) {
    const Size frame = stage().frameSize();
    // SDL gives a finger's place as a fraction of the window: 0.5 in a frame 800 wide is pixel
    // 400.
    const Point place = stage().toUnits({event.x * frame.width, event.y * frame.height});
    const int finger = s_oFingers.number(event.fingerId);
    if (event.type == SDL_FINGERMOTION) return s_oMoves.add(finger, place);
    if (event.type == SDL_FINGERDOWN) return touches().began(finger, place);
    touches().ended(finger, place);
    // The number is given back only after the dispatcher has ended the touch under it.
    s_oFingers.lifted(event.fingerId);
}

void readWindow(const SDL_WindowEvent& event) {
    // Pictures may be painted through a window that nobody sees.
    if (stage().window().get() == nullptr || event.windowID != SDL_GetWindowID(stage().window().get())) return;
    // Done for every event of this window, even for those the switch passes over, such as one that
    // uncovers it.
    stage().renderer().repaint();
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            stage().setFrameSize({static_cast<float>(event.data1), static_cast<float>(event.data2)});
            break;
        case SDL_WINDOWEVENT_HIDDEN:
        case SDL_WINDOWEVENT_MINIMIZED:
            stage().enterBackground();
            break;
        case SDL_WINDOWEVENT_SHOWN:
        case SDL_WINDOWEVENT_RESTORED:
            stage().enterForeground();
            break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
        case SDL_WINDOWEVENT_FOCUS_LOST:
            stage().setHasFocus(event.event == SDL_WINDOWEVENT_FOCUS_GAINED);
            break;
        default:
            break;
    }
}

std::optional<Key> keyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Return;
        case SDLK_ESCAPE:
            return Key::Escape;
        default:
            return std::nullopt;
    }
}

/// With the control key. Keyboards for other scripts tell these letters by their places.
std::optional<Key> commandOf(const SDL_Keysym& pressed) {
    const bool isLatin = pressed.sym < 0x80;
    // Scancodes of letters follow the alphabet, as the key codes do. On a Cyrillic keyboard the
    // key in the place of C has scancode 6 and A has 4, so 97 + 6 - 4 gives 99, which is SDLK_c.
    // On a Latin layout the letter itself counts, wherever its key lies.
    switch (isLatin ? pressed.sym : SDL_Keycode{SDLK_a} + int{pressed.scancode} - SDL_SCANCODE_A) {
        case SDLK_a:
            return Key::SelectAll;
        case SDLK_c:
            return Key::Copy;
        case SDLK_x:
            return Key::Cut;
        case SDLK_v:
            return Key::Paste;
        default:
            return std::nullopt;
    }
}

void readKey(const SDL_Keysym& pressed) {
    EditBox* box = EditBox::getEdited();
    if (box == nullptr) return;
    const bool isCommand = (pressed.mod & (KMOD_CTRL | KMOD_GUI)) != 0;
    const std::optional<Key> command = isCommand ? commandOf(pressed) : std::nullopt;
    // With the control key held, a key that is no command still counts as itself, so Ctrl and Left
    // moves like Left.
    if (const std::optional<Key> key = command ? command : keyOf(pressed.sym)) box->press(*key);
}

void readEvent(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            stage().quit();
            break;
        case SDL_WINDOWEVENT:
            readWindow(event.window);
            break;
        case SDL_MOUSEMOTION:
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            readMouse(event);
            break;
        case SDL_FINGERMOTION:
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
            readFinger(event.tfinger);
            break;
        case SDL_KEYDOWN:
            readKey(event.key.keysym);
            break;
        case SDL_TEXTINPUT:
            // SDL sends typed text apart from the keys, as UTF-8; an input method may send several
            // characters at once.
            if (EditBox* box = EditBox::getEdited()) box->type(event.text.text);
            break;
        default:
            break;
    }
}

bool hasVideo() {
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

}  // namespace

bool readInput() {
    if (SDL_WasInit(SDL_INIT_EVENTS) == 0) return false;
    bool isPlayed = false;
    SDL_Event event;
    while (SDL_PollEvent(&event) != 0) {
        // SDL numbers its events in groups: keys, text, mouse, controllers and touches lie in this
        // range, while quitting and changes of the window lie below it and don't count as playing.
        isPlayed |= event.type >= SDL_KEYDOWN && event.type < SDL_CLIPBOARDUPDATE;
        // A drag followed by a lift must arrive in that order: once the finger has ended, the
        // dispatcher no longer knows it and would ignore the move.
        if (event.type != SDL_MOUSEMOTION && event.type != SDL_FINGERMOTION) s_oMoves.send();
        readEvent(event);
    }
    s_oMoves.send();
    return isPlayed;
}

bool hasInput() {
    if (SDL_WasInit(SDL_INIT_EVENTS) == 0) return false;
    // Collects what the system has for the window; the check after it leaves the events in the
    // queue for readInput().
    SDL_PumpEvents();
    return SDL_HasEvents(SDL_FIRSTEVENT, SDL_LASTEVENT) == SDL_TRUE;
}

void startTyping(const Rect& place) {
    if (!hasVideo()) return;
    // SDL wants the upper left corner and counts downwards, whereas a world rectangle begins at
    // its lower edge, hence top().
    const Point upperLeft = stage().toPixels({place.x, place.top()});
    const float scale = stage().pixelsPerUnit();
    const SDL_Rect box{static_cast<int>(upperLeft.x), static_cast<int>(upperLeft.y),
                       static_cast<int>(place.width * scale), static_cast<int>(place.height * scale)};
    SDL_SetTextInputRect(&box);
    SDL_StartTextInput();
}

void stopTyping() {
    if (hasVideo()) SDL_StopTextInput();
}

std::string getClipboard() {
    char* text = SDL_GetClipboardText();
    std::string result(text != nullptr ? text : "");
    // SDL hands over the memory, so it is freed here, after the copy was made.
    SDL_free(text);
    return result;
}

void setClipboard(const std::string& text) {
    SDL_SetClipboardText(text.c_str());
}
