/*
 * Keeps what is shown in one sorted list and paints that list once for each camera. Gather marks
 * the objects that panels and cameras start from and tells every entry who draws it, Sort turns
 * this into two numbers to compare, and PaintInOrder walks the result. Changes only note that
 * something is out of date; the work is done when a picture or a place is next asked for. PlaceOf
 * builds its numbers by the same rules, so that touches and the picture agree on what lies in
 * front.
 */
#include "engine/Drawing.h"

#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Font.h"
#include "engine/Panel.h"
#include "engine/Screen.h"
#include "engine/World.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int kFirstPanel = 3001, kBetweenPanels = 10;   // a material's queue may stand between two panels
constexpr int kNoPanel = 3000;
// One for each bit of the masks. Cameras that come later in the order get no bit and are not
// painted.
constexpr std::size_t kMostCameras = 32;

struct Entry {
    std::uint64_t front, back;       // queue and order; z and place in the tree
    Drawable* drawable;              // none: gone since the last picture
    std::uint32_t treePlace = 0;     // 0: not asked yet
    bool operator<(const Entry& other) const {
        return front != other.front ? front < other.front : back < other.back;
    }
};
std::vector<Entry> entries;
std::vector<Panel*> panels;
std::vector<Camera*> cameras;

// An object that gathers what is below it: for a panel, for cameras of its own, or for both.
struct Gatherer {
    Link<SceneObject> object;
    Drawers drawers;
};
std::vector<Gatherer> gatherers;
std::uint32_t otherCameras = 0;      // those that draw what nobody names
std::int64_t gatheredAt = -1;
bool inOrder = false;

// The queue decides before the order. Flipping the top bit makes signed orders compare rightly as
// unsigned numbers: -1 becomes 0x7FFFFFFF and 0 becomes 0x80000000.
std::uint64_t Front(int queue, int order) {
    return std::uint64_t(std::uint32_t(queue)) << 32 | (std::uint32_t(order) ^ 0x80000000u);
}
// The inversion makes a greater z the smaller number, so far things are drawn first: z 0 gives
// 0x7FFFFFFF in the upper half, z 1 gives 0x7FFE795F. The limits keep the cast inside an int, so
// beyond 21000 either way all z count as equal and the tree decides.
std::uint64_t Back(float z, std::uint32_t treePlace) {
    // Steps of a hundred-thousandth, so that objects of one plane stay in the tree's order however it is reached.
    float steps = std::min(std::max(z * 1e5f, -2.1e9f), 2.1e9f);
    auto rounded = std::uint32_t(std::int32_t(steps + (steps < 0 ? -0.5f : 0.5f)));
    return std::uint64_t(~(rounded ^ 0x80000000u)) << 32 | treePlace;
}
}

void Drawable::ComeIntoView() { Drawing::Add(*this); }
void Drawable::LeaveView() { Drawing::Remove(*this); }

// Setting the same value again, as may happen every frame, costs no new sorting.
void Drawable::order(int value) {
    inOrder = inOrder && ownOrder == value;
    ownOrder = value;
}
void Drawable::queue(int value) {
    inOrder = inOrder && ownQueue == value;
    ownQueue = value;
}

void Drawing::Add(Drawable& drawable) {
    if (drawable.place < 0) {
        inOrder = false;
        drawable.place = int(entries.size());
        entries.push_back({0, 0, &drawable});
        // Right only while the marks in the tree are; after a change there, Gather sets it again
        // for every entry.
        drawable.drawers = DrawersOf(drawable.object());
    }
}
void Drawing::Remove(Drawable& drawable) {
    if (drawable.place >= 0) {
        inOrder = false;
        // The entry stays as a hole, so that the places of the others remain valid until Sort
        // closes it. Painting doesn't look for holes and relies on that.
        entries[std::size_t(drawable.place)].drawable = nullptr;
        drawable.place = -1;
    }
}
void Drawing::Add(Panel& panel) {
    panels.push_back(&panel);
    Stale();
}
void Drawing::Remove(Panel& panel) {
    std::erase(panels, &panel);
    Stale();
}
void Drawing::Add(Camera& camera) {
    cameras.push_back(&camera);
    Stale();
}
void Drawing::Remove(Camera& camera) {
    std::erase(cameras, &camera);
    Stale();
}
void Drawing::Stale() { gatheredAt = -1; }
const std::vector<Camera*>& Drawing::Cameras() {
    Gather();
    return cameras;
}

