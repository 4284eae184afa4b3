/*
 * Brings a guest to the event, one at a time, and lets the player serve it. Deliveries are counted
 * until a guest is due; then the server is asked for one and Arrive writes it into the player's
 * record, where a table id other than 0 means that somebody is there. ClickRespond serves it
 * through a Deal that carries its own copy of guest and dish, so the answer can be settled later.
 * OnStep draws what the record says.
 */
#include "event/EventVisitor.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/WorldSprite.h"
#include "event/EventManager.h"
#include "event/EventTopWindow.h"
#include "net/AtlasList.h"
#include "net/Deal.h"
#include "net/Post.h"
#include "net/URL.h"
#include "room/CatManager.h"
#include "social/PostManager.h"
#include "town/EmergencyOrderManager.h"
#include "town/OrderManager.h"
#include "town/StationaryMove.h"

#include <algorithm>

COMPONENT(EventVisitor)

using namespace Velmora::Scenic::WWW::Json;
using Text = LocalizationCustom;

namespace {
SaveData::Data& Player() { return SaveData::instance->data; }

struct Served {                                        // the guest may have left before the answer
    int id = 0, cat = 0, dish = 0, number = 0;
    DealCost cost() const { return {.item = dish, .pieces = number}; }
    FIELDS(Served, id, cat, dish, number)
};
const Deal<Served, EventVisitorJson> kServed("event guest", URL::FinishEventVisitor, [](const Served& served, EventVisitorJson& reply) {
    // The guest is cleared only if it is still the one served: an answer for guest 7 leaves guest
    // 8, who has come since, in place.
    if (reply.GetValue(1) == 1 && Player().eventVisitorTblId == served.id) {
        SaveData::instance->InitializeEventVisitor();
    }
    return reply.GetValue(1) == 1;
});

int Owned() {
    const int dish = EventManager::mstEvent->target_item;
    int owned = EmergencyOrderManager::Have(dish);
    for (const Served& served : kServed.Unanswered()) {
        // With 2 from Have and 5 in an unanswered serving for this guest, the player counts as
        // having 7. Servings for an earlier guest or of another dish add nothing.
        owned += served.id == Player().eventVisitorTblId && served.dish == dish ? served.number : 0;       // they lie ready for this guest
    }
    return owned;
}
}

bool EventVisitor::Present() { return EventManager::IsActive() && Player().eventVisitorTblId != 0; }

// --------------------------------------------------------------------------------------------------------- somebody comes

void EventVisitor::OnStart() {
    visitorCommentIdx = Random::Range(0, 2);
    // Shows or hides the guest right away instead of waiting for the first step.
    OnStep();
}

void EventVisitor::Delivered() {
    Player().eventVisitorCollectCount++;
    CheckCreateVisitor();
}

void EventVisitor::CheckCreateVisitor() {
    constexpr int least = 3;                           // dishes that the player must have
    SaveData::Data& player = Player();
    // The number of deliveries needed is fetched once and kept in the record, so it doesn't change
    // from one delivery to the next.
    if (player.eventVisitorOccurrenceNum <= 0) {
        player.eventVisitorOccurrenceNum = EventManager::mstEvent->GetEventVisitorOccurrenceNum();
    }
    // The exchange must stay last: it is reached only when the other conditions allow a guest, and
    // it then marks the request as running. Placed earlier, it would set the flag without a
    // request, and nothing would reset it.
    if (Present() || player.eventVisitorCollectCount < player.eventVisitorOccurrenceNum || Owned() < least || std::exchange(isConnect, true)) {
        return;
    }
    Vm::Json::JsonController<EventVisitorJson>(URL::CreateEventVisitor(), [this](EventVisitorJson& reply) {
        // Reset by both callbacks; if it stayed set, no other guest could be asked for.
        isConnect = false;
        if (reply.GetValue(1) == 1) {
            Arrive(reply);
            visitorCommentIdx = Random::Range(0, 2);
            EventManager::Instance->StartTelop(Text::Get("1082"), 2);
        }
    }, [this] { isConnect = false; }, {{"deviceId", Global::deviceId}, {"possesion", Owned()}, {"collectCount", player.eventVisitorCollectCount},
                                       {"appVer", Post::AppVerCode}}, this);
}

void EventVisitor::Arrive(const EventVisitorJson& reply) {
    constexpr int patience = 600;                      // seconds
    SaveData::Data& player = Player();
    player.eventVisitorTblId = reply.GetValue(2);
    player.eventVisitorNeedNum = reply.GetValue(3);
    player.eventVisitorPoint = reply.GetValue(4);
    // An unknown cat becomes number 1, since the pictures in the room and in the windows are
    // chosen by this number.
    player.eventVisitorCatId = SaveData::instance->GetMstCat(reply.GetValue(5)) ? reply.GetValue(5) : 1;
    player.eventVisitorId = reply.GetValue(6);
    player.eventVisitorTimer = patience;
    SaveData::instance->Save();
}

// ------------------------------------------------------------------------------------------------------------ it is served

