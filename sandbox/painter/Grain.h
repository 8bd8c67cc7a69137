#pragma once

#include <cstdint>
#include <vector>

/// What a material feels like: lighter and darker spots, to be laid over its colour. They go on in all directions.
struct Grain {
    int width = 0;
    int height = 0;
    /// Alpha, red, green, blue; colours are multiplied with their alpha.
    std::vector<uint32_t> pixels = {};
};

// Each is made when it is first needed.
namespace grain {

/// Grain that runs across.
const Grain& wood();
/// Grain that runs down.
const Grain& uprightWood();
const Grain& leather();
/// Fibres and pale clouds.
const Grain& parchment();
/// Threads, one over the other.
const Grain& cloth();
const Grain& stone();
/// Flowers in rows, to be carved or woven.
const Grain& damask();

}  // namespace grain
