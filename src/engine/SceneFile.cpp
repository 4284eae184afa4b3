/*
 * Turns scene and template text into objects in passes: parse and mark the text, put templates in
 * where "use" stands, create the objects, then read the fields and links of their components. Make
 * runs the passes in this order, since links need every object to exist and names inside templates
 * need the templates in place. Most mistakes are gathered on the way and thrown together as one
 * SceneError at the end; a missing file or broken syntax throws at once. Parsed templates and
 * finished template objects are kept in two separate maps shared by all builds.
 */
#include "engine/SceneFile.h"

#include "engine/Component.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/World.h"

#include <algorithm>
#include <map>
#include <set>

namespace {
// A value's file number is an index into this list, so entries are added and not removed or moved.
std::vector<std::string> fileNames = {"text"};
std::map<std::string, Json> templates;
auto& madeTemplates = *new std::map<std::string, SceneObject*>();      // they last as long as the process

const std::vector<std::string> kObjectKeys = {"name", "use", "at", "scale", "turn", "active", "tag",
                                              "layer", "keep", "when", "inside", "children"};

constexpr const char* kInstances = "#instances";     // which uses of templates this object is the top of

bool IsObjectKey(const std::string& key) {
    return std::find(kObjectKeys.begin(), kObjectKeys.end(), key) != kObjectKeys.end();
}
// The cast matters: std::isupper is undefined for a negative char, which a letter outside ASCII
// may be.
bool IsClassName(const std::string& key) { return !key.empty() && std::isupper(static_cast<unsigned char>(key[0])); }

// A part without "when" stays. A null does arrive here, because Fill keeps a "when" whose argument
// has no value instead of removing the key.
bool IsLeftOut(const Json& part) {           // a child or a component that only exists "when" something has a value
    const Json* when = part.Find("when");
    return when && (when->isNull() || when->asText().empty() || when->asText() == "false");
}

// ------------------------------------------------------------------------------------------------------------ mistakes

class Mistakes {
public:
    void Add(const Json& at, const std::string& why) {
        lines.push_back(fileNames[std::size_t(at.file)] + ":" + std::to_string(at.line) + ": " + why);
    }
    // Does nothing if no mistake was added, so it can be called at the end of every build. The
    // text holds the first 20 mistakes at most.
    void Throw() const {
        std::string all;
        for (std::size_t i = 0; i < lines.size() && i < 20; i++) {
            all += (i ? "\n" : "") + lines[i];
        }
        if (!lines.empty()) {
            throw SceneError(all);
        }
    }

private:
    std::vector<std::string> lines;
};

// --------------------------------------------------------------------------------------------------------------- files

void Mark(Json& json, int file, Mistakes& mistakes) {
    json.file = file;
    std::set<std::string> seen;
    for (std::size_t i = 0; i < json.items.size(); i++) {
        Mark(json.items[i], file, mistakes);
        if (json.isObject() && !seen.insert(json.keys[i]).second) {
            mistakes.Add(json.items[i], "\"" + json.keys[i] + "\" stands here twice");
        }
    }
}

Json ParseFile(const std::string& name, const std::string& text, Mistakes& mistakes) {
    // The name is added before parsing, since Mark may already report a mistake that looks it up
    // by number.
    fileNames.push_back(name);
    int file = int(fileNames.size()) - 1;
    try {
        Json json = Json::Parse(text);
        Mark(json, file, mistakes);
        return json;
    } catch (const JsonError& error) {
        // Without a tree there is nothing to go on with, so a syntax error is thrown here and not
        // gathered.
        throw SceneError(name + ":" + std::to_string(error.line) + ": " + error.what());
    }
}

Json ReadFile(const std::string& name, Mistakes& mistakes) {
    auto text = Files::Read(Files::contentFolder() + "/" + name);
    if (!text) {
        throw SceneError(name + ": no such file");
    }
    return ParseFile(name, *text, mistakes);
}

std::vector<std::string> NamesIn(const std::string& part) {
    std::vector<std::string> names;
    for (const std::string& file : Files::List(Files::contentFolder() + "/" + part)) {
        if (file.ends_with(".jsonc")) {
            // Six is the length of ".jsonc": "Shop.jsonc" gives "Shop".
            names.push_back(file.substr(0, file.size() - 6));
        }
    }
    return names;
}

// ------------------------------------------------------------------------------------------------- putting templates in

class Expansion {
public:
    explicit Expansion(Mistakes& mistakes) : mistakes(mistakes) {}

