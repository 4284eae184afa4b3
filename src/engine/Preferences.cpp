#include "engine/Preferences.h"

#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Reflect.h"

#include <functional>
#include <map>
#include <variant>

namespace {
using Value = std::variant<int, float, std::string>;
struct Store {
    std::map<std::string, Value, std::less<>> values;
    bool changed = false;

    Store() { Load(); }

    std::string Path() const { return Files::dataFolder() + "/preferences.json"; }

    // Kinds stand apart, since 1 and 1.0 are the same in JSON.
    void Load() {
        values.clear();
        changed = false;
        auto text = Files::Read(Path());
        if (!text) {
            return;
        }
        try {
            Json json = Json::Parse(*text);
            Each<int>(json, "ints");
            Each<float>(json, "floats");
            Each<std::string>(json, "texts");
        } catch (const JsonError& error) {
            Log::Error(Path() + " can't be read, its values are lost: " + error.what());
            Files::Write(Path() + ".broken", *text);
        }
    }
    template <class T> void Each(const Json& json, std::string_view kind) {
        if (const Json* some = json.Find(kind)) {
            std::map<std::string, T> read;
            FromJson(*some, read);
            for (auto& [key, value] : read) {
                values[key] = value;
            }
        }
    }

    bool Save() {
        if (!changed) {
            return true;
        }
        Json ints = Json::Object(), floats = Json::Object(), texts = Json::Object(), json = Json::Object();
        for (auto& [key, value] : values) {
            Json& group = value.index() == 0 ? ints : value.index() == 1 ? floats : texts;
            group.Add(key, std::visit([](const auto& held) { return WriteValue(held); }, value));
        }
        json.Add("ints", std::move(ints));
        json.Add("floats", std::move(floats));
        json.Add("texts", std::move(texts));
        changed = !Files::Write(Path(), json.Write());
        return !changed;
    }

    template <class T> T Get(std::string_view key, T otherwise) const {
        auto found = values.find(key);
        const T* held = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return held ? *held : otherwise;
    }
    void Set(std::string_view key, Value value) {
        auto found = values.find(key);
        if (found == values.end()) {
            values.emplace(key, std::move(value));
        } else if (found->second == value) {
            return;
        } else {
            found->second = std::move(value);
        }
        changed = true;
    }
};
Store& Kept() {
    static Store store;
    return store;
}
}

namespace Preferences {
int GetInt(std::string_view key, int otherwise) { return Kept().Get<int>(key, otherwise); }
float GetFloat(std::string_view key, float otherwise) { return Kept().Get<float>(key, otherwise); }
std::string GetText(std::string_view key, std::string_view otherwise) {
    return Kept().Get<std::string>(key, std::string(otherwise));
}
void SetInt(std::string_view key, int value) { Kept().Set(key, value); }
void SetFloat(std::string_view key, float value) { Kept().Set(key, value); }
void SetText(std::string_view key, std::string_view value) { Kept().Set(key, std::string(value)); }

bool Has(std::string_view key) { return Kept().values.contains(key); }
void Delete(std::string_view key) {
    if (auto found = Kept().values.find(key); found != Kept().values.end()) {
        Kept().values.erase(found);
        Kept().changed = true;
    }
}
bool Save() { return Kept().Save(); }
void Reload() { Kept().Load(); }
}
