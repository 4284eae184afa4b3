// What the player has sent the game for, and waits for: a window, another scene. The answer of a server may take half a minute, and players
// don't stand still. So what has come is kept, wherever they are by then; but a window opens, and a way leads somewhere, only while they still
// wait for just that: they have asked for nothing else, no window has opened and they have shut none since, and the scene is still the same visit.
//
//     Fetch<VoteFloorJson>(*this, URL::GetVoteData(), {{"deviceId", Global::deviceId}}, [this](VoteFloorJson& votes, bool wanted) {
//         known = votes;
//         if (wanted) {
//             votesWindow->Open();
//         }
//     });
//
// Who taps again while the answer is on its way asks nothing new, but wants it still. So no button needs a mark that it is busy.
//
// On a way to another scene nothing else can be done, and a turning mark says so; the key Back gives the way up. So it is where all that could be
// done next hangs on the answer, as in the guild that one is about to join.
//
// What opens by itself is no errand: it takes its turn (WindowQueue).
#pragma once

#include "net/JsonOperation.h"

class Errand {
public:
    enum class Leads { Nowhere, Away };          // to another scene, or to the only thing that matters until then

    // The player has just tapped for it.
    static Errand Begin() { return *Begin("", Leads::Nowhere); }
    static std::optional<Errand> Begin(const std::string& what, Leads leads);      // none when just that is under way already, or the player is on a way
    bool wanted() const;
    bool End() const;                            // the answer is there: was it wanted? Else it ends with its last copy

    static bool LeadsAway();                     // the player waits for another scene
    static bool GiveUp();                        // that way; false: there is none
    static bool Heard();                         // just now, and it was wanted
    static void Forget() { latest.reset(); }     // the player has turned to something for which no server is asked

    static void SceneLeaves();
    static void WindowMoves(const SceneObject& window, bool opens);

private:
    struct State;
    explicit Errand(std::shared_ptr<State> state) : state(std::move(state)) {}
    inline static std::weak_ptr<State> latest;   // for which the player waits
    std::shared_ptr<State> state;
};

// Asks what the player has tapped for. `then` hears the answer, and whether it is still waited for; who waits no longer needs no excuse either, so
// `otherwise` is called only while it is. They belong to the component, as after Ask; without one `then` comes whatever happens to the scenes.
template <class Reply> using Fetched = std::type_identity_t<std::function<void(Reply&, bool wanted)>>;

std::string ErrandName(const Component* owner, const std::string& url, const FormFields& form);

template <class Reply>
void Fetch(Component* owner, Errand::Leads leads, std::string url, FormFields form, Fetched<Reply> then, Otherwise otherwise) {
    const auto errand = Errand::Begin(ErrandName(owner, url, form), leads);
    if (!errand) {
        return;
    }
    const auto question = Velm::Question<Reply>(std::move(url), std::move(form),
        [errand, then = std::move(then)](Reply& reply) { then(reply, errand->End()); },
        [errand, otherwise = std::move(otherwise)](const std::string& error) {
            if (errand->End()) {
                otherwise(error);
            }
        });
    owner ? question->Start(*owner) : question->Start();
}
template <class Reply>
void Fetch(Component& owner, std::string url, FormFields form, Fetched<Reply> then, Otherwise otherwise = {}) {
    Fetch<Reply>(&owner, Errand::Leads::Nowhere, std::move(url), std::move(form), std::move(then), std::move(otherwise));
}
template <class Reply>
void Fetch(std::string url, FormFields form, Fetched<Reply> then, Otherwise otherwise = {}) {
    Fetch<Reply>(nullptr, Errand::Leads::Nowhere, std::move(url), std::move(form), std::move(then), std::move(otherwise));
}
// A way to another scene: `then` leads there, if it is still waited for.
template <class Reply> void FetchWay(std::string url, FormFields form, Answered<Reply> then) {
    Fetch<Reply>(nullptr, Errand::Leads::Away, std::move(url), std::move(form),
                 [then = std::move(then)](Reply& reply, bool wanted) {
                     if (wanted) {
                         then(reply);
                     }
                 }, {});
}
