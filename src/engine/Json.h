// A tree of values: scene files, replies of the server, tables. Each value knows the line that it stood on.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Json {
public:
    enum class Kind { Null, Bool, Integer, Real, Text, List, Object };

    Json() = default;
    Json(bool value) : kind(Kind::Bool), integer(value) {}
    Json(int value) : kind(Kind::Integer), integer(value) {}
    Json(std::int64_t value) : kind(Kind::Integer), integer(value) {}
    Json(double value) : kind(Kind::Real), real(value) {}
    Json(std::string value) : kind(Kind::Text), text(std::move(value)) {}
    Json(std::string_view value) : kind(Kind::Text), text(value) {}
    Json(const char* value) : kind(Kind::Text), text(value) {}
    static Json List() { Json json; json.kind = Kind::List; return json; }
    static Json Object() { Json json; json.kind = Kind::Object; return json; }

    // Comments are allowed. Throws JsonError with the line.
    static Json Parse(std::string_view text);
    std::string Write() const;

    bool isNull() const { return kind == Kind::Null; }
    bool isText() const { return kind == Kind::Text; }
    bool isNumber() const { return kind == Kind::Integer || kind == Kind::Real; }
    bool isList() const { return kind == Kind::List; }
    bool isObject() const { return kind == Kind::Object; }
    double number() const { return kind == Kind::Real ? real : double(integer); }
    std::string asText() const;                       // a number or a truth value as text, too

    const Json* Find(std::string_view key) const;     // none when absent; a null value is found
    Json* Find(std::string_view key);
    void Add(std::string key, Json value) { keys.push_back(std::move(key)); items.push_back(std::move(value)); }
    void Add(Json value) { items.push_back(std::move(value)); }
    void Set(std::string_view key, Json value);       // replaces or adds
    void Remove(std::string_view key);

    Kind kind = Kind::Null;
    std::int64_t integer = 0;
    double real = 0;
    std::string text;
    std::vector<std::string> keys;    // of an object, in the order of `items`; a file may hold one twice
    std::vector<Json> items;
    int line = 0;
    // Where several files are put together (see SceneFile): which file, the template instance in whose text this
    // stands, and the instance that it was handed to as an argument.
    int file = 0, instance = 0, argumentOf = 0;
    int keyLine = 0, keyFile = 0;     // of a value that was put where "$name" stood: there is its key
    Json Key() const;                 // the place of its key, to say that this is wrong
};

struct JsonError : std::runtime_error {
    JsonError(int line, const std::string& what) : std::runtime_error(what), line(line) {}
    int line;
};