    // The order of the steps counts: "use" first, as it brings in the components and children that
    // the next steps look at, and "inside" last, as it names objects that come out of expanded
    // children. The depth grows with templates, children and "inside" alike, so the limit of 40
    // holds for all of them together.
    void Expand(Json& object, int depth = 0) {
        if (!object.isObject()) {
            mistakes.Add(object, "an object { } is expected");
            object = Json::Object();
            return;
        }
        if (depth > 40) {
            mistakes.Add(object, "templates use each other without end");
            return;
        }
        if (object.Find("use")) {
            // Use replaces the object by the template's body, whose own "use" is then seen by the
            // next call. For an unknown template it removes the key, so the next call does not
            // come back here.
            Use(object);
            Expand(object, depth + 1);       // a template may itself be made from another
            return;
        }
        for (std::size_t i = 0; i < object.keys.size(); i++) {
            Json& component = object.items[i];
            if (!IsClassName(object.keys[i]) || !component.Find("when")) {
                continue;
            }
            if (IsLeftOut(component)) {
                object.keys.erase(object.keys.begin() + std::ptrdiff_t(i));
                // Stepping back makes the loop visit the part that moved into this place. At 0 the
                // unsigned index wraps round and the loop's ++ brings it back to 0.
                object.items.erase(object.items.begin() + std::ptrdiff_t(i--));
            } else {
                // It has done its work, and would otherwise be read as a field of the component.
                component.Remove("when");
            }
        }
        if (Json* children = object.Find("children")) {
            // Children go before they are expanded, so the template of one that is left out is not
            // even read.
            std::erase_if(children->items, IsLeftOut);
            for (Json& child : children->items) {
                Expand(child, depth + 1);
            }
        }
        if (const Json* inside = object.Find("inside")) {
            // A copy, because Remove destroys what the pointer leads to.
            Json changes = *inside;
            object.Remove("inside");
            for (std::size_t i = 0; i < changes.keys.size(); i++) {
                if (Json* inner = FindInner(object, changes.keys[i])) {
                    Merge(*inner, changes.items[i]);
                    // The changes may have brought new children or a "when" into an object that
                    // was already expanded, so it is gone through again.
                    Expand(*inner, depth + 1);
                } else {
                    mistakes.Add(changes.items[i], "nothing inside is called \"" + changes.keys[i] + "\"");
                }
            }
        }
    }

private:
    // Replaces an object that has a "use" by a copy of the template. The object's other keys are
    // sorted into arguments for the template's parameters and changes that are laid over its body;
    // anything else is a mistake.
    void Use(Json& object) {
        std::string name = object.Find("use")->asText();
        auto found = templates.find(name);
        if (found == templates.end()) {
            if (!Files::Exists(Files::contentFolder() + "/templates/" + name + ".jsonc")) {       // also in a folder there
                mistakes.Add(*object.Find("use"),
                             "there is no template \"" + name + "\"" + DidYouMean(name, NamesIn("templates")));
                object.Remove("use");
                return;
            }
            // The body is kept as it was parsed, with its "$name" still in it. Each use fills a
            // copy of its own.
            found = templates.emplace(name, ReadFile("templates/" + name + ".jsonc", mistakes)).first;
        }
        Json body = found->second;
        Json arguments = Json::Object();
        std::vector<std::string> known;
        // Counts through all builds of the process and starts at 1, so 0 can mean "no template" in
        // argumentOf and instance.
        int instance = ++lastInstance;
        if (const Json* parameters = body.Find("parameters")) {
            // The record of parameters holds their default values; arguments given by the object
            // overwrite them below.
            arguments = *parameters;
            known = parameters->keys;
            body.Remove("parameters");
        }
        Json changes = Json::Object();
        changes.line = object.line;
        changes.file = object.file;
        Json instances = Json::List();       // several, where a template is made from another
        for (std::size_t i = 0; i < object.keys.size(); i++) {
            const std::string& key = object.keys[i];
            if (key == "use") {
                continue;
            }
            if (key == kInstances) {
                // If an object uses A as number 1 and A is made from B, the second round finds [1]
                // here and leaves [1, 2]. "~" in either template then leads to the same object.
                instances = object.items[i];
                continue;
            }
            // Parameters are asked first: if a template has a parameter "at", the object's "at" is
            // handed to it and does not place the object by itself.
            bool parameter = std::find(known.begin(), known.end(), key) != known.end();
            if (parameter) {
                Json argument = object.items[i];
                Hand(argument, instance);
                arguments.Set(key, std::move(argument));
            } else if (IsObjectKey(key) || IsClassName(key)) {
                changes.Add(key, object.items[i]);
            } else {
                mistakes.Add(object.items[i].Key(), "template \"" + name + "\" has no parameter \"" + key + "\"" +
                                                  DidYouMean(key, known));
            }
        }
        // Fill comes before Merge so that it touches the template's own text alone. The changes
        // come from the place of use: their "$name" belongs to other arguments, and their instance
        // must stay that of where they were written.
        Fill(body, arguments, instance);
        body.instance = instance;
        Merge(body, changes);
        // An unnamed object that uses "Button" is called "Button". If that template is made from
        // another, the name goes along as a change and wins over the inner one.
        if (!body.Find("name")) {
            body.Add("name", Json(name));
        }
        instances.Add(Json(instance));
        object = std::move(body);
        object.Set(kInstances, std::move(instances));
    }

