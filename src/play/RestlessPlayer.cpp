/*
 * Drives a stage with random input and compares the state after each step with the one before.
 * GetReady prepares the save data first; the constructor then takes the starting values, and Play
 * alternates between Act and waiting. Input and waiting go through Step, which advances the game
 * and calls Look. Look gathers broken rules in `fault`, and the first of them ends the play.
 * `done` logs the actions, so that the report can tell what led there.
 */
#include "play/RestlessPlayer.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Game.h"
#include "engine/Input.h"
#include "engine/Random.h"
#include "engine/World.h"
#include "play/StageHelper.h"
#include "play/StageHelpers.h"
#include "play/StageModeManager.h"
#include "play/StageSkillCat.h"
#include "play/TimeGauge.h"
#include "puzzle/BlockPlayer.h"
#include "puzzle/Clover.h"
#include "room/CatSkillSelectWindow.h"

namespace {
constexpr int kFirstLook = 90, kCountDown = 60 * 6;    // steps: the board has filled its holes; a battle has begun
constexpr int kRich = 1000;                            // diamonds
constexpr int kCat = 4711;                             // which of her kind
constexpr int kShortPause = 20, kLongestPause = 150;   // steps between two touches
constexpr int kLateFrom = 3, kLateTo = 20;             // seconds left on a clock whose end is to be seen
constexpr int kAfterwards = 120;                       // steps in which nobody pays any more
constexpr std::size_t kRemembered = 400;               // letters
bool OneIn(int chance) { return Random::Range(0, chance) == 0; }
}

// Has to run before the board opens, as it changes the stock and the cat that the play starts
// with.
void RestlessPlayer::GetReady() {
    SaveData& player = *SaveData::instance;
    player.data.stageStars.resize(std::max(player.data.stageStars.size(), std::size_t(20)), 1);        // all tools are known
    player.data.diamondPoint = kRich;
    // The upper end is left out, so there are 0 to 2 of each tool, and running out of one is
    // common.
    for (int* stock : {&player.data.hammerPoint, &player.data.colorhammerPoint, &player.data.rainbowPoint, &player.data.shuffleNum}) {
        *stock = Random::Range(0, 3);
    }
    std::vector<int> skilled;
    for (const Mst_Cat& cat : player.mst_catList) {
        // Skill numbers count from 1, so the size of the list is itself a valid number.
        if (cat.skill_id >= 1 && cat.skill_id <= int(player.skillList.size())) {
            skilled.push_back(cat.id);
        }
    }
    if (!skilled.empty()) {
        player.oRMAccess->DeleteUserItem(ORMAccess::CategoryType::Cat);        // she would come along again
        player.oRMAccess->Insert(CatRow{.id = skilled[std::size_t(Random::Range(0, int(skilled.size())))], .identityNo = kCat, .room = 0,
                                        .love = CatRow::fullLove, .skillUnlocked = true});
        // The rows were changed in the database, so the cats in memory are loaded anew, and their
        // cool times after them.
        player.LoadUserCat();
        player.LoadSkillCoolTimeCat();
    }
}

RestlessPlayer::RestlessPlayer(BlockManager& board) : board(board), play(*board.stageModeManager) {
    windows = World::FindComponents<MessageWindow>(true);
    keys = Keys();
    // The first comparison needs the real starting figure, which is far below zero with a full
    // purse.
    before.spent = Spent();
}

std::string RestlessPlayer::Play(int steps) {
    // Waits at least 90 steps, and up to 360 while `resultFlag` is set, as it is during the
    // countdown of a battle.
    for (int start = 0; start < kCountDown && (play.resultFlag || start < kFirstLook); start++) {
        Game::Step();
    }
    // Half of the timed plays get a clock with 3 to 19 seconds left, so that running out of time
    // is met as well.
    if (play.IsTimed() && OneIn(2)) {
        play.timeGauge->restTime = float(Random::Range(kLateFrom, kLateTo));
    }
    // Step counts `left` down, not this loop, so the steps of a touch use up the allowance too.
    for (left = steps; left > 0 && fault.empty() && !play.resultFlag && !board.stalemateFlag;) {
        Act();
        Step(Random::Range(0, OneIn(4) ? kLongestPause : kShortPause));
    }
    for (int step = 0; step < kAfterwards && play.resultFlag && fault.empty(); step++) {
        Game::Step();
        // Look isn't called here, so `before` still holds the figure from the last step of the
        // play.
        Expect(Spent() <= before.spent, "something is paid for after the end");
    }
    // Keeps the end of the log: of 1000 letters, the last 400.
    return fault.empty() ? "" : fault + "after: " + done.substr(done.size() - std::min(done.size(), kRemembered)) + "\n";
}

// -------------------------------------------------------------------------------------------------------- what it does

