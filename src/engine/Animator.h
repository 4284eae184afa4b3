// Plays the states of an animation: content/animations/NAME.jsonc says how the parts of an object move, look and show
// in each of them, and whom they call. docs/animations.md tells how to write one.
//
//     "Animator": { "controller": "Building_12" }            animator->Play("run");
//
// Shown, it begins its first state. A state that has ended keeps its last pose.
#pragma once

#include "engine/Component.h"
#include "engine/Tinted.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

struct Animation;

class Animator : public Component {
public:
    void Play(const std::string& state);                // one that is current already goes on
    void Play(const std::string& state, float time);    // from this share of its length, 0 to 1
    void Replay(float time = 0);                        // the current state
    std::string state() const;                          // "" when nothing plays
    float time() const { return float(share); }               // 1 and above: ended; a loop counts its rounds on
    Wait Ended();                                       // for routines: the current state has ended or was left

    float speed = 1;                                    // 0 stands still, below 0 plays backwards
    // Numbers that scale the speed of the states that name them ("speedBy"); 0 until they are set.
    void SetFloat(const std::string& name, float value) { numbers[name] = value; }
    float GetFloat(const std::string& name) const;

    // The animation's name. A new one begins its first state; "" stops and puts the parts back as they were.
    const std::string& controller() const { return file; }
    void controller(const std::string& name);

    // How the parts that were animated so far stand without it. A copy needs to know it, too.
    struct PartAtRest {
        std::string path;
        Link<SceneObject> part;
        Vec3 at{0, 0, 0}, turn{0, 0, 0}, scale{1, 1, 1};
        Color color;
        std::string spriteName;
        bool active = true;
        FIELDS(PartAtRest, path, part, at, turn, scale, color, spriteName, active)
    };
    std::vector<PartAtRest> rest;

    FIELDS(Animator, speed, rest, controller, state, time)
    CALLS(Animator, Play)

    void OnEnable() override;
    void OnLateStep() override;

private:
    // Whom a track of the current state moves.
    struct Bound {
        int rest = -1;
        Link<Tinted> tinted;
        Link<Pictured> pictured;
    };
    void Begin(int state, float time);
    void Bind();
    void Pose(bool atRest);
    void SendEvents(double from, double to);
    int Rest(const std::string& path);

    std::string file;
    std::shared_ptr<const Animation> animation;
    int current = -1;                                   // among the animation's states
    std::vector<Bound> bound;
    double share = 0;
    int changes = 0;
    bool asked = false;                                 // a state was asked for while this was hidden
    std::map<std::string, float> numbers;
};
