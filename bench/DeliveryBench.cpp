// The first start: a hundred packages and ten kinds of master data, from a server on this machine.
#include "Compare.h"
#include "data/ORMAccessSrv.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/Label.h"
#include "engine/Preferences.h"
#include "engine/World.h"
#include "net/AssetBundleLoadManager.h"
#include "net/URL.h"
#include "server/Server.h"

#include <curl/curl.h>

#include <cstdio>
#include <filesystem>
#include <vector>

namespace {
namespace fs = std::filesystem;
using Velmora::Scenic::WWW::Json::URL;
constexpr const char* kFolder = "/dev/shm/delivery-bench";
constexpr const char* kCategories[] = {"Asset", "Localize", "Building", "Item",        "Recipe",
                                       "Cat",   "CatEffect", "BabyCare", "PuzzleStage", "StageItem"};
constexpr int kRows = 300;                       // of each kind, all for a later version of the game

void Step() {
    Game::Step();
    World::RunEndOfFrame();
}
// Until the bar is full.
void Deliver() {
    AssetBundleLoadManager::LoadScene("Gallery");
    while (World::activeScene() != "AssetBundleLoad") {
        Step();
    }
    const Link<Label> percent = World::FindComponent<AssetBundleLoadManager>()->progressLabel;
    while (percent->text() != "100.00%") {
        Step();
    }
}

// Thirty at once, as the game does it, each into a file.
void Fetch(const std::vector<std::string>& urls, const std::string& form = "") {
    CURLM* multi = curl_multi_init();
    curl_multi_setopt(multi, CURLMOPT_MAX_TOTAL_CONNECTIONS, 30L);
    std::vector<std::FILE*> files;
    std::vector<CURL*> handles;
    for (const std::string& url : urls) {
        files.push_back(std::fopen((std::string(kFolder) + "/plain" + std::to_string(files.size())).c_str(), "wb"));
        CURL* handle = curl_easy_init();
        curl_easy_setopt(handle, CURLOPT_URL, url.c_str());
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, files.back());
        if (!form.empty()) {
            curl_easy_setopt(handle, CURLOPT_COPYPOSTFIELDS, form.c_str());
        }
        curl_multi_add_handle(multi, handle);
        handles.push_back(handle);
    }
    for (int left = 1; curl_multi_perform(multi, &left) == CURLM_OK && left > 0;) {
        curl_multi_poll(multi, nullptr, 0, 100, nullptr);
    }
    for (std::size_t i = 0; i < handles.size(); i++) {
        curl_multi_remove_handle(multi, handles[i]);
        curl_easy_cleanup(handles[i]);
        std::fclose(files[i]);
    }
    curl_multi_cleanup(multi);
}

void WriteRows() {
    Files::Write(std::string(kFolder) + "/replies/bare.json", "[]");
    for (const char* category : kCategories) {
        std::string rows;
        for (int id = 1; id <= kRows; id++) {
            rows += (id > 1 ? "," : "") + std::string("{\"id\": ") + std::to_string(id) +
                    R"(, "need_app_ver": 999, "fields": ["name", 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12]})";
        }
        Files::Write(std::string(kFolder) + "/replies/master/" + category + ".json",
                     "{\"version\": 1, \"rows\": [" + rows + "]}");
    }
}

Measured delivery([] {
    fs::remove_all(kFolder);
    WriteRows();
    Server server({.replies = std::string(kFolder) + "/replies"});
    URL::hosts(server.address());
    Files::playerFolder(std::string(kFolder) + "/player");
    Preferences::Reload();
    Preferences::SetInt("LoadUserStatusOstrel12Key", 1);
    World::LoadScene("Start");
    Game::Step();
    std::vector<std::string> packages;
    for (const std::string& file : Files::List(Files::contentFolder() + "/packages")) {
        if (file.starts_with("se_") || (file.starts_with("chara_") && !file.starts_with("chara_1."))) {
            packages.push_back(URL::AssetBundle() + file.substr(0, file.find('.')));
        }
    }
    auto forget = [] {
        for (int i = 0; i < 100; i++) {
            Step();                              // the last delivery leaves its scene
        }
        fs::remove_all(Files::packageFolder());
        for (int category = 1; category <= int(std::size(kCategories)); category++) {
            ORMAccessSrv::Instance()->ReplaceVersion(category, 0);
        }
        Step();
    };
    std::printf("%zu packages, %zu kinds of master data\n", packages.size(), std::size(kCategories));
    Compare("the delivery of a first start, against fetching and storing the same bytes", Deliver, [&] {
        Fetch(packages);
        for (int type = 1; type <= int(std::size(kCategories)); type++) {
            Fetch({URL::GetMstData()}, "deviceId=1&type=" + std::to_string(type));
        }
    }, 1.5, forget, 15);
    World::Clear();
    fs::remove_all(kFolder);
});
}
