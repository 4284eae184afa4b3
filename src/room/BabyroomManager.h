// The room where kittens are cared for.
#pragma once

#include <vector>

class BabyroomManager {
public:
    struct BabyCare {
        int id = 0;
        int count = 0;                           // how often it is to be done
        int coolTime = 0;                        // minutes between two times
    };
    static std::vector<BabyCare> BabyCareList;
    static bool CheckLevel();                    // the home's level opens it
    static void LoadSrvBabyCare();               // what the server has delivered joins the list
};
