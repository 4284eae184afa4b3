// One description of a class serves scene files, replies of the server, database rows, copies, calls by name and
// the driver:
//
//     struct Price {
//         int amount = 0;
//         std::string currency;
//         FIELDS(Price, amount, currency)
//     };
//
// A field is a member, or a property: `int width() const` with `void width(int)`. Inherited fields count.
// CALLS lists the methods that can be called by name (see Calls.h). Both stand in the public part of the class.
// A component also has one line in its .cpp, COMPONENT(ShopShelf): there, and only there, the tables are built.
//
//     ENUM(Currency, Diamond, Coin)                   defines an enumeration whose names can be read and written
//     MEMBER_ENUM(Kind, None = -1, Cat, Furniture)    the same inside a class
#pragma once

#include "engine/ForEach.h"
#include "engine/Json.h"
#include "engine/Link.h"
#include "engine/Types.h"

#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Component;
class SceneObject;
struct Sent;

// ------------------------------------------------------------------------------------------------- reading a value

// What reads a description from text knows how to find what a text names. Replies and rows use the plain one:
// a value of the wrong form leaves the field as it was. Scene files refuse it with file and line.
struct Reading {
    bool oneIsAList = false;         // XML can't tell a list of one from a single value
    virtual ~Reading() = default;
    virtual void Refuse(const Json& at, const std::string& why) {}
    virtual Object* FindLink(const Json& path, bool (*fits)(Object*)) { return nullptr; }
    virtual SceneObject* FindCall(const Json& at, const std::string& path, const std::string& method, bool withText) {
        return nullptr;
    }
};

// Copying a tree: links inside it lead into the copy, others stay.
struct Copying {
    static Object* Twin(Object* original) { return original && original->twin ? original->twin : original; }
    static void SetTwin(Object& original, Object* twin) { original.twin = twin; }
};

struct TypeInfo;
template <class T> const TypeInfo& TypeOf();

template <class T> concept Described = requires { typename T::Self; };
template <class T> concept Enumeration = std::is_enum_v<T>;

void ReadValue(const Json& from, bool& to, Reading& reading);
void ReadValue(const Json& from, int& to, Reading& reading);
void ReadValue(const Json& from, std::int64_t& to, Reading& reading);
void ReadValue(const Json& from, float& to, Reading& reading);
void ReadValue(const Json& from, double& to, Reading& reading);
void ReadValue(const Json& from, std::string& to, Reading& reading);
void ReadValue(const Json& from, Vec2& to, Reading& reading);
void ReadValue(const Json& from, Vec3& to, Reading& reading);     // [x, y, z]; z may be left out; one number for all
void ReadValue(const Json& from, Color& to, Reading& reading);    // "#rrggbb", "#rrggbbaa" or [r, g, b, a]
void ReadValue(const Json& from, Rect& to, Reading& reading);
void ReadFields(const Json& from, const TypeInfo& type, void* to, Reading& reading);

Json WriteValue(bool value);
Json WriteValue(int value);
Json WriteValue(std::int64_t value);
Json WriteValue(float value);
Json WriteValue(double value);
Json WriteValue(const std::string& value);
Json WriteValue(Vec2 value);
Json WriteValue(Vec3 value);
Json WriteValue(Color value);
Json WriteValue(Rect value);
Json WriteLink(const Object* target);
Json WriteFields(const TypeInfo& type, const void* from);

// --------------------------------------------------------------------------------------------------- enumerations

struct EnumName {
    std::string name;
    std::int64_t value;
};
std::vector<EnumName> ParseEnum(std::string_view enumerators);   // "None = -1, Cat, Furniture"
void RefuseChoice(const Json& from, const std::vector<EnumName>& choices, Reading& reading);

