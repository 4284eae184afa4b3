/*
 * Runs the windows of the town event on top of EventManager, which holds the event and the
 * player's row. Opening goes through checks for a newer version and for the tutorial, then takes
 * the presents that are due, draws the main window and asks the server for the player's rank.
 * While that window is open, OnStep keeps the remaining time fresh, redraws when the event stops
 * or starts running, and closes the window once the event is gone. The lists of presents and the
 * rule pages are built when they are opened; the ranking opens only after its reply has come.
 * Since mstEvent can vanish between two clicks, the entry points test it before they use it.
 */
#include "event/EventTopWindow.h"

#include "app/Breathing.h"
#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/Tabs.h"
#include "app/UpdateWindow.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/RecycledRows.h"
#include "engine/ScrollView.h"
#include "event/EventManager.h"
#include "event/EventTutorialManager.h"
#include "event/EventRewardItem.h"
#include "event/EventVisitor.h"
#include "event/RankingIndex.h"
#include "net/AtlasList.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "shop/BuyDiamondWindow.h"
#include "town/OrderManager.h"

#include <algorithm>

COMPONENT(EventTopWindow)

using namespace Velmora::Scenic::WWW::Json;
using Text = LocalizationCustom;

// -------------------------------------------------------------------------------------------------------- how far it is

void EventTopWindow::OpenEventTop() {
    // An event that no longer runs still opens as long as its presents can be fetched.
    if (!EventManager::IsActive() && !EventManager::IsReceive()) {
        return;
    }
    // This comes before the tutorial and before any present is handed out, so neither happens when
    // the update window has to open instead.
    if (AssetBundleLoadManager::CheckUpdateVersion(EventManager::mstEvent->versionList)) {
        UpdateWindow::Open();
        return;
    }
    if (EventManager::IsActive() && !EventManager::IsFinishTutorial()) {
        // The tutorial calls back later, when this window may no longer exist; the Link turns
        // false in that case, where a bare this would dangle.
        EventTutorialManager::Enter([self = Link<EventTopWindow>(*this)] {       // nothing to teach, or no answer
            if (self) {
                self->OpenTop();
            }
        });
    } else {
        OpenTop();
    }
}

void EventTopWindow::OpenTop() {
    if (!EventManager::IsActive() && !EventManager::IsReceive()) {     // the server has taken it away meanwhile
        return;
    }
    CageWindowManager::CancelFunctionStatic();
    EventManager::Instance->CloseTelop();
    // The presents are taken before ShowEvent, because its tiles read the list of received ones to
    // set their ticks.
    const std::vector<ObtainedItem> presents = EventManager::ReceiveRewards();
    ShowEvent();
    topWindow->Open();
    getWindow->Open(presents);
    LoadOwnRank();
}

// Its last second may pass while somebody looks, and the server may take it away.
void EventTopWindow::OnStep() {
    // This test must stay first: the other branch leads to ShowEvent, which dereferences mstEvent
    // without asking.
    if (topWindow->openFlag() && !EventManager::mstEvent) {
        topWindow->CloseWhenOpened();
    } else if (topWindow->openFlag()) {
        eventUITimeLabel->text(EventManager::RestTime());
        // The whole window is drawn again only when the state flips; in the steps between, just
        // the time label changes.
        if (EventManager::IsActive() != shownActive) {
            ShowEvent();
        }
    }
}

