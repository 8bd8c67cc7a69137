#pragma once

class Brush;

/// Precious things in space, for the middle of a scene. Each stands on the lower edge of 100 by 100 units, on its own
/// shadow.
namespace carving {

void diamond(Brush& brush);
/// Diamonds that lie about, heaped up where there are many.
void diamonds(Brush& brush, int count);
/// Wrapped in red, with a great golden bow.
void gift(Brush& brush);
/// The same without its cover; and the cover alone, where it was.
void openGift(Brush& brush);
void coverOfGift(Brush& brush);
/// Open, of wood and gold, full of coins and stones of all colours.
void treasureChest(Brush& brush);
/// The same, before it is opened.
void shutTreasureChest(Brush& brush);
/// Open, of gold and blue silk, full of diamonds.
void diamondChest(Brush& brush);
/// Shut, of wood and iron, of silver, or of gold.
void ironChest(Brush& brush);
void silverChest(Brush& brush);
void goldChest(Brush& brush);
/// The golden one, with a crown on it.
void royalChest(Brush& brush);
/// The same, open and full.
void openIronChest(Brush& brush);
void openSilverChest(Brush& brush);
void openGoldChest(Brush& brush);
void openRoyalChest(Brush& brush);
/// Bags of leather that can't hold all.
void purseOfCoins(Brush& brush);
void purseOfDiamonds(Brush& brush);

}  // namespace carving
