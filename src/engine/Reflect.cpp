#include "engine/Reflect.h"

#include "engine/Component.h"
#include "engine/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <limits>

// ---------------------------------------------------------------------------------------------------- reading values

namespace {
// Servers send numbers as texts and texts as numbers. One that doesn't fit is refused, too.
template <class T> void TakeNumber(const Json& from, T& to, Reading& reading) {
    std::optional<T> number;
    if (from.isText()) {
        number = ReadNumber<T>(from.text);
    } else if (from.isNumber() || from.kind == Json::Kind::Bool) {
        constexpr double beyond = double(std::numeric_limits<T>::max()) + 1;
        const bool fits = from.kind == Json::Kind::Real ? std::abs(from.real) < beyond
                                                        : !std::is_same_v<T, int> || std::in_range<int>(from.integer);
        number = !fits ? std::nullopt : std::optional(from.kind == Json::Kind::Real ? T(from.real) : T(from.integer));
    }
    if (number) {
        to = *number;
    } else if (!from.isNull()) {
        reading.Refuse(from, "a number is expected");
    }
}
}

void ReadValue(const Json& from, bool& to, Reading& reading) {
    if (from.isText()) {
        if (from.text == "true" || from.text == "True" || from.text == "1") {
            to = true;
        } else if (from.text == "false" || from.text == "False" || from.text == "0") {
            to = false;
        } else {
            reading.Refuse(from, "true or false is expected");
        }
    } else if (from.isNumber() || from.kind == Json::Kind::Bool) {
        to = from.number() != 0;
    } else if (!from.isNull()) {
        reading.Refuse(from, "true or false is expected");
    }
}
void ReadValue(const Json& from, int& to, Reading& reading) { TakeNumber(from, to, reading); }
void ReadValue(const Json& from, std::int64_t& to, Reading& reading) { TakeNumber(from, to, reading); }
void ReadValue(const Json& from, float& to, Reading& reading) { TakeNumber(from, to, reading); }
void ReadValue(const Json& from, double& to, Reading& reading) { TakeNumber(from, to, reading); }
void ReadValue(const Json& from, std::string& to, Reading& reading) {
    if (from.isList() || from.isObject()) {
        reading.Refuse(from, "a text is expected");
    } else if (!from.isNull()) {
        to = from.asText();
    }
}
void ReadValue(const Json& from, Vec2& to, Reading& reading) {
    Vec3 value(to, 0);
    ReadValue(from, value, reading);
    to = Vec2(value);
}
void ReadValue(const Json& from, Vec3& to, Reading& reading) {
    if (from.isNumber()) {
        to = Vec3(float(from.number()));
    } else if (from.isList() && (from.items.size() == 2 || from.items.size() == 3)) {
        for (std::size_t i = 0; i < from.items.size(); i++) {
            ReadValue(from.items[i], to[int(i)], reading);
        }
    } else {
        reading.Refuse(from, "[x, y] or [x, y, z] is expected");
    }
}
void ReadValue(const Json& from, Color& to, Reading& reading) {
    auto written = from.isText() && from.text.starts_with('#') ? ReadColor(from.text.substr(1)) : std::nullopt;
    if (written) {
        to = *written;
    } else if (from.isList() && (from.items.size() == 3 || from.items.size() == 4)) {
        float* parts[] = {&to.r, &to.g, &to.b, &to.a};
        for (std::size_t i = 0; i < from.items.size(); i++) {
            ReadValue(from.items[i], *parts[i], reading);
        }
    } else {
        reading.Refuse(from, "a colour is \"#rrggbb\", \"#rrggbbaa\" or [r, g, b, a]");
    }
}
void ReadValue(const Json& from, Rect& to, Reading& reading) {
    if (!from.isList() || from.items.size() != 4) {
        reading.Refuse(from, "[x, y, width, height] is expected");
        return;
    }
    float* parts[] = {&to.x, &to.y, &to.width, &to.height};
    for (std::size_t i = 0; i < 4; i++) {
        ReadValue(from.items[i], *parts[i], reading);
    }
}
void ReadFields(const Json& from, const TypeInfo& type, void* to, Reading& reading) {
    if (!from.isObject()) {
        if (!from.isNull()) {
            reading.Refuse(from, "a record { } is expected");
        }
        return;
    }
    for (std::size_t i = 0; i < from.keys.size(); i++) {
        void* object = to;
        const FieldInfo* field = FindField(type, from.keys[i], object);
        if (field && field->read) {
            field->read(object, from.items[i], reading);
        } else {
            reading.Refuse(from.items[i].Key(), "there is no field \"" + from.keys[i] + "\"" +
                                              (type.name.empty() ? "" : " in " + std::string(type.name)) +
                                              DidYouMean(from.keys[i], FieldNames(type)));
        }
    }
}

void RefuseChoice(const Json& from, const std::vector<EnumName>& choices, Reading& reading) {
    std::vector<std::string> names;
    std::ranges::transform(choices, std::back_inserter(names), &EnumName::name);
    reading.Refuse(from, "there is no choice \"" + from.asText() + "\"" + DidYouMean(from.asText(), names));
}

// ---------------------------------------------------------------------------------------------------- writing values

