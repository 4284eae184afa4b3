/*
 * Decides whether an answer still finds the player waiting for it. Begin makes an errand the
 * latest one, windows and scenes that move leave their step number behind, and wanted() compares
 * the errand's last tap with those numbers. End() closes the errand and tells its caller whether
 * it may still act.
 */
#include "app/Errand.h"

#include "app/OpenWindows.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/Time.h"

struct Errand::State {
    std::string what;
    Leads leads;
    std::int64_t since = Time::frame;            // the last tap for it
    bool over = false;
};

namespace {
std::int64_t windowMoved = -1, sceneLeft = -1, heard = -1;     // the last step in which that happened
}

std::optional<Errand> Errand::Begin(const std::string& what, Leads leads) {
    // Only a second way is refused; an errand that leads nowhere may still start, and then takes
    // the way's place as the latest.
    if (leads == Leads::Away && LeadsAway()) {
        return {};
    }
    static std::vector<std::weak_ptr<State>> all;
    std::erase_if(all, [](const auto& one) { return one.expired() || one.lock()->over || one.lock()->since <= sceneLeft; });
    for (const auto& one : all) {
        if (const auto state = one.lock(); !what.empty() && state->what == what) {
            // A repeated tap renews the running errand, so it is wanted again even if a window has
            // opened since the first. Empty names match nothing here, which is why the plain
            // Begin() can count on a result.
            state->since = Time::frame;
            latest = state;
            return {};
        }
    }
    const auto state = std::make_shared<State>(what, leads);
    all.push_back(state);
    latest = state;
    return Errand(state);
}

// A tap in step 100 outlasts a window that moves in step 100, but not one in step 101; a scene
// left in step 100 already ends it.
bool Errand::wanted() const { return !state->over && latest.lock() == state && state->since >= windowMoved && state->since > sceneLeft; }
bool Errand::End() const {
    // Read before `over` is set, which would make it false.
    const bool was = wanted();
    state->over = true;
    heard = was ? Time::frame : heard;
    if (was && Velm::JsonOperation::asked != Velm::JsonOperation::kNobody) {
        Velm::JsonOperation::asked = Time::frame;
    }
    return was;
}
bool Errand::Heard() { return heard >= Time::frame - 1; }

bool Errand::LeadsAway() {
    const auto state = latest.lock();
    return state && state->leads == Leads::Away && Errand(state).wanted();
}
bool Errand::GiveUp() {
    const bool away = LeadsAway();
    if (away) {
        Forget();
    }
    return away;
}

// An answer that does so unasked finds the player elsewhere by now.
void Errand::WindowMoves(const SceneObject& window, bool opens) {
    if (opens && Velm::JsonOperation::asked < windowMoved && windowMoved < Time::frame && OpenWindows::Any()) {
        Log::Error(window.Path() + " opens for an answer over what the player has opened since");
    }
    if (opens || !Input::touches().empty() || Input::WentDown(Key::Back) || Input::WentUp(Key::Back)) {        // else it shuts by itself
        windowMoved = Time::frame;
    }
}
void Errand::SceneLeaves() {
    if ((Velm::JsonOperation::asked < windowMoved && windowMoved < Time::frame) || Velm::JsonOperation::asked <= sceneLeft) {
        Log::Error("an answer leads to another scene, and the player no longer waits for that");
    }
    sceneLeft = Time::frame;
}

std::string ErrandName(const Component* owner, const std::string& url, const FormFields& form) {
    std::string name = std::to_string(std::uintptr_t(owner)) + " " + url;
    for (const FormField& field : form) {
        // With the values in the name, the same url asked with another value is another errand.
        name += "\n" + field.value.value_or("");
    }
    return name;
}