// Finds out again which panel and which cameras everything belongs to, after the tree, a panel or a camera has changed.
void Drawing::Gather() {
    if (gatheredAt == World::treeChanges()) {
        return;
    }
    gatheredAt = World::treeChanges();
    inOrder = false;
    // The marks are places in the old list and would point at wrong gatherers in the new one.
    for (Gatherer& old : gatherers) {
        if (old.object) {
            old.object->gathers = 0;
        }
    }
    gatherers.assign(1, {});                     // 0 stands for none
    // Marks the object on first use, so one that is both a panel and a camera's root shares a
    // gatherer. The reference must be used at once: the next call may move the list.
    auto gatherer = [](SceneObject& object) -> Gatherer& {
        if (!object.gathers) {
            object.gathers = std::uint16_t(gatherers.size());
            gatherers.push_back({object});
        }
        return gatherers[object.gathers];
    };
    std::stable_sort(cameras.begin(), cameras.end(), [](Camera* a, Camera* b) { return a->order() < b->order(); });
    // Without a camera, bit 0 stands for the plain look at the whole screen that PaintInOrder then
    // paints.
    otherCameras = cameras.empty() ? 1 : 0;
    for (std::size_t i = 0; i < std::min(cameras.size(), kMostCameras); i++) {
        for (const auto& root : cameras[i]->draws()) {
            if (root) {
                gatherer(*root).drawers.cameras |= 1u << i;
            }
        }
        otherCameras |= cameras[i]->draws().empty() ? 1u << i : 0;
    }
    std::sort(panels.begin(), panels.end(), [](Panel* a, Panel* b) {
        return a->depth() != b->depth() ? a->depth() < b->depth() : a->object().treePlace() < b->object().treePlace();
    });
    for (std::size_t i = 0; i < panels.size(); i++) {
        // By depth the panels get 3001, 3011, 3021 and so on. A drawable with a queue of 3015 thus
        // comes after the second panel and before the third.
        panels[i]->number = kFirstPanel + kBetweenPanels * int(i);
        gatherer(panels[i]->object()).drawers.panel = panels[i];
    }
    // Needs the marks of all panels, hence a loop of its own. The search starts at the parent, or
    // each panel would find itself.
    for (Panel* panel : panels) {
        const SceneObject* parent = panel->object().parent();
        panel->above = parent ? DrawersOf(*parent).panel : nullptr;
    }
    for (Entry& entry : entries) {
        if (entry.drawable) {
            entry.drawable->drawers = DrawersOf(entry.drawable->object());
            entry.treePlace = 0;
        }
    }
}

// Climbs from the object itself towards the root. Panel and cameras are looked for separately, so
// they may come from different objects, and for each the nearest one counts.
Drawers Drawing::DrawersOf(const SceneObject& object) {
    Drawers nearest;
    for (const SceneObject* at = &object; at && (!nearest.panel || !nearest.cameras); at = at->parent()) {
        if (at->gathers && at->gathers < gatherers.size()) {
            const Drawers& found = gatherers[at->gathers].drawers;
            nearest.panel = nearest.panel ? nearest.panel : found.panel;
            nearest.cameras = nearest.cameras ? nearest.cameras : found.cameras;
        }
    }
    nearest.cameras = nearest.cameras ? nearest.cameras : otherCameras;
    return nearest;
}

void Drawing::Sort() {
    Gather();
    if (inOrder && !SceneObject::zMoved) {
        return;
    }
    std::erase_if(entries, [](const Entry& entry) { return !entry.drawable; });
    bool sorted = true;
    for (std::size_t i = 0; i < entries.size(); i++) {
        Entry& entry = entries[i];
        const Drawable& drawable = *entry.drawable;
        const Panel* panel = drawable.drawers.panel;
        int queue = drawable.ownQueue;
        entry.front = Front(queue ? queue : panel ? panel->number : kNoPanel, drawable.ownOrder);
        entry.treePlace = entry.treePlace ? entry.treePlace : std::uint32_t(drawable.object().treePlace());
        entry.back = Back(drawable.object().world().origin.z, entry.treePlace);
        // The entry before has its new numbers already. When the order turns out to be the same,
        // the sort is saved.
        sorted = sorted && (i == 0 || !(entry < entries[i - 1]));
    }
    if (!sorted) {
        std::sort(entries.begin(), entries.end());
    }
    // Remove finds an entry by this number, and closing holes or sorting has moved the entries.
    for (std::size_t i = 0; i < entries.size(); i++) {
        entries[i].drawable->place = int(i);
    }
    inOrder = true;
    SceneObject::zMoved = false;
}