// Any place, or one where something lies that counts or does something of its own.
const Block& RestlessPlayer::Cell() const {
    std::vector<const Block*> notable;
    board.EachRow([&](const Block& block) {
        if (block.type() != BlockType::Normal && block.releasable()) {
            notable.push_back(&block);
        }
    });
    // One time in four, or when nothing notable lies there, any place of the board will do.
    return notable.empty() || OneIn(4) ? *board.GetBlock(Random::Range(0, board.blockTotalX), Random::Range(0, board.blockTotalY))
                                       : *notable[std::size_t(Random::Range(0, int(notable.size())))];
}

// Each chance counts only if those before it failed. With no window open and no help under way, a
// tool and the cat come to 1/6 each, a pause to 1/15, the back key to 1/20, a call to about 1/36,
// and a little over half is left for moves.
void RestlessPlayer::Act() {
    const auto place = [](const Block& block) { return Picking::ToScreen(block.object()); };
    const auto& helpers = *play.helpers;
    if (AnyWindow()) {                                 // a finger might find the way home
        OneIn(3) ? Step(kShortPause) : Answer();
    } else if (play.Helped() && !OneIn(4)) {
        const Block& block = Cell();
        done += "touches " + std::to_string(block.indexX) + ", " + std::to_string(block.indexY) + "; ";
        // Pressing and lifting at the same place makes a touch without a drag.
        Touch(place(block), place(block));
    } else if (OneIn(6)) {
        const auto& tile = helpers.tiles[std::size_t(Random::Range(0, int(helpers.tiles.size())))];
        done += "takes " + tile->object().name + "; ";
        Tap(tile->object());
    } else if (OneIn(5)) {
        done += "calls the cat; ";
        Tap(*play.skillCat->skillCatObject);
    } else if (OneIn(10)) {
        done += "pauses; ";
        play.OpenMenuWindow();
    } else if (OneIn(12)) {
        done += "presses the back key; ";
        Input::KeyDown(Key::Back);
        Step();
        Input::KeyUp(Key::Back);
    } else if (OneIn(20)) {
        done += "gets a call; ";
        // The finger is still down when the game is paused, which is the point of this case.
        Input::TouchDown(0, place(Cell()));
        Step();
        Game::Pause();
        Game::Resume();
        Step();
    } else {
        std::vector<std::pair<Block*, Block*>> moves;
        board.EachPair([&](Block& a, Block& b) {
            // Collects the swaps that would succeed and picks one, so that the stage gets on;
            // without one, nothing is touched and Play just waits.
            if (board.SwapSuccess(a, b)) {
                moves.emplace_back(&a, &b);
            }
            return false;
        });
        if (!moves.empty()) {
            const auto [a, b] = moves[std::size_t(Random::Range(0, int(moves.size())))];
            done += "moves " + std::to_string(a->indexX) + ", " + std::to_string(a->indexY) + "; ";
            Touch(place(*a), place(*b));
        }
    }
}

// Yes, or the way out.
void RestlessPlayer::Answer() {
    for (const auto& window : {play.helpers->shuffleCheckWindow, play.skillCat->skillCheckWindow}) {
        // A window that is still moving isn't answered, and one time in four a ready one is passed
        // over, which leads to the back key.
        if (window->openFlag() && !window->isAnimated() && !OneIn(4)) {
            done += "says yes; ";
            Tap(*window->object().Find("Yes"));
            return;
        }
    }
    done += "goes back; ";
    Input::KeyDown(Key::Back);
    Step();
    Input::KeyUp(Key::Back);
}

void RestlessPlayer::Tap(const SceneObject& object) {
    // Act has logged the action already, so the log can name a thing that was hidden and got no
    // touch.
    if (object.activeInHierarchy()) {
        Touch(Picking::ToScreen(object), Picking::ToScreen(object));
    }
}
// A step follows each part of the touch, so the game sees them one after the other. After a fault
// the steps do nothing, but the finger is still lifted.
void RestlessPlayer::Touch(Vec2 from, Vec2 to) {
    touches++;
    Input::TouchDown(0, from);
    Step();
    Input::TouchMove(0, to);
    Step();
    Input::TouchUp(0, to);
    Step();
}

void RestlessPlayer::Step(int count) {
    // Look comes right after each game step, so the step that decides the stage is still checked
    // before the loop ends.
    for (; count > 0 && fault.empty() && !play.resultFlag; count--, left--) {
        Game::Step();
        Look();
    }
}

// ------------------------------------------------------------------------------------------------------- what must hold

int RestlessPlayer::Spent() const {
    const PlayerRecord& player = SaveData::instance->data;
    const auto& cat = CatSkillSelectWindow::UseCat;
    const int tired = cat ? int(SaveData::instance->GetSkillCoolTime(cat->id, cat->identityNo)) : 0;
    // One figure that rises with whatever is used: 1000 diamonds and 5 tools give -1005, and one
    // hammer less gives -1004. A cat that gets tired raises it too.
    return tired - player.diamondPoint - player.hammerPoint - player.colorhammerPoint - player.rainbowPoint - player.shuffleNum;
}

