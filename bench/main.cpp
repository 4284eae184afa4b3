#include "Compare.h"

#include "app/MainManager.h"
#include "engine/Canvas.h"
#include "engine/Drawing.h"
#include "engine/Game.h"
#include "engine/Time.h"
#include "engine/World.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <vector>

namespace {
std::vector<std::function<void()>>& All() {
    static std::vector<std::function<void()>> all;
    return all;
}

double Seconds(const std::function<void()>& run) {
    auto start = std::chrono::steady_clock::now();
    run();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}
double Middle(std::vector<double> values) {
    auto middle = values.begin() + std::ptrdiff_t(values.size() / 2);
    std::nth_element(values.begin(), middle, values.end());
    return *middle;
}
}

Measured::Measured(std::function<void()> run) { All().push_back(std::move(run)); }

void Compare(const char* what, const std::function<void()>& measured, const std::function<void()>& against, double most,
             const std::function<void()>& before, int turns) {
    std::vector<double> ratios, seconds;
    for (int i = -1; i < turns; i++) {                     // the first turn only warms up
        before();
        double base = Seconds(against);
        before();
        double time = Seconds(measured);
        if (i >= 0) {
            ratios.push_back(time / base);
            seconds.push_back(time);
        }
    }
    double ratio = Middle(ratios);
    std::printf("%-78s %7.2f x  (%.3f ms)%s\n", what, ratio, Middle(seconds) * 1000,
                most == 0 ? "" : ratio <= most ? "  good" : "  TOO SLOW");
}

void Frames(const char* what, const std::function<void()>& begin) {
    constexpr int frames = 60, turns = 15;
    constexpr double most = 0.25;
    Canvas canvas;
    std::vector<double> dearest, mean;
    int quads = 0;
    for (int turn = 0; turn < turns; turn++) {
        begin();
        double worst = 0, all = 0;
        for (int frame = 0; frame < frames; frame++) {
            const double share = Seconds([&] {
                Game::Step();
                canvas.Start();
                Drawing::Paint(canvas);
            }) / Time::kStep;
            worst = std::max(worst, share);
            all += share / frames;
            quads = std::max(quads, canvas.quads());
        }
        dearest.push_back(worst);
        mean.push_back(all);
    }
    std::printf("%-50s %5d quads %7.1f %% of a frame's time, the dearest one %5.1f %%%s\n", what, quads, Middle(mean) * 100,
                Middle(dearest) * 100, Middle(dearest) <= most ? "  good" : "  TOO SLOW");
}

int main() {
    MainManager::firstScene.clear();             // "Start" only brings the player's state
    for (const auto& run : All()) {
        std::fflush(stdout);
        const pid_t child = fork();              // what one leaves in memory is no other's
        if (child == 0) {
            run();
            World::Clear();
            std::fflush(stdout);
            _exit(0);
        }
        int end = 0;
        if (waitpid(child, &end, 0) != child || end != 0) {
            std::printf("a measurement has crashed\n");
            return 1;
        }
    }
}