void EventVisitor::ClickRespond() {
    if (!Present()) {
        return;
    }
    const SaveData::Data& player = Player();
    // Copied before asking, because the record can change before the answer comes.
    const Served served{player.eventVisitorTblId, player.eventVisitorCatId, EventManager::mstEvent->target_item, player.eventVisitorNeedNum};
    const bool asked = kServed.Ask({{"deviceId", Global::deviceId}, {"id", served.id}, {"appVer", Post::AppVerCode}}, served,
                                   [self = Link<EventVisitor>(this), served, errand = Errand::Begin()](const EventVisitorJson& reply, bool) {
        // Ended whatever the reply says. The points are shown as long as this component exists;
        // the windows change only if the errand still counts.
        const bool wanted = errand.End();
        if (self && reply.GetValue(1) == 1) {
            self->topWindow->ShowPoints(reply.GetValue(3));
        }
        if (wanted && reply.GetValue(1) == 1) {
            CatManager::SetImageQuil(*self->successVisitorSprite, served.cat);
            self->getPointLabel->text(AmountText(reply.GetValue(4)) + "pt");
            self->visitorWindow->CloseWhenOpened();
            SoundManager::PlaySE("OrderRewardReceive");
            self->successWindow->Open();
        }
    });
    // This follows from Ask refusing at once, not from the server's answer.
    if (!asked) {
        failureWindow->Open();
    }
}

// ------------------------------------------------------------------------------------------------------------ what is seen

void EventVisitor::OnStep() {
    // A guest stays in the record while another room is visited, but isn't shown there.
    const bool here = Present() && !PostManager::Visiting();
    for (const Link<SceneObject>& object : visitorOnObjects) {
        object->active(here);
    }
    if (!here) {
        if (visitorWindow->openFlag()) {               // it had to go
            visitorWindow->CloseWhenOpened();
        }
        return;
    }
    for (const Link<Sprite>& face : visitorFaces) {
        face->spriteName("face_" + NumberText(Player().eventVisitorCatId));
    }
    ShowInRoom();
    if (visitorWindow->openFlag()) {
        ShowWish();
    }
}

void EventVisitor::ShowInRoom() const {
    const int cat = Player().eventVisitorCatId;
    const Link<WorldSprite> body = roomGuest->Find("Body")->GetComponent<WorldSprite>(), crown = roomGuest->Find("Crown")->GetComponent<WorldSprite>();
    body->picture(AtlasList::GetCatAtlas(SaveData::instance->GetMstCat(cat))->Find("chara_" + NumberText(cat) + "_1"));
    StationaryMove::TileCheck(*roomGuest, {body}, false);
    // Read after TileCheck has dealt with the body, so the crown lies just above it wherever the
    // guest stands.
    crown->sortingOrder(body->sortingOrder() + 1);
    roomGuest->Find("Meal")->GetComponent<Sprite>()->picture(AtlasList::ItemPicture(SaveData::instance->GetMstItem(EventManager::mstEvent->target_item)));
}

void EventVisitor::ShowWish() const {
    const SaveData::Data& player = Player();
    const MstEvent& event = *EventManager::mstEvent;
    CatManager::SetImageQuil(*visitorCatSprite, player.eventVisitorCatId);
    // Event 12, guest 3 and comment index 0 give "ec12_3_1"; the texts count from 1.
    const std::string key = "ec" + NumberText(event.id) + "_" + NumberText(player.eventVisitorId) + "_" + NumberText(visitorCommentIdx + 1);
    visitorCommentLabel->text(EventManager::ServerText(key));
    // Fractions are cut off before the split into hours, minutes and seconds: 599.9 shows as
    // 00:09:59, and 3725 as 01:02:05.
    const std::int64_t rest = std::int64_t(player.eventVisitorTimer);
    visitorTimeLabel->text(NumberText(rest / 3600, 2) + ":" + NumberText(rest / 60 % 60, 2) + ":" + NumberText(rest % 60, 2));
    visitorPointLabel->text(AmountText(player.eventVisitorPoint) + "pt");
    const std::string wish = Text::Get("1055") + NumberText(player.eventVisitorNeedNum) + Text::Get("1056");
    OrderManager::ShowLine(*visitorLine, AtlasList::ItemPicture(SaveData::instance->GetMstItem(event.target_item)), wish, Owned(), player.eventVisitorNeedNum);
}

void EventVisitor::Cook() {
    visitorWindow->CloseWhenOpened();
    topWindow->ClickJump();
}

void EventVisitor::Open() {
    // The wish is filled in before the window opens, so it doesn't show the content of an earlier
    // guest. With an active event but no guest, the cats that may come are shown instead.
    if (Present()) {
        ShowWish();
        visitorWindow->Open();
    } else if (EventManager::IsActive()) {
        ShowGuests(nobodyCats);
        nobodyWindow->Open();
    }
}

void EventVisitor::ShowGuests(const std::vector<Link<SceneObject>>& places) {
    const std::vector<int>& guests = EventManager::mstEvent->visitorList;
    // Guests beyond the number of places are left out, and places beyond the number of guests are
    // hidden.
    const int cats = std::min(int(guests.size()), int(places.size()));
    const float apart = cats > 3 ? 60 : 84;
    for (int i = 0; i < int(places.size()); i++) {
        SceneObject& cat = *places[std::size_t(i)];
        cat.active(i < cats);
        if (i < cats) {
            Sprite& sprite = *cat.GetComponent<Sprite>();
            CatManager::SetImageQuil(sprite, guests[std::size_t(i)]);
            // Centers the row and lets it face from both halves, the middle in front by depth.
            // Four cats stand at -90, -30, 30 and 90 with depths 4, 5, 5 and 4, the first two
            // flipped; three stand at -84, 0 and 84, with only the first flipped.
            sprite.flip(i < cats / 2);
            sprite.depth(4 + std::min(i, cats - 1 - i));
            cat.localPosition({apart * (float(i) - float(cats - 1) / 2), cat.localPosition().y, 0});
        }
    }
}
