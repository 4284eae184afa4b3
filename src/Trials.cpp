#include "Trials.h"

#include "Wanderer.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/OpenWindows.h"
#include "app/UnderWay.h"
#include "data/SaveData.h"
#include "engine/Driver.h"
#include "engine/Game.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/Request.h"
#include "engine/Script.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "net/URL.h"
#include "puzzle/BlockPlayer.h"
#include "room/CityTutorial.h"
#include "shop/BuyDiamondWindow.h"
#include "stage/WorldManager.h"

#include <chrono>
#include <thread>

// Sees each window open, and whether the player has asked for it: by a tap a moment ago, or by what that has set in motion, a wheel or a question
// to the server.
class WindowWatch : public Component {
public:
    FIELDS(WindowWatch)
    void OnStep() override {
        constexpr float moment = 1;
        const bool touched = !Input::touches().empty() || Input::WentUp(Key::Back) || Errand::Heard() || UnderWay::Any();
        untouched = touched ? 0 : untouched + Time::delta();
        std::vector<Link<MessageWindow>> now = World::FindComponents<MessageWindow>();
        std::erase_if(now, [](const Link<MessageWindow>& window) {
            return !(window->denieTouchFlag || window->autoCloseTime > 0) || !window->openFlag() || !window->GetWindowActiveInHierarchy();
        });
        // Two of one step are one piece of news, such as a wish on its board.
        std::erase_if(open, [&](const Link<MessageWindow>& window) { return std::ranges::find(now, window) == now.end(); });
        for (const Link<MessageWindow>& window : now) {
            if (untouched > moment && !open.empty() && std::ranges::find(open, window) == open.end()) {
                Log::Error("the window " + window->object().Path() + " opens by itself over " + open.front()->object().Path());
            }
        }
        open = now;
    }

private:
    std::vector<Link<MessageWindow>> open;
    float untouched = 0;
};
COMPONENT(WindowWatch)

namespace {
using Velmora::Scenic::WWW::Json::URL;

SaveData& Player() {
    return SaveData::instance ? *SaveData::instance : throw DriverError("no player's state is loaded yet");
}

int Number(const Script::Arguments& words, std::size_t at, std::optional<int> otherwise = {}) {
    if (at >= words.size() && otherwise) {
        return *otherwise;
    }
    if (at >= words.size()) {
        throw DriverError("something is missing at the end of the line");
    }
    auto number = ReadInt(words[at]);
    return number ? *number : throw DriverError("\"" + words[at] + "\" is no whole number");
}

// `meanwhile` comes before the game's next step.
void MoveServer(const std::string& how, const std::string& time, std::function<void()> meanwhile = {}) {
    std::shared_ptr<Request> heard;
    for (int tries = 0; tries < 50 && (!heard || heard->status() == 0); tries++) {
        std::this_thread::sleep_for(std::chrono::milliseconds(heard ? 100 : 0));       // it may still take over from the last one
        heard = Request::Send(URL::AWSMain() + "/standin/ahead", {{how, time}});
        Request::GoOn(20);                                       // before the game's next step, which asks the server, too
        if (const auto once = std::exchange(meanwhile, nullptr)) {
            once();
        }
        Driver::WaitUntil([&] { return heard->done(); }, "the server's clock");
    }
    if (!heard->error().empty()) {
        throw DriverError("this server's clock can't be moved: " + heard->error());
    }
}
}

void Trials::Give(RewardCategory category, int id, int count) {
    Player();
    BuyDiamondWindow::GetItem(category, id, count);
}

void Trials::Stars(int stages, int stars) {
    SaveData& player = Player();
    for (int stage = 1; stage <= stages; stage++) {
        auto& list = player.data.stageStars;
        list.resize(std::max(list.size(), std::size_t(stage)));
        list[std::size_t(stage - 1)] = stars;
        player.StageSave(int(WorldManager::Mode::Normal), stage, stars);
    }
    player.SetLevelFromStar(true);
}

void Trials::HomeLevel(int level) {
    SaveData& player = Player();
    auto row = std::ranges::find(player.userLevelList, level, &Mst_User_Level::id);
    if (row == player.userLevelList.end()) {
        throw DriverError("there is no home level " + std::to_string(level));
    }
    player.data.trainingExp = row->exp;
    player.Save();
}

