// Plays a film from the net on a sprite. Here a film is two pictures that take turns, ADDRESS_1.png and ADDRESS_2.png;
// on a phone the system's own player stands behind this class.
#pragma once

#include "engine/Component.h"
#include "engine/Picture.h"

class Sprite;

class FilmPlayer : public Component {
public:
    static constexpr float Length = 8, Each = 0.4f;      // seconds: all of it, and a picture

    void Prepare(const std::string& address, std::function<void()> ready);       // no answer for a film that can't be had
    void Play(std::function<void()> ended);
    void Stop();                                         // `ended` never comes then

    Link<Sprite> screen;                                 // set in the scene
    FIELDS(FilmPlayer, screen)

private:
    Routine Run(std::function<void()> ended);
    PictureRef pictures[2];
    int played = 0;                                      // counts the plays: an older one gives up
};
