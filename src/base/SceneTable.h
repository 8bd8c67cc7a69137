#pragma once

// What is found by its tag, what lies above what, and who hears a touch first. A number that only one file knows stays
// in that file.

/// The tags by which others find a screen or a part of one. A screen with a tag sets it itself.
enum SceneTag : int {
    // The root layers, and what each of them holds.
    iTAG_LAYER_INNER_CITY = 100'000'000,
    iTAG_LAYER_OUTER_CITY = 200'000'000,
    iTAG_LAYER_BATTLE_MAP = 300'000'000,
    iTAG_LAYER_WORLD_MAP = 400'000'000,
    iTAG_LAYER_PROLOGUE = 800'000'000,
    iTAG_LAYER_LOADING_PIC = 900'000'000,
    iTAG_POPUP_LAYER = 100'000'001,
    iTAG_GUIDE_LAYER = 110'000'000,
    iTAG_WAIT_LAYER = 700'000'000,

    // The bars around the city and the maps.
    iTAG_TOP_BAR = 510'000'000,
    iTAG_CITY_NAME = 511'000'000,
    iTAG_ROLE_LEVEL = 512'000'000,
    iTAG_ROLE_NAME = 516'000'000,
    iTAG_MAIN_TASK = 518'000'000,
    iTAG_QUEUES = 612'000'004,
    iTAG_EVENT_HINTS = 612'000'104,
    iTAG_BOTTOM_BAR = 520'000'000,
    iTAG_CHAT_BAR = 521'000'000,

    // Buildings.
    iTAG_TOWN_HALL = 612'000'003,
    iTAG_STORAGE = 110'000'002,
    iTAG_HOUSE = 110'000'004,
    iTAG_TAVERN = 110'000'005,
    iTAG_MARKET = 110'000'001,
    iTAG_FARM = 210'000'004,
    iTAG_SMELTER = 210'000'005,
    iTAG_WILD = 210'000'007,
    iTAG_TRIAL_TOWER = 210'000'008,
    iTAG_WALL = 310'000'003,
    iTAG_CAMP = 310'000'004,
    iTAG_PRODUCTION = 310'000'005,
    iTAG_UPGRADE = 111'000'001,
    iTAG_LEVEL_STRIP = 111'000'002,

    // Heroes, troops and what they march to.
    iTAG_HEROES = 111'000'006,
    iTAG_TROOP_LIST = 524'000'000,
    iTAG_CASTLE_CHOICE = 524'100'000,
    iTAG_NODE_INFO = 310'000'000,
    iTAG_WONDER_INFO = 310'000'001,
    iTAG_BOSS_INFO = 310'000'002,
    iTAG_BURNING_CITY = 310'000'007,
    iTAG_SELECT_TROOP = 311'100'000,

    // Other players.
    iTAG_CHAT_ROOM = 522'000'000,
    iTAG_WORLD_CHAT = 522'100'000,
    iTAG_ALLIANCE_CHAT = 522'200'000,
    iTAG_ALLIANCE = 525'000'000,
    iTAG_ALLIANCE_HUB = 525'000'001,

    // Goods, tasks and settings.
    iTAG_BACKPACK = 111'000'004,
    iTAG_USE_PROP = 111'100'001,
    iTAG_TREASURE_DRAW = 612'000'002,
    iTAG_RECHARGE = 612'000'007,
    iTAG_VIP = 517'000'000,
    iTAG_ACCOUNT = 511'000'001,
    iTAG_MISSIONS = 612'000'001,
    iTAG_COPIES = 612'000'005,
    iTAG_COPY_PREPARATION = 612'100'001,
    iTAG_COPY_MARCH = 612'110'002,
};

/// From the back to the front: in a root layer, in its layer of boxes and toasts, and beside the root layer.
enum SceneOrder : int {
    iZ_BARS = 2,
    iZ_SCREEN = 3,
    iZ_HELP = 98,
    iZ_POPUP_LAYER = 99,
    iZ_GUIDE_LAYER = 100,

    iZ_BOX = 99,

    iZ_CONNECTION_LOST = 99'999,
    iZ_WAIT_LAYER = 100'000,
};

/// Who hears a touch first: the lowest number. Menus and controls that say nothing else have -128. A box or an open
/// screen keeps touches from all that lies behind it, whatever is said here.
enum TouchOrder : int {
    iTOUCH_WAIT_LAYER = -10'000,
    /// It decides what may be touched at all.
    iTOUCH_GUIDE = -9999,
    iTOUCH_BOX_BUTTONS = -9999,
    iTOUCH_BOX = -512,
    iTOUCH_HELP_BUTTONS = -151,
    iTOUCH_HELP = -150,
    iTOUCH_TIPS = -140,
    iTOUCH_OPEN_LIST = -130,
    iTOUCH_BESIDE_OPEN_LIST = -129,
    /// While it turns, before the buttons of its page.
    iTOUCH_WHEEL = -129,
    /// The buttons of rows that scroll.
    iTOUCH_ROW_BUTTONS = -1,
};
