// The room where kittens are cared for.
#pragma once

#include <vector>

class BabyroomManager {
public:
    struct BabyCare {
        int id = 0;
        int count = 0;                           // how often it is to be done
        int coolTime = 0;                        // seconds between two times
    };
    inline static std::vector<BabyCare> babyCareList;
    static void LoadSrvBabyCare();               // what the server has delivered joins the list
};