Drawing::Place Drawing::PlaceOf(const SceneObject& object, int depth) {
    Gather();
    const Panel* panel = DrawersOf(object).panel;
    int queue = 0;
    // A drawable on the object brings its own order and queue, and the depth that was passed in no
    // longer counts.
    if (auto drawable = object.GetComponent<Drawable>()) {
        depth = drawable->ownOrder;
        queue = drawable->ownQueue;
    }
    Camera* camera = Camera::Of(object);
    return {camera ? camera->order() : 0, Front(queue ? queue : panel ? panel->number : kNoPanel, depth),
            Back(object.world().origin.z, std::uint32_t(object.treePlace()))};
}

void Drawing::Paint(Canvas& canvas, const SceneObject* only) {
    Fonts::MakeRoom();
    Sort();
    PaintInOrder(canvas, only);
    // Sort has lowered the flag, so it can only have been raised by the painting. The picture is
    // begun anew just once; a flag raised by the second round waits for the next picture.
    if (SceneObject::zMoved) {       // something on a tilted object has come nearer, as only its place in the world tells
        canvas.Start();
        Sort();
        PaintInOrder(canvas, only);
    }
}

void Drawing::PaintInOrder(Canvas& canvas, const SceneObject* only) {
    auto paint = [&](std::uint32_t bit, Vec3 at, float size, Rect viewport, Color background) {
        Vec2 low = canvas.At({viewport.x * kScreenWidth, viewport.y * kScreenHeight});
        Vec2 high = canvas.At({(viewport.x + viewport.width) * kScreenWidth, (viewport.y + viewport.height) * kScreenHeight});
        // A camera's size is half the height it sees: with size 5, a viewport 1000 high on the
        // canvas gives a scale of 100. The y scale is negative because the canvas counts
        // downwards, and the offset puts the camera's position in the viewport's middle.
        float scale = (low.y - high.y) / (2 * size);
        View view{canvas, {scale, -scale}, (low + high) / 2.0f - Vec2(at) * Vec2(scale, -scale)};
        canvas.clip.clear();
        const bool whole = viewport == Rect{0, 0, 1, 1};     // the whole screen is the whole window
        if (background.a > 0) {
            canvas.Add(nullptr, Blend::Normal, [&](Vertex* quad) {
                const Vec2 screen(kScreenWidth, kScreenHeight), most(Screen::kWidest, Screen::kTallest);
                const Vec2 from = whole ? canvas.At((screen - most) / 2.0f) : low;
                const Vec2 to = whole ? canvas.At((screen + most) / 2.0f) : high;
                const Vec2 corners[] = {from, {to.x, from.y}, to, {from.x, to.y}};
                for (int i = 0; i < 4; i++) {
                    quad[i] = {corners[i], Packed(background), {0, 0}};
                }
            });
        }
        if (!whole) {
            canvas.ClipTo(std::array{low, Vec2(high.x, low.y), high, Vec2(low.x, high.y)});
        }
        const auto clip = canvas.clip;
        Panel* panel = nullptr;
        for (const Entry& entry : entries) {
            Drawable& drawable = *entry.drawable;
            if (!(drawable.drawers.cameras & bit) || (only && !drawable.object().IsBelow(*only))) {
                continue;
            }
            // Each panel clips from the viewport's own clip, not from what the last panel left.
            // Queues can put strangers between the drawables of one panel, which is then set up
            // more than once.
            if (drawable.drawers.panel != panel) {
                panel = drawable.drawers.panel;
                canvas.clip = clip;
                view.alpha = panel ? panel->shownAlpha() : 1;
                if (panel) {
                    panel->Clip(view);
                }
            }
            if (view.alpha > 0) {
                drawable.Draw(view);
            }
        }
    };
    if (cameras.empty()) {
        paint(1, Vec3(0), kScreenHeight / 2, {0, 0, 1, 1}, {0, 0, 0, 0});
    }
    for (std::size_t i = 0; i < std::min(cameras.size(), kMostCameras); i++) {
        const Camera& camera = *cameras[i];
        // A size of 0 would divide by zero in the scale. A listed camera that is passed over keeps
        // its bit, so nobody else takes over what it names.
        if (camera.activeAndEnabled() && camera.size > 0 && camera.viewport.width > 0 && camera.viewport.height > 0) {
            paint(1u << i, camera.object().position(), camera.size, camera.viewport, camera.background);
        }
    }
    canvas.clip.clear();
}
