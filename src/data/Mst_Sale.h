// One offer of the server: a bundle of goods at a lower price, for some players and for a while.
#pragma once

#include "engine/Reflect.h"

struct Mst_Sale {
    int id = 0, active_flag = 0;
    int scene = 0;                                   // 1 only at home, 2 only in the puzzle
    int sales_img = 0;
    std::string item_info;                           // category_item_count, joined by ","
    int before = 0, after = 0;                       // the prices, in diamonds
    int conditions_1 = 0, conditions_1_num = 0, conditions_2 = 0, conditions_2_num = 0, conditions_3 = 0,
        conditions_3_num = 0;
    int loop = 0;                                    // days until it comes again; 0: once
    int forcing = 0;                                 // 1: its window opens by itself the first time
    int need_ver = 0;
    int sale_time = 0;                               // seconds; below 1 it runs until end_time
    std::string title_jp, title_en;
    std::string start_time, end_time;                // as DateTime::Parse reads them
    FIELDS(Mst_Sale, id, active_flag, scene, sales_img, item_info, before, after, conditions_1, conditions_1_num,
           conditions_2, conditions_2_num, conditions_3, conditions_3_num, loop, forcing, need_ver, sale_time, title_jp,
           title_en, start_time, end_time)
};
