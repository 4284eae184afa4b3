// The engine's own promises.
#include "Compare.h"

#include "engine/Component.h"
#include "engine/World.h"

class Counter : public Component {
public:
    void Count() { count++; }
    int count = 0;
    FIELDS(Counter, count)
    CALLS(Counter, Count)
};
COMPONENT(Counter)

namespace {
const Measured callsByName([] {
    auto& object = SceneObject::Create("counter");
    auto& counter = object.AddComponent<Counter>();
    const std::function<void()> direct = [&] { counter.Count(); };
    auto times = [](const auto& call) {
        return [=] {
            for (int i = 0; i < 10000; i++) {
                call();
            }
        };
    };
    Compare("10,000 calls by name, against calls of a std::function", times([&] { Send(object, "Count"); }),
            times(direct));
});
}
