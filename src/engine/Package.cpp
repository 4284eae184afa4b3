#include "engine/Package.h"

#include "engine/Background.h"
#include "engine/Cipher.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Later.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Request.h"
#include "engine/Text.h"

#include <zip.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

namespace {
constexpr int kForm = 3;                                   // how packages are made: those of a later form are refused
constexpr std::uint64_t kMostAssets = 5000;
constexpr std::uint64_t kMostBytes = 64 << 20;             // of one asset
constexpr std::uint64_t kMostBytesInAll = 512 << 20;

// One file for each address, whose name nothing from outside can lead elsewhere. This machine may serve on another port
// next time.
std::string StoredStem(std::string url) {
    if (url.starts_with("http:")) {
        url.erase(5, url.find('/', 7) - 5);
    }
    std::string name = Lowercase(url.substr(url.rfind('/') + 1)).substr(0, 60);
    std::erase_if(name, [](char c) { return !(c >= 'a' && c <= 'z') && !(c >= '0' && c <= '9') && c != '_'; });
    return name + "-" + Cipher::Sha256(url).substr(0, 16) + ".";
}

// Where this machine serves the packages itself, their list is at hand: one that was built anew is another one,
// though its version stayed.
std::string BuiltAs(const std::string& url) {
    static const Json list = [] {
        auto text = Files::Read(Files::contentFolder() + "/packages/index.json");
        try {
            return text ? Json::Parse(*text) : Json();
        } catch (const JsonError&) {
            return Json();
        }
    }();
    const Json* package = url.starts_with("http:") ? list.Find(url.substr(url.rfind('/') + 1)) : nullptr;
    const Json* checksum = package ? package->Find("sha256") : nullptr;
    return checksum ? "-" + checksum->asText().substr(0, 8) : "";
}
std::string StoredPath(const std::string& url, int version) {
    const std::string form = "." + std::to_string(kForm);  // what was stored while packages were made otherwise is brought anew
    return Files::packageFolder() + "/" + StoredStem(url) + std::to_string(version) + form + BuiltAs(url);
}

// Never destroyed: the last loads may end after everything else.
auto& running = *new std::map<std::pair<std::string, int>, std::weak_ptr<PackageLoad>>();
}

struct Package::Archive {
    zip_t* handle;
    ~Archive() { zip_discard(handle); }
};

Package::~Package() = default;

std::shared_ptr<Package> Package::Open(const std::string& path, std::string& error, bool thorough) {
    int code = 0;
    zip_t* handle = zip_open(path.c_str(), ZIP_RDONLY | ZIP_CHECKCONS, &code);
    if (!handle) {
        error = "no archive";
        return nullptr;
    }
    std::shared_ptr<Package> package(new Package());
    package->archive = std::make_unique<Archive>(handle);
    const auto count = std::uint64_t(zip_get_num_entries(handle, 0));
    std::uint64_t sum = 0;
    for (std::uint64_t i = 0; i < count && i < kMostAssets; i++) {
        zip_stat_t facts;
        if (zip_stat_index(handle, i, 0, &facts) == 0) {
            sum += facts.size;
            package->places.emplace(Lowercase(facts.name), i);
        }
    }
    if (count > kMostAssets || sum > kMostBytesInAll) {
        error = "too large";
        return nullptr;
    }
    std::string bytes;
    for (auto& [name, place] : package->places) {
        if (thorough && !package->Read(place, bytes)) {
            error = name + " is damaged";
            return nullptr;
        }
    }
    auto about = package->places.find("package.json");
    if (about != package->places.end() && package->Read(about->second, bytes)) {
        try {
            const Json json = Json::Parse(bytes);
            for (const char* key : {"name", "atlas", "package"}) {           // programs that know no forms look for the first two
                const Json* name = json.Find(key);
                package->ownName = name ? name->asText() : package->ownName;
            }
            if (const Json* form = json.Find("form"); form && ReadInt(form->asText()).value_or(kForm + 1) > kForm) {
                error = "it is made for a later game";
                return nullptr;
            }
        } catch (const JsonError&) {
        }
    }
    if (package->ownName.empty()) {
        error = "it has no package.json with a name";
        return nullptr;
    }
    return package;
}

