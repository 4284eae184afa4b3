#include "engine/Pace.h"

#include <algorithm>
#include <cmath>

void Pace::screenRate(double picturesPerSecond) { oneForOne = std::abs(picturesPerSecond - 60) <= 60 * 0.02; }

int Pace::Steps(double seconds) {
    double steps = seconds * 60;
    if (oneForOne && steps > 0.5 && steps < 1.5) {       // else a picture was missed, or nothing holds the frames back
        owed = 0;
        return 1;
    }
    owed = std::min(owed + steps, 5.0);
    // A hair early is on time: rounding must not turn 60 frames into 59 steps.
    int whole = int(owed + 1e-6);
    owed = std::max(owed - whole, 0.0);
    return whole;
}