// Needs an event: callers make sure that mstEvent is set. It also stores the state it has drawn in
// shownActive, with which OnStep compares.
void EventTopWindow::ShowEvent() {
    const MstEvent& event = *EventManager::mstEvent;
    const bool active = shownActive = EventManager::IsActive();
    eventTitleLabel->text(EventManager::ServerText("en" + NumberText(event.id)));
    taskLabel->text(Text::Format("event task", Text::LocalizeType::Normal, {SaveData::instance->GetMstItemName(event.target_item)}));
    dishSprite->picture(AtlasList::ItemPicture(SaveData::instance->GetMstItem(event.target_item)));
    const int prize = event.GetRewardCatNo();
    crown->active(prize > 0);
    const std::vector<int>& guests = event.visitorList;
    // The cat that can be won comes first, then the first guest; with neither, number 1 stands in,
    // so that front() is never called on an empty list.
    CatManager::SetImageQuil(*eventRewardCatSprite, prize > 0 ? prize : guests.empty() ? 1 : guests.front());
    eventUITimeLabel->text(EventManager::RestTime());
    eventDialogTimeLabel->text(EventManager::DateText(event.EndDatetime(), true));
    receiveLabel->text(Text::Format("fetch until", Text::LocalizeType::Normal, {EventManager::DateText(event.ReceiveDatetime(), true)}));
    eventPeriodLabel->text(Text::Get("1059") + EventManager::DateText(event.RewardDatetime(), false) + Text::Get("1060"));
    ::Show(eventPeriodLabel, !event.RewardDatetime().isNever());
    ruleButton->active(event.rule_page > 0);
    running->active(active);
    topFinishObject->active(!active);
    workButtons->active(active);
    thanksButton->active(!active);

    EventVisitor::ShowGuests(finishCatList);
    const std::optional<Tbl_Event> row = EventManager::GetEventData();
    // A player without a row for this event counts as having collected 0.
    ShowProgress(row ? row->count() : 0);
}

// Five presents round the next one; the meter ends on the way between two of them.
void EventTopWindow::ShowProgress(int count) {
    const MstEvent& event = *EventManager::mstEvent;
    topCurrentLabel->text(AmountText(count));
    const auto next = event.GetNextEventCollectRewardList(count);
    ::Show(topNextLabel, next && EventManager::IsActive());
    ::Show(topRewardLabel, next && EventManager::IsActive());
    if (next) {
        topNextLabel->text(Text::Format("next gift in", Text::LocalizeType::Normal, {AmountText(next->value - count)}));
        topRewardLabel->text(BuyDiamondWindow::GetItemNameCity(next->rewardCategory(), next->reward_id) + " x" + AmountText(next->reward_volume));
    }
    std::vector<MstEventReward> presents = event.GetRewardList(MstEvent::Collect);
    std::ranges::stable_sort(presents, {}, &MstEventReward::value);
    const int all = int(presents.size()), shown = int(tiles.size());
    const int reached = int(std::ranges::count_if(presents, [count](const MstEventReward& one) { return one.value <= count; }));
    // Keeps the next present in the middle tile where it can. With 5 tiles and 12 presents, 6
    // reached give first = 4, so the tiles show 4 to 8 and index 6 is in the middle. 1 reached
    // would give -1 and is raised to 0; 12 reached would give 10 and is lowered to 7, the last
    // full set. With fewer presents than tiles the upper limit is 0.
    const int first = std::clamp(reached - shown / 2, 0, std::max(all - shown, 0));
    const std::optional<Tbl_Event> row = EventManager::GetEventData();
    const auto received = row ? row->LoadGetData() : std::vector<Tbl_Event::GetData>{};
    for (int i = 0; i < shown; i++) {
        SceneObject& tile = *tiles[std::size_t(i)];
        // When there are fewer presents than tiles, the spare ones are hidden and skipped, which
        // also keeps the index below within the list.
        tile.active(first + i < all);
        if (!tile.active()) {
            continue;
        }
        const MstEventReward& present = presents[std::size_t(first + i)];
        // Done means received, not merely reached, so a present whose number is met but which has
        // not been handed out gets no tick.
        const bool done = EventManager::IsReceivedReward(received, present.data_id), isNext = EventManager::IsActive() && next && next->data_id == present.data_id;
        tile.GetComponent<Sprite>()->spriteName(done ? "row_grey" : isNext ? "row_sun" : "row");
        tile.GetComponent<BreathMove>()->enabled(isNext);
        Sprite& icon = *tile.Find("Icon")->GetComponent<Sprite>();
        BuyDiamondWindow::SetSpriteName(icon, present.rewardCategory(), present.reward_id);
        icon.FitInto(46);
        icon.alpha(done ? 0.5f : 1);
        tile.Find("Amount")->GetComponent<Label>()->text(present.reward_volume > 1 ? "x" + AmountText(present.reward_volume) : "");
        tile.Find("Need/Number")->GetComponent<Label>()->text(AmountText(present.value));
        tile.Find("Check")->active(done);
    }
    const float left = -float(progressSprite->width()) / 2;
    // Gives the x at which a present sits on the meter. Presents before the first tile, and index
    // -1 when nothing is reached yet, lie at the left edge; those behind the last tile are held at
    // it. The tiles' x has to be counted from the middle of the bar, as left is.
    const auto place = [&](int index) { return index < first ? left : tiles[std::size_t(std::min(index - first, shown - 1))]->localPosition().x; };
    // Without a next present the meter stays full.
    float end = -left;
    if (next && reached < all) {
        const int from = reached > 0 ? presents[std::size_t(reached - 1)].value : 0;
        // Goes from the last reached present towards the next by the share collected between them.
        // With 100 reached, 150 next and 120 collected, that is 20 / 50 = 0.4 of the way. The
        // lower limit of 1 prevents a division by zero.
        end = Lerp(place(reached - 1), place(reached), float(count - from) / float(std::max(next->value - from, 1)));
    }
    // -2 * left is the width of the bar. At a width of 400, left is -200, and an end at -40 fills
    // 160 / 400 = 0.4.
    progressSprite->fillAmount((end - left) / (-2 * left));
}

