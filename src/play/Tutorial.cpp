/*
 * Runs at most one coroutine when a stage begins: a scripted lesson or, failing that, a page of
 * help. Teach walks through the steps of the lesson and hands each to Guide, Tell or LetStrike,
 * which call Light to raise what matters before the veil, wait for the player, and then call Hide.
 * SetForgive takes the blocks out of the player's reach and remembers which ones, so that End can
 * give them back. The board and the page answer through two flags, swapSuccess and pageRead, which
 * the waits poll. The gliding hand is a second coroutine and has to be stopped apart from the
 * first.
 */
#include "play/Tutorial.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Numbers.h"
#include "engine/Panel.h"
#include "engine/Picture.h"
#include "engine/Preferences.h"
#include "engine/Tween.h"
#include "play/StageHelper.h"
#include "play/StageHelpers.h"
#include "puzzle/BlockManager.h"
#include "room/HelpManager.h"
#include "stage/HelpPages.h"

#include <cmath>

COMPONENT(Tutorial)

namespace {
constexpr float kHintAtOnce = 0.1f, kHintAfterwards = 5;   // seconds before the board shows a move
// kRead is longer than kFade, so the veil has finished fading in before a touch is asked for.
constexpr float kFade = 0.3f, kRead = 0.4f, kJump = 10;
constexpr float kLow = -150;                               // of the screen: what lies below would be behind the cat's words
const Vec3 kPaw{22, -30, 0};                           // from the tip of the paw to the hand's middle
}

void Tutorial::Init() {
    veil->object().active(false);
    // Comes before the returns below, so the help gets its pages whether or not a lesson follows.
    help->helpStatusList.front().papers = HelpPages::Met();
    const int stage = play->kind() == PlayKind::StarWorld ? 1 : WorldManager::GetStageNumber();
    // The count is compared with the stage number: with a count of 4 stage 5 still teaches, with 5
    // it doesn't. Leaving here also skips the new page of help.
    if (!play->Rules().lessons || WorldManager::GetStageStarsCount() >= stage) {
        return;
    }
    for (const Lesson& one : Lessons()) {
        // The first entry that fits wins, and both the mode and the stage must fit. Stage 0 in the
        // list stands for any stage of its mode.
        if (one.world == WorldManager::worldMode() && (one.stage == stage || one.stage == 0)) {
            lesson = &one;
            teaching = StartRoutine(Teach());
            return;
        }
    }
    const int page = play->kind() == PlayKind::Map ? HelpPages::New() : 0;
    const std::string read = "Tutorial.Page" + NumberText(page);
    if (page > 0 && Preferences::GetInt(read) == 0) {  // the pause still has it
        // Noted before the page opens, so the page counts as read even if OpenGimmickTutorial
        // finds no picture and gives up.
        Preferences::SetInt(read, 1);
        teaching = StartRoutine(OpenGimmickTutorial(page));
    }
}

Wait Tutorial::TheStoryIsTold() const {
    // Passes at once if there is no talk event or it isn't active.
    return Until([this] { return !play->talkEvent || !play->talkEvent->active(); });
}

Routine Tutorial::Teach() {
    co_await TheStoryIsTold();
    // A cell's x is -1 unless the script sets it, so x >= 0 tells a step with a move from one
    // without.
    if (!lesson->steps.empty() && lesson->steps.front().from.x >= 0) {
        SetForgive(false);                             // until the hand has shown what to do
    }
    co_await Seconds(kRead);                           // the ready window closes
    for (const Step& step : lesson->steps) {
        // A step looks up its blocks by cell, so it starts once the board has settled. The result
        // ends the wait too, or a finished stage would leave the lesson hanging.
        co_await Until([this] { return play->resultFlag || (BoardRests() && !play->blockManager->stopFlag); });
        if (play->resultFlag) {
            break;
        }
        // A move takes precedence over what the step shows.
        if (step.from.x >= 0) {
            co_await Guide(&step);
        } else if (step.shows == Shows::Hammer) {
            co_await LetStrike(&step);
        } else {
            // Guide and LetStrike leave the blocks locked behind them, so a step that is merely
            // read frees them first.
            SetForgive(true);
            co_await Tell(&step);
        }
    }
    // Reached after a break as well, so a lesson cut short by the result also gives the blocks
    // back.
    End();
}