bool Package::Read(std::uint64_t index, std::string& bytes) const {
    zip_stat_t facts;
    if (zip_stat_index(archive->handle, index, 0, &facts) || facts.size > kMostBytes) {
        return false;
    }
    std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive->handle, index, 0), zip_fclose);
    bytes.resize(std::size_t(facts.size) + 1);             // one more: the checksum is looked at behind the end
    std::size_t filled = 0;
    for (zip_int64_t count = 1; count > 0; filled += std::size_t(count)) {
        count = file && filled < bytes.size() ? zip_fread(file.get(), bytes.data() + filled, bytes.size() - filled) : -1;
        if (count < 0) {
            return false;
        }
    }
    bytes.resize(filled);
    return filled == facts.size;
}

Asset Package::Find(std::string_view assetName, std::initializer_list<std::string_view> endings) const {
    for (std::string_view ending : endings) {
        auto found = places.find(Lowercase(assetName) + std::string(ending));
        Asset asset;
        if (found == places.end()) {
            continue;
        }
        if (Read(found->second, asset.bytes)) {
            const std::string_view file = zip_get_name(archive->handle, found->second, 0);
            asset.name = file.substr(0, file.size() - ending.size());
            return asset;
        }
        Log::Error("package " + ownName + ": " + found->first + " can't be read");
        broken = true;
        if (!file.empty()) {
            Files::Delete(file);
        }
    }
    return {};
}

// ------------------------------------------------------------------------------------------------------------ loading

bool PackageLoad::Stored(const std::string& url, int version) { return Files::Exists(StoredPath(url, version)); }

bool PackageLoad::Opening() {
    return std::ranges::any_of(running, [](const auto& one) {
        const auto load = one.second.lock();
        return load && !load->ended && !load->request;
    });
}

std::shared_ptr<PackageLoad> PackageLoad::Start(const std::string& url, int version) {
    auto& known = running[{url, version}];
    if (auto load = known.lock(); load && !load->ended) {
        return load;
    }
    std::shared_ptr<PackageLoad> load(new PackageLoad());
    known = load;
    load->address = url;
    load->version = version;
    load->path = StoredPath(url, version);
    if (Files::Exists(load->path)) {
        Later([weak = std::weak_ptr(load)] {
            if (auto waiting = weak.lock()) {
                waiting->OpenStored();
            }
        });
    } else {
        load->Download();
    }
    return load;
}

PackageLoad::~PackageLoad() {
    if (request) {
        request->Cancel();
    }
    if (auto known = running.find({address, version}); known != running.end() && known->second.expired()) {
        running.erase(known);
    }
}

float PackageLoad::progress() const { return ended && loaded ? 1 : request ? request->progress() : 0; }

void PackageLoad::OpenStored() {
    std::string error;
    loaded = Package::Open(path, error);
    if (loaded) {
        loaded->file = path;
        End("");
    } else {
        Log::Warning("stored package " + path + ": " + error + "; it is downloaded again");
        Files::Delete(path);
        Download();
    }
}

void PackageLoad::Download() {
    std::error_code ignored;
    std::filesystem::create_directories(Files::packageFolder(), ignored);
    const std::string beside = Files::TemporaryName(path);
    request = Request::Download(address, beside, {.seconds = 0, .silentSeconds = 30, .bytes = kMostBytesInAll});
    request->Then([this, beside](Request& reply) {          // cancelled, and so never called, when this one is gone
        if (!reply.error().empty()) {
            End(reply.error());
            return;
        }
        auto check = [beside] {
            Checked checked;
            checked.package = Package::Open(beside, checked.error, true);
            return checked;
        };
        if (Clock::held()) {
            Keep(beside, check());
            return;
        }
        // Kept meanwhile: who asks again shares this one, rather than writing over the file that is being checked.
        Background::Run([check, beside, self = shared_from_this()]() mutable {
            Later([checked = check(), beside, self = std::move(self)] { self->Keep(beside, checked); });
        });
    });
}

void PackageLoad::Keep(const std::string& file, const Checked& checked) {
    std::string error = checked.error;
    if (checked.package && std::rename(file.c_str(), path.c_str()) == 0) {
        loaded = checked.package;
        loaded->file = path;
        DeleteOlder();
    } else {
        Files::Delete(file);
        error = error.empty() ? "can't be stored" : error;
    }
    End(error);
}

void PackageLoad::DeleteOlder() const {
    const std::string stem = StoredStem(address), own = path.substr(path.rfind('/') + 1);
    for (const std::string& name : Files::List(Files::packageFolder())) {
        if (name.starts_with(stem) && name != own && std::atoi(name.c_str() + stem.size()) <= version) {
            Files::Delete(Files::packageFolder() + "/" + name);
        }
    }
}

void PackageLoad::End(std::string error) {
    fault = std::move(error);
    ended = true;
}
