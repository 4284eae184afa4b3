/*
 * Parses XML and turns its elements recursively into Json, with all values as strings.
 */
#include "engine/Xml.h"

#include <pugixml.hpp>

#include <algorithm>

namespace {
// Bounds the recursion: the root has depth 0, so depth 200 still passes and 201 throws.
constexpr int kDeepest = 200;

Json Read(const pugi::xml_node& element, int depth) {
    if (depth > kDeepest) {
        throw JsonError(0, "nested too deeply");
    }
    Json json = Json::Object();
    for (const auto& attribute : element.attributes()) {
        json.Set(attribute.name(), Json(attribute.value()));
    }
    std::string text;
    for (const auto& child : element.children()) {
        if (child.type() != pugi::node_element) {
            text += child.value();
            continue;
        }
        Json* before = json.Find(child.name());
        // The second element of a name wraps the first value in a list, and later ones are
        // appended. An attribute of that name counts as the first value.
        if (before && !before->isList()) {
            Json list = Json::List();
            list.Add(std::move(*before));
            *before = std::move(list);
        }
        before ? before->Add(Read(child, depth + 1)) : json.Add(child.name(), Read(child, depth + 1));
    }
    // Without attributes or child elements only the text remains: <id>3</id> becomes "3", an empty
    // element "".
    if (json.keys.empty()) {
        return Json(text);
    }
    if (!text.empty()) {
        json.Set("data", Json(text));
    }
    return json;
}
}

Json ReadXml(std::string_view text) {
    pugi::xml_document document;
    const auto result = document.load_buffer(text.data(), text.size());
    if (!result) {
        // The line is one more than the newlines before the error.
        const auto end = text.begin() + std::min(result.offset, std::ptrdiff_t(text.size()));
        throw JsonError(1 + int(std::count(text.begin(), end, '\n')), result.description());
    }
    return Read(document.document_element(), 0);
}
