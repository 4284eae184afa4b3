// A runner of the hamster race: runs, jumps the hurdle, empties the bowl, tires and comes to again. The race steps its runners in
// a fixed order, so that the same taps always give the same race. Places and speeds are units of the course and of a step.
#pragma once

#include "data/MasterRows.h"
#include "data/SaveDataTypes.h"
#include "engine/Component.h"

#include <array>
#include <optional>

class Label;
class Sprite;

struct RunSpeed {
    float foundationspeed = 1, speed = 1;
    float timer = 10;                                  // seconds since a tap drove it
    float currentspeed = 0;                            // of this step
    int staminaFlag = 0;                               // 0 fresh, 1 tired, 2 exhausted
    void Step(int guts, bool stands);
};

class RootHumSter : public Component {
public:
    enum class Pose { Run, Hurdle, Eat, GiveUp };

    void Init(float hurdle, float food, bool dressed);         // the course of this race
    void Step(bool running);                                   // running: the race is on
    void Tap(bool running, bool start);                        // the player's big button
    void Finish(int place);

    // ---- for trying clothes on, by a script: `call "Lane 4/Runner" Up 0` puts on the next hat
    void Up(std::string part) { Try(part, 1); }
    void Down(std::string part) { Try(part, -1); }
    bool ChangeDressItemNo(DressType part, int item);          // 0 takes it off; false: there is no such thing

    float x() const { return object().localPosition().x; }
    float seenX() const;                               // in a jump it is ahead of that
    bool driven() const;                               // taps make it faster now
    bool goleFlag = false;
    int ranking = 0;

    bool cpuFlag = false;
    int cpuLevel = 5;                                  // jumps in so many of ten races
    std::optional<Mst_Race_Rival> rivalData;           // who it is
    RunSpeed runspeed;
    int gluttonous = 0, guts = 0;                      // each full hundred: one more bite a step, and once more the breath
    float staminaMAX = 100, staminaCurrent = 100, staminaRecover = 1;
    float eatNum = 1000;                               // what is left in the bowl
    int color = 1;

    // ---- set in the scene
    Link<SceneObject> hurdleobj, foodobj, playerMark, sweat, dust, hukidashi, hukidashi2_2, body;
    Link<Sprite> fur, hands, food, rankSprite;
    std::vector<Link<Sprite>> dressList;               // by DressType
    Link<Label> animationLabel;                        // "Good!"

    FIELDS(RootHumSter, goleFlag, ranking, cpuFlag, cpuLevel, gluttonous, guts, staminaMAX, staminaCurrent, eatNum, color,
           hurdleobj, foodobj, playerMark, sweat, dust, hukidashi, hukidashi2_2, body, fur, hands, food, rankSprite, dressList,
           animationLabel)
    CALLS(RootHumSter, Up, Down)

private:
    void SetDress();
    void Try(const std::string& part, int way);
    void Jump();
    void Eat();
    void Tire();
    void MeetHurdle();
    void ShowPose();
    void PlayOnce(const char* sound) const;
    void Pop(const char* text);

    Pose pose = Pose::Run;
    bool jumpFlag = false, missFlag = false, asked = false, startDashFlag = false;
    float animationTime = 0, missTime = 0, strideTimer = 0;
    float hurdleX = 0, foodX = 0;
    std::array<int, 3> worn{};                         // by DressType
};
