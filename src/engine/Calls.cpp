#include "engine/Calls.h"

#include "engine/Component.h"
#include "engine/World.h"

void Send(const Link<SceneObject>& target, std::string_view method, const Sent& sent) {
    if (!target || method.empty()) {
        return;
    }
    std::vector<Link<Component>> receivers;
    for (Component* component : target->components()) {
        receivers.emplace_back(component);
    }
    SceneObject* object = target.get();
    for (const auto& receiver : receivers) {
        if (!receiver) {
            continue;
        }
        void* typed = receiver->TypedPointer();
        if (const CallInfo* call = FindCall(receiver->typeInfo(), method, typed)) {
            World::Guard(object, std::string(method).c_str(), [&] { call->call(typed, sent); });
        }
    }
}

void Broadcast(const Link<SceneObject>& root, std::string_view method, const Sent& sent) {
    if (!root) {
        return;
    }
    std::vector<Link<SceneObject>> children(root->children().begin(), root->children().end());
    Send(root, method, sent);
    for (const auto& child : children) {
        Broadcast(child, method, sent);
    }
}

void Call::Run() const { Send(target, method, withText ? Sent{text} : Sent{}); }
void Call::Run(const Sent& otherwise) const { Send(target, method, withText ? Sent{text} : otherwise); }

void ReadValue(const Json& from, Call& to, Reading& reading) {
    to = {};
    std::string written = from.asText();
    if (written.empty()) {
        return;
    }
    if (auto open = written.find('('); open != std::string::npos && written.ends_with(')')) {
        to.text = written.substr(open + 1, written.size() - open - 2);
        to.withText = true;
        written.resize(open);
    }
    auto dot = written.rfind('.');
    if (!from.isText() || dot == std::string::npos) {
        reading.Refuse(from, "a call is \"Path/To/Object.Method\" or \"Path.Method(text)\"");
        return;
    }
    to.method = written.substr(dot + 1);
    to.target = reading.FindCall(from, written.substr(0, dot), to.method, to.withText);
}
Json WriteValue(const Call& call) {
    std::string path = call.target ? call.target->Path() : "";
    return Json(path + "." + call.method + (call.withText ? "(" + call.text + ")" : ""));
}
void TurnLinks(Call* call) { TurnLinks(&call->target); }

CallList& CallList::operator=(const CallList& other) {
    if (this != &other) {
        Clear();
        for (const auto& call : other.entries) {
            Add(*call);
        }
    }
    return *this;
}
void CallList::Remove(const Link<SceneObject>& target, std::string_view method) {
    std::erase_if(entries, [&](const auto& call) {
        if (call->target != target || call->method != method) {
            return false;
        }
        call->method.clear();
        return true;
    });
}
void CallList::Clear() {
    for (const auto& call : entries) {
        call->method.clear();
    }
    entries.clear();
}
void CallList::Run(const Sent& sent) const {
    auto sending = entries;
    for (const auto& call : sending) {
        Call(*call).Run(sent);
    }
}
std::vector<Call> CallList::list() const {
    std::vector<Call> calls;
    for (const auto& call : entries) {
        calls.push_back(*call);
    }
    return calls;
}

void ReadValue(const Json& from, CallList& to, Reading& reading) {
    to.Clear();
    std::vector<Call> calls;
    if (from.isList()) {
        ReadValue(from, calls, reading);
    } else if (!from.isNull()) {
        ReadValue(from, calls.emplace_back(), reading);
    }
    for (Call& call : calls) {
        if (!call.method.empty()) {
            to.Add(std::move(call));
        }
    }
}
Json WriteValue(const CallList& list) { return WriteValue(list.list()); }
void TurnLinks(CallList* list) {
    for (const auto& call : list->entries) {
        TurnLinks(call.get());
    }
}
