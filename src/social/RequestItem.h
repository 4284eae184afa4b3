// Asking friends for an item.
#pragma once

class RequestItem {
public:
    // One slot of the post box: what is asked for, and the wait until it can ask again.
    struct Data {
        int mstId = 0;
        int index = 0;
        double time = 0;              // seconds
        bool change = false;          // differs from its stored row

        Data() = default;
        Data(int mstId, int index, double time) : mstId(mstId), index(index), time(time) {}
        Data Change(float minusTime) {
            change = true;
            time = time > minusTime ? time - minusTime : 0;
            return *this;
        }
    };
};
