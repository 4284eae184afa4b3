// The cat that shows things to the player: she says a sentence, a paw points at what it is about, and the rest may lie in the dark.
#pragma once

#include "engine/Component.h"

#include <optional>

class Spotlight;
class WorldSprite;

class TourGuide : public Component {
public:
    struct Target {
        Rect place;                                  // on the screen, round its middle
        Link<SceneObject> widget;                    // none: something in the room
    };
    static std::optional<Target> Find(const std::vector<std::string>& widgets);      // the first of them that answers
    static std::optional<Target> Of(SceneObject& widget);
    static Target Of(const WorldSprite& picture);    // something in the room
    static bool CanBeTouched(const Target& target);  // nothing lies over it

    void Hide();
    void Wait();                                     // she has said it: the next thing comes at once
    void Tell(const std::string& text, bool waits = true);     // only to be read; waits: until the player touches the screen
    // Called each step, with where the thing is by now. True: it rests there, and is pointed at.
    bool Point(const std::string& text, const std::optional<Target>& target, float dark);
    void Quiet();                                    // only the paw stays

    // ---- set in the scene
    Link<Spotlight> spotlight;
    Link<SceneObject> window, underWindow;           // the cat and what she says: above, or below when the thing lies above
    Link<SceneObject> fingers;
    bool canBeLeft = false;                          // what she says has a way out
    FIELDS(TourGuide, spotlight, window, underWindow, fingers)

private:
    void Say(const std::string& text, bool onlyToRead, bool under);
    void PlacePaw(const Rect& target);

    Rect seen;                                       // where the thing was a step ago
    float still = 0, tapTimer = 0;                   // seconds that it rests, and that the paw taps
};
