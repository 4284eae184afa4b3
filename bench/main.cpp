#include "Compare.h"

#include "app/MainManager.h"
#include "engine/World.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <vector>

namespace {
std::vector<std::function<void()>>& All() {
    static std::vector<std::function<void()>> all;
    return all;
}

double Time(const std::function<void()>& run) {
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
        double base = Time(against);
        before();
        double time = Time(measured);
        if (i >= 0) {
            ratios.push_back(time / base);
            seconds.push_back(time);
        }
    }
    double ratio = Middle(ratios);
    std::printf("%-78s %7.2f x  (%.3f ms)%s\n", what, ratio, Middle(seconds) * 1000,
                most == 0 ? "" : ratio <= most ? "  good" : "  TOO SLOW");
}

int main() {
    MainManager::firstScene.clear();             // "Start" only brings the player's state
    for (const auto& run : All()) {
        run();
        World::Clear();
    }
}