    // A relative path that is an argument starts at the object that uses the template. Whole objects that are handed
    // over keep their own paths.
    static void Hand(Json& argument, int instance) {
        // The first handing counts: an argument passed on from one template to the next still
        // starts at the object of the first. Default values do not come through here, so a
        // relative path in them starts at the component's own object.
        if (!argument.argumentOf) {
            argument.argumentOf = instance;
        }
        if (argument.isList()) {
            for (Json& item : argument.items) {
                item.isObject() ? Lodge(item, instance) : Hand(item, instance);
            }
        }
    }
    // In a scene file "~" is the template that the object is handed to; in a template it is that one's own top.
    static void Lodge(Json& json, int instance) {
        // Objects written in a template were numbered by Fill and keep that number; those from a
        // scene file take the one they are handed to.
        json.instance = json.instance ? json.instance : instance;
        for (Json& item : json.items) {
            Lodge(item, instance);
        }
    }

    // "$name", "$name-32" (also + and *) or "$name[other]", which picks from a record by another argument.
    Json Argument(const Json& at, const Json& arguments) {
        const std::string written = at.text.substr(1);
        auto end = written.find_first_of("[+-*");
        std::string name = written.substr(0, end);
        const Json* found = arguments.Find(name);
        if (!found) {
            mistakes.Add(at, "the template has no parameter \"" + name + "\"" + DidYouMean(name, arguments.keys));
            return Json();
        }
        // Without a value there is nothing to calculate or pick from, so the null goes on and Fill
        // leaves the place out.
        if (end == std::string::npos || found->isNull()) {
            return *found;
        }
        if (written[end] == '[') {
            // The length drops both brackets: in "icons[kind]" end is 5 and the size 11, which
            // leaves the 4 letters of "kind". If that argument is "gold", the result is the entry
            // "gold" of the record in "icons".
            const Json* chosen = arguments.Find(written.substr(end + 1, written.size() - end - 2));
            const Json* value = chosen ? found->Find(chosen->asText()) : nullptr;
            if (!value) {
                mistakes.Add(chosen ? *chosen : at, "\"" + (chosen ? chosen->asText() : written) + "\" is none of the choices" +
                                                        (chosen ? DidYouMean(chosen->asText(), found->keys) : ""));
                return Json();
            }
            return *value;
        }
        double value = found->number();
        // With a width of 200 the example gives 100, then 80. No sign binds closer than another:
        // "$width+2*3" with a width of 4 is 18.
        for (const char* next = written.c_str() + end; *next;) {         // from left to right: "$width*0.5-20"
            char sign = *next;
            char* rest = nullptr;
            double number = std::strtod(next + 1, &rest);
            if (rest == next + 1) {
                mistakes.Add(at, "a number is missing in \"" + at.text + "\"");
                break;
            }
            value = sign == '*' ? value * number : sign == '-' ? value - number : value + number;
            next = rest;
        }
        // A whole result becomes an integer again, so 80 does not turn into a fraction type on the
        // way.
        Json result = value == double(std::int64_t(value)) ? Json(std::int64_t(value)) : Json(value);
        result.line = at.line;
        result.file = at.file;
        return result;
    }

