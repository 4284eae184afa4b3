// Packages of assets that the game downloads: each is one ordinary archive, kept on disk by address and version and
// read from there. Nothing is ever unpacked onto the disk. What was taken out of a package stays when it is dropped.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Request;

struct Asset {
    std::string name;             // as the package spells it, without its ending
    std::string bytes;
    explicit operator bool() const { return !name.empty(); }
};

class Package {
public:
    // None when the file is no whole package; `error` says why. `thorough` reads every asset once.
    static std::shared_ptr<Package> Open(const std::string& path, std::string& error, bool thorough = false);
    ~Package();

    const std::string& name() const { return ownName; }                // "se_touchsound"
    // An asset by its name in any case and one of the endings: Find("touchsound", {".ogg", ".wav"}).
    Asset Find(std::string_view assetName, std::initializer_list<std::string_view> endings) const;
    // Something in it could not be read. Its file is gone, so that it comes anew when it is next asked for.
    bool damaged() const { return broken; }

private:
    friend class PackageLoad;
    struct Archive;
    Package() = default;
    bool Read(std::uint64_t index, std::string& bytes) const;

    std::string ownName, file;                                         // where it is stored
    mutable bool broken = false;
    std::unique_ptr<Archive> archive;
    std::map<std::string, std::uint64_t> places;                       // by name in lower case
};

// Brings one package: from disk when that version is stored, else from its address. It is never done inside the call
// that starts it. Whoever drops the last handle ends the download. Two who ask for the same share it.
class PackageLoad : public std::enable_shared_from_this<PackageLoad> {
public:
    static std::shared_ptr<PackageLoad> Start(const std::string& url, int version);
    ~PackageLoad();

    bool done() const { return ended; }
    float progress() const;                                            // 0 to 1
    const std::string& error() const { return fault; }
    const std::shared_ptr<Package>& package() const { return loaded; } // none until done, and after an error

    static bool Stored(const std::string& url, int version);
    static bool Opening();                                             // one that is stored: it is there in a moment

private:
    PackageLoad() = default;
    void OpenStored();
    void Download();
    struct Checked {
        std::shared_ptr<Package> package;                              // none when it is damaged
        std::string error;
    };
    void Keep(const std::string& file, const Checked& checked);
    void DeleteOlder() const;
    void End(std::string error);

    std::string address, path;
    int version = 0;
    bool ended = false;
    std::string fault;
    std::shared_ptr<Package> loaded;
    std::shared_ptr<Request> request;
};
