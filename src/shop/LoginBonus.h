// The calendar of gifts: one for each day on which the player comes. The server says whether today is such a day; the gift is
// given at once, whatever happens to the scene, and the calendar then shows it. New players get things for their home for a
// week, afterwards coins and diamonds in turn. Events may bring calendars of their own, and on the same day there is one more
// in the kittens' room.
#pragma once

#include "shop/GetWindow.h"

#include <deque>

class Label;
class MessageWindow;
class Sprite;

class LoginBonus : public Component {
public:
    static constexpr int BeginnerMaxLogin = 7;
    struct EventBonus {
        int id = 0, count = 0;                   // count: the day reached, from 1
        std::string reward_info, title_jp, title_en;
        std::vector<ObtainedItem> RewardList() const;          // "category_item_amount,…"; what isn't one is left out
        FIELDS(EventBonus, id, count, reward_info, title_jp, title_en)
    };
    struct LoginBonusFlag {
        int bonus_flg = 0, is_renzoku = 0;
        std::vector<EventBonus> event_bonus;
        FIELDS(LoginBonusFlag, bonus_flg, is_renzoku, event_bonus)
    };
    static bool Comes();                         // to whoever knows the home, and is there
    static void AskForToday();
    inline static double heard = 0;              // when the server last told of the day, in seconds since the start
    static void Grant(const LoginBonusFlag& today);            // everything of this day
    static void Forget();                        // another player comes
    static void GrantCat();                      // in the kittens' room; once, if this run has seen the day's gift at home

    void Take();                                 // the button: a paw stamps the day

    // Set in the scene.
    Link<MessageWindow> messageWindow;
    Link<Label> titleLabel, itemLabel, continueLabel;
    std::vector<Link<SceneObject>> heading;      // ribbon and cat …
    Link<SceneObject> logo;                      // … or what the kittens' calendar has in their place
    std::vector<Link<SceneObject>> days;         // as many as a calendar can have
    Link<SceneObject> hand, button;
    Link<MessageWindow> beginnerImageWindow;     // after a gift for the home: where it waits, and at first what the calendar is about. It leaves by itself
    Link<Sprite> giftSprite;                     // … the gift
    Link<Label> whereLabel, nextLabel;
    bool catBonusFlag = false;                   // this is the one in the kittens' room

    FIELDS(LoginBonus, messageWindow, titleLabel, itemLabel, continueLabel, heading, logo, days, hand, button, beginnerImageWindow, giftSprite, whereLabel, nextLabel,
           catBonusFlag)
    CALLS(LoginBonus, Take, ShowNext)

    void OnStart() override;
    void OnStep() override;
    void ShowNext();                             // the next calendar in its turn; without any, the news

private:
    struct Calendar {
        std::string title;
        std::vector<ObtainedItem> gifts;
        int today;                               // from 0
        int before = 0;                          // days of earlier rounds, which the days go on from
        bool first = false;                      // that this player has ever seen
        std::string below;                       // how many days in a row, and all in all; or the rest of an event's title
        bool ofKittens = false;
    };
    static void Give(Calendar calendar);
    void ShowCalendar();
    // Coins and diamonds; the days in a row, from 1, and all of them.
    static void GiveDaily(int continueDay, int totalDay, bool ofKittens = false);
    Routine Stamp();
    static void PlaceDay(SceneObject& day, int index, int shown);
    void ShowDay(SceneObject& day, const Calendar& calendar, int index);
    inline static std::deque<Calendar> waiting;  // given, but not shown yet
    inline static bool isBonus = false, continues = false;     // today's gift was given in this run; yesterday's, too
    bool explain = false;
    std::optional<ObtainedItem> furniture;       // the latest gift that has to be found in the home
    Link<SceneObject> todayObject;
};