// The window closes in any case, but only a dish of the food category leads on to cooking; without
// an event there is no dish and nothing more happens.
void EventTopWindow::ClickJump() {
    topWindow->CloseWhenOpened();
    const Mst_Item* dish = EventManager::mstEvent ? SaveData::instance->GetMstItem(EventManager::mstEvent->target_item) : nullptr;
    if (dish && dish->category == int(SaveData::ItemCategory::food)) {
        OrderManager::LeadToWork({.kind = int(Orders::Kind::Cooking), .target = dish->id});
    }
}

// -------------------------------------------------------------------------------------------------------------- the rules

void EventTopWindow::OpenRule() {
    ShowRule(0);
    ruleWindow->Open();
}

// Pages count from 0 here, while the label and the picture's name count from 1: page 0 of event 7
// asks for "event_en_7_1", or "event_jp_7_1" in Japanese. A page out of range changes nothing, so
// ClickPrev and ClickNext need no test of their own; without an event every page is out of range.
void EventTopWindow::ShowRule(int page) {
    const int pages = EventManager::mstEvent ? EventManager::mstEvent->rule_page : 0;
    if (page < 0 || page >= pages) {
        return;
    }
    rulePage = page;
    rulePageLabel->text(NumberText(page + 1) + "/" + NumberText(pages));
    rulePrevButton->active(page > 0);
    ruleNextButton->active(page < pages - 1);
    const std::string language = Text::Japanese() ? "jp_" : "en_";
    // Hidden until the new picture is there, or else the previous page would stand under the new
    // number. If none arrives, it stays hidden.
    ruleSprite->object().active(false);
    ruleSpriteLoader.Load("event_" + language + NumberText(EventManager::mstEvent->id) + "_" + NumberText(page + 1), [this](const PictureRef& picture) {
        if (picture) {
            ruleSprite->object().active(true);
            ruleSprite->picture(picture);
        }
    });
}

// ----------------------------------------------------------------------------------------------------------- all presents

void EventTopWindow::OpenReward() {
    ClickRewardTab("1");
    rewardWindow->Open();
}

