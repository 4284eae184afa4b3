// One server a data folder. Who is started for a folder that another one serves leads players there, and takes its place,
// port and all, when it goes: two games that were started one after the other share their world, whichever ends first.
#pragma once

#include <string>

namespace standin {

class Seat {
public:
    explicit Seat(const std::string& folder);       // ":memory:" is nobody else's
    ~Seat();
    Seat(const Seat&) = delete;
    Seat& operator=(const Seat&) = delete;

    // Kept until the end, however that comes. False: another one serves.
    bool Take();
    // Where the one who has it serves; 0: not yet, or not for much longer.
    int port() const;
    void port(int number);
    void Leave();                                   // before the last answers: nobody is led here any more
    int last() const { return before; }             // where the one served who had it before us

private:
    int Written() const;
    int file = -1, before = 0;
};

}
