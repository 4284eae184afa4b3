// Scenes and templates as a person writes them; docs/scenes.md tells how. A mistake refuses the whole file and says
// file, line and the nearest right name.
#pragma once

#include "engine/SceneObject.h"

#include <stdexcept>
#include <string>
#include <vector>

struct SceneError : std::runtime_error {
    using std::runtime_error::runtime_error;     // one line a mistake: "scenes/Title.jsonc:12: …"
};

namespace SceneFile {
bool Exists(const std::string& scene);

// The objects of a scene with all their fields, not shown yet. World brings them to life.
std::vector<SceneObject*> Build(const std::string& scene);

// A template from content/templates/, made once and standing in no scene: `Template("Row").Copy(parent)`.
SceneObject& Template(const std::string& name);
SceneObject* FindTemplate(const std::string& name);          // none when there is no such file, or it is refused

// A template that was delivered as a text, known by its name from here on. None, with a line in the log, when refused.
SceneObject* AddTemplate(const std::string& name, const std::string& text);

// The same from a text, for tests; errors name it "text".
std::vector<SceneObject*> BuildText(const std::string& text);

std::vector<std::string> Names();                // all scenes
}