    // Puts the arguments where "$name" stands; what has no value is left out.
    void Fill(Json& json, const Json& arguments, int instance) {
        json.instance = instance;
        for (std::size_t i = 0; i < json.items.size(); i++) {
            Json& item = json.items[i];
            if (item.isText() && item.text.starts_with('$') && !item.text.starts_with("${")) {
                Json argument = Argument(item, arguments);
                // Removing the key or list item means the same as not writing it. "when" stays
                // with its null, since without the key the part would count as wanted.
                if (argument.isNull() && !(json.isObject() && json.keys[i] == "when")) {
                    if (json.isObject()) {
                        json.keys.erase(json.keys.begin() + std::ptrdiff_t(i));
                    }
                    json.items.erase(json.items.begin() + std::ptrdiff_t(i--));
                } else {
                    // The value may come from another file, but its key stands here; mistakes
                    // about the key need this place.
                    argument.keyLine = item.line;
                    argument.keyFile = item.file;
                    item = std::move(argument);
                }
                // The argument is not filled in turn: what it holds belongs to the place that
                // handed it over.
                continue;
            }
            if (item.isText()) {
                for (auto start = item.text.find("${"); start != std::string::npos; start = item.text.find("${", start)) {
                    auto end = item.text.find('}', start);
                    const Json* argument =
                        end == std::string::npos ? nullptr : arguments.Find(item.text.substr(start + 2, end - start - 2));
                    if (!argument) {
                        mistakes.Add(item, "no parameter fits in \"" + item.text + "\"");
                        break;
                    }
                    item.text.replace(start, end - start + 1, argument->asText());
                    // "${count} coins" with 5 becomes "5 coins". The search goes on behind the
                    // inserted text, so a "${" inside an argument stays as it is.
                    start += argument->asText().size();
                }
            }
            Fill(item, arguments, instance);
        }
    }

    // Lays changes over an object: objects are merged key by key, children are added behind the
    // old ones, and all else is replaced, other lists too. Changing {"size": 20, "text": "a"} by
    // {"size": 30} keeps the text.
    static void Merge(Json& to, const Json& changes) {
        for (std::size_t i = 0; i < changes.keys.size(); i++) {
            const std::string& key = changes.keys[i];
            Json* old = to.Find(key);
            if (old && key == "children") {
                old->items.insert(old->items.end(), changes.items[i].items.begin(), changes.items[i].items.end());
            } else if (old && old->isObject() && changes.items[i].isObject()) {
                Merge(*old, changes.items[i]);
            } else {
                to.Set(key, changes.items[i]);
            }
        }
    }