// "2" chooses the presents for places; any other text chooses those for dishes. Both lists are
// built anew at each click, so presents received meanwhile show up.
void EventTopWindow::ClickRewardTab(std::string type) {
    if (!EventManager::mstEvent) {
        return;
    }
    const MstEvent& event = *EventManager::mstEvent;
    const bool places = type == "2";
    rewardTabs->chosen(places);
    pointRewards->active(!places);
    rankingRewards->active(places);
    (places ? rankingRewards : pointRewards)->GetComponent<ScrollView>()->Reset();
    if (places) {
        struct Tier {
            std::vector<MstEventReward> rewards;
            int first;
        };
        std::vector<int> lasts = event.GetRankingValueList();
        std::ranges::sort(lasts);                      // whatever the order in which the server names them
        std::vector<Tier> tiers;
        for (std::size_t i = 0; i < lasts.size(); i++) {
            // A tier is known by its last place only; its first is one behind the last of the tier
            // before. Lasts of 1, 10 and 100 give the ranges 1 to 1, 2 to 10 and 11 to 100, which
            // is why they must be sorted.
            tiers.push_back({event.GetRankingRewardList(lasts[i]), i == 0 ? 1 : lasts[i - 1] + 1});
        }
        // The tiers are captured by value, so filling a row does not depend on the locals of this
        // function.
        rankingRewards->GetComponent<RecycledRows>()->Show(int(tiers.size()), [tiers](SceneObject& row, int index) {
            row.GetComponent<EventRewardItem>()->InitializeRanking(tiers[std::size_t(index)].rewards, tiers[std::size_t(index)].first);
        });
        return;
    }
    const std::optional<Tbl_Event> own = EventManager::GetEventData();
    const auto received = own ? own->LoadGetData() : std::vector<Tbl_Event::GetData>{};
    const auto got = [received](const MstEventReward& one) { return EventManager::IsReceivedReward(received, one.data_id); };
    std::vector<MstEventReward> presents = event.GetRewardList(MstEvent::Collect);
    // Presents still to be had move to the front, and both groups keep their order: with A and C
    // received, A B C D becomes B D A C.
    std::ranges::stable_partition(presents, std::not_fn(got));
    pointRewards->GetComponent<RecycledRows>()->Show(int(presents.size()), [presents, got, dish = event.target_item](SceneObject& row, int index) {
        const MstEventReward& one = presents[std::size_t(index)];
        row.GetComponent<EventRewardItem>()->InitializeCollect(one, got(one), dish);
    });
}

// ------------------------------------------------------------------------------------------------------------ the ranking

void EventTopWindow::AskForRanks(bool all, std::function<void(EventRankJson&)> then) {
    if (EventManager::mstEvent) {
        Vm::Json::JsonController<EventRankJson>(URL::GetEventRank(), std::move(then), nullptr,
                                                {{"deviceId", Global::deviceId}, {"eventId", EventManager::mstEvent->id}, {"list", int(all)}}, this);
    }
}

void EventTopWindow::LoadOwnRank() {
    AskForRanks(false, [this](EventRankJson& reply) { ShowOwnRank(reply); });
}

void EventTopWindow::ShowOwnRank(const EventRankJson& reply) const {
    topRankingText->text(EventManager::GetRankingText(reply.selfRank));
    topRankPointText->text(reply.selfRank > 0 ? AmountText(reply.selfScore) + "pt" : "--");
}
// The new points appear at once; the reply to LoadOwnRank then sets the place and writes the
// points again as the server has them.
void EventTopWindow::ShowPoints(int points) {
    topRankPointText->text(AmountText(points) + "pt");
    LoadOwnRank();
}

void EventTopWindow::OpenRanking() {
    const auto errand = Errand::Begin("event ranks", Errand::Leads::Nowhere);
    if (!errand) {
        return;
    }
    // The reply refreshes the main window's rank as well, so both windows show the same numbers.
    AskForRanks(true, [this, errand = *errand](EventRankJson& reply) {
        ShowOwnRank(reply);
        rankingList->GetComponent<ScrollView>()->Reset();
        rankingList->Show(int(reply.rankList.size()), [ranks = reply.rankList](SceneObject& row, int index) {
            const EventRankJson::Rank& one = ranks[std::size_t(index)];
            // The place comes from the position in the list, not from the score, so players with
            // equal points get different places.
            row.GetComponent<RankingIndex>()->Show({index + 1, one.userId, one.iconId, one.userName, one.countryCode, AmountText(one.userScore) + "pt", "", "",
                                                   one.iconSize, one.iconEffect});
        });
        indexSelf->Show({reply.selfRank, 0, SaveData::instance->data.favoriteAnimalId, Text::Get("you"), Global::country,
                         reply.selfRank > 0 ? AmountText(reply.selfScore) + "pt" : "--", ""});
        // The rows are filled by now; the window opens only if the errand still stands when the
        // answer arrives.
        if (errand.End()) {
            rankingWindow->Open();
        }
    });
}
