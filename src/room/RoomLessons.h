// Short lessons at home, each once on a phone: a cat is called into an empty room; the hamster gets its first thing to wear; two cats
// that love the player fully are left to dream of a kitten, and woken. They hold nobody up: the paw points at what comes next wherever the player is, and everything else
// can be touched, too. The lessons are a table in RoomLessons.cpp.
#pragma once

#include "engine/Component.h"

class TourGuide;

class RoomLessons : public Component {
public:
    [[maybe_unused]] static bool CatTutorialFlag();    // the room is lived in
    static int DressUpTutorialFlag();                // how far the way to the first thing to wear has been gone; -1: to its end

    Link<TourGuide> guide;
    FIELDS(RoomLessons, guide)

    void OnStart() override;
    void OnStep() override;

private:
    struct Hint {
        int step = -1;                               // -1: nothing to point at
        std::string text, widget;
    };
    struct Lesson {
        const char* flag;
        int over;                                    // what the phone remembers then
        bool (*needed)();                            // now
        bool (*learned)();
        std::vector<Hint> (*way)();                  // its end first: the first that can be touched is shown
        const char* praise;
        bool countsSteps = false;                    // the phone remembers how far it has come
    };
    static const Lesson lessons[];
    static std::vector<Hint> WayIntoTheRoom(), WayToDressing(), WayToADream(), WayToTheDreamers();

    void Look();
    void Show(const Hint& hint);
    void End();

    const Lesson* lesson = nullptr;
    Hint shown;
    bool praises = false;
    float time = 0, untilNext = 0;                   // that it has been shown; before the next look
};
