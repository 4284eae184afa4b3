// Calls by name: Send(target, "Method", "text") reaches every component of the target that lists the method,
// hidden ones too. The form of the method is chosen by the exact type of what is sent, never by conversion;
// else the form without a parameter runs. Nobody answering is no error.
#pragma once

#include "engine/Reflect.h"

#include <memory>
#include <string>
#include <variant>
#include <vector>

class Component;
class Routine;
class SceneObject;

// What a call carries: nothing, a text, a truth value (press), a whole number (animation event), a movement (drag),
// or the component that sends.
struct Sent {
    std::variant<std::monostate, std::string, bool, int, Vec2, Component*> value;
    bool operator==(const Sent&) const = default;
};

void Send(const Link<SceneObject>& target, std::string_view method, const Sent& sent = {});
inline void Send(const Link<SceneObject>& target, std::string_view method, std::string text) {
    Send(target, method, Sent{std::move(text)});
}
// To the object and everything below it.
void Broadcast(const Link<SceneObject>& root, std::string_view method, const Sent& sent = {});

// One entry of a list of calls, as a scene file writes it: "Path/To/Object.Method" or "Path.Method(text)".
struct Call {
    Link<SceneObject> target;
    std::string method;
    std::string text;
    bool withText = false;

    void Run() const;
    void Run(const Sent& otherwise) const;      // its own text, else what the event carries
    bool operator==(const Call&) const = default;
};
void ReadValue(const Json& from, Call& to, Reading& reading);
Json WriteValue(const Call& call);
void TurnLinks(Call* call);

// What a button, a window or a tween calls at its event. It is sent over a copy: an entry that is removed meanwhile
// is skipped, one that is added waits for the next time.
class CallList {
public:
    CallList() = default;
    CallList(const CallList& other) { *this = other; }
    CallList(CallList&&) = default;
    CallList& operator=(const CallList& other);          // a list is copied, never shared
    CallList& operator=(CallList&&) = default;

    void Add(Call call) { entries.push_back(std::make_shared<Call>(std::move(call))); }
    void Add(Link<SceneObject> target, std::string method) { Add(Call{std::move(target), std::move(method)}); }
    void Add(Link<SceneObject> target, std::string method, std::string text) {
        Add(Call{std::move(target), std::move(method), std::move(text), true});
    }
    void Remove(const Link<SceneObject>& target, std::string_view method);
    void Clear();
    void Run(const Sent& sent = {}) const;
    bool empty() const { return entries.empty(); }
    std::size_t size() const { return entries.size(); }
    std::vector<Call> list() const;

private:
    friend void TurnLinks(CallList* list);
    std::vector<std::shared_ptr<Call>> entries;          // one that is taken out loses its method, too
};
void ReadValue(const Json& from, CallList& to, Reading& reading);     // one call or a list of them
Json WriteValue(const CallList& list);
void TurnLinks(CallList* list);

// ------------------------------------------------------------------------------- what CALLS writes for each method

template <class T> struct Exact {
    const T& value;
    template <class U> requires std::same_as<U, T> operator U() const { return value; }
};
struct ExactComponent {
    Component* value;
    template <class U> requires std::derived_from<U, Component> operator U&() const { return dynamic_cast<U&>(*value); }
};

template <class T, class Invoke> void RunCall(void* object, const Sent& sent, Invoke invoke);

#define CALL_ROW(method)                                                                                               \
    rows.Method(#method, [](Owner& self, auto&&... sent) -> decltype(auto)                                             \
                    requires requires { self.method(sent...); } { return self.method(sent...); });
#define CALLS(Type, ...)                                                                                               \
    using CallsOwner = Type;                                                                                           \
    template <class Owner, class Rows> static void ListCalls(Rows& rows) { FOR_EACH(CALL_ROW, __VA_ARGS__) }
