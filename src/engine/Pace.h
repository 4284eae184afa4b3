// How many steps the game takes for each drawn frame, so that its time runs at 60 steps a second on any screen.
#pragma once

class Pace {
public:
    // The seconds since the last frame. At most five steps are caught up; what a long hitch took beyond that is lost.
    int Steps(double seconds);
    // A screen within 2 % of 60 pictures a second gets exactly one step for each, however its timing trembles.
    void screenRate(double picturesPerSecond);

private:
    bool oneForOne = false;
    double owed = 0;
};
