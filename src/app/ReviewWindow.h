// Asks a happy player for a review in the store, after a harvest or a new level, and thanks with a diamond.
#pragma once

#include "engine/Component.h"

class MessageWindow;

class ReviewWindow : public Component {
public:
    void OpenReviewWindow(const std::string& url, const std::string& messageText, bool harvest);

    // ---- its buttons
    void OpenURL();
    void Later();
    void No();

    Link<MessageWindow> messageWindow;

    FIELDS(ReviewWindow, messageWindow)
    CALLS(ReviewWindow, OpenURL, Later, No)

private:
    void SetLaterNo(bool no);                    // decides how long it waits before it asks again
    std::string url;
    bool harvest = false;
};
