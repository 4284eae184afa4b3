#include "engine/Component.h"

#include "engine/World.h"

#include <map>

namespace {
using TypeMap = std::map<std::string, const TypeInfo& (*)(), std::less<>>;
std::vector<const TypeInfo& (*)()>& NewTypes() {
    static std::vector<const TypeInfo& (*)()> types;
    return types;
}
// Names are read at the first question: when the static variables of other files are made, it is too early.
const TypeMap& Types() {
    static TypeMap types;
    for (auto type : NewTypes()) {
        types.emplace(type().name, type);
    }
    NewTypes().clear();
    return types;
}
}

bool RegisterType(const TypeInfo& (*type)()) {
    NewTypes().push_back(type);
    return true;
}
const TypeInfo* FindType(std::string_view name) {
    auto found = Types().find(name);
    return found == Types().end() ? nullptr : &found->second();
}
std::vector<std::string> TypeNames() {
    std::vector<std::string> names;
    for (const auto& [name, type] : Types()) {
        names.push_back(name);
    }
    return names;
}

void Component::enabled(bool on) {
    if (switchedOn == on) {
        return;
    }
    switchedOn = on;
    if (owner->activeInHierarchy()) {
        on ? World::Activate({this}) : World::Disable(*this);
    }
}

RoutineHandle Component::StartRoutine(Routine routine) { return StartRoutine(std::move(routine), nullptr); }
RoutineHandle Component::StartRoutine(Routine routine, std::shared_ptr<void> kept) {
    return World::StartRoutine(*this, std::move(routine), std::move(kept));
}
void Component::StopRoutines() { World::StopRoutines(*this); }
