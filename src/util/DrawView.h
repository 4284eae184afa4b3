// The debug overlay: memory, frames a second and the latest lines of the log, on the label of its object.
#pragma once

#include "engine/Component.h"

#include <deque>

namespace Velmora::Scenic::Profiler {
class [[maybe_unused]] DrawView : public Component {
public:
    bool isScreen = false;                       // switched on in the scene

    std::string Draw();                          // all three
    static std::string Memory();
    std::string FramesPerSecond();
    std::string Log() const;

    void OnWake() override;
    void OnStart() override;
    void OnStep() override;
    void OnDestroy() override;

    FIELDS(DrawView, isScreen)

private:
    std::deque<std::string> logQueue;
    int listener = 0, frame = 0;
    double oldTime = 0;
    float frameRate = 0;
};
}
