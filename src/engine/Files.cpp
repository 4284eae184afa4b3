/*
 * Keeps the paths of the game's folders and does its file work: reading whole files, replacing
 * them in one move, listing and deleting. The paths sit in one shared record made at first use, so
 * playerFolder has to come before TakePlayerFolder, which puts its lock into the data folder of
 * that moment. Write sends its bytes to the temporary name and hands over to Finish, which syncs
 * and renames; code that writes piece by piece ends at the same Finish.
 */
#include "engine/Files.h"

#include "engine/Log.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>

namespace {
namespace fs = std::filesystem;

// Beside the program, so that both can be carried elsewhere; else where it was built.
std::string Shipped() {
    std::error_code error;
    const fs::path beside = fs::read_symlink("/proc/self/exe", error).parent_path() / "content";
    return fs::is_directory(beside, error) ? beside.string() : CONTENT_FOLDER;
}

struct Folders {
    std::string data, database, package, content = Shipped();

    Folders() {
        const char* home = std::getenv("HOME");
        const char* shared = std::getenv("XDG_DATA_HOME");
        // An empty XDG_DATA_HOME counts as unset. With HOME=/home/me and no XDG_DATA_HOME, data
        // becomes /home/me/.local/share/purrloft/files; without HOME the path starts at the
        // working directory.
        Player(shared && *shared ? std::string(shared) + "/purrloft"
                                 : std::string(home ? home : ".") + "/.local/share/purrloft");
    }
    void Player(const std::string& folder) {
        data = folder + "/files";
        database = folder + "/DB";
        package = folder + "/packages";
    }
};
// Hands out the record itself, so a reference kept from dataFolder() shows the new path after
// playerFolder.
Folders& Known() {
    static Folders folders;
    return folders;
}

// Returns false so that a caller can log and give up in one expression.
bool Fail(const char* what, const std::string& path, const std::string& why) {
    Log::Error(std::string(what) + " " + path + ": " + why);
    return false;
}

// Handles that close themselves; -1 is none.
struct Descriptor {
    int number;
    explicit Descriptor(int number) : number(number) {}
    // A copy would close the same number twice, and by then it may belong to another file.
    Descriptor(const Descriptor&) = delete;
    ~Descriptor() {
        if (number >= 0) {
            close(number);
        }
    }
};

// The sync concerns the file, not the descriptor, so bytes written and closed earlier are covered
// too.
bool SyncToDisk(const std::string& path) {
    Descriptor file(open(path.c_str(), O_WRONLY | O_CLOEXEC));
    return file.number >= 0 && fdatasync(file.number) == 0;
}
}

