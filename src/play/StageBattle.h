// A battle: on the same board, against the clock and the score that a rival has made. He doesn't play; his points grow with the
// time that has run, so that at its end he has exactly those.
#pragma once

#include "play/StagePart.h"
#include "room/CatManager.h"

class StageBattle : public StagePart {
public:
    using MotionType = CatManager::MotionType;

    void SetEnemyCat(CatManager& cat) const;           // dresses it as the rival's
    static void Act(CatManager& cat, MotionType motion, float direction);      // begins it if it does something else
    int enemyDispScore = 0;

    // ---- set in the scene
    Link<SceneObject> battleObject;
    std::vector<Link<SceneObject>> battleInvisibleList;        // of other plays
    Link<SceneObject> clock, clockPlace;               // the clock stands between the two
    Link<SceneObject> board, boardPlace;               // and the board below them
    Link<Sprite> playerGauge;
    Link<SceneObject> ball, crown;                     // where the shares meet; on the head of who leads
    Link<Label> enemyScoreLabel, playerScoreLabel, enemyNameLabel, playerNameLabel, countLabel;
    Link<CatManager> enemyCatIcon, playerCatIcon;
    float RateMin = 0.125f, RateWin = 0.7f, RateSpeed = 1 / 360.0f;    // shares of the rope; the last one in a frame
    float EnemyScoreTime = 0.7f, EnemyScoreTimeErratic = 0.5f;         // seconds between two of his steps
    MotionType startMotion = MotionType::None, normalMotion = MotionType::Scratch, winMotion = MotionType::Stroke,
               loseMotion = MotionType::GiveUp;

    FIELDS(StageBattle, enemyDispScore, battleObject, battleInvisibleList, clock, clockPlace, board, boardPlace, playerGauge,
           ball, crown, enemyScoreLabel, playerScoreLabel, enemyNameLabel, playerNameLabel, countLabel, enemyCatIcon,
           playerCatIcon, RateMin, RateWin, RateSpeed, EnemyScoreTime, EnemyScoreTimeErratic, startMotion, normalMotion,
           winMotion, loseMotion)

    void Begin() override { InitBattle(); }
    void Frame() override;

private:
    void InitBattle();
    Routine CountDownAnimation();
    void CalcEnemyScoreTime();
    void UpdateRival();
    void UpdateRope();

    float prevRestTime = 0, enemyScoreTimer = 0, EnemyScoreTimeAnswer = 0, dispRate = 0.5f;
    bool running = false;
};
