// Two ways to an object of a scene. A Link is a weak pointer: it reads as none from the moment that the object is destroyed. What a
// search answers is a Found, for the statement that asked. Who uses either while it is none hears of it by a throw.
#pragma once

#include <concepts>
#include <cstddef>
#include <stdexcept>
#include <type_traits>

class Object;

struct EmptyLink : std::runtime_error {
    explicit EmptyLink(const char* what = "an empty link was used") : std::runtime_error(what) {}
};

// What all links to one object share. It outlives the object as long as a link remains.
struct Life {
    Object* object;
    int links;
};

// The common base of SceneObject and Component.
class Object {
public:
    Object() : life(new Life{this, 1}) {}
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object() {
        EndLife();
        if (--life->links == 0) {
            delete life;
        }
    }
    bool destroyed() const { return !life->object; }

protected:
    void EndLife() { life->object = nullptr; }   // from here on every link reads none

private:
    template <class T> friend class Link;
    friend struct Copying;
    Life* life;
    Object* twin = nullptr;                      // the copy, while a tree is being copied
};

template <class T> class Found {
public:
    Found(T* target) : target(target) {}
    operator T*() const { return target; }
    T* operator->() const { return &**this; }
    T& operator*() const { return target ? *target : throw EmptyLink("what a search didn't find was used"); }

private:
    T* target;
};

template <class T> class Link {
public:
    using Target = T;

    Link() = default;
    Link(std::nullptr_t) {}
    template <class U> requires std::derived_from<U, T> && std::derived_from<U, Object>
    Link(U* target) {
        if (target && !target->destroyed()) {
            Take(target, static_cast<Object*>(target)->life);
        }
    }
    template <class U> requires std::derived_from<U, T> && std::derived_from<U, Object>
    Link(U& target) : Link(&target) {}
    template <class U> Link(const Found<U>& found) : Link(static_cast<U*>(found)) {}
    // Also for a T that is an interface: the object is asked whether it is one.
    static Link From(Object* object) {
        Link link;
        if (T* asked = dynamic_cast<T*>(object); asked && !object->destroyed()) {
            link.Take(asked, object->life);
        }
        return link;
    }
    Link(const Link& other) { Take(other.target, other.life); }
    template <class U> requires(std::derived_from<U, T> && !std::same_as<U, T>)
    Link(const Link<U>& other) { Take(other.target, other.life); }
    Link(Link&& other) noexcept : target(other.target), life(other.life) { other.life = nullptr; }
    Link& operator=(Link other) noexcept {
        std::swap(target, other.target);
        std::swap(life, other.life);
        return *this;
    }
    ~Link() {
        if (life && --life->links == 0) {
            delete life;
        }
    }

    T* get() const { return life && life->object ? target : nullptr; }
    explicit operator bool() const { return get(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* alive = get()) {
            return *alive;
        }
        throw EmptyLink();
    }
    // A link to something destroyed equals an empty one.
    template <class U> bool operator==(const Link<U>& other) const { return get() == other.get(); }
    bool operator==(const T* other) const { return get() == other; }
    bool operator==(std::nullptr_t) const { return !get(); }

private:
    template <class U> friend class Link;
    void Take(T* newTarget, Life* newLife) {
        target = newTarget;
        life = newLife;
        if (life) {
            life->links++;
        }
    }
    T* target = nullptr;
    Life* life = nullptr;
};
