// The player's consent to being recognised by ads, which one kind of phone asks for before anything else may start. On
// the others there is nothing to ask, and the start goes on at once.
#pragma once

#include <functional>

class ATTManager {
public:
    static void Check(const std::function<void()>& finish) {
        if (finish) {
            finish();
        }
    }
};
