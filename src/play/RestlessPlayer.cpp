#include "play/RestlessPlayer.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Game.h"
#include "engine/Input.h"
#include "engine/Random.h"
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
constexpr std::size_t kRemembered = 400;               // letters
bool OneIn(int chance) { return Random::Range(0, chance) == 0; }
}

void RestlessPlayer::GetReady() {
    SaveData& player = *SaveData::instance;
    player.data.stageStars.resize(std::max(player.data.stageStars.size(), std::size_t(20)), 1);        // all tools are known
    player.data.diamondPoint = kRich;
    for (int* stock : {&player.data.hammerPoint, &player.data.colorhammerPoint, &player.data.rainbowPoint, &player.data.shuffleNum}) {
        *stock = Random::Range(0, 3);
    }
    std::vector<int> skilled;
    for (const Mst_Cat& cat : player.mst_catList) {
        if (cat.skill_id >= 1 && cat.skill_id <= int(player.skillList.size())) {
            skilled.push_back(cat.id);
        }
    }
    if (!skilled.empty()) {
        const CatRow cat{.id = skilled[std::size_t(Random::Range(0, int(skilled.size())))], .identityNo = kCat, .room = 0, .love = CatRow::fullLove,
                         .skillUnlocked = true};
        player.oRMAccess->Insert(cat);
        player.LoadUserCat();
        CatSkillSelectWindow::UseCat = cat;
    }
}

RestlessPlayer::RestlessPlayer(BlockManager& board) : board(board), play(*board.stageModeManager) {
    keys = Keys();
    before.spent = Spent();
}

std::string RestlessPlayer::Play(int steps) {
    for (int start = 0; start < kCountDown && (play.resultFlag || start < kFirstLook); start++) {
        Game::Step();
    }
    for (left = steps; left > 0 && fault.empty() && !play.resultFlag && !board.stalemateFlag;) {
        Act();
        Step(Random::Range(0, OneIn(4) ? kLongestPause : kShortPause));
    }
    return fault;
}

// -------------------------------------------------------------------------------------------------------- what it does

void RestlessPlayer::Act() {
    const auto cell = [this] { return board.GetBlock(Random::Range(0, board.blockTotalX), Random::Range(0, board.blockTotalY)); };
    const auto place = [](const Block* block) { return Picking::ToScreen(block->object()); };
    const auto& helpers = *play.helpers;
    if (play.Interrupted() || play.menuWindow->openFlag()) {           // a finger might find the way home
        Answer();
    } else if (play.Helped() && !OneIn(4)) {
        const Block* block = cell();
        done += "touches " + std::to_string(block->indexX) + ", " + std::to_string(block->indexY) + "; ";
        Touch(place(block), place(block));
    } else if (OneIn(6)) {
        const auto& tile = helpers.tiles[std::size_t(Random::Range(0, int(helpers.tiles.size())))];
        done += "takes " + tile->object().name + "; ";
        Tap(tile->object());
    } else if (OneIn(8)) {
        done += "calls the cat; ";
        Tap(*play.skillCat->skillCatObject);
    } else if (OneIn(12)) {
        done += "presses the back key; ";
        Input::KeyDown(Key::Back);
        Step();
        Input::KeyUp(Key::Back);
    } else if (OneIn(20)) {
        done += "gets a call; ";
        Input::TouchDown(0, place(cell()));
        Step();
        Game::Pause();
        Game::Resume();
        Step();
    } else {
        std::vector<std::pair<Block*, Block*>> moves;
        board.EachPair([&](Block& a, Block& b) {
            if (board.SwapSuccess(a, b)) {
                moves.emplace_back(&a, &b);
            }
            return false;
        });
        if (!moves.empty()) {
            const auto [a, b] = moves[std::size_t(Random::Range(0, int(moves.size())))];
            done += "moves " + std::to_string(a->indexX) + ", " + std::to_string(a->indexY) + "; ";
            Touch(place(a), place(b));
        }
    }
}

// Yes, or the way out.
void RestlessPlayer::Answer() {
    for (const auto& window : {play.helpers->shuffleCheckWindow, play.skillCat->skillCheckWindow}) {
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
    if (object.activeInHierarchy()) {
        Touch(Picking::ToScreen(object), Picking::ToScreen(object));
    }
}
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
    return tired - player.diamondPoint - player.hammerPoint - player.colorhammerPoint - player.rainbowPoint - player.shuffleNum;
}

template <class Fits> int RestlessPlayer::Count(Fits&& fits) const {
    int count = 0;
    board.EachRow([&](const Block& block) { count += fits(block); });
    return count;
}

std::string RestlessPlayer::Cells() const {
    std::string cells;
    board.EachRow([&](const Block& block) {
        cells += char(' ' + int(block.type()));
        cells += char('0' + block.blockColor);
    });
    return cells;
}

// Those that lie there or come again, without those that a door still needs.
int RestlessPlayer::Keys() const {
    const int lie = Count([](const Block& block) { return block.attribute().keyFlag; });
    return board.keyCreateNum + lie - int(std::ranges::count_if(board.lockDoorList, [](const auto& door) { return door->lockType == LockDoor::LockType::Key; }));
}

void RestlessPlayer::Look() {
    Moment now{Spent(), play.restTouch(), play.timeGauge->restTime, play.Interrupted(), play.WaitsForHelp(), play.resultFlag, ""};
    if (now.waited || now.spent != before.spent) {
        now.cells = Cells();
    }
    const bool shuffles = play.helpers->armed() == StageHelpers::Kind::Shuffle;
    if (before.interrupted && now.interrupted && (now.moves != before.moves || now.time != before.time || now.decided)) {
        fault += "the play goes on in a pause\n";
    }
    if (before.waited && now.waited && now.cells != before.cells && !shuffles) {
        fault += "the board changes while it waits for help\n";
    }
    const bool pays = before.waited && now.spent > before.spent;       // else a tool was bought for later
    paid += pays;
    if (pays && !shuffles) {       // the board had stood still: whatever moves now is what was paid for
        bool happens = false;
        board.EachRow([&](Block& block) {
            happens |= (block.releaseFlag && !block.attribute().emptyFlag) || block.status() == Block::Status::Fall;
            if (const BlockType becomes = block.changeType; block.releaseFlag && becomes != BlockType::Normal) {
                promised[becomes]++;
            }
        });
        if (!happens) {
            fault += "something was paid for, and nothing happens\n";
        }
    }
    if (!promised.empty() && Count([](const Block& block) { return block.changeType != BlockType::Normal; }) == 0) {
        for (const auto& [type, count] : std::exchange(promised, {})) {
            if (Count([type](const Block& block) { return block.type() == type; }) < count) {
                fault += "a " + ToText(type) + " was paid for and didn't come\n";
            }
        }
    }
    const bool rests = !board.stopFlag && BlockPlayer::Rests(board);
    if (rests && !std::exchange(rested, rests)) {
        fault += BlockPlayer::Fault(board);
        if (Keys() < std::min(keys, 0)) {              // one to spare may go
            fault += "a door has lost its key\n";
        }
    }
    rested = rests;
    before = std::move(now);
    if (!fault.empty()) {
        fault += "after: " + done.substr(done.size() - std::min(done.size(), kRemembered)) + "\n";
    }
}