Json WriteValue(bool value) { return Json(value); }
Json WriteValue(int value) { return Json(value); }
Json WriteValue(std::int64_t value) { return Json(value); }
Json WriteValue(float value) {                    // 0.1f is written 0.1
    char buffer[40];
    auto end = std::to_chars(buffer, buffer + sizeof buffer, value).ptr;
    double shortest = 0;
    std::from_chars(buffer, end, shortest);
    return Json(shortest);
}
Json WriteValue(double value) { return Json(value); }
Json WriteValue(const std::string& value) { return Json(value); }
Json WriteValue(Vec2 value) { return WriteValue(std::vector<float>{value.x, value.y}); }
Json WriteValue(Vec3 value) { return WriteValue(std::vector<float>{value.x, value.y, value.z}); }
Json WriteValue(Color value) { return WriteValue(std::vector<float>{value.r, value.g, value.b, value.a}); }
Json WriteValue(Rect value) { return WriteValue(std::vector<float>{value.x, value.y, value.width, value.height}); }
Json WriteLink(const Object* target) {
    if (auto* component = dynamic_cast<const Component*>(target)) {
        return Json(component->object().Path());
    }
    auto* object = dynamic_cast<const SceneObject*>(target);
    return object ? Json(object->Path()) : Json();
}
Json WriteFields(const TypeInfo& type, const void* from) {
    Json json = type.base ? WriteFields(*type.base, type.toBase(const_cast<void*>(from))) : Json::Object();
    for (const FieldInfo& field : type.fields) {
        json.Set(field.name, field.write(from));
    }
    return json;
}

// --------------------------------------------------------------------------------------------------------- the tables

std::vector<EnumName> ParseEnum(std::string_view enumerators) {
    std::vector<EnumName> names;
    std::int64_t next = 0;
    auto trim = [](std::string_view text) {
        auto start = text.find_first_not_of(" \n\t"), end = text.find_last_not_of(" \n\t");
        return start == std::string_view::npos ? std::string_view() : text.substr(start, end - start + 1);
    };
    while (!enumerators.empty()) {
        auto cut = enumerators.find(',');
        std::string_view one = enumerators.substr(0, cut);
        enumerators = cut == std::string_view::npos ? "" : enumerators.substr(cut + 1);
        std::string_view name = trim(one.substr(0, one.find('=')));
        if (name.empty()) {
            continue;
        }
        if (auto equals = one.find('='); equals != std::string_view::npos) {
            std::string value(trim(one.substr(equals + 1)));
            char* end = nullptr;
            next = std::strtoll(value.c_str(), &end, 0);
            if (end == value.c_str()) {          // the name of an earlier enumerator
                for (auto& row : names) {
                    next = row.name == value ? row.value : next;
                }
            }
        }
        names.push_back({std::string(name), next++});
    }
    return names;
}

void TypeInfo::AddField(const FieldInfo& field) { fields.push_back(field); }
void TypeInfo::AddCall(const CallInfo& call) { calls.push_back(call); }

const FieldInfo* FindField(const TypeInfo& type, std::string_view name, void*& object) {
    for (const TypeInfo* at = &type; at; object = at->toBase ? at->toBase(object) : object, at = at->base) {
        for (const FieldInfo& field : at->fields) {
            if (field.name == name) {
                return &field;
            }
        }
    }
    return nullptr;
}
const CallInfo* FindCall(const TypeInfo& type, std::string_view name, void*& object) {
    for (const TypeInfo* at = &type; at; object = at->toBase ? at->toBase(object) : object, at = at->base) {
        for (const CallInfo& call : at->calls) {
            if (call.name == name) {
                return &call;
            }
        }
    }
    return nullptr;
}
std::vector<std::string> FieldNames(const TypeInfo& type) {
    std::vector<std::string> names;
    for (const TypeInfo* at = &type; at; at = at->base) {
        for (const FieldInfo& field : at->fields) {
            names.emplace_back(field.name);
        }
    }
    return names;
}
void CopyFields(const TypeInfo& type, void* from, void* to) {
    if (type.base) {
        CopyFields(*type.base, type.toBase(from), type.toBase(to));
    }
    for (const FieldInfo& field : type.fields) {
        if (field.copy) {
            field.copy(to, from);
            field.turn(to);
        }
    }
}
void TurnFieldLinks(const TypeInfo& type, void* object) {
    if (type.base) {
        TurnFieldLinks(*type.base, type.toBase(object));
    }
    for (const FieldInfo& field : type.fields) {
        if (field.turn) {
            field.turn(object);
        }
    }
}

std::string Nearest(std::string_view name, const std::vector<std::string>& names) {
    std::string best;
    std::size_t bestDistance = name.size() / 3 + 2;
    for (const std::string& candidate : names) {
        std::vector<std::size_t> row(candidate.size() + 1);
        for (std::size_t j = 0; j < row.size(); j++) {
            row[j] = j;
        }
        for (std::size_t i = 0; i < name.size(); i++) {
            std::size_t corner = row[0];
            row[0] = i + 1;
            for (std::size_t j = 0; j < candidate.size(); j++) {
                std::size_t replaced = corner + (std::tolower(name[i]) != std::tolower(candidate[j]));
                corner = row[j + 1];
                row[j + 1] = std::min({replaced, corner + 1, row[j] + 1});
            }
        }
        if (row.back() < bestDistance) {
            bestDistance = row.back();
            best = candidate;
        }
    }
    return best;
}
std::string DidYouMean(std::string_view name, const std::vector<std::string>& names) {
    const std::string near = Nearest(name, names);
    return near.empty() ? "" : "; did you mean \"" + near + "\"?";
}
