// What the post box hears from the server: wishes of others, what they gave for the player's own, and their thanks.
#pragma once

#include "net/Deal.h"

#include <string>
#include <vector>

struct ReceiveData {
    int requestId = 0;
    int mstId = 0;                               // the flower or dish
    int category = 0;
    int slotId = 0;                              // of the player's own wish, from 1
    int diamond = 0, coin = 0;                   // what comes with a letter
    int userId = 0;
    std::string userName;
    int iconId = 1;                              // the favourite cat

    std::string GetUserName() const;             // never empty
    bool CheckExist() const;                     // this version knows the item
    DealCost cost() const { return {.item = mstId, .pieces = 1}; }             // to fulfil it
    FIELDS(ReceiveData, requestId, mstId, category, slotId, diamond, coin, userId, userName, iconId)
};

struct CheckList {
    std::vector<ReceiveData> request, letter;
    int result = 0;                              // of an answer. 1: given, 0: somebody was faster, 2: no more today
    std::vector<int> dailyLimit;                 // answers left today, by the number of open slots
    FIELDS(CheckList, request, letter, result, dailyLimit)
};