// Until the move is made, the board and the rest of the screen wait for it. If it has become impossible, the lesson goes on.
Routine Tutorial::Guide(const Step* step) {
    BlockManager& board = *play->blockManager;
    Block &from = *At(step->from), &to = *At(step->to);
    // Cleared before the wait, or a move made earlier would end this step at once.
    swapSuccess = false;
    // Leaves before Light, so there is nothing to hide.
    if (!board.SwapSuccess(from, to)) {
        co_return;
    }
    board.hintTime = kHintAtOnce;
    SetForgive(false);
    // Must follow SetForgive(false), which has just shut these two along with the rest.
    from.catchForgive = to.catchForgive = true;
    Light(*step);
    // The swap is judged on a resting board; while blocks move, the loop goes on. It ends when the
    // move was made, the result is there, or the settled board no longer allows the swap.
    while (!swapSuccess && !play->resultFlag && (!BoardRests() || board.SwapSuccess(from, to))) {
        if (BoardRests()) {
            board.ShowHint(from, to);
        }
        co_await NextFrame();
    }
    board.hintTime = kHintAfterwards;
    // Shuts the two cells again until a later step or End frees the board.
    SetForgive(false);
    if (swapSuccess) {                                 // she is glad
        // Light opened one of the two windows; the open one holds the cat that is seen. She starts
        // 10 units above her place and bounces down to it.
        SceneObject& teacher = *(messageWindow->openFlag() ? messageWindow : messageWindowAbove)->window->Find("Teacher");
        Tween::MoveFrom(teacher, teacher.localPosition() + Vec3(0, kJump, 0), {.duration = kFade, .curve = Curve::OutBounce});
    }
    co_await Hide();
}

Routine Tutorial::Tell(const Step* step) {
    Light(*step);
    co_await Seconds(kRead);
    // Asked after the pause, so the touch that ended the step before can't close this one as well.
    co_await Until([this] { return Input::pointerWentDown() || play->resultFlag; });
    co_await Hide();
}

// The hand points at the hammer until it has been used. Who has none gets one.
Routine Tutorial::LetStrike(const Step* step) {
    int& owned = SaveData::instance->data.hammerPoint;
    // A stock of 0 becomes 1; a stock of 3 stays 3.
    owned = std::max(owned, 1);
    SetForgive(false);
    Light(*step);
    while (!play->helpers->used(StageHelpers::Kind::Hammer) && !play->resultFlag) {
        // The veil goes while a helper is armed or acting, so the board can be seen and struck,
        // and returns if the player puts the helper away.
        veil->object().active(play->helpers->armed() == StageHelpers::Kind::None && !play->helpers->acts);
        co_await NextFrame();
    }
    co_await Hide();
}

Routine Tutorial::OpenGimmickTutorial(int page) {
    PictureRef picture = FindPicture("Sprite/Help/" + LocalizationCustom::Get("Sprite70") + NumberText(page));
    // Gives up before anything is locked or shown, so nothing has to be undone.
    if (!gimmickTutorial || !picture) {
        co_return;
    }
    co_await TheStoryIsTold();
    gimmickTutorialResources->picture(picture);
    Write(gimmickName, LocalizationCustom::Get("gimmick " + NumberText(page)));
    gimmickTutorial->active(true);
    veil->object().active(true);
    veil->alpha = 0;
    SetForgive(false);
    Tween::FadeTo(veil->object(), 1, {.duration = kFade});
    co_await Seconds(kRead);
    // Cleared after the pause, so an EndPage that came while the page was fading in doesn't count.
    pageRead = false;
    co_await Until([this] { return pageRead; });
    co_await Hide();
    gimmickTutorial->active(false);
    // Teach and its End don't run on this path, so the page frees the board itself.
    SetForgive(true);
    play->blockManager->swapStopFrame = 2;             // the touch that closes the page moves no block
}

