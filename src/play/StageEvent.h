// What a play of an event brings: its score counts, however it ended, and a battle has a winner.
#pragma once

#include "play/StagePart.h"
#include "room/CatManager.h"

class StageEvent : public StagePart {
public:
    bool battleWin = false;
    void Keep();                                       // its points, and later those that a continue has brought
    int SetRecord();                                   // shows them: the play's, or all together
    void CheckEventNewRecord();
    void CheckWinWindow();
    static int EventCurrentScore();                    // the best one of the running event
    static void EventCurrentScore(int score);

    // ---- set in the scene
    Link<MessageWindow> newRecordWindow, winWindow;
    Link<Label> bestRecordLabel, newRecordLabel, winEnemyNameLabel, winPlayerNameLabel;
    Link<Sprite> newRecordSprite, winSprite, loseSprite;
    Link<SceneObject> winParticleObject, eventCat, beatenCat;
    Link<CatManager> winEnemyCatIcon, winPlayerCatIcon, playerCatIcon;

    FIELDS(StageEvent, newRecordWindow, winWindow, bestRecordLabel, newRecordLabel, winEnemyNameLabel, winPlayerNameLabel,
           newRecordSprite, winSprite, loseSprite, winParticleObject, eventCat, beatenCat, winEnemyCatIcon, winPlayerCatIcon, playerCatIcon)

    void Frame() override;                             // the cats of the winner's window

private:
    int record = -1;                                   // of this play, as it was sent
    CatManager::MotionType winMotion = CatManager::MotionType::Stroke, loseMotion = CatManager::MotionType::GiveUp;
};