namespace Files {
const std::string& dataFolder() { return Known().data; }
const std::string& databaseFolder() { return Known().database; }
const std::string& packageFolder() { return Known().package; }
void playerFolder(const std::string& folder) { Known().Player(folder); }
// Call it once: a second call opens the lock file anew and is refused by the lock that this very
// process holds.
bool TakePlayerFolder() {
    std::error_code error;
    fs::create_directories(dataFolder(), error);
    // Never closed: the system gives it back, however the process ends. No program that this one starts inherits it.
    const int lock = open((dataFolder() + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) {
        return true;                                 // a disk that knows no locks can be played on all the same
    }
    close(lock);
    return false;
}
const std::string& contentFolder() { return Known().content; }
void contentFolder(const std::string& folder) { Known().content = folder; }

std::optional<std::string> Read(const std::string& path) {
    Descriptor file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
    if (file.number < 0) {
        // A missing file is an ordinary answer and isn't logged.
        if (errno != ENOENT && errno != ENOTDIR) {
            Fail("can't read", path, std::strerror(errno));
        }
        return {};
    }
    std::string bytes;
    std::error_code error;
    // One byte more than the file leaves room for the read that returns 0 at the end: 5,000 bytes
    // get 5,001. If the size can't be told, file_size gives the largest number, the + 1 wraps it
    // to 0, and 4096 is taken.
    bytes.resize(std::size_t(std::max<std::uintmax_t>(fs::file_size(path, error) + 1, 4096)));
    std::size_t filled = 0;
    while (ssize_t count = read(file.number, bytes.data() + filled, bytes.size() - filled)) {
        if (count < 0 && errno == EINTR) {
            continue;
        }
        if (count < 0) {
            Fail("can't read", path, std::strerror(errno));
            return {};
        }
        filled += std::size_t(count);
        if (filled == bytes.size()) {
            // With no room left, read would be asked for 0 bytes and return 0, which looks like
            // the end of the file.
            bytes.resize(bytes.size() * 2);
        }
    }
    bytes.resize(filled);
    return bytes;
}

// "saves/a.b.json" becomes "saves/~a-b-json". It stays in the same folder, since rename can't
// cross file systems.
std::string TemporaryName(const std::string& path) {
    fs::path place(path);
    std::string name = place.filename().string();
    std::replace(name.begin(), name.end(), '.', '-');
    return (place.parent_path() / ("~" + name)).string();
}

bool Write(const std::string& path, std::string_view bytes) {
    std::error_code error;
    fs::create_directories(fs::path(path).parent_path(), error);
    std::string beside = TemporaryName(path);
    {
        Descriptor file(open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600));
        std::size_t written = 0;
        while (file.number >= 0 && written < bytes.size()) {
            ssize_t count = write(file.number, bytes.data() + written, bytes.size() - written);
            if (count < 0 && errno != EINTR) {
                break;
            }
            // An interrupted write gives -1, counts as 0 here, and the same rest is tried again.
            written += std::size_t(std::max<ssize_t>(count, 0));
        }
        if (file.number < 0 || written < bytes.size()) {
            // Taken before unlink, which may set errno itself.
            std::string why = std::strerror(errno);
            unlink(beside.c_str());
            return Fail("can't write", path, why);
        }
    }
    return Finish(path);
}

// The sync comes before the rename, so that after a power cut the final name doesn't stand for
// bytes that never reached the disk. On failure the temporary file is removed and what stood at
// the path stays.
bool Finish(const std::string& path) {
    std::string beside = TemporaryName(path);
    if (SyncToDisk(beside) && std::rename(beside.c_str(), path.c_str()) == 0) {
        return true;
    }
    std::string why = std::strerror(errno);
    unlink(beside.c_str());
    return Fail("can't write", path, why);
}

bool Exists(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

bool Delete(const std::string& path) {
    std::error_code error;
    fs::remove(path, error);
    return !error || Fail("can't delete", path, error.message());
}

bool Copy(const std::string& from, const std::string& to) {
    auto bytes = Read(from);
    // An empty file is copied too, since the optional then holds an empty string and counts as
    // true.
    return bytes ? Write(to, *bytes) : Fail("can't copy", from, "it can't be read");
}

std::vector<std::string> List(const std::string& folder) {
    std::vector<std::string> names;
    std::error_code error;
    for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error)) {
        // Kept apart from the loop's own error, so that one entry whose kind can't be told doesn't
        // end the listing.
        std::error_code unknown;
        if (at->is_regular_file(unknown)) {
            names.push_back(at->path().filename().string());
        }
    }
    std::sort(names.begin(), names.end());
    return names;
}

bool HasRoom() {
    const std::string path = dataFolder() + "/~room", bytes(1 << 20, ' ');
    std::error_code error;
    fs::create_directories(dataFolder(), error);
    std::FILE* file = std::fopen(path.c_str(), "wbe");
    const bool written = file && std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    // Buffered bytes may go to the disk only at fclose, so a full disk can show up here first.
    const bool closed = file && std::fclose(file) == 0;
    fs::remove(path, error);
    return written && closed;
}

bool DeleteFolder(const std::string& folder) {
    std::error_code error;
    fs::remove_all(folder, error);
    return !error || Fail("can't delete", folder, error.message());
}
}
