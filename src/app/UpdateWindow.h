// Tells that the server has newer data than the game, and leads to the delivery. Features open it when an answer says
// so:
//
//     if (AssetBundleLoadManager::CheckUpdateVersion(reply.versionList)) { UpdateWindow::Open(); }
#pragma once

#include "engine/Component.h"

class MessageWindow;

class UpdateWindow : public Component {
public:
    inline static Link<UpdateWindow> instance;

    static void Open();
    void ClickButton();

    Link<MessageWindow> window;

    void OnWake() override { instance = *this; }

    FIELDS(UpdateWindow, window)
    CALLS(UpdateWindow, ClickButton)
};
