/*
 * Plays a short dialogue over the board, one line for each touch. The table of speakers is
 * expanded once into EventData, from which Find picks the talk for the current stage. Open
 * switches the board off and shows the first line; Next adds lines through CreateIndex until none
 * is left, then ends by way of Skip. Every ending goes through Finish, which runs the waiting
 * callbacks and switches the board on again, so callbacks have to be added before Open.
 */
#include "play/TalkEvent.h"

#include "data/LocalizationCustom.h"
#include "engine/Button.h"
#include "engine/Label.h"
#include "engine/Preferences.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"
#include "puzzle/BlockManager.h"
#include "room/CityTutorial.h"
#include "stage/WorldManager.h"

COMPONENT(TalkEvent)
COMPONENT(TalkEventIndex)

namespace {
constexpr const char* faceSpriteNames[] = {"chara_user", "chara_normal_1", "chara_normal2_1", "chara_1",
                                           "chara_2",    "chara_3",        "chara_4",         "chara_5"};
constexpr const char* kTold = "TalkEvent.Told";        // the newest stage whose beginning was told
constexpr float kHop = 22;
constexpr float kAside = 24, kOutside = 480;           // the player's lines stand to the left; where they come from
constexpr std::size_t kSeen = 4;                       // lines, before the column moves up
constexpr float kFollow = 0.3f;                        // of the way, in a step

// Who speaks, line by line: before the stage, and after it is won.
constexpr struct {
    int stage;
    std::string_view before, won;
} kTalks[] = {
    {1, "010", ""},       {20, "202", "2"},     {40, "303", "3"},      {60, "202", "2"},   {80, "303", "3"},
    {100, "2320", "0232"}, {101, "0", ""},      {120, "20220", "2"},   {140, "4040", "4"}, {160, "40", "4"},
    {180, "202", "2"},    {200, "4202", "4"},   {201, "0", ""},        {220, "505", "0"},  {240, "202", "2"},
    {260, "5050", "0"},   {280, "205", "5"},    {300, "025", "2"},     {301, "0", ""},     {320, "606", "0"},
    {340, "202", "0"},    {360, "6060", "6"},   {380, "6206", "6"},    {400, "6020", "0"}, {401, "0", ""},
    {420, "202", "2"},    {440, "7070", "7"},   {460, "7202", "2"},    {480, "70720", "7"},
    {500, "20202023230456720320", "032"},
};
}

// Built on first use and never changed after, so the pointers that Find hands out stay valid.
const std::vector<TalkEvent::EventData>& TalkEvent::eventDatas() {
    static const std::vector<EventData> list = [] {
        std::vector<EventData> talks;
        for (const auto& talk : kTalks) {
            for (bool won : {false, true}) {
                EventData data{talk.stage, won, {}, {}};
                for (char face : won ? talk.won : talk.before) {
                    data.faces.push_back(face - '0');
                    // The face is pushed first, so lines count from 1: stage 20 gets "story 20 1"
                    // to "story 20 3" before it and "story 20 won 1" after it. These must match
                    // the localization keys.
                    data.talks.push_back("story " + std::to_string(talk.stage) + (won ? " won " : " ") + std::to_string(data.faces.size()));
                }
                if (!data.faces.empty()) {
                    talks.push_back(std::move(data));
                }
            }
        }
        return talks;
    }();
    return list;
}

const TalkEvent::EventData* TalkEvent::Find(bool clearEventFlag) {
    const bool main = WorldManager::worldMode() == WorldManager::Mode::Normal;
    const auto found = std::ranges::find_if(eventDatas(), [&](const EventData& data) {
        return main && data.stageNumber == WorldManager::GetStageNumber() && data.clearEventFlag == clearEventFlag;
    });
    return found == eventDatas().end() ? nullptr : &*found;
}

// Asking has an effect: a true answer is saved at once, so the next call for the same stage
// returns false. The mark only rises; once 40 is stored, stage 20 is no longer new.
bool TalkEvent::IsNew() {
    const int stage = WorldManager::GetStageNumber();
    if (!CityTutorial::Guides || !Find(false) || stage <= std::max(WorldManager::GetStageStarsCount(), Preferences::GetInt(kTold))) {
        return false;
    }
    Preferences::SetInt(kTold, stage);
    Preferences::Save();
    return true;
}

