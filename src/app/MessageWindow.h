// A pop-up window: every message, question, shop and list of the game opens and closes through one.
//
// A feature sets `openFlag`, writes `text` and puts its calls into the two finish lists. While the window moves, input is
// blocked and further requests are dropped. So code shuts it with CloseWhenOpened, which holds also while it opens.
//
//     co_await window->Open();         // a routine goes on when it stands,
//     co_await window->Closed();       // and when it is shut again, whoever shuts it
#pragma once

#include "engine/Component.h"

#include <optional>

class Label;

class MessageWindow : public Component {
public:
    MEMBER_ENUM(TweenType, None, Scale, Slide_Right, Slide_Up, Slide_Left, Slide_Down, OpenY, Slide_Right_Half)

    bool openFlag() const;
    void openFlag(bool open);
    Wait Open();                                  // until the motion has ended
    Wait CloseWhenOpened();                       // now, or as soon as the running opening has ended, unless it is asked for again meanwhile
    [[nodiscard("a window that opens drops this and stays: CloseWhenOpened doesn't")]] Wait Close();       // for buttons
    Wait Closed();                                // until it is shut; at once if it is
    bool isAnimated() const { return animated; }
    static bool AnyMoves();
    // The back key: taps the way out (Button::back) in front, if a finger could. False: nothing is open, in hand or being chosen
    // that has to be left first. What only waits for an answer keeps the key.
    static bool GoBack();
    bool GetWindowActiveInHierarchy() const;

    std::string text() const;
    void text(const std::string& message);
    void Ask(const std::string& key, const std::string& name);       // opens the question; whom or what it takes away stands in it
    bool fillterFlag() const;                     // the window's own dimming background
    void fillterFlag(bool shown);

    // Set in the scene. Without a `window` the component's own object is shown, hidden and moved.
    Link<SceneObject> window;
    Link<Label> titleLabel, textMesh;
    Link<SceneObject> fillter;
    Link<SceneObject> endMyFillter;               // blocks the window itself while it moves
    TweenType openTweenType = TweenType::None, closeTweenType = TweenType::None;
    std::vector<Link<SceneObject>> tweenInvisibleObjects;    // hidden while the window moves
    CallList openFinishMethodList, closeFinishMethodList;
    float tweenTime = 0.5f;
    bool displayFillterActveFlag = true;          // block the whole app's input during the motion
    bool endMyFillterCloseOnlyFlag = false;
    bool finishMethodClearFlag = false;           // each call in the finish lists comes once
    bool denieTouchFlag = true;                   // while open, the room refuses touches
    bool isStopCamera = true;                     // while open, the room's camera stands still
    float autoCloseTime = 0;                      // seconds after the opening has ended; 0 = stays

    void OnStep() override;

    FIELDS(MessageWindow, window, titleLabel, textMesh, fillter, endMyFillter, openTweenType, closeTweenType,
           tweenInvisibleObjects, openFinishMethodList, closeFinishMethodList, tweenTime, displayFillterActveFlag,
           endMyFillterCloseOnlyFlag, finishMethodClearFlag, denieTouchFlag, isStopCamera, autoCloseTime, openFlag, text)
    CALLS(MessageWindow, Open, Close, CloseWhenOpened)

private:
    static Routine Animate(Link<MessageWindow> self, bool open, TweenType type);
    void Place(bool open, TweenType type, float progress);
    void Complete(bool open, TweenType type);
    SceneObject& Window() const { return window ? *window : object(); }

    Vec3 defaultScale{1, 1, 1}, defaultPosition{0, 0, 0};
    bool first = true;                            // the two above are noted at the first motion
    mutable std::optional<bool> requested;        // the last wish; at first what the scene shows
    bool animated = false, closeNext = false;
    float autoCloseTimer = 0;
};
