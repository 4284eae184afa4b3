// What is taught on which stage. The first boards of these stages have colours of their own (StageTutorials.cpp), so that
// the moves shown here do what the texts say.
#include "play/Tutorial.h"
#include "data/Need.h"
#include "puzzle/Block.h"

namespace {
using Need::Stage;

// Step::lights is a plain function pointer, so these tests carry no state. Light asks them once
// for each block when the step begins.
bool OnPlate(const Block& block) { return block.plateLife > 0; }
bool ComesDown(const Block& block) { return block.attribute().clearBlockFlag; }
bool Crate(const Block& block) { return block.type() == BlockType::Hinder; }
bool Locked(const Block& block) { return block.type() == BlockType::Lock; }
// One of these rules is enough; a kind with nothing but a list of swap partners counts as well.
bool Special(const Block& block) {
    const BlockAttribute& rules = block.attribute();
    return rules.lineXReleaseFlag || rules.lineYReleaseFlag || rules.nineReleaseFlag || rules.sameColorReleaseFlag ||
           !rules.swapReleaseTypeSameColorList.empty();
}
}

const std::vector<Tutorial::Lesson>& Tutorial::Lessons() {
    // Built once and kept, as Tutorial holds a pointer to its entry while the lesson runs. Cells
    // count from 0 at the upper left. In the first step of stage 1 the block at {5, 4} moves down
    // to {5, 5}, beside the lit {3, 5} and {4, 5}, which makes three in row 5. A step without
    // `from` waits for a touch, or for the hammer if it shows that. Entries are for the normal
    // mode unless they name another.
    static const std::vector<Lesson> lessons = {
        {Stage(1), {{.text = "422", .from = {5, 4}, .to = {5, 5}, .lit = {{3, 5}, {4, 5}}},
             {.text = "423", .lights = OnPlate, .shows = Shows::Goals}}},
        {Stage(2), {{.text = "424", .lights = OnPlate}}},
        {Stage(3), {{.text = "427", .from = {7, 5}, .to = {7, 6}, .lit = {{5, 6}, {6, 6}, {8, 6}}},
             {.text = "428", .from = {7, 7}, .to = {8, 7}, .lit = {{7, 6}, {7, 8}}},
             {.text = "429", .from = {1, 6}, .to = {2, 6}, .lit = {{2, 5}, {2, 7}, {2, 8}}},
             {.text = "428", .from = {2, 8}, .to = {3, 8}, .lit = {{3, 6}, {3, 7}}}}},
        {Stage(4), {{.text = "431", .from = {3, 5}, .to = {4, 5}, .lit = {{4, 3}, {4, 4}, {5, 5}, {6, 5}}},
             {.text = "428", .from = {4, 5}, .to = {4, 6}, .lit = {{4, 7}, {4, 8}}}}},
        {Stage(5), {{.text = "430", .from = {4, 4}, .to = {4, 5}, .lit = {{2, 5}, {3, 5}, {5, 5}, {6, 5}}},
             {.text = "428", .from = {4, 4}, .to = {4, 5}}}},
        {Stage(6), {{.text = "432", .from = {4, 5}, .to = {4, 6}}, {.text = "433", .lights = Special}}},
        {Stage(7), {{.text = "425", .lights = ComesDown}}},
        {Stage(8), {{.text = "434", .shows = Shows::Hammer}}},
        {Stage(10), {{.text = "435", .from = {4, 4}, .to = {4, 5}, .lit = {{3, 5}, {5, 5}}, .lights = Crate}}},
        {Stage(34), {{.text = "437", .from = {7, 1}, .to = {7, 2}, .lights = Locked}}},
        {0, {{.text = "484", .shows = Shows::Moves}}, WorldManager::Mode::Difficult},
    };
    return lessons;
}