    // The nearest one, as links find it.
    Json* FindInner(Json& object, const std::string& path) {
        const auto cut = path.find('/');
        const std::string first = path.substr(0, cut);
        for (std::vector<Json*> level{&object}, next; !level.empty(); level.swap(next), next.clear()) {
            for (Json* outer : level) {
                Json* children = outer->Find("children");
                for (std::size_t i = 0; children && i < children->items.size(); i++) {
                    Json& child = children->items[i];
                    const Json* name = child.Find("name");
                    // A child that has no name goes by its template, the same name that Use would
                    // give it.
                    const Json* called = name ? name : child.Find("use");
                    Json* found = called && called->asText() == first ? &child : nullptr;
                    found = found && cut != std::string::npos ? FindInner(child, path.substr(cut + 1)) : found;
                    if (found) {
                        return found;
                    }
                    next.push_back(&child);
                }
            }
        }
        return nullptr;
    }

    Mistakes& mistakes;
    inline static int lastInstance = 0;
};

// -------------------------------------------------------------------------------------------------- making the objects

class SceneReading : public Reading {
public:
    explicit SceneReading(Mistakes& mistakes) : mistakes(mistakes) {}

    void Refuse(const Json& at, const std::string& why) override { mistakes.Add(at, why); }

    // An empty path is a link left open and no mistake. Otherwise the object itself is tried
    // before its components, and the first that fits is taken.
    Object* FindLink(const Json& path, bool (*fits)(Object*)) override {
        if (path.isNull() || (path.isText() && path.text.empty())) {
            return nullptr;
        }
        SceneObject* object = FindObject(path, path.asText());
        if (!object) {
            return nullptr;
        }
        if (fits(object)) {
            return object;
        }
        for (Component* component : object->components()) {
            if (fits(component)) {
                return component;
            }
        }
        mistakes.Add(path, "\"" + path.asText() + "\" carries no component of the kind that this link wants");
        return nullptr;
    }

    // The calls of base types count too. With a text, a call that takes nothing will also do. If
    // no method fits, the object is still returned, as the mistake alone makes the build fail.
    SceneObject* FindCall(const Json& at, const std::string& path, const std::string& method, bool withText) override {
        SceneObject* object = FindObject(at, path);
        if (!object) {
            return nullptr;
        }
        std::vector<std::string> names;
        for (Component* component : object->components()) {
            for (const TypeInfo* type = &component->typeInfo(); type; type = type->base) {
                for (const CallInfo& call : type->calls) {
                    if (call.name == method && (!withText || call.withText || call.withNothing)) {
                        return object;
                    }
                    names.emplace_back(call.name);
                }
            }
        }
        mistakes.Add(at, "nothing at \"" + path + "\" answers \"" + method + "\"" + DidYouMean(method, names));
        return object;
    }

    SceneObject& Create(const Json& json, SceneObject* parent) {
        std::string name = json.Find("name") ? json.Find("name")->asText() : "";
        SceneObject& object = parent ? SceneObject::Create(name, parent) : SceneObject::CreateTemplate(name);
        if (const Json* used = json.Find(kInstances)) {
            for (const Json& instance : used->items) {
                // Noted for "~" and for arguments; an object made from several templates stands
                // under each of their numbers.
                instances[int(instance.integer)] = &object;
            }
        }
        if (!parent) {
            // Noted at once, so that Make can destroy the root if mistakes turn up later.
            roots.push_back(&object);
        }
        for (std::size_t i = 0; i < json.keys.size(); i++) {
            const std::string& key = json.keys[i];
            const Json& value = json.items[i];
            if (IsClassName(key)) {
                const TypeInfo* type = FindType(key);
                if (!type || !type->create) {
                    mistakes.Add(value.Key(), "there is no component \"" + key + "\"" + DidYouMean(key, TypeNames()));
                    continue;
                }
                if (value.isList()) {
                    for (const Json& one : value.items) {
                        // A list adds one component per item: two records under one class name
                        // give two components of that class.
                        parts.push_back({&object.AddComponent(*type), &one});
                    }
                } else {
                    parts.push_back({&object.AddComponent(*type), &value});
                }
            } else {
                ReadObjectKey(object, key, value);
            }
        }
        if (const Json* children = json.Find("children")) {
            for (const Json& child : children->items) {
                Create(child, &object);
            }
        }
        return object;
    }

