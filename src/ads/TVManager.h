// The television in the room. It switches itself on and off; while it is on, a tap shows a page. The server's table says how long,
// and from which level on there is one.
#pragma once

#include "engine/Component.h"
#include "engine/WorldSprite.h"

#include <optional>

class TVManager : public Component {
public:
    void TouchTV();

    // Set in the scene.
    Link<SceneObject> onObject, offObject;       // how it looks. Neither below its level
    std::vector<Link<WorldSprite>> pictures;
    FIELDS(TVManager, onObject, offObject, pictures)
    CALLS(TVManager, TouchTV)

    void OnEnable() override;
    void OnStep() override;

private:
    struct Rhythm {
        bool atOnce = false;                     // it may be on when the room opens
        float on = 0, off = 0;                   // seconds
        int level = 0;                           // of the player, at least
    };
    static std::optional<Rhythm> Read(const std::string& text);
    bool IsThere() const;                        // for players of its level
    bool IsActive() const;                       // and works
    void Switch(bool on);
    float Time() const;                          // seconds since it last changed, here or in an earlier visit

    static constexpr double SwitchMinTime = 3;
    inline static bool isOn = false;
    inline static double changed = 0, lastTry = -SwitchMinTime;
    std::optional<Rhythm> rhythm;
};
