// The base of everything that an object of a scene can carry.
//
//     class ShopShelf : public Component {
//     public:
//         void Click();
//         Link<Label> price;
//         FIELDS(ShopShelf, price)
//         CALLS(ShopShelf, Click)
//     };
//     COMPONENT(ShopShelf)                                   in the .cpp
//     COMPONENT(SaveData, wakeOrder = -10, stepOrder = 5)    lower numbers come first
#pragma once

#include "engine/Calls.h"
#include "engine/Reflect.h"
#include "engine/Routine.h"
#include "engine/SceneObject.h"

class Component : public Object {
public:
    using Self = void;              // the root of described classes

    SceneObject& object() const { return *owner; }
    bool enabled() const { return switchedOn; }
    void enabled(bool on);
    bool activeAndEnabled() const { return switchedOn && owner->activeInHierarchy(); }
    bool awake() const { return woken; }            // it has been shown; before, scene files and copies fill its fields
    virtual const TypeInfo& typeInfo() const = 0;

    // The life of a component. Only classes that override a step are visited each frame.
    virtual void OnWake() {}        // once, inside the call that first shows the object
    virtual void OnEnable() {}      // every showing
    virtual void OnStart() {}       // once, before the first step, never inside the call that shows the object
    virtual void OnStep() {}
    virtual void OnLateStep() {}
    virtual void OnDisable() {}     // every hiding, and before destruction
    virtual void OnDestroy() {}
    virtual void OnPause() {}       // the app went to the background; called in reverse wake order
    virtual void OnResume() {}

    // After a scene file has filled the fields: what is wrong with them, or "". The file is refused then.
    virtual std::string Fault() const { return ""; }

    template <class T> Found<T> GetComponent() const { return owner->GetComponent<T>(); }

    void* TypedPointer() { return typeInfo().typed(this); }    // for the functions in its TypeInfo

    // Runs a coroutine that belongs to this component; see Routine.h.
    RoutineHandle StartRoutine(Routine routine);
    template <class F> requires std::is_invocable_r_v<Routine, F&>
    RoutineHandle StartRoutine(F lambda) {                 // a lambda's captures live as long as its routine
        auto kept = std::make_shared<F>(std::move(lambda));
        return StartRoutine((*kept)(), kept);
    }
    void StopRoutines();

private:
    friend class SceneObject;
    friend class World;
    RoutineHandle StartRoutine(Routine routine, std::shared_ptr<void> kept);

    SceneObject* owner = nullptr;   // stays readable until the end of the frame in which it is destroyed
    std::int64_t serial = 0;        // the order of making, which is the scene file's
    bool switchedOn = true, woken = false, shown = false, started = false, gone = false, hasRoutines = false;
};

// ----------------------------------------------------------------------------------------------- what COMPONENT does

template <class T> struct CallRows {
    TypeInfo& info;
    template <class Invoke> void Method(std::string_view name, Invoke) {
        info.AddCall({name, [](void* object, const Sent& sent) { RunCall<T>(object, sent, Invoke()); },
                      std::is_invocable_v<Invoke, T&, Exact<std::string>>, std::is_invocable_v<Invoke, T&>});
    }
};

template <class T, class Invoke> void RunCall(void* object, const Sent& sent, Invoke invoke) {
    T& self = *static_cast<T*>(object);
    auto run = [&](auto... value) {
        if constexpr (std::is_same_v<std::invoke_result_t<Invoke, T&, decltype(value)...>, Routine>) {
            self.StartRoutine(invoke(self, value...));
        } else {
            invoke(self, value...);
        }
    };
    bool done = std::visit([&](const auto& value) {
        using Value = std::decay_t<decltype(value)>;
        using Form = std::conditional_t<std::is_same_v<Value, Component*>, ExactComponent, Exact<Value>>;
        if constexpr (!std::is_same_v<Value, std::monostate>) {
            if constexpr (std::is_invocable_v<Invoke, T&, Form>) {
                run(Form{value});
                return true;
            }
        }
        return false;
    }, sent.value);
    if (!done) {
        if constexpr (std::is_invocable_v<Invoke, T&>) {
            run();
        }
    }
}

template <class T> TypeInfo DescribeComponent(std::string_view name) {
    TypeInfo info;
    info.name = name;
    DescribeFields<T>(info);
    if constexpr (requires { typename T::CallsOwner; }) {
        if constexpr (std::is_same_v<typename T::CallsOwner, T>) {
            CallRows<T> rows{info};
            T::template ListCalls<T>(rows);
        }
    }
    if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
        info.create = []() -> Component* { return new T(); };
    }
    info.typed = [](Component* component) -> void* { return static_cast<T*>(component); };
    info.steps = !std::is_same_v<decltype(&T::OnStep), void (Component::*)()>;
    info.lateSteps = !std::is_same_v<decltype(&T::OnLateStep), void (Component::*)()>;
    info.pauses = !std::is_same_v<decltype(&T::OnPause), void (Component::*)()> ||
                  !std::is_same_v<decltype(&T::OnResume), void (Component::*)()>;
    return info;
}

// The class of that name; none when there is none. Namespaces are written with "::".
const TypeInfo* FindType(std::string_view name);
std::vector<std::string> TypeNames();
bool RegisterType(const TypeInfo& (*type)());

#define COMPONENT_JOIN2(a, b) a##b
#define COMPONENT_JOIN(a, b) COMPONENT_JOIN2(a, b)
#define COMPONENT(Type, ...)                                                                                           \
    const TypeInfo& Type::StaticType() {                                                                               \
        static const TypeInfo info = [] {                                                                              \
            TypeInfo made = DescribeComponent<Type>(#Type);                                                            \
            [[maybe_unused]] int &wakeOrder = made.wakeOrder, &stepOrder = made.stepOrder;                             \
            __VA_OPT__((void)(__VA_ARGS__);)                                                                           \
            return made;                                                                                               \
        }();                                                                                                           \
        return info;                                                                                                   \
    }                                                                                                                  \
    const TypeInfo& Type::typeInfo() const { return StaticType(); }                                                    \
    [[maybe_unused]] static const bool COMPONENT_JOIN(registered_, __LINE__) = RegisterType(&Type::StaticType);