    // All objects exist before the first field is read, so links may lead anywhere.
    void ReadComponents() {
        for (auto& [component, json] : parts) {
            // Relative paths in the fields start at the object that carries the component.
            self = &component->object();
            if (const Json* on = json->Find("enabled")) {
                bool enabled = true;
                ReadValue(*on, enabled, *this);
                component->enabled(enabled);
                // "enabled" is set on the component directly; the fields are read from a copy
                // without it, so it is not looked up among them.
                Json rest = *json;
                rest.Remove("enabled");
                ReadFields(rest, component->typeInfo(), component->TypedPointer(), *this);
            } else if (json->isObject()) {
                ReadFields(*json, component->typeInfo(), component->TypedPointer(), *this);
            } else if (!json->isNull() && json->kind != Json::Kind::Bool) {
                mistakes.Add(*json, "a component's fields { } are expected");
            }
        }
        // A loop of its own, so that a check which looks at another component finds the fields of
        // that one read.
        for (auto& [component, json] : parts) {
            if (std::string fault = component->Fault(); !fault.empty()) {
                mistakes.Add(*json, std::string(component->typeInfo().name) + ": " + fault);
            }
        }
    }

    std::vector<SceneObject*> roots;

private:
    void ReadObjectKey(SceneObject& object, const std::string& key, const Json& value) {
        if (key == "at") {
            Vec3 place(0);
            ReadValue(value, place, *this);
            object.localPosition(place);
        } else if (key == "scale") {
            Vec3 scale(1);
            ReadValue(value, scale, *this);
            object.localScale(scale);
        } else if (key == "turn") {
            Vec3 turn(0);
            if (value.isNumber()) {
                // A single number turns about z: 90 means (0, 0, 90).
                turn.z = float(value.number());
            } else {
                ReadValue(value, turn, *this);
            }
            object.localEulerAngles(turn);
        } else if (key == "active") {
            bool active = true;
            ReadValue(value, active, *this);
            object.active(active);
        } else if (key == "tag") {
            ReadValue(value, object.tag, *this);
        } else if (key == "layer") {
            ReadValue(value, object.layer, *this);
        } else if (key == "keep") {
            bool keep = true;
            ReadValue(value, keep, *this);
            object.persistent(keep);
            if (keep && object.parent()) {
                mistakes.Add(value, "only what stands at the top of a scene can outlive it");
            }
        } else if (!IsObjectKey(key) && key != kInstances) {
            mistakes.Add(value.Key(), "an object has no \"" + key + "\"" + DidYouMean(key, kObjectKeys));
        }
    }

    // "A/B" below this object, "../A", "." itself, "/A/B" from the root, "~/A" from the root of the template.
    SceneObject* FindObject(const Json& at, const std::string& path) {
        // A number that is not in the map gives null, and the path then ends in the mistake below.
        SceneObject* start = at.argumentOf ? instances[at.argumentOf] : self;
        std::string rest = path;
        SceneObject* found = nullptr;
        if (path.starts_with('~')) {
            start = instances[at.instance];
            // "~/Panel" leaves "Panel"; "~" and "~/" mean the top of the template itself.
            rest = path.size() > 2 ? path.substr(2) : ".";
        }
        if (path.starts_with('/')) {
            auto cut = path.find('/', 1);
            std::string first = path.substr(1, cut == std::string::npos ? cut : cut - 1);
            // The roots being made come first, so a name that the world also has leads to the new
            // object.
            for (const std::vector<SceneObject*>* list : {&std::as_const(roots), &World::roots()}) {
                for (SceneObject* root : *list) {
                    found = !found && root->name == first ? root : found;
                }
            }
            while (found && cut != std::string::npos) {
                auto next = path.find('/', cut + 1);
                // For "/Hud/Bar" cut is 4 and first is "Hud"; the loop then asks it for "Bar" and
                // ends, as no further slash follows. A step that finds nothing ends it too.
                found = found->Child(path.substr(cut + 1, next == std::string::npos ? next : next - cut - 1));
                cut = next;
            }
        } else if (start) {
            found = start->Find(rest);
        }
        if (!found) {
            std::vector<std::string> names;
            auto collect = [&](auto& again, const SceneObject& object) -> void {
                names.push_back(object.name);
                for (SceneObject* child : object.children()) {
                    again(again, *child);
                }
            };
            for (SceneObject* root : roots) {
                collect(collect, *root);
            }
            // The last part of the path is compared with the names. Without a slash rfind gives
            // npos, and adding 1 wraps to 0, which takes the whole path.
            mistakes.Add(at, "\"" + path + "\" leads nowhere" + DidYouMean(path.substr(path.rfind('/') + 1), names));
        }
        return found;
    }