void TalkEvent::Open(bool clearEventFlag) {
    indexOriginal->object().active(false);
    eventData = Find(clearEventFlag);
    if (!eventData) {
        // Callers needn't check for a talk first: their callbacks run here just the same.
        Finish();
        return;
    }
    blockManager->enabled(false);
    object().active(true);
    // The guest starts as the first speaker who isn't the player; in a talk of the player alone,
    // the guest is hidden.
    const auto other = std::ranges::find_if(eventData->faces, [](int face) { return face != 0; });
    guest->object().active(other != eventData->faces.end());
    if (guest->object().active()) {
        guest->spriteName(faceSpriteNames[*other]);
    }
    CreateIndex(0);
}

void TalkEvent::CreateIndex(int indexNumber) {
    // Only the newest line keeps its button. Open comes with currentIndex at -1, when there is no
    // earlier line to touch.
    if (currentIndex >= 0) {
        indexList.back()->okButton->object().active(false);
    }
    currentIndex = indexNumber;
    const int face = eventData->faces[std::size_t(indexNumber)];
    const SceneObject& original = indexOriginal->object();
    auto& line = *original.Copy().GetComponent<TalkEventIndex>();
    const float side = face == 0 ? -1 : 1;
    // The third line, index 2, stands 240 below the original, 24 to the left for the player and 24
    // to the right for a guest.
    const Vec3 place = original.localPosition() + Vec3(kAside * side, -indexSpanY * float(indexNumber), 0);
    line.object().localPosition(place);
    for (SceneObject* part : {&line.card->object(), &line.talkLabel->object()}) {            // mirrored
        // The original is laid out for the player, whose factor is 1; for a guest x changes its
        // sign, which swaps card and text.
        part->localPosition(part->localPosition() * Vec3(-side, 1, 1));
    }
    line.card->spriteName(face == 0 ? "card_sky" : "card_coral");
    line.faceSprite->spriteName(faceSpriteNames[face]);
    line.talkLabel->text(LocalizationCustom::Get(eventData->talks[std::size_t(indexNumber)]));
    line.object().active(true);
    indexList.emplace_back(&line);
    Tween::MoveFrom(line.object(), place + Vec3(kOutside, 0, 0), {.duration = 0.35f, .curve = Curve::OutBack});
    Hop(face);
}

// Who speaks hops; another guest takes the place of the one before.
void TalkEvent::Hop(int face) {
    if (face != 0) {
        guest->spriteName(faceSpriteNames[face]);
    }
    SceneObject& speaker = face == 0 ? *captain : guest->object();
    // The speaker is put up at once and then falls back to 0, so a hop that interrupts another
    // still ends at rest.
    speaker.localPosition({0, kHop, 0});
    Tween::MoveTo(speaker, Axes::Y(0), {.duration = 0.45f, .curve = Curve::OutBounce});
}

void TalkEvent::Next() {
    if (!eventData) {
        return;
    }
    if (currentIndex + 1 < int(eventData->faces.size())) {
        CreateIndex(currentIndex + 1);
    } else {
        Skip();
    }
}

bool TalkEvent::Skip() {
    if (!eventData) {
        return false;
    }
    // The list is emptied before the objects go, so OnStep finds no lines and puts the column back
    // to 0.
    for (const auto& line : std::exchange(indexList, {})) {
        line->object().Destroy();
    }
    Finish();
    return true;
}

// The talk's state is cleared and the callbacks are moved out before they run. One that adds to
// finishCallMethods therefore doesn't disturb the loop, and none is called twice.
void TalkEvent::Finish() {
    eventData = nullptr;
    currentIndex = -1;
    object().active(false);
    for (const auto& call : std::exchange(finishCallMethods, {})) {
        call();
    }
    blockManager->enabled(true);
}

void TalkEvent::OnStep() {
    // With six lines the goal is 2 * 120 = 240, and the column covers 30% of what is left in each
    // step: 72, then 122.4. Up to four lines it goes straight to 0.
    const float goal = indexList.size() > kSeen ? float(indexList.size() - kSeen) * indexSpanY : 0;
    const Vec3 now = column->localPosition();
    column->localPosition({0, goal == 0 ? 0 : now.y + (goal - now.y) * kFollow, 0});
}
