/*
 * Init settles the state of a slot: its index, whether it is locked and which of the two lock
 * displays it gets. From then on OnStep reads the saved request anew each step and lets icon,
 * countdown and button follow it, so a changed request needs no call to this slot. A tap is only
 * passed on to the PostManager.
 */
#include "social/RequestItem.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "social/PostManager.h"
#include "social/ReceiveItem.h"

COMPONENT(RequestItem)

int RequestItem::GetSlotCount() {
    int last = 0;
    // The thresholds rise, so the last match wins: with a supportNum of 150 the result is 2.
    for (int i = 0; i < int(std::size(LockNumList)); i++) {
        last = LockNumList[i] <= SaveData::instance->data.supportNum ? i : last;
    }
    return last;
}

RequestItem::Data RequestItem::data() const { return SaveData::instance->GetRequestItemData(index); }

void RequestItem::Init(PostManager& post, int newIndex) {
    postManager = post;
    index = newIndex;
    const int missing = LockNumList[index] - SaveData::instance->data.supportNum;
    locked = missing > 0;
    // `locked` is tested first, so slot 0, which opens at 0, doesn't read before the list. With a
    // supportNum of 50, slot 2 is next with 50 missing, while slot 3 keeps the plain lock.
    const bool next = locked && LockNumList[index - 1] <= SaveData::instance->data.supportNum;
    Show(lockObject, locked && !next);
    Show(conditionObject, next);                 // only the first locked one says how far away it is, in place of its lock
    Write(conditionNumLabel, NumberText(missing) + LocalizationCustom::Get("772"));
    // Must come after `locked` is set, since the card's picture depends on it.
    SetSelected(false);
    OnStep();
}

void RequestItem::Select() {
    if (postManager && !locked && data().time <= 0) {
        postManager->Select(*this);
    }
}
void RequestItem::SetSelected(bool chosen) {
    selected = chosen;
    ShowPicture(card, locked ? "row_grey" : chosen ? "row_sun" : "row");
}

void RequestItem::OnStep() {
    const Data now = data();
    const bool sent = now.time > 0 && !locked;
    // The icon is rebuilt only when the item changes; the initial -1 lets even an empty slot be
    // drawn once.
    if (shownItem != now.mstId) {
        shownItem = now.mstId;
        ReceiveItem::ShowItem(requestIcon, now.mstId, 62);
    }
    if (requestIcon) {
        requestIcon->alpha(sent ? 0.45f : 1);
    }
    Show(emptyObject, !locked && now.mstId <= 0);
    Show(requestObject, sent);
    if (sent) {
        const int seconds = int(now.time);
        // 3725 seconds read 01:02:05.
        Write(restTimeLabel, NumberText(seconds / 3600 % 60, 2) + ":" + NumberText(seconds / 60 % 60, 2) + ":" + NumberText(seconds % 60, 2));
    }
    button->usable(!sent && !locked);
}
