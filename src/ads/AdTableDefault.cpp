#include "ads/AdManager.h"

namespace {
constexpr const char* kStore = "market://details?id=com.velmora.purrloft&referrer=utm_source%3D3";
constexpr const char* kMaker = "https://velmora.example/apps";
}

// Until the server has sent one. Most places are there for other versions of the game.
AdTable AdManager::DefaultTable() {
    AdTable table{.status = true, .eof = true};
    table.list = {
        {.id = 1, .active = 1, .state01 = 100}, {.id = 1001, .active = 1, .state01 = 100},
        {.id = 2, .state01 = 100, .string01 = kStore}, {.id = 1002, .string01 = kStore}, {.id = 2002, .string01 = kStore},
        {.id = 3, .state02 = 100, .string01 = kMaker, .string02 = "おすすめ"}, {.id = 1003, .state02 = 100, .string01 = kMaker, .string02 = "Apps"},
        {.id = 4, .active = 1, .state04 = 100, .string01 = kMaker}, {.id = 1004, .active = 1, .state04 = 100, .string01 = kMaker},
        {.id = 5, .state04 = 20}, {.id = 6}, {.id = 7},
        {.id = 8, .active = 1, .state01 = 21, .state03 = 1, .string01 = kStore}, {.id = 1008, .active = 1, .state01 = 20, .string01 = kStore},
        {.id = 9, .state01 = 100}, {.id = 10, .state02 = 100}, {.id = 11, .state04 = 100},
        {.id = 12, .state04 = 100, .string01 = kStore}, {.id = 13, .state04 = 100, .string01 = kStore},
        {.id = 14, .state02 = 100, .string01 = kStore, .string02 = "にゃんこ"}, {.id = 1014, .state02 = 100, .string01 = kStore, .string02 = "Cat"},
        {.id = 15, .active = 1, .state01 = 10, .state03 = 1, .state07 = 1}, {.id = 1015, .active = 1, .state01 = 10},
        {.id = 16, .active = 1}, {.id = 1016, .active = 1}, {.id = 17, .active = 1}, {.id = 1017, .active = 1},
        {.id = 18, .active = 1}, {.id = 1018, .active = 1}, {.id = 19, .active = 1}, {.id = 1019, .active = 1},
        {.id = 20, .string01 = kStore}, {.id = 1020, .string01 = kStore}, {.id = 21, .state04 = 100},
        {.id = 22, .active = 1}, {.id = 1022, .active = 1},
        {.id = 23, .active = 1, .state04 = 100, .string01 = "https://velmora.example/1"},
        {.id = 24, .state04 = 100, .string01 = "https://velmora.example/2"}, {.id = 25, .state04 = 100},
        {.id = 26, .active = 1, .state01 = 10}, {.id = 1026, .active = 1, .state01 = 10}, {}, {}, {}, {}, {}};
    return table;
}