void Tutorial::SwapSuccessTutorial() { swapSuccess = true; }

void Tutorial::Skip() {
    // Stopped first, so the lesson can't light another step. It then never reaches its own Hide or
    // End, hence the two calls below.
    teaching.Stop();
    Lower();
    End();
}
void Tutorial::End() {
    // The hand runs in its own coroutine and would glide on after the lesson.
    gliding.Stop();
    veil->object().active(false);
    Show(gimmickTutorial, false);
    SetForgive(true);
}

bool Tutorial::BoardRests() const {
    const BlockManager& board = *play->blockManager;
    // Blocks can lie still while their matches are yet to be judged: a landing block sets
    // judgeFlag. So stillness alone isn't enough.
    return board.CheckFree(true) && !board.judgeFlag && board.comboCount == 0;
}
// Callers use the result without a check, so the cells of a script must exist on the board.
Block* Tutorial::At(Cell cell) const { return play->blockManager->GetBlock(cell.x, cell.y); }

// Cells that the stage itself keeps shut stay so.
void Tutorial::SetForgive(bool forgive) {
    if (forgive) {
        // The list is emptied as it is read, so a second call finds nothing to free.
        for (const auto& block : std::exchange(forbidden, {})) {
            block->catchForgive = true;
        }
        return;
    }
    play->blockManager->EachRow([this](Block& block) {
        // The exchange shuts the block and tells whether it was open; those already shut aren't
        // listed and so aren't opened later. The search keeps out duplicates, as Guide reopens two
        // blocks that are listed already.
        if (std::exchange(block.catchForgive, false) && !std::ranges::count(forbidden, Link<Block>(&block))) {
            forbidden.emplace_back(&block);
        }
    });
}

// ------------------------------------------------------------------------------------------------------ what is seen

