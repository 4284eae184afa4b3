// The wheel of prizes at home: one spin, then it rests for a while, which diamonds cut short. The server says what is on it.
// What it will stop at is drawn, given and stored before it turns.
#pragma once

#include "shop/GetWindow.h"

class BuyCheckWindow;

class RouletteManager : public Component {
public:
    inline static bool AnimationNow = false;     // it turns; nobody may leave the room
    struct Category {                            // a row of the server's list: a prize of a slice
        int gacca_id = 1, piece_id = 0, piece_weight = 0, weight = 0, e_cat = 0, e_id = 0, e_vol = 0;
        FIELDS(Category, gacca_id, piece_id, piece_weight, weight, e_cat, e_id, e_vol)
    };
    struct LoadRouletteList {
        std::vector<Category> gacca_list;
        FIELDS(LoadRouletteList, gacca_list)
    };
    inline static std::vector<Category> roulette_list;
    static void LoadRoulettePurrloft();          // what can be won; at each start

    void Open();
    void TouchStart();
    void ClickOk();                              // pays for the rest of the wait
    static int WaitPrice();

    // Set in the scene.
    Link<MessageWindow> window;
    Link<SceneObject> board;
    std::vector<Link<Sprite>> targetList;        // what the slices show, clockwise from the top; each has a "Number"
    Link<SceneObject> startButton, shorterButton, opener;      // opener: leads here, while there is something to win
    Link<Label> timeLabel, shorterPayNumLabel;
    Link<BuyCheckWindow> buyCheckWindow;

    FIELDS(RouletteManager, window, board, targetList, startButton, shorterButton, opener, timeLabel, shorterPayNumLabel, buyCheckWindow)
    CALLS(RouletteManager, Open, TouchStart, ClickOk)

    void OnStep() override;
    void OnDestroy() override { AnimationNow = false; }

private:
    struct Slice {
        int weight;
        ObtainedItem prize;
    };
    void CreateTarget();
    Routine Spin(int slice);
    std::vector<Slice> slices;
};
