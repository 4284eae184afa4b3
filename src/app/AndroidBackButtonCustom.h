// The back key shuts the window in front, else it leads out of the scene. The title has its own answer to it.
#pragma once

#include "util/AndroidBackButton.h"

class AndroidBackButtonCustom : public Velm::Android::AndroidBackButton {
public:
    static void ModeBack();

    void Execute() override;
    FIELDS(AndroidBackButtonCustom)
};
