// Tells friends about a cleared stage, through the phone's share sheet.
#pragma once

#include "engine/Component.h"

class StageShareButton : public Component {
public:
    std::string AndroidURL, iOSURL;              // where the game is to be had
    inline static std::string tag = "#purrloft_game";
    std::string bodyText;                        // the first line
    int stageNo = 0;
    bool normalStage = true;                     // of the main world

    void OnClick();

    void OnStart() override;

    FIELDS(StageShareButton, bodyText, stageNo, normalStage)
    CALLS(StageShareButton, OnClick)

private:
    static std::string Line2();
    static std::string Line3();
    bool send = false;                           // it has been reported
};
