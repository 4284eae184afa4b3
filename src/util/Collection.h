// Small operations on lists, dictionaries, enumerations and lists of scene objects.
#pragma once

#include "engine/Component.h"
#include "util/Debug.h"

#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace Velm {
class CollectionsCustom {
public:
    template <class T> [[maybe_unused]] static bool IsNullOrEmpty(const std::vector<T>& list) { return list.empty(); }
    // Is there nothing at that place?
    template <class T> [[maybe_unused]] static bool IsNullOrEmpty(const std::vector<T>& list, int index) {
        return index < 0 || index >= int(list.size()) || !list[std::size_t(index)];
    }
    template <class Key, class T> [[maybe_unused]] static bool IsNullOrEmpty(const std::map<Key, T>& table) { return table.empty(); }
    template <class Key, class T> [[maybe_unused]] static bool IsNullOrEmpty(const std::map<Key, T>& table, const Key& key) {
        const auto found = table.find(key);
        return found == table.end() || !found->second;
    }

    // Appends what is not empty.
    template <class T> [[maybe_unused]] static std::vector<T>& AddCollection(std::vector<T>& list, const std::vector<T>& collection) {
        for (const T& item : collection) {
            if (item) {
                list.push_back(item);
            }
        }
        return list;
    }
    template <class T> [[maybe_unused]] static std::vector<T>& RemoveAtNull(std::vector<T>& list) {
        std::erase_if(list, [](const T& item) { return !item; });
        return list;
    }
    [[maybe_unused]] static std::optional<std::map<std::string, std::string>> CollectionToHashtable(const std::vector<std::string>& pairs) {
        return CollectionToDictionary(pairs);
    }
    // key, value, key, value …; none for an odd number. A key that comes twice is an error.
    static std::optional<std::map<std::string, std::string>> CollectionToDictionary(const std::vector<std::string>& pairs) {
        if (pairs.size() % 2) {
            Debug::LogError("Hash requires an even number of arguments!");
            return {};
        }
        std::map<std::string, std::string> table;
        for (std::size_t i = 0; i < pairs.size(); i += 2) {
            if (!table.emplace(pairs[i], pairs[i + 1]).second) {
                throw std::invalid_argument("the key " + pairs[i] + " comes twice");
            }
        }
        return table;
    }
};
}

namespace Velm {
// A text for each member of an enumeration, given beside it:
//     template <> inline const std::vector<EnumLabelAttribute<Size>> EnumLabels<Size> = {{Size::Small, "小"}, …};
template <class T> struct EnumLabelAttribute {
    T value;
    std::string Label;
};
template <class T> inline const std::vector<EnumLabelAttribute<T>> EnumLabels;

class Ext {
public:
    template <class T> [[maybe_unused]] static std::string ToLabel(T value) {
        for (const auto& one : EnumLabels<T>) {
            if (one.value == value) {
                return one.Label;
            }
        }
        throw std::invalid_argument("属性が設定されていません。");
    }
    template <class T, class Error> [[maybe_unused]] static T ThrowIf(T value, bool (*predicate)(const T&), const Error& error) {
        return predicate(value) ? throw error : value;
    }
};
}

namespace Velmora::Basic {
using Collection = Velm::CollectionsCustom;

class Enum {
public:
    // The member of that name or number; the lowest one when there is none.
    template <Enumeration T> [[maybe_unused]] static T Parse(const std::string& value) {
        auto lowest = EnumNames<T>().front().value;
        for (const auto& row : EnumNames<T>()) {
            lowest = std::min(lowest, row.value);
        }
        return FromText<T>(value).value_or(T(lowest));
    }
};

class Cast {
public:
    // All components of that class on the objects, object by object.
    template <class T> [[maybe_unused]] static std::vector<Link<T>> GetUpCastList(const std::vector<Link<SceneObject>>& objects) {
        std::vector<Link<T>> all;
        for (const auto& object : objects) {
            for (Component* component : object ? object->components() : std::vector<Component*>()) {
                if (auto* found = dynamic_cast<T*>(component)) {
                    all.push_back(Link<T>::From(found));
                }
            }
        }
        if (objects.empty()) {
            Debug::Log("GameObjectが設定されていません。");
        }
        return all;
    }
};
}
