#pragma once

#include <cstdint>

/// What a thing is made of: how it looks in the light, by itself and in the shade (0xrrggbb).
struct Ink {
    uint32_t light;
    uint32_t middle;
    uint32_t dark;
};

namespace ink {

inline constexpr Ink kGold{0xffeaa3, 0xdca53f, 0x6f4210};
inline constexpr Ink kSilver{0xf6f9fc, 0xaab6c4, 0x46515f};
inline constexpr Ink kBronze{0xf3c08a, 0xb0713a, 0x4d2a10};
inline constexpr Ink kSteel{0xdfe7ef, 0x8a97a8, 0x333c49};
inline constexpr Ink kIron{0x9aa5b3, 0x58626f, 0x1f252d};
inline constexpr Ink kStone{0xcfc8b8, 0x948b7b, 0x443d33};
inline constexpr Ink kWood{0xb07a43, 0x74461f, 0x331b0a};
inline constexpr Ink kLeather{0x6d4c33, 0x4a3120, 0x20130b};
inline constexpr Ink kParchment{0xfaf0d2, 0xe6d0a0, 0x9c7a47};
// The calm grounds below texts, dark and light.
inline constexpr Ink kBoard{0x5e3726, 0x442819, 0x21110a};
// What boards are covered with, below their rows.
inline constexpr Ink kVelvet{0x3a6cb4, 0x22508f, 0x173a70};
/// The evening that scenes fade into, behind texts.
inline constexpr Ink kDeepBlue{0x284c8a, 0x1d3b70, 0x152e5c};
inline constexpr Ink kPaper{0xfaf0d2, 0xf2e4bf, 0xe2cc9a};
/// Parchment that stands out.
inline constexpr Ink kHoney{0xfff0b8, 0xf6d47e, 0xe0b04c};
inline constexpr Ink kCloth{0xfffaf0, 0xe6dccb, 0x8b7f6f};
inline constexpr Ink kWine{0x9c3b2c, 0x6b2018, 0x2f0c09};
/// The cloth of titles, and that of windows of war and of gifts.
inline constexpr Ink kDrape{0x4574bc, 0x284c8a, 0x13295a};
inline constexpr Ink kMail{0x6d7788, 0x39414e, 0x181c23};
inline constexpr Ink kSaffron{0xb87c28, 0x74480f, 0x3a2005};
inline constexpr Ink kNavy{0x42619a, 0x26406c, 0x0f1b33};
inline constexpr Ink kNight{0x3f5d98, 0x253f6e, 0x13264a};
inline constexpr Ink kCoal{0x4a4a52, 0x232328, 0x0a0a0d};
inline constexpr Ink kRuby{0xff8f7e, 0xc22a24, 0x4e0b0b};
inline constexpr Ink kSapphire{0x8cc4ff, 0x2b64b8, 0x0d2450};
inline constexpr Ink kEmerald{0xa5ec85, 0x3a9139, 0x113f18};
inline constexpr Ink kAmethyst{0xd9a6ff, 0x8440bf, 0x341152};
inline constexpr Ink kAmber{0xffd08a, 0xe2791c, 0x6b2c06};
inline constexpr Ink kTurquoise{0xa8fff4, 0x2bb0ad, 0x0b4348};
// The houses. Words and bars show the player in blue, his friends in green and his foes in red; his own men, his flags
// and his castle wear the colours of the house that he has chosen.
inline constexpr Ink kAmbrel{0xcdb2ff, 0x6b45c6, 0x20104c};
inline constexpr Ink kCorvane{0xffbe72, 0xe0701a, 0x5e2208};
inline constexpr Ink kSidrath{0xb6f8ee, 0x1ea49c, 0x063e3d};
/// By their numbers.
inline constexpr const Ink* kHouseInks[] = {&kAmbrel, &kCorvane, &kSidrath};
inline constexpr Ink kGrass{0xa9c46a, 0x6d9142, 0x2f4a1e};
inline constexpr Ink kLeaf{0x86b553, 0x3f7a35, 0x17381a};
/// Leaves in a drier place.
inline constexpr Ink kOlive{0xb4c064, 0x768c38, 0x303c1a};
inline constexpr Ink kEarth{0xc9a878, 0x96744a, 0x4b3520};
inline constexpr Ink kWater{0xa5d8ea, 0x4a93b8, 0x1b4763};
inline constexpr Ink kThatch{0xedcf95, 0xc79d5b, 0x6a4a24};
inline constexpr Ink kTiles{0xdf9a78, 0xbd6a49, 0x5c2c1b};
inline constexpr Ink kSlate{0xb3bfcc, 0x8494a6, 0x3d4858};
inline constexpr Ink kCobbles{0xe3cfa6, 0xcdb588, 0x7d6646};
inline constexpr Ink kSkin{0xffe0c2, 0xe8b48c, 0x8d5736};

}  // namespace ink
