// Components that exist once. They differ in what happens to a duplicate, which mostly comes with a later scene:
//
//     Velm::Singleton<T>                         its object goes; the first one lives as long as its scene
//     Velm::SingletonDontDestroy<T>              the same, and the first one outlives scene changes
//     Velmora::Scenic::DontDestroySingleton<T>   the same, found on first use even before it has woken
//     Velmora::Scenic::ComponentSingleton<T>     only the duplicate component goes
//
// T is the deriving class. One that has something to do at wake overrides OnCreate and asks first whether it is the one:
//     bool OnCreate() override { if (SingletonDontDestroy::OnCreate()) return true; …; return false; }
#pragma once

#include "engine/Component.h"
#include "engine/World.h"
#include "util/Debug.h"

namespace Velm {
template <class T> class Singleton : public Component {
public:
    static T* Instance() {
        if (!instance) {
            Debug::Log(std::string(T::StaticType().name) + " is not exist.");
        }
        return instance.get();
    }
    void OnWake() override { OnCreate(); }
    // False only when this one has just become the instance.
    virtual bool OnCreate() {
        if (instance == static_cast<T*>(this)) {
            return true;
        }
        if (!instance) {
            instance = static_cast<T*>(this);
            return false;
        }
        this->enabled(false);
        this->object().Destroy();
        return true;
    }

protected:
    inline static Link<T> instance;
};

template <class T> class SingletonDontDestroy : public Singleton<T> {
public:
    bool OnCreate() override {
        if (Singleton<T>::OnCreate()) {
            return true;
        }
        this->object().KeepAcrossScenes();
        return false;
    }
};
}

namespace Velmora::Scenic {
template <class T> class ComponentSingleton : public Component {
public:
    static T* Instance() {
        if (!instance) {
            instance = World::FindComponent<T>(true);
        }
        if (!instance) {
            Debug::Log(std::string(T::StaticType().name) + "は存在しません。");
        }
        return instance.get();
    }
    void OnWake() override { CheckExistInstance(); }
    bool CheckExistInstance() {
        if (Instance() == static_cast<T*>(this)) {
            return true;
        }
        RemoveDuplicate();
        return false;
    }

protected:
    virtual void RemoveDuplicate() { this->object().RemoveComponent(*this); }
    inline static Link<T> instance;
};

template <class T> class DontDestroySingleton : public ComponentSingleton<T> {
public:
    void OnWake() override {
        if (this->CheckExistInstance()) {
            this->object().KeepAcrossScenes();
        }
    }

protected:
    void RemoveDuplicate() override { this->object().Destroy(); }
};
}

namespace Velm {
// Keeps its object across scene changes; any number of them may do so.
class [[maybe_unused]] DontDestroyGameObject : public Component {
public:
    void OnWake() override { object().KeepAcrossScenes(); }
    FIELDS(DontDestroyGameObject)
};

// Of several objects that carry this, the first one stays.
class [[maybe_unused]] UniqueGameobject : public Singleton<UniqueGameobject> {
public:
    FIELDS(UniqueGameobject)
};
}

// Any number may be there; the last one to wake is the one that is found.
class [[maybe_unused]] OrvidObjectSingleton : public Component {
public:
    static OrvidObjectSingleton* GetInstance() { return instance.get(); }
    void OnWake() override { instance = this; }
    FIELDS(OrvidObjectSingleton)

private:
    inline static Link<OrvidObjectSingleton> instance;
};
