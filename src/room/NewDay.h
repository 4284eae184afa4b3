// Phones keep a game in memory for weeks, and what a scene asked the server for when it began, it takes for true until it ends. So a day
// that has changed since then is itself a change of scene: the home, the maps and the rankings are entered anew, through the ordinary way.
// That is the server's day, or the begin or end of an event; a sleep of some hours counts as one, too.
//
// Another language is a change of scene, too, once the settings are shut: what the server says, and many a name, is said once a scene.
//
// Who wakes the game finds the new day there. Who plays over midnight isn't disturbed: it waits for its turn in the WindowQueue. A stage, a
// race and a visit end first. Nothing changes until the server has answered; a phone that wakes without the net asks on.
#pragma once

#include "engine/Component.h"

#include <optional>
#include <string>

class NewDay : public Component {
public:
    FIELDS(NewDay)

    void OnStart() override;
    void OnStep() override;
    void OnPause() override;
    void OnResume() override;

private:
    static bool HasBegunSince(double moment);
    bool MapIsOver() const;
    void Enter();

    double began = 0, left = 0;                  // moments, in seconds since the start of the game
    std::string spoken;                          // the languages of this scene
    std::optional<double> changed;               // since when this scene is out of date
    float rest = 1;                              // seconds until it looks again
    bool woken = false;                          // and nothing has been touched since
};
