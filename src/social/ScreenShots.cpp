/*
 * Pictures become PNG files named after the moment they are taken, so the names alone give the
 * order of the album and no index is kept. Save and SaveNewest share SaveIn and differ in the
 * folder, which SaveNewest empties first. Share hands over a finished file by its path and then
 * reports the player's current state to the server.
 */
#include "social/ScreenShots.h"

#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "net/Service.h"
#include "net/URL.h"
#include "stage/WorldManager.h"

#include <algorithm>
#include <functional>
#include <string_view>

using namespace Velmora::Scenic::WWW::Json;

std::string ScreenShots::folder() { return Files::dataFolder() + "/photos"; }

std::vector<std::string> ScreenShots::List() {
    std::vector<std::string> paths;
    for (const std::string& name : Files::List(folder())) {
        if (name.ends_with(".png")) {
            paths.push_back(folder() + "/" + name);
        }
    }
    // The ending has to go before comparing: '-' sorts before '.', so "…-00-2.png" would count as
    // older than "…-00.png". Without it the shorter name is the smaller one.
    const auto date = [](const std::string& path) { return std::string_view(path).substr(0, path.size() - 4); };
    std::ranges::sort(paths, std::greater(), date);          // "…-00-2" is younger than "…-00"
    return paths;
}

namespace {
std::string SaveIn(const std::string& folder, const Image& picture) {
    const std::string name = folder + "/" + Clock::Now().Text("yyyy-MM-dd-HH-mm-ss");
    std::string path = name + ".png";
    // The first file of a second has no number, the next one ends in "-2", then "-3", until a name
    // is free.
    for (int more = 2; Files::Exists(path); more++) {          // two in one second
        path = name + "-" + NumberText(more) + ".png";
    }
    const std::string bytes = picture.Png();
    // A picture that can't be encoded writes no file and gives the same "" as a failed write.
    return !bytes.empty() && Files::Write(path, bytes) ? path : "";
}
}
std::string ScreenShots::Save(const Image& picture) { return SaveIn(folder(), picture); }
std::string ScreenShots::SaveNewest(const Image& picture) {
    const std::string own = folder() + "/SS";
    // Deleted before the new picture is written, so after a failed save the earlier one is gone as
    // well. List passes over this folder, as its name doesn't end in ".png".
    Files::DeleteFolder(own);
    return SaveIn(own, picture);
}

std::string ScreenShots::Greeting(LocalizationCustom::LocalizeType channel, const std::string& japaneseTags, const std::string& tags) {
    const bool japanese = LocalizationCustom::Japanese(channel);
    // Outside Japanese the second line stays empty, but its line break remains.
    return LocalizationCustom::Get("273", channel) + "\n" + (japanese ? LocalizationCustom::Get("274", channel) : "") + "\n\nAndroid\n" + URL::StoreURL() +
           "\n\n" + (japanese ? japaneseTags : tags);
}
void ScreenShots::Share(const std::string& path, const std::string& text) {
    Device::Current().Share(text, "", path);
    const PlayerRecord& player = SaveData::instance->data;
    // Sent right after the handover, without regard to whether the player went through with
    // sharing.
    Service::InsertUserAction({{"user_state01", player.diamondPoint}, {"user_state02", player.coinNum},
                               {"user_state03", WorldManager::getStageStarsNum(WorldManager::Mode::Normal)}, {"action_category", 105}});
}
