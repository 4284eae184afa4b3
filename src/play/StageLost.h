// Out of moves or time: the turn's end, the offer to go on, the game over.
#pragma once

#include "data/Mst_Cat.h"
#include "play/StagePart.h"

class BuyCheckWindow;
class BuyDiamondButton;
class UILocalizeCustom;

class StageLost : public StagePart {
public:
    int continueCount = 0;
    bool gameOver = false;                             // the result shows one
    bool gameOverItemGet = false;                      // a diamond for one that the debug panel forced
    bool continueSpecialCatFlag = false, continueSpecialCatWindowFlag = false;     // a cat is offered with the continue
    std::optional<Mst_Cat> mst_catContinue;

    Wait SetTimeUp();                                  // the turn's end drops onto the darkened board
    void HideTimeUp();
    Routine ContinueAnimation();                       // from there to the offer, and on if it is declined
    void Continue();                                   // its buttons
    void Count(bool lost);                             // this play, until it goes on
    void OpenGameOver();
    Routine GameOverAnimation();
    void OpenGameOverWindow();
    void SetResultGameOver();
    static bool HelpIsDue(int stage);                  // it was lost three times in a row: true once
    [[maybe_unused]] void BuySccessContinueTicket();
    [[maybe_unused]] void BuySuccessLifePoint();

    // ---- set in the scene
    Link<MessageWindow> continueWindow;
    Link<Sprite> continueGift, restContinueSprite, turnEndSprite, continueFillter, gameOverSprite, continuePriceSprite;
    Link<Label> restContinueLabel, ticketPlusNum, onceLabel, continueYesLabel, continueNoLabel, continuePriceLabel,
        gameOverCoinText;
    Link<SceneObject> diamondValueObject, continueSaleAnime, resultGameOver, facebookButton;
    Link<UILocalizeCustom> gameOverCoinTextUI;
    Link<BuyDiamondButton> buyContinuButton;           // which ticket it is, and its price
    Link<BuyCheckWindow> buyCheckWindow;

    FIELDS(StageLost, continueCount, gameOver, continueWindow, continueGift, restContinueSprite, turnEndSprite,
           continueFillter, gameOverSprite, continuePriceSprite, restContinueLabel, ticketPlusNum, onceLabel,
           continueYesLabel, continueNoLabel, continuePriceLabel, gameOverCoinText, diamondValueObject, continueSaleAnime,
           resultGameOver, facebookButton, gameOverCoinTextUI, buyContinuButton, buyCheckWindow)
    CALLS(StageLost, Continue, OpenGameOver, BuySccessContinueTicket, BuySuccessLifePoint)

    void Begin() override;
    void Frame() override;                             // the offer's texts and price

private:
    Wait Drop(Sprite& picture, Vec3 scale);
    void SendTestFailedAction();

    Vec3 turnEndSpriteDefaultScale{1, 1, 1}, gameOverSpriteDefaultScale{1, 1, 1};
    bool counted = false;                              // among those that were lost
    bool offered = false;                              // the window waits for an answer: the first one counts
};
