#include "server/Seat.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <system_error>

namespace standin {

Seat::Seat(const std::string& folder) {
    if (folder == ":memory:") {
        return;
    }
    std::filesystem::create_directories(folder);
    const std::string path = folder + "/serving";
    file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (file < 0) {
        throw std::system_error(errno, std::generic_category(), path);
    }
}

Seat::~Seat() {
    if (file >= 0) {
        close(file);
    }
}

bool Seat::Take() {
    if (file < 0) {
        return true;
    }
    if (flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        return false;
    }
    before = std::abs(Written());
    port(0);
    return true;
}

int Seat::port() const { return std::max(Written(), 0); }

void Seat::port(int number) {
    if (file >= 0 && pwrite(file, &number, sizeof number, 0) != sizeof number) {
        throw std::system_error(errno, std::generic_category());
    }
}

// Whoever comes next still learns where it was.
void Seat::Leave() { port(-port()); }

int Seat::Written() const {
    int number = 0;
    return file >= 0 && pread(file, &number, sizeof number, 0) == sizeof number ? number : 0;
}

}