    Mistakes& mistakes;
    // Components with the Json they are read from, in the order of creation: an object's own
    // before those of its children.
    std::vector<std::pair<Component*, const Json*>> parts;
    std::map<int, SceneObject*> instances;
    SceneObject* self = nullptr;
};

// Takes one object or a list of them. The Json is held by value, because the reading points into
// it until the end.
std::vector<SceneObject*> Make(Json json, Mistakes& mistakes) {
    if (!json.isList()) {
        Json list = Json::List();
        list.Add(std::move(json));
        json = std::move(list);
    }
    Expansion expansion(mistakes);
    for (Json& root : json.items) {
        // All roots are expanded before the first object is made, and mistakes found here do not
        // keep the objects from being made: their links are checked as well, and everything is
        // thrown together.
        expansion.Expand(root);
    }
    SceneReading reading(mistakes);
    for (const Json& root : json.items) {
        reading.Create(root, nullptr);
    }
    reading.ReadComponents();
    try {
        mistakes.Throw();
    } catch (...) {
        // A build with mistakes leaves none of its roots behind.
        for (SceneObject* root : reading.roots) {
            root->Destroy();
        }
        throw;
    }
    return reading.roots;
}
}

namespace SceneFile {
std::vector<std::string> Names() { return NamesIn("scenes"); }

bool Exists(const std::string& scene) {
    // A name with a slash is refused, so scenes in folders below do not count.
    return scene.find('/') == std::string::npos && Files::Exists(Files::contentFolder() + "/scenes/" + scene + ".jsonc");
}
std::vector<SceneObject*> Build(const std::string& scene) {
    Mistakes mistakes;
    return Make(ReadFile("scenes/" + scene + ".jsonc", mistakes), mistakes);
}
std::vector<SceneObject*> BuildText(const std::string& text) {
    Mistakes mistakes;
    return Make(ParseFile("text", text, mistakes), mistakes);
}
// Built at the first call and shared by all later ones. If the build throws, the entry stays null
// and the next call tries again.
SceneObject& Template(const std::string& name) {
    SceneObject*& made = madeTemplates[name];
    if (!made) {
        Json json = Json::Object();
        json.Add("use", Json(name));
        Mistakes mistakes;
        made = Make(std::move(json), mistakes).front();
    }
    return *made;
}
// The first text under a name stays: once it is made, a later text is ignored. A failure is logged
// and gives null. "use" does not find what is added here, as it looks among the parsed files.
SceneObject* AddTemplate(const std::string& name, const std::string& text) {
    SceneObject*& made = madeTemplates[name];
    try {
        Mistakes mistakes;
        made = made ? made : Make(ParseFile(name, text, mistakes), mistakes).at(0);
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
    return made;
}
SceneObject* FindTemplate(const std::string& name) {
    // An added template has no file, so the map is asked first. A name known to neither gives null
    // without a log entry; a template that fails to build is logged.
    if (!madeTemplates.contains(name) && !Files::Exists(Files::contentFolder() + "/templates/" + name + ".jsonc")) {
        return nullptr;
    }
    try {
        return &Template(name);
    } catch (const SceneError& error) {
        Log::Error(error.what());
        return nullptr;
    }
}
}
