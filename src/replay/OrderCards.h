#pragma once

#include "replay/BattleField.h"
#include "replay/Dilemma.h"
#include "replay/Fighter.h"

/// What the player can order: each is a large card near his thumbs that shows how his men do it.
class OrderCards final : public Node {
public:
    struct Options {
        /// Of his soldiers' pictures.
        int looks;
        /// Where they meet.
        FieldLook ground;
        /// Whoever stands on a wall can't run at his foes.
        bool canRun = false;
        Callback<Command> given;
    };
    /// In the pixels of the widest screen.
    static constexpr float kHeight = 296;
    /// Of the window: from its lower edge up to them.
    static constexpr float kY = 0.012f;

    static Ref<OrderCards> create(const Options& options) { return make<OrderCards>(options); }
    bool init(const Options& options);

private:
    void addCard(const Options& options, Command command, float x, float width);
};

/// What he says, and its sign.
Text tellCommand(Command command);
/// How many men fall who had lived with it.
Text tellWhatWouldHaveSaved(Command command);
const char* getSign(Command command);
/// How his men do it.
Fighter::Pose getPose(Command command);
