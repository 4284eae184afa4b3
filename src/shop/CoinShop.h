// The offers of coins for diamonds. The server's settings may replace them; rewards name a pack by its place.
#pragma once

#include <string>
#include <vector>

struct DiamondInfo {
    int valueJP = 0;                             // the price in diamonds
    int num = 0;                                 // the coins
    std::string descriptionJP, descriptionEN;    // a label for Japan and one for elsewhere
    std::string itemSpriteName;
    int index = 0;
    bool saleFlag = false;
};

class CoinShop {
public:
    inline static std::vector<DiamondInfo> coinInfoList = {
        {25, 5000, "+0%", "+0%", "shop_icon_coin_1"},      {50, 10500, "+5%", "+5%", "shop_icon_coin_2"},
        {105, 22500, "+7%", "+7%", "shop_icon_coin_3"},    {230, 51000, "+11%", "+11%", "shop_icon_coin_4"},
        {500, 115000, "+15%", "+15%", "shop_icon_coin_5"}, {1000, 250000, "+25%", "+25%", "shop_icon_coin_6"},
    };
};
