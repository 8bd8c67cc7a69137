/*
 * Picks how a battle is played from a fixed table. The look's value is the index, so both must
 * keep the same order.
 */
#include "replay/Script.h"

const Script& getScript(FieldLook look) {
    using enum Script::Way;
    // In the order of the looks.
    static constexpr Script kScripts[] = {{Ahead},       {Downhill, true}, {Softly},     {Downhill},
                                          {Ahead, true}, {Ahead},          {Downhill},   {Ahead},
                                          {Ahead},       {Downhill, true}, {Ahead, true}};
    return kScripts[static_cast<size_t>(look)];
}
