// The room where one kitten at a time is raised: the scene "Babyroom". It is cared for five ways, a minute each; then it rests for
// hours. Once it has had enough of that, it grows up and joins the player's cats, and the next one may come.
//
// All of it stands in the player's record (`babyId` and the fields after it), so time runs on elsewhere:
//     nobody      babyId 0: the player chooses whose kitten comes next
//     resting     babyCareType 0, babyRestTime above 0
//     awake       both 0: it wants something
//     in care     babyCareType is kWalk or a piece of furniture; done when babyRestTime is 0
#pragma once

#include "engine/Component.h"

#include <vector>

class AnimalSpriteAnime;
class BabyroomCard;
class CatManager;
class FurnitureManager;
class Grid;
class Label;
class MessageWindow;
class ResourcesBytesLoader;
class Sprite;

class BabyroomManager : public Component {
public:
    struct BabyCare {
        int id = 0;
        int count = 0;                           // how often it is to be done
        int coolTime = 0;                        // minutes between two times
    };
    static std::vector<BabyCare> BabyCareList;   // the n-th kitten of a player takes row n
    static bool CheckLevel();                    // the home's level opens it
    static bool Initial();                       // nobody has been there yet
    static void LoadSrvBabyCare();               // what the server has delivered joins the list

    // ---- care
    void SelectCare(const std::string& type);    // the tiles, from "1" on: asks
    void StartCare();                            // yes
    void FinishCare();                           // it has had its minute

    // ---- grown up
    void DecideSize(const std::string& size);    // "1": large, "2": it stays small

    // ---- the list of cats
    void OpenList();
    void OpenNewBaby();                          // whose kitten comes next?
    void SelectNextBaby(int catNo);
    void DecideNextBaby();                       // yes
    void ClickClose();                           // the list has gone
    void Leave();                                // home
    void EndPaper() { paperTutorial->active(false); }

    // ---- set in the scene
    Link<CatManager> baby;
    Link<AnimalSpriteAnime> parentCat;
    Link<SceneObject> parentObject, choice, busy, rest, dark, finishButton, flag, prints;
    std::vector<Link<FurnitureManager>> furnitureManagerList;    // item 1, 2, 3 and 6
    std::vector<Link<SceneObject>> wishMarks;                    // on the tiles: the kitten thinks of this
    Link<Label> nameLabel, countLabel, gaugeLabel, busyLabel, restLabel;
    Link<Sprite> gauge, busyGauge, careTypeSprite, grownSprite, nextSprite;
    Link<MessageWindow> careWindow, grownWindow, listWindow, nextWindow, errorWindow;
    Link<BabyroomCard> cardBase;
    Link<Grid> grid;
    Link<SceneObject> paperTutorial;                             // help for the first visit
    Link<ResourcesBytesLoader> paperResources;
    FIELDS(BabyroomManager, baby, parentCat, parentObject, choice, busy, rest, dark, finishButton, flag, prints, furnitureManagerList, wishMarks,
           nameLabel, countLabel, gaugeLabel, busyLabel, restLabel, gauge, busyGauge, careTypeSprite, grownSprite, nextSprite,
           careWindow, grownWindow, listWindow, nextWindow, errorWindow, cardBase, grid, paperTutorial, paperResources)
    CALLS(BabyroomManager, EndPaper, SelectCare, StartCare, FinishCare, DecideSize, OpenList, DecideNextBaby, ClickClose, Leave)

    void OnStart() override;
    void OnStep() override;

private:
    const BabyCare* CurrentBabyCare() const;     // none: past the end of the list
    void CreateBaby();
    void SetGauge();
    void PutOnFurniture(int careType);
    void Wish();
    void AskForEnd();                            // the server confirms that it is grown
    void ShowCards(bool next);
    std::vector<Link<BabyroomCard>> cards;
    int selectType = 0, selectNextBaby = 0;
};

// The card of one cat in the list.
class BabyroomCard : public Component {
public:
    void SelectAnimal();
    int catNo = 0;
    Link<BabyroomManager> room;
    Link<Sprite> frame, animalIcon;
    Link<SceneObject> lockObject, babyIcon, fosteringObject;     // fostering: it is being raised
    Link<Label> name;
    FIELDS(BabyroomCard, room, frame, animalIcon, lockObject, babyIcon, fosteringObject, name)
    CALLS(BabyroomCard, SelectAnimal)
};

// At home: the way there. The first kitten is announced to the server before.
class BabyroomDoor : public Component {
public:
    void Enter();
    FIELDS(BabyroomDoor)
    CALLS(BabyroomDoor, Enter)
};