void Trials::Move(int count) {
    const Link<BlockManager> board = World::FindComponent<BlockManager>();
    if (!board) {
        throw DriverError("no puzzle is played");
    }
    const auto rests = [&board] {                                    // and nothing was lost on the way
        BlockPlayer::Rest(board);
        if (const std::string fault = board && !board->stopFlag ? BlockPlayer::Fault(*board) : ""; !fault.empty()) {
            throw DriverError(fault);
        }
        return true;
    };
    for (int i = 0; rests() && i < count && BlockPlayer::Move(board); i++) {}
}

void Trials::Later(int hours) {
    Driver::Forward(TimeSpan::Seconds(hours * 3600.0));
    MoveServer("by", std::to_string(hours) + "h");
}

void Trials::Night(int minutes) {
    Game::Pause();
    Request::GoOn(20);                                           // what the game says on the way out arrives in the evening
    MoveServer("by", std::to_string(minutes) + "m", [minutes] {
        Driver::Forward(TimeSpan::Minutes(minutes));
        Game::Resume();
    });
}

void Trials::Date(DateTime now) {
    Driver::HoldClock(now);
    MoveServer("to", now.Text());
}

void Trials::ShutWindows() {
    constexpr int soon = 120;                                        // the next one opens until then
    int quiet = 0;
    Driver::WaitUntil([&] {
        if (OpenWindows::Any()) {
            MessageWindow::GoBack();                                 // the key itself leads on when nothing is open any more
            quiet = 0;
        }
        return ++quiet > soon;
    }, "the last window to be shut");
}

void Trials::WatchWindows() {
    SceneObject& watch = SceneObject::Create("Window watch");
    watch.KeepAcrossScenes();
    watch.AddComponent<WindowWatch>();
}

void Trials::AddCommands() {
    using Words = Script::Arguments;
    Script::Add("give Goods 300 2", "gives the player a reward: its kind, its id, how many", [](const Words& words) {
        auto category = FromText<RewardCategory>(words.empty() ? "" : words[0]);
        if (!category) {
            throw DriverError("a reward's kind is Coin, Diamond, Cat, Building, Goods …, see RewardCategory");
        }
        Give(*category, Number(words, 1, 0), Number(words, 2, 1));
    });
    Script::Add("newcomer", "before the home opens for the first time: it is shown to the player step by step. Else scripts begin behind that",
                [](const Words&) { CityTutorial::Guides = true; });
    Script::Add("stars 20 3", "wins the first so many stages with so many stars each",
                [](const Words& words) { Stars(Number(words, 0), Number(words, 1, 3)); });
    Script::Add("homelevel 5", "brings the home to this level", [](const Words& words) { HomeLevel(Number(words, 0)); });
    Script::Add("later 18", "so many hours pass, here and at the stand-in server",
                [](const Words& words) { Later(Number(words, 0)); });
    Script::Add("night 480", "the game sleeps in a pocket for so many minutes, which pass at the stand-in server, too",
                [](const Words& words) { Night(Number(words, 0)); });
    Script::Add("date 2027-05-03 12:00", "it is then, here and at the stand-in server: what a script plays is the same at any hour", [](const Words& words) {
        const DateTime now = DateTime::Parse(words.size() == 2 ? words[0] + " " + words[1] : "");
        Date(now.isNever() ? throw DriverError("a date is 2027-05-03 12:00") : now);
    });
    Script::Add("shut windows", "shuts what opens by itself with the key Back, one after the other, until nothing comes any more",
                [](const Words&) { ShutWindows(); });
    Script::Add("watch windows", "from now on it is an error when a window opens by itself over another one", [](const Words&) { WatchWindows(); });
    Script::Add("move 3", "makes so many of the moves that the puzzle hints at, while it goes on",
                [](const Words& words) { Move(Number(words, 0, 1)); });
    Script::Add("wander 600", "plays in all scenes by chance for so many seconds, while answers take up to ten: nothing may be stuck", [](const Words& words) {
        Wanderer player;
        player.Play(Number(words, 0) * 60);
        std::printf("%d scenes, %d taps, %d rests\n", player.scenes, player.taps, player.rests);
    });
}
