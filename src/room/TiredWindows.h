// Who comes home without hearts is told so: at first with the offer of new ones, later in the run that a rest will do.
#pragma once

#include "engine/Component.h"

class CageManager;
class MessageWindow;

class TiredWindows : public Component {
public:
    inline static bool TiredFirst = true;                // the offer has not been made in this run
    void OpenUserTiredWindow();
    void OpenUserTiredMaxWindow();

    Link<CageManager> cageManager;
    Link<MessageWindow> userTiredWindow, userTiredMaxWindow;
    FIELDS(TiredWindows, cageManager, userTiredWindow, userTiredMaxWindow)
    CALLS(TiredWindows, OpenUserTiredWindow, OpenUserTiredMaxWindow)

    void OnStart() override;

private:
    Routine Welcome();
};
