#include "app/ServerList.h"

#include "app/SceneParts.h"
#include "engine/ScrollView.h"
#include "engine/Tween.h"

COMPONENT(ServerList)

bool ServerList::Ask(const std::string& what) {
    if (question == what) {
        return false;
    }
    question = what;
    ::Show(waiting, known == 0);
    Tell("");
    return true;
}

void ServerList::Show(int count, RecycledRows::Fill fill) {
    const bool first = known == 0;
    question.clear();
    known = count;
    ::Show(waiting, false);
    Tell(count == 0 ? empty : "");
    auto rows = GetComponent<RecycledRows>();
    if (!rows) {
        return;
    }
    if (auto scroll = GetComponent<ScrollView>(); scroll && first) {
        scroll->Reset();
    }
    rows->Show(count, std::move(fill));
    for (int i = 0; first && i < std::min(count, int(rows->rows().size())); i++) {        // one after the other
        Tween::ScaleFrom(rows->rows()[std::size_t(i)], 0.9f, {.duration = 0.3f, .curve = Curve::OutBack, .delay = 0.04f * float(i)});
    }
}

void ServerList::Refresh() {
    if (auto rows = GetComponent<RecycledRows>()) {
        rows->Refresh();
    }
}

bool ServerList::Arrives(const std::string& what) {
    if (!Awaits(what)) {
        return false;
    }
    question.clear();
    ::Show(waiting, false);
    return true;
}

void ServerList::Fail(const std::string& what) {
    if (Arrives(what) && known == 0) {
        Tell("350");
    }
}

void ServerList::Forget() {
    Show(0, [](SceneObject&, int) {});
    Tell("");
}

void ServerList::Tell(const std::string& key) {
    ::Show(note, !key.empty());
    ::Show(sleeper, !key.empty());
    if (!key.empty()) {
        Write(note, LocalizationCustom::Get(key));
    }
}
