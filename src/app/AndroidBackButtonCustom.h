// The back key shuts the window in front, else it leads out of the scene. The title has its own answer to it.
#pragma once

#include "util/AndroidBackButton.h"

class AndroidBackButtonCustom : public Velm::Android::AndroidBackButton {
public:
    static void ModeBack();
    // A feature that may need the key for itself signs in beside its rules. True: it has taken it, and nothing leads out of the scene.
    static bool SignIn(std::function<bool()> takes);

    void Execute() override;
    FIELDS(AndroidBackButtonCustom)
};
