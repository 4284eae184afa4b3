// Lets a library try what may not be there, a display or a sound card: while this lives, what it prints about that goes
// nowhere. The game says itself what is missing.
#pragma once

#include <fcntl.h>
#include <unistd.h>

class Hush {
public:
    Hush() {
        if (const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC); nowhere >= 0) {
            dup2(nowhere, STDERR_FILENO);
            close(nowhere);
        }
    }
    ~Hush() {
        if (errors >= 0) {
            dup2(errors, STDERR_FILENO);
            close(errors);
        }
    }
    Hush(const Hush&) = delete;

private:
    const int errors = fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0);
};
