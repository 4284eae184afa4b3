// The small badge with a count on a button, and the counts themselves: features set the count of a kind, and the badge
// that shows it follows. The counts are kept when the game ends.
#pragma once

#include "engine/Component.h"

class Animator;
class Label;
class Sprite;

ENUM(UINoticeType, None, Present, Achieve, Box, Order, Shop, Album, Mission, Showroom, Babyroom, Collection, CatEffect, Friend, Post, All)

class UINotice : public Component {
public:
    static int GetNotice(UINoticeType type);
    static void SetNotice(UINoticeType type, int count);
    static void SetNotice(UINoticeType type, bool on) { SetNotice(type, on ? 1 : 0); }
    [[maybe_unused]] static void SetNoticeMinusOne(UINoticeType type) { SetNotice(type, GetNotice(type) - 1); }
    static int CountAll();                       // of the badges that count towards the kind All

    int Count() const { return countValue; }
    void Count(int value);
    void Refresh();

    // Set in the scene. Without them: the object's own sprite, and the first label below.
    UINoticeType uiNoticeType = UINoticeType::None;
    Link<Sprite> flag;
    Link<Label> count;
    Link<Animator> animator;                     // moves while there is something to tell
    bool allCount = false;
    bool number = true;                          // off: the label keeps its own text, "!"

    void OnWake() override;
    void OnEnable() override { Refresh(); }

    FIELDS(UINotice, uiNoticeType, flag, count, animator, allCount, number)
    CALLS(UINotice, Refresh)

private:
    inline static std::vector<Link<UINotice>> all;
    int countValue = 0;
};
