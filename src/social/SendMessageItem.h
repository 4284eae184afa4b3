// A cell of a list in the SendMessageWindow: a stamp, a phrase or a mood.
#pragma once

#include "engine/Component.h"

class SendMessageWindow;

class SendMessageItem : public Component {
public:
    void Click();

    int id = 0;
    Link<SendMessageWindow> sendMessageWindow;
    FIELDS(SendMessageItem, id, sendMessageWindow)
    CALLS(SendMessageItem, Click)
};
