// A call by name that is noted now and sent later. Lists of them are the engine's CallList.
#pragma once

#include "engine/Calls.h"

struct CallMethod {
    Link<SceneObject> target;
    std::string methodName;
    std::string stringParam;

    void Send() const { Send(stringParam); }
    void Send(const std::string& text) const { ::Send(target, methodName, text); }

    FIELDS(CallMethod, target, methodName, stringParam)
};

namespace Velm {
struct CallMethod : ::CallMethod {
    void Set(Link<SceneObject> newTarget, std::string newMethod, std::string newParam) {
        target = std::move(newTarget);
        methodName = std::move(newMethod);
        stringParam = std::move(newParam);
    }
    void Call() const { Send(); }
    void Call(const std::string& text) const { Send(text); }
    void Call(const Sent& value) const { ::Send(target, methodName, value); }

    FIELDS(CallMethod)
};
}
