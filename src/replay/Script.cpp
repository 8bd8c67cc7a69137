#include "replay/Script.h"

const Script& getScript(FieldLook look) {
    using enum Script::Way;
    using enum ChargeCall::Rhythm;
    // In the order of the looks.
    static constexpr Script kScripts[] = {{Ahead, Steady},          {Downhill, Twice, true}, {Softly, Slow},
                                          {Downhill, Steady},       {Ahead, Slow, true},     {Ahead, Twice},
                                          {Downhill, Slow},         {Ahead, Twice},          {Ahead, Slow},
                                          {Downhill, Steady, true}, {Ahead, Twice, true}};
    return kScripts[static_cast<size_t>(look)];
}
