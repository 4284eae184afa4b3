// What the parts of one scene share. It ends with the scene, in whatever state that was left, and nobody has to clear it: in the next scene
// it is again what it was at first.
//
//     inline static OfScene<bool> IsUse;
#pragma once

#include <cstdint>
#include <utility>

namespace Scenes {
inline std::int64_t begun = 0;                   // counted by World
}

template <class T> class OfScene {
public:
    OfScene(T first = T()) : first(first), value(std::move(first)) {}
    operator const T&() const { return scene == Scenes::begun ? value : first; }
    OfScene& operator=(T next) {
        value = std::move(next);
        scene = Scenes::begun;
        return *this;
    }
    OfScene& operator+=(const T& more) { return *this = static_cast<const T&>(*this) + more; }

private:
    T first, value;
    std::int64_t scene = Scenes::begun;
};
