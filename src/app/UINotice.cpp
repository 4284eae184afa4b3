/*
 * Keeps the counts in the preferences and pushes a new count to the badges of that kind that have
 * woken. A badge refreshes itself from its kind's stored count, then has the total stored under
 * All, which refreshes the badges of that kind in turn. The list of badges is shared by them all.
 */
#include "app/UINotice.h"

#include "engine/Animator.h"
#include "engine/Label.h"
#include "engine/Preferences.h"
#include "engine/Sprite.h"

COMPONENT(UINotice)

namespace {
std::string Key(UINoticeType type) { return "UINotice.NoticeStatus.Key." + ToText(type); }
}

int UINotice::GetNotice(UINoticeType type) { return Preferences::GetInt(Key(type)); }

void UINotice::SetNotice(UINoticeType type, int count) {
    Preferences::SetInt(Key(type), std::max(count, 0));
    std::erase_if(all, [](const auto& badge) { return !badge; });
    // A copy, because Refresh comes back here for All and may erase from the list while this loop
    // runs.
    for (const Link<UINotice>& badge : std::vector(all)) {
        if (badge && badge->uiNoticeType == type) {
            badge->Refresh();
        }
    }
}

int UINotice::CountAll() {
    int sum = 0;
    for (const auto& badge : all) {
        sum += badge && badge->allCount ? std::max(badge->countValue, 0) : 0;
    }
    return sum;
}

void UINotice::OnWake() {
    flag = flag ? flag : Link<Sprite>(GetComponent<Sprite>());
    count = count ? count : Link<Label>(object().GetComponentBelow<Label>(true));
    all.push_back(this);
}

void UINotice::Count(int value) {
    countValue = value;
    if (flag) {
        flag->enabled(value > 0);
    }
    if (count) {
        if (number) {
            count->text(std::to_string(value));
        }
        count->enabled(value > 0);
    }
}

void UINotice::Refresh() {
    Count(GetNotice(uiNoticeType));
    if (animator) {
        animator->speed = countValue > 0 ? 1.0f : 0.0f;
    }
    // A badge of All stops here, or it would call itself without end. With two counted badges at 2
    // and 1, All becomes 3.
    if (uiNoticeType != UINoticeType::All) {
        SetNotice(UINoticeType::All, CountAll());
    }
}