template <class Fits> int RestlessPlayer::Count(Fits&& fits) const {
    int count = 0;
    board.EachRow([&](const Block& block) { count += fits(block); });
    return count;
}

// What is about to lie there in place of something else, and how many of each.
std::map<BlockType, int> RestlessPlayer::Becoming() const {
    std::map<BlockType, int> all;
    board.EachRow([&](const Block& block) {
        // The temporary change takes precedence over the lasting one. Blocks that stay as they are
        // don't appear in the map.
        const BlockType next = block.changeTypeTemp != BlockType::Normal ? block.changeTypeTemp : block.changeType;
        if (next != BlockType::Normal) {
            all[next]++;
        }
    });
    return all;
}

std::string RestlessPlayer::Cells() const {
    std::string cells;
    board.EachRow([&](const Block& block) {
        // Two letters for each block, type and colour: type 3 with colour 2 gives "#2". Equal
        // strings mean an equal board.
        cells += char(' ' + int(block.type()));
        cells += char('0' + block.blockColor);
    });
    return cells;
}

// Whatever the play itself thinks of it.
bool RestlessPlayer::AnyWindow() const {
    return std::ranges::any_of(windows, [](const Link<MessageWindow>& window) {
        return window->denieTouchFlag && (window->isAnimated() || (window->openFlag() && window->GetWindowActiveInHierarchy()));
    });
}

// Those that lie there or come again, without those that a door still needs.
int RestlessPlayer::Keys() const {
    // The keys to spare: with 1 still to come, 2 on the board and 2 key doors, the result is 1. It
    // is negative if the doors outnumber the keys.
    const int lie = Count([](const Block& block) { return block.attribute().keyFlag; });
    return board.keyCreateNum + lie - int(std::ranges::count_if(board.lockDoorList, [](const auto& door) { return door->lockType == LockDoor::LockType::Key; }));
}

// Faults add up, so several rules broken in the same step are all told.
void RestlessPlayer::Expect(bool holds, const std::string& otherwise) { fault += holds ? "" : otherwise + "\n"; }

void RestlessPlayer::Look() {
    // The values stand in the order of the fields of Moment. An open window counts as a pause
    // except against a rival, where the clock runs on.
    Moment now{Spent(), play.restTouch(), play.timeGauge->restTime, AnyWindow() && !StageModeManager::Rules().rival, play.WaitsForHelp(), play.resultFlag, ""};
    const bool shuffles = play.helpers->armed() == StageHelpers::Kind::Shuffle;
    // Once a pause has a recorded board, the recording goes on without asking again whether
    // everything has landed.
    const bool still = now.waited || (now.paused && (!before.cells.empty() || board.CheckFree(true)));      // in a pause all lands first
    if (still && !shuffles) {
        now.cells = Cells();
        now.becomes = Becoming();
    }
    // Both looks must lie in the pause, since the step that enters or leaves it may still change
    // something.
    if (before.paused && now.paused) {
        Expect(now.moves == before.moves && now.time == before.time && !now.decided, "the play goes on in a pause");
    }
    // An empty string means that nothing was recorded. Comparing neighbours is enough, as each
    // look becomes the next one's `before`.
    Expect(now.cells.empty() || before.cells.empty() || now.cells == before.cells, "the board changes while it waits");
    const bool pays = before.waited && now.spent > before.spent;       // else a tool was bought for later
    paid += pays;
    if (pays && !shuffles) {       // the board had stood still: whatever moves now is what was paid for
        bool happens = false;
        board.EachRow([&](Block& block) {
            happens |= (block.releaseFlag && !block.attribute().emptyFlag) || block.status() == Block::Status::Fall;
        });
        Expect(happens, "something was paid for, and nothing happens");
        for (const auto& [type, count] : Becoming()) {
            // Only the increase was paid for: if 2 blocks were about to become this type and now 5
            // are, 3 are promised.
            if (const int more = count - before.becomes[type]; more > 0) {
                promised[type] += more;
            }
        }
    }
    // Goes over a copy, because erasing from `promised` would invalidate the iterator of the loop.
    for (const auto& [type, count] : std::map(promised)) {
        // The count is taken when no block is about to become this type any more; until then the
        // promise stays open.
        if (!Becoming().contains(type)) {
            Expect(Count([type](const Block& block) { return block.type() == type; }) >= count, "a " + ToText(type) + " was paid for and didn't come");
            promised.erase(type);
        }
    }
    const bool rests = !board.stopFlag && BlockPlayer::Rests(board);
    // Checks at the moment the board comes to rest, not at each step of the rest.
    if (rests && !rested) {
        fault += BlockPlayer::Fault(board);
        // A start with 1 to spare may fall to 0, while a start at -1 must not fall below -1.
        Expect(Keys() >= std::min(keys, 0), "a door has lost its key");        // one to spare may go
    }
    rested = rests;
    // Comes last, as the checks above need the old moment and this empties the new one.
    before = std::move(now);
}