#define ENUM(Type, ...)                                                                                                \
    enum class Type { __VA_ARGS__ };                                                                                   \
    inline const char* EnumText(Type) { return #__VA_ARGS__; }
#define MEMBER_ENUM(Type, ...)                                                                                         \
    enum class Type { __VA_ARGS__ };                                                                                   \
    friend const char* EnumText(Type) { return #__VA_ARGS__; }

template <Enumeration T> const std::vector<EnumName>& EnumNames() {
    static const std::vector<EnumName> names = ParseEnum(EnumText(T{}));
    return names;
}
template <Enumeration T> std::string ToText(T value) {
    for (auto& row : EnumNames<T>()) {
        if (row.value == std::int64_t(value)) {
            return row.name;
        }
    }
    return std::to_string(std::int64_t(value));
}
// By name or number; none when the text fits no enumerator.
template <Enumeration T> std::optional<T> FromText(std::string_view text) {
    for (auto& row : EnumNames<T>()) {
        if (row.name == text || std::to_string(row.value) == text) {
            return T(row.value);
        }
    }
    return {};
}

// --------------------------------------------------------------------------------------------- the compound values

template <Described T> void ReadValue(const Json& from, T& to, Reading& reading) {
    ReadFields(from, TypeOf<T>(), &to, reading);
}
template <Enumeration T> void ReadValue(const Json& from, T& to, Reading& reading) {
    if (auto value = FromText<T>(from.asText())) {
        to = *value;
    } else if (!from.isNull()) {
        RefuseChoice(from, EnumNames<T>(), reading);
    }
}
template <class T> void ReadValue(const Json& from, Link<T>& to, Reading& reading) {
    Object* found = reading.FindLink(from, [](Object* object) { return dynamic_cast<T*>(object) != nullptr; });
    to = Link<T>::From(found);
}
template <class T> void ReadValue(const Json& from, std::vector<T>& to, Reading& reading) {
    if (!from.isList()) {
        if (reading.oneIsAList) {
            Json list = Json::List();
            list.Add(from);
            ReadValue(list, to, reading);
        } else if (!from.isNull()) {
            reading.Refuse(from, "a list is expected");
        }
        return;
    }
    std::vector<T> list(from.items.size());
    for (std::size_t i = 0; i < list.size(); i++) {
        if constexpr (std::is_same_v<T, bool>) {
            bool value = false;
            ReadValue(from.items[i], value, reading);
            list[i] = value;
        } else {
            ReadValue(from.items[i], list[i], reading);
        }
    }
    to = std::move(list);
}
template <class T> void ReadValue(const Json& from, std::optional<T>& to, Reading& reading) {
    if (from.isNull()) {
        to.reset();
    } else {
        ReadValue(from, to.emplace(), reading);
    }
}
template <class T> void ReadValue(const Json& from, std::map<std::string, T>& to, Reading& reading) {
    for (std::size_t i = 0; i < from.keys.size(); i++) {
        ReadValue(from.items[i], to[from.keys[i]], reading);
    }
}

template <class T> Json WriteValue(const std::vector<T>& value);             // lists hold records, maps, choices …
template <class T> Json WriteValue(const std::optional<T>& value);
template <class T> Json WriteValue(const std::map<std::string, T>& value);
template <Described T> Json WriteValue(const T& value) { return WriteFields(TypeOf<T>(), &value); }
template <Enumeration T> Json WriteValue(T value) { return Json(ToText(value)); }
template <class T> Json WriteValue(const Link<T>& value) { return WriteLink(dynamic_cast<const Object*>(value.get())); }
template <class T> Json WriteValue(const std::vector<T>& value) {
    Json list = Json::List();
    for (const auto& item : value) {
        list.Add(WriteValue(static_cast<const T&>(item)));
    }
    return list;
}
template <class T> Json WriteValue(const std::optional<T>& value) { return value ? WriteValue(*value) : Json(); }
template <class T> Json WriteValue(const std::map<std::string, T>& value) {
    Json object = Json::Object();
    for (const auto& [key, item] : value) {
        object.Add(key, WriteValue(item));
    }
    return object;
}

// After a value was copied, its links are turned to the copies of what they pointed to.
inline void TurnLinks(...) {}
void TurnFieldLinks(const TypeInfo& type, void* object);
template <class T> void TurnLinks(Link<T>* link) {
    if (Object* target = dynamic_cast<Object*>(link->get())) {
        Object* twin = Copying::Twin(target);
        if (twin != target) {
            *link = Link<T>::From(twin);
        }
    }
}
template <Described T> void TurnLinks(T* record) { TurnFieldLinks(TypeOf<T>(), record); }
template <class T> void TurnLinks(std::vector<T>* list) {
    if constexpr (!std::is_arithmetic_v<T> && !std::is_same_v<T, std::string>) {
        for (auto& item : *list) {
            TurnLinks(&item);
        }
    }
}

// ------------------------------------------------------------------------------------------------------ the tables

struct FieldInfo {
    std::string_view name;
    void (*read)(void* object, const Json& from, Reading& reading) = nullptr;   // none: read only
    Json (*write)(const void* object) = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;
    void (*turn)(void* object) = nullptr;
};

struct CallInfo {
    std::string_view name;
    void (*call)(void* object, const Sent& sent) = nullptr;
    bool withText = false, withNothing = false;    // what a button may send
};

struct TypeInfo {
    std::string_view name;
    const TypeInfo* base = nullptr;
    void* (*toBase)(void*) = nullptr;
    std::vector<FieldInfo> fields;
    std::vector<CallInfo> calls;
    void AddField(const FieldInfo& field);         // not in each class's own code: there are thousands
    void AddCall(const CallInfo& call);

    // Of a component only.
    Component* (*create)() = nullptr;
    void* (*typed)(Component*) = nullptr;      // the pointer that the tables' functions take
    int wakeOrder = 0, stepOrder = 0;
    bool steps = false, lateSteps = false, pauses = false;
};

// The field or method, also an inherited one; the object pointer is moved to the class that owns it.
const FieldInfo* FindField(const TypeInfo& type, std::string_view name, void*& object);
const CallInfo* FindCall(const TypeInfo& type, std::string_view name, void*& object);
std::vector<std::string> FieldNames(const TypeInfo& type);
void CopyFields(const TypeInfo& type, void* from, void* to);     // while their tree is being copied

// The listed name that a mistyped one most likely meant; "" when none is near.
std::string Nearest(std::string_view name, const std::vector<std::string>& names);
std::string DidYouMean(std::string_view name, const std::vector<std::string>& names);       // what a complaint ends in: "; did you …?"

template <class T, class = void> struct InheritedSelf { using type = void; };
template <class T> struct InheritedSelf<T, std::void_t<typename T::Self>> { using type = typename T::Self; };

#define FIELD_ROW(member)                                                                                              \
    if constexpr (requires { decltype(&Owner::member){}; }) {                                                                      \
        rows.template Member<&Owner::member>(#member);                                                                 \
    } else {                                                                                                           \
        rows.Property(                                                                                                 \
            #member, [](const Owner& self) { return self.member(); },                                                  \
            [](Owner& self, auto&& value) { self.member(std::forward<decltype(value)>(value)); });                     \
    }
#define FIELDS(Type, ...)                                                                                              \
    using FieldsBase = typename InheritedSelf<Type>::type;                                                             \
    using Self = Type;                                                                                                 \
    const TypeInfo& typeInfo() const;                                                                                  \
    static const TypeInfo& StaticType();                                                                               \
    template <class Owner, class Rows> static void ListFields(Rows& rows) { FOR_EACH(FIELD_ROW, __VA_ARGS__) }

template <class T> struct FieldRows {
    TypeInfo& info;

    template <auto member> void Member(std::string_view name) {
        if constexpr (std::is_member_function_pointer_v<decltype(member)>) {    // a property without a setter
            info.AddField({name, nullptr, [](const void* object) {
                return WriteValue((static_cast<const T*>(object)->*member)());
            }});
        } else {
            info.AddField({
                name,
                [](void* object, const Json& from, Reading& reading) {
                    ReadValue(from, static_cast<T*>(object)->*member, reading);
                },
                [](const void* object) { return WriteValue(static_cast<const T*>(object)->*member); },
                [](void* to, const void* from) { static_cast<T*>(to)->*member = static_cast<const T*>(from)->*member; },
                [](void* object) { TurnLinks(&(static_cast<T*>(object)->*member)); }});
        }
    }
    template <class Get, class Set> void Property(std::string_view name, Get, Set) {
        using Value = std::decay_t<decltype(Get()(std::declval<const T&>()))>;
        info.AddField({
            name,
            [](void* object, const Json& from, Reading& reading) {
                Value value = Get()(*static_cast<const T*>(object));
                ReadValue(from, value, reading);
                Set()(*static_cast<T*>(object), std::move(value));
            },
            [](const void* object) { return WriteValue(Get()(*static_cast<const T*>(object))); },
            [](void* to, const void* from) { Set()(*static_cast<T*>(to), Get()(*static_cast<const T*>(from))); },
            [](void* object) {
                if constexpr (!std::is_arithmetic_v<Value> && !std::is_same_v<Value, std::string>) {
                    Value value = Get()(*static_cast<const T*>(object));
                    TurnLinks(&value);
                    Set()(*static_cast<T*>(object), std::move(value));
                }
            }});
    }
};

template <class T> void DescribeFields(TypeInfo& info) {
    FieldRows<T> rows{info};
    T::template ListFields<T>(rows);
    using Base = typename T::FieldsBase;
    if constexpr (!std::is_void_v<Base>) {
        info.base = &TypeOf<Base>();
        info.toBase = [](void* object) -> void* { return static_cast<Base*>(static_cast<T*>(object)); };
    }
}

// Records are described where they are first used; components by COMPONENT.
template <class T> const TypeInfo& TypeOf() {
    if constexpr (std::derived_from<T, Component>) {
        return T::StaticType();
    } else {
        static const TypeInfo info = [] {
            TypeInfo made;
            DescribeFields<T>(made);
            return made;
        }();
        return info;
    }
}

// A reply or row onto a record: unknown keys are ignored, absent ones keep the record's own values.
template <class T> void FromJson(const Json& from, T& to) {
    Reading reading;
    ReadValue(from, to, reading);
}
template <class T> Json ToJson(const T& value) { return WriteValue(value); }
