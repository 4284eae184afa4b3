// Copies and calls by name.
#include "Compare.h"

#include "engine/Component.h"
#include "engine/Game.h"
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

int Objects(const SceneObject& object) {
    int count = 1;
    for (const SceneObject* child : object.children()) {
        count += Objects(*child);
    }
    return count;
}

// The same objects with the same components, but nothing in them.
void Imitate(const SceneObject& object, SceneObject& parent) {
    SceneObject& made = SceneObject::Create(object.name, &parent);
    for (const Component* component : object.components()) {
        made.AddComponent(component->typeInfo());
    }
    for (const SceneObject* child : object.children()) {
        Imitate(*child, made);
    }
}

const Measured copies([] {
    World::LoadScene("Gallery");
    Game::Step();
    const SceneObject* largest = nullptr;
    for (SceneObject* page : World::Find("Pages")->children()) {
        largest = !largest || Objects(*page) > Objects(*largest) ? page : largest;
    }
    SceneObject* shelf = nullptr;
    auto times = [&](const auto& make) {
        return [&shelf, make] {
            for (int i = 0; i < 100; i++) {
                make();
            }
        };
    };
    const std::string what = "100 copies of the gallery's largest page (" + std::to_string(Objects(*largest)) +
                             " objects), against empty ones";
    Compare(what.c_str(), times([&] { largest->Copy(shelf); }), times([&] { Imitate(*largest, *shelf); }), 0, [&] {
        if (shelf) {
            shelf->Destroy();
            World::FreeDestroyed();
        }
        shelf = &SceneObject::Create("shelf");
        shelf->active(false);
    }, 21);
});
}
