// A frame of each city while it is dragged, what the city takes while nobody touches
// it, and the memory of the client there.
#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "bench/Program.h"

namespace {

constexpr bool kCard = false;
constexpr bool kSoftware = true;
// Named arrays, since a string literal can't be a template argument.
constexpr char kInner[] = "InnerCityLayer";
constexpr char kOuter[] = "OuterCityLayer";

template <const char* city, bool software>
void drag(benchmark::State& state) {
    CityVisit visit(city, software);
    visit.lookAround();
    // One iteration is one frame, so the aim is a number of layers per frame.
    for ([[maybe_unused]] auto _ : state) visit.dragOn();
}

template <bool software>
void rest(benchmark::State& state) {
    CityVisit visit(kInner, software);
    visit.openNews();
    // Each iteration sets the counter anew, so the last rest is the one that counts.
    for ([[maybe_unused]] auto _ : state) state.counters[kSeconds] = visit.rest();
}

/// What the client has above a window with one picture.
template <const char* city>
void keepCity(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        // Each runs as a process of its own, so nothing that the benchmark holds is counted, and
        // both end with the iteration. Subtracting the bare window takes out what a window with
        // SDL needs anyway.
        const Program client({CITY_CLIENT, city});
        const Program bare(bareWindow());
        if (!client.shows() || !bare.shows()) state.SkipWithError("It ended before it showed anything");
        state.counters[kMegabytes] = client.getMegabytes() - bare.getMegabytes();
    }
}

const Compare kInnerCity("the inner city is dragged", 4, drag<kInner, kCard>, paintLayer);
const Compare kOuterCity("the outer city is dragged", 4, drag<kOuter, kCard>, paintLayer);
const Compare kInnerPlain("the inner city without a graphics card", 1.2, drag<kInner, kSoftware>, paintLayer);
const Compare kOuterPlain("the outer city without a graphics card", 0.8, drag<kOuter, kSoftware>, paintLayer);
// The aim is for the whole second: 75 layers' worth of processor time, however many frames were
// drawn.
const Compare kRest("the inner city at rest, for a second", 75, rest<kCard>, paintLayer);
const Compare kRestPlain("the same without a graphics card", 15, rest<kSoftware>, paintLayer);
// The plain loop counts as 1 MB, so the 72 is in megabytes.
const Compare kInnerMemory("memory in the inner city above a bare window's, in MB", 72, keepCity<kInner>, keepMegabyte);
const Compare kOuterMemory("memory in the outer city above a bare window's, in MB", 72, keepCity<kOuter>, keepMegabyte);

}  // namespace
