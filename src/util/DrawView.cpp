/*
 * Writes memory use, frame rate and recent log lines onto a label in each step. When switched on
 * at waking, it listens to the log and queues the lines, which Draw later joins with the figures.
 * The object is kept across scenes, so the queue and the counters go on through a change of scene.
 */
#include "util/DrawView.h"

#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Label.h"
#include "engine/Log.h"
#include "engine/Numbers.h"

COMPONENT(Velmora::Scenic::Profiler::DrawView)

namespace Velmora::Scenic::Profiler {
constexpr double kInterval = 0.5;
constexpr std::size_t kMaxLogQueue = 30;

void DrawView::OnWake() {
    if (isScreen) {
        // The listener holds `this`, so it must not outlive the component; OnDestroy ends it.
        listener = ::Log::Listen([this](LogKind kind, const std::string& text) {
            // This also leaves out what Debug::LogError writes, since that goes out as a warning.
            if (kind == LogKind::Warning) {
                return;
            }
            if (logQueue.size() >= kMaxLogQueue) {
                logQueue.pop_front();
            }
            logQueue.push_back(std::string(kind == LogKind::Error ? "Error" : "Log") + " : " + text + "\n");
        });
    }
}
void DrawView::OnDestroy() { ::Log::StopListening(listener); }
void DrawView::OnStart() { object().KeepAcrossScenes(); }
void DrawView::OnStep() {
    if (isScreen) {
        std::string text = Draw();
        if (auto label = GetComponent<Label>()) {
            label->text(text);
        }
    }
}

std::string DrawView::Draw() { return Memory() + FramesPerSecond() + Log(); }
std::string DrawView::Memory() {
    // Shifting by 20 divides by 1048576: 314572800 becomes 300.
    return "Memory : " + std::to_string(Device::memoryInUse() >> 20) + " / " +
           std::to_string(Device::Current().facts().memory) + " MB\n";
}
std::string DrawView::FramesPerSecond() {
    // It counts its own calls, so it must be called once a frame. 30 calls in 0.5 seconds give 60;
    // until the next measurement the last rate stands.
    frame++;
    double passed = Clock::realSeconds() - oldTime;
    if (passed >= kInterval) {
        frameRate = float(frame / passed);
        oldTime = Clock::realSeconds();
        frame = 0;
    }
    return "FPS : " + NumberText(frameRate) + "\n";
}
std::string DrawView::Log() const {
    std::string all;
    for (const auto& line : logQueue) {
        all += line;
    }
    return all;
}
}
