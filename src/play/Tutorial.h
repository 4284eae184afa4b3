// Teaches the puzzle on the first plays of a few stages. All darkens but the cells that count, a cat says what they are for,
// and a hand shows the move. Only that one can be made until then; whatever else happens, the lesson ends and frees the board.
// What is taught where stands in TutorialScripts.cpp. Nothing is stored: a stage teaches until it has been cleared once.
// Other blocks that are new get a page of the help, once.
#pragma once

#include "play/Foreground.h"
#include "play/StagePart.h"
#include "stage/WorldManager.h"

class Block;
class HelpManager;
class MessageWindow;
class Panel;

class Tutorial : public StagePart {
public:
    struct Cell {
        int x = -1, y = -1;                            // from the left; from the top
    };
    enum class Shows { Cells, Goals, Moves, Hammer };
    struct Step {
        const char* text = "";
        Cell from{}, to{};                             // the move that the hand shows; none: any touch goes on
        std::vector<Cell> lit{};                       // cells that belong to it
        bool (*lights)(const Block&) = nullptr;        // and all of a kind
        Shows shows = Shows::Cells;
    };
    struct Lesson {
        int stage;                                     // 0: any
        std::vector<Step> steps;
        WorldManager::Mode world = WorldManager::Mode::Normal;
    };

    void Init();                                       // begins the lesson of the stage, if it has one
    bool teaches() const { return lesson; }
    bool goesOn() const { return teaching.isRunning(); }
    void Skip();                                       // for who plays by himself: tests and measurements
    void SwapSuccessTutorial();                        // the board: a move was made
    void EndPage() { pageRead = true; }                // a touch, or the back key

    // ---- set in the scene
    Link<MessageWindow> messageWindow, messageWindowAbove;     // what the cat says; there when the move lies below
    Link<Panel> veil;
    Link<SceneObject> fingers, frame, glow, arrow;     // the hand; the frame of a cell; below the one to move; from cell to cell
    Link<SceneObject> goals;                           // their card in the header
    Link<SceneObject> gimmickTutorial;                 // the page of help
    Link<Sprite> gimmickTutorialResources;
    Link<Label> gimmickName;
    Link<HelpManager> help;                            // the pages that were shown

    FIELDS(Tutorial, messageWindow, messageWindowAbove, veil, fingers, frame, glow, arrow, goals, gimmickTutorial,
           gimmickTutorialResources, gimmickName, help)
    CALLS(Tutorial, SwapSuccessTutorial, EndPage)

    void Begin() override { Init(); }

private:
    static const std::vector<Lesson>& Lessons();
    Wait TheStoryIsTold() const;
    Routine Teach();
    Routine Guide(const Step* step);
    Routine Tell(const Step* step);
    Routine LetStrike(const Step* step);
    Routine OpenGimmickTutorial(int page);
    Routine SetFinger(Vec3 startPos, Vec3 goalPos, float rot);
    void Light(const Step& step);
    Routine Hide();
    void Lower();
    void SetForgive(bool forgive);
    void End();
    bool BoardRests() const;
    Block* At(Cell cell) const;

    const Lesson* lesson = nullptr;
    bool swapSuccess = false, pageRead = false;
    std::vector<Link<Block>> forbidden;                // cells that could be caught before
    Foreground raised;                                 // what stands before the veil
    std::vector<Link<SceneObject>> marks;              // frames and the arrow
    RoutineHandle teaching, gliding;
};
