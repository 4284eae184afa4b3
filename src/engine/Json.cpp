#include "engine/Json.h"

#include "engine/Numbers.h"

#include <nlohmann/json.hpp>

#include <cmath>
#include <iterator>

namespace {
// Counts lines while the parser reads, since its events carry no place.
struct CountingReader {
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    const char* at;
    int* line;

    reference operator*() const { return *at; }
    CountingReader& operator++() {
        if (*at == '\n') {
            ++*line;
        }
        ++at;
        return *this;
    }
    CountingReader operator++(int) { auto old = *this; ++*this; return old; }
    bool operator==(const CountingReader& other) const { return at == other.at; }
    bool operator!=(const CountingReader& other) const { return at != other.at; }
};

class TreeBuilder : public nlohmann::json_sax<nlohmann::json> {
public:
    explicit TreeBuilder(const int& line) : line(line) {}
    Json root;

    bool null() override { return Value(Json()); }
    bool boolean(bool value) override { return Value(Json(value)); }
    bool number_integer(number_integer_t value) override { return Value(Json(std::int64_t(value))); }
    bool number_unsigned(number_unsigned_t value) override {
        return value > std::uint64_t(INT64_MAX) ? Value(Json(double(value))) : Value(Json(std::int64_t(value)));
    }
    bool number_float(number_float_t value, const string_t&) override { return Value(Json(double(value))); }
    bool string(string_t& value) override { return Value(Json(std::move(value))); }
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(Json::Object()); }
    bool start_array(std::size_t) override { return Open(Json::List()); }
    bool end_object() override { open.pop_back(); return true; }
    bool end_array() override { open.pop_back(); return true; }
    bool key(string_t& value) override { open.back()->keys.push_back(std::move(value)); return true; }
    bool parse_error(std::size_t, const std::string&, const nlohmann::json::exception& error) override {
        std::string what = error.what();
        auto cut = what.find("syntax error");
        throw JsonError(line, cut == std::string::npos ? what : what.substr(cut));
    }

private:
    // Pointers into the tree stay good: a list grows only after its last child has been closed.
    Json* Put(Json value) {
        value.line = line;
        if (open.empty()) {
            root = std::move(value);
            return &root;
        }
        open.back()->items.push_back(std::move(value));
        return &open.back()->items.back();
    }
    bool Value(Json value) { Put(std::move(value)); return true; }
    bool Open(Json value) {
        if (open.size() > 200) {
            throw JsonError(line, "nested too deeply");
        }
        open.push_back(Put(std::move(value)));
        return true;
    }

    const int& line;
    std::vector<Json*> open;
};

void WriteTo(std::string& out, const Json& json) {
    auto quote = [&](const std::string& text) {
        out += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    };
    switch (json.kind) {
    case Json::Kind::Text: quote(json.text); break;
    case Json::Kind::List:
    case Json::Kind::Object: {
        bool object = json.isObject();
        out += object ? '{' : '[';
        for (std::size_t i = 0; i < json.items.size(); i++) {
            if (i) {
                out += ',';
            }
            if (object) {
                quote(json.keys[i]);
                out += ':';
            }
            WriteTo(out, json.items[i]);
        }
        out += object ? '}' : ']';
        break;
    }
    default: {
        bool writable = !json.isNull() && (json.kind != Json::Kind::Real || std::isfinite(json.real));
        out += writable ? json.asText() : "null";
    }
    }
}
}

Json Json::Parse(std::string_view text) {
    int line = 1;
    TreeBuilder builder(line);
    nlohmann::json::sax_parse(CountingReader{text.data(), &line}, CountingReader{text.data() + text.size(), &line},
                              &builder, nlohmann::json::input_format_t::json, true, true);
    return std::move(builder.root);
}

std::string Json::Write() const {
    std::string out;
    WriteTo(out, *this);
    return out;
}

std::string Json::asText() const {
    switch (kind) {
    case Kind::Text: return text;
    case Kind::Bool: return integer ? "true" : "false";
    case Kind::Integer: return std::to_string(integer);
    case Kind::Real: return NumberText(real);
    case Kind::Null: return "";
    default: return Write();
    }
}

Json Json::Key() const {
    Json place;
    place.line = keyLine ? keyLine : line;
    place.file = keyLine ? keyFile : file;
    return place;
}

const Json* Json::Find(std::string_view key) const {
    for (std::size_t i = 0; i < keys.size(); i++) {
        if (keys[i] == key) {
            return &items[i];
        }
    }
    return nullptr;
}
Json* Json::Find(std::string_view key) { return const_cast<Json*>(std::as_const(*this).Find(key)); }

void Json::Set(std::string_view key, Json value) {
    if (Json* old = Find(key)) {
        *old = std::move(value);
    } else {
        Add(std::string(key), std::move(value));
    }
}

void Json::Remove(std::string_view key) {
    for (std::size_t i = keys.size(); i-- > 0;) {
        if (keys[i] == key) {
            keys.erase(keys.begin() + i);
            items.erase(items.begin() + i);
        }
    }
}