void Tutorial::Light(const Step& step) {
    // Counted from the middle of the screen, so cells in the upper half leave it at 0.
    float lowest = 0;
    auto mark = [&](const Link<SceneObject>& original, Block& block) {
        // The copy belongs to the block's object and so stays on its cell; marks keeps it for
        // Lower to destroy.
        SceneObject& copy = original->Copy(&block.object());
        copy.localPosition({0, 0, 0});
        copy.active(true);
        marks.emplace_back(copy);
    };
    auto light = [&](Block& block) {
        raised.Raise(block.object(), veil->depth() + 1);
        lowest = std::min(lowest, Picking::ToScreen(block.object()).y - kScreenHeight / 2);
        mark(frame, block);
    };
    std::vector<Cell> cells = step.lit;
    if (step.from.x >= 0) {
        cells.push_back(step.from);
        cells.push_back(step.to);
    }
    for (Cell cell : cells) {
        light(*At(cell));
    }
    if (step.from.x >= 0) {
        mark(glow, *At(step.from));
    }
    if (step.lights) {
        play->blockManager->EachRow([&](Block& block) {
            // Cells named by the step are lit already and would get a second frame.
            if (step.lights(block) && std::ranges::none_of(cells, [&](Cell cell) { return At(cell) == &block; })) {
                light(block);
            }
        });
    }
    const Link<SceneObject> inHeader = step.shows == Shows::Goals   ? goals
                                       : step.shows == Shows::Moves ? play->blockManager->restTouch
                                                                    : nullptr;
    raised.Raise(inHeader, veil->depth() + 1);

    if (step.shows == Shows::Hammer) {
        const Link<SceneObject> tile = play->helpers->Tile(StageHelpers::Kind::Hammer).object();
        raised.Raise(tile, veil->depth() + 1);
        // Replaces the height found from the cells, so the words keep clear of the tile.
        lowest = tile->position().y;
    }

    // At -200 the upper window speaks, at -100 the usual one. The other is closed, as the step
    // before may have used it.
    const bool above = lowest < kLow;
    (above ? messageWindowAbove : messageWindow)->text(LocalizationCustom::Get(step.text));
    (above ? messageWindow : messageWindowAbove)->CloseWhenOpened();
    (above ? messageWindowAbove : messageWindow)->Open();
    veil->object().active(true);
    veil->alpha = 0;
    Tween::FadeTo(veil->object(), 1, {.duration = kFade});

    // Two glides at once would pull the hand to and fro.
    gliding.Stop();
    fingers->active(false);
    // The hand is placed by local position, so each target is turned into its parent's space.
    auto place = [this](const SceneObject& object) { return fingers->parent()->InverseTransformPoint(object.position()); };
    if (step.from.x >= 0) {
        const Vec3 from = place(At(step.from)->object()), to = place(At(step.to)->object());
        gliding = StartRoutine(SetFinger(from, to, 0));
        SceneObject& way = arrow->Copy();
        way.localPosition((from + to) / 2.0f);
        const bool across = std::abs(to.x - from.x) > std::abs(to.y - from.y);
        // The unturned arrow points right. A move from {5, 4} to {5, 5} goes one row down, so to.y
        // is the smaller and the arrow turns by -90.
        way.localEulerAngles({0, 0, across ? (to.x > from.x ? 0.0f : 180.0f) : (to.y > from.y ? 90.0f : -90.0f)});
        way.active(true);
        marks.emplace_back(way);
    } else if (inHeader) {
        const Vec3 card = place(*inHeader) - Vec3(0, 30, 0);
        gliding = StartRoutine(SetFinger(card - Vec3(0, 16, 0), card, 0));
    } else if (step.shows == Shows::Hammer) {
        // The hand hangs upside down over the tile and moves from 36 to 20 units above its middle.
        const Vec3 tile = place(play->helpers->Tile(StageHelpers::Kind::Hammer).object()) + Vec3(0, 20, 0);
        gliding = StartRoutine(SetFinger(tile + Vec3(0, 16, 0), tile, 180));
    }
}

// The hand takes hold, glides, lets go and comes back.
Routine Tutorial::SetFinger(Vec3 startPos, Vec3 goalPos, float rot) {
    // Half a turn flips the offset to {-22, 30, 0}, which keeps the tip of the paw on the target.
    // This holds for 0 and 180 degrees, not for angles between.
    const Vec3 paw = rot == 0 ? kPaw : -kPaw;
    fingers->localEulerAngles({0, 0, rot});
    // Has no end of its own; gliding.Stop() ends it.
    for (;;) {
        fingers->active(true);
        fingers->localPosition(startPos + paw);
        fingers->localScale(Vec3(1.15f));
        co_await Tween::ScaleTo(fingers, 1, {.duration = 0.2f, .curve = Curve::OutQuad});
        co_await Tween::MoveTo(fingers, goalPos + paw, {.duration = 0.8f, .curve = Curve::InOutQuad});
        co_await Tween::ScaleTo(fingers, 1.15f, {.duration = 0.2f, .curve = Curve::OutQuad});
        co_await Seconds(0.25f);
    }
}

Routine Tutorial::Hide() {
    gliding.Stop();
    fingers->active(false);
    if (veil->object().active()) {                     // a hidden one would never fade
        co_await Tween::FadeTo(veil->object(), 0, {.duration = kFade});
    }
    // Comes after the fade, or the cells would drop behind a veil that is still dark.
    Lower();
    messageWindow->CloseWhenOpened();
    messageWindowAbove->CloseWhenOpened();
    veil->object().active(false);
}

void Tutorial::Lower() {
    raised.Lower();
    for (const auto& mark : std::exchange(marks, {})) {
        mark->Destroy();
    }
}
