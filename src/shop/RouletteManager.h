// The wheel of prizes at home: a film for a turn. Then it rests for a while, which diamonds cut short. What is on it comes from the
// server.
#pragma once

#include "engine/OfScene.h"
#include "shop/RouletteList.h"

class BuyDiamondWindow;
class RouletteBoard;

class RouletteManager : public Component {
public:
    inline static OfScene<bool> AnimationNow;    // something was won and not seen yet; nobody may leave the room
    struct LoadRouletteList {
        std::vector<RouletteList> gacca_list;
        FIELDS(LoadRouletteList, gacca_list)
    };
    inline static std::vector<RouletteList> roulette_list;     // the server's; none before it has come
    static void LoadRoulettePurrloft();          // at each start
    static bool RouletteVideoActive();           // it is offered

    void Open();
    void TouchStart();                           // shows the film
    void OrvidAdsResult();                       // it was seen to its end
    void TwitterSuccsess();                      // friends were told
    void AskShorter();                           // the rest of the wait may be paid for …
    void ClickOk();                              // … and is
    static int WaitPrice();

    // Set in the scene.
    Link<MessageWindow> window, noFilmWindow;
    Link<RouletteBoard> board;
    Link<SceneObject> startButton, shorterButton;
    Link<SceneObject> opener;                    // leads here
    Link<Label> timeLabel, shorterPayNumLabel;
    Link<BuyDiamondWindow> buyDiamondWindow;

    FIELDS(RouletteManager, window, noFilmWindow, board, startButton, shorterButton, opener, timeLabel, shorterPayNumLabel, buyDiamondWindow)
    CALLS(RouletteManager, Open, TouchStart, TwitterSuccsess, AskShorter, ClickOk)

    void OnStep() override;

private:
    static bool CanShorten();
    static PrizeGroups Prizes();
    void GetItem();
};
