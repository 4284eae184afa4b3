#include "app/Dim.h"

#include "engine/Sprite.h"
#include "engine/Time.h"

COMPONENT(Dim)

namespace {
std::int64_t lastHidden = -1;                          // the frame in which one went
}

void Dim::OnWake() { full = GetComponent<Sprite>()->alpha(); }

void Dim::OnEnable() {
    share = lastHidden == Time::frame ? 1 : 0;
    Show();
}

void Dim::OnStep() {
    share = std::min(share + Time::unscaledDelta() / time, 1.0f);
    Show();
}

void Dim::OnDisable() { lastHidden = Time::frame; }

void Dim::Show() { GetComponent<Sprite>()->alpha(full * share); }
