// The post box at home: what the player asks others for, what others ask for, and their thanks.
#include "social/PostManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/Tabs.h"
#include "app/UINotice.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Tween.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "room/WindowQueue.h"
#include "shop/Grants.h"
#include "social/FriendManager.h"
#include "social/ReceiveItem.h"
#include "social/RequestBoxItem.h"
#include "social/RequestItem.h"

COMPONENT(PostManager)

using Velmora::Scenic::WWW::Json::URL;
using ItemCategory = SaveData::ItemCategory;

// The server gives each thing out once, and what is given away has gone: all of it counts wherever the player is by then.
namespace {
bool TakeGifts(const Nothing&, CheckList& answer) {
    SaveData& save = *SaveData::instance;
    for (const ReceiveData& gift : answer.request) {
        save.AddItemCityFromItemId(gift.mstId, 1, false);
        const int slot = std::max(gift.slotId, 0) - 1;
        save.SetRequestItemData(slot, 0);
        save.SetRequestItemData(slot, 0.0f);
    }
    return !answer.request.empty();
}

struct Thanks {
    int coins = 0, diamonds = 0;
};
Thanks Sum(const std::vector<ReceiveData>& letters) {
    Thanks thanks;
    for (const ReceiveData& each : letters) {
        thanks.coins += IsAmount(each.coin) ? each.coin : 0;
        thanks.diamonds += IsAmount(each.diamond) ? each.diamond : 0;
    }
    return thanks;
}
bool TakeThanks(const Nothing&, CheckList& answer) {
    const Thanks thanks = Sum(answer.letter);
    Grants::Raise(Grants::Balance(CurrencyType::Coin), thanks.coins);
    Grants::Raise(Grants::Balance(CurrencyType::Diamond), thanks.diamonds);
    return !answer.letter.empty();
}

bool GiveAway(const ReceiveData&, CheckList& answer) {
    if (answer.result == 1) {
        PlayerRecord& player = SaveData::instance->data;
        player.supportNum++;
        player.dailySupportNum++;
    }
    return answer.result == 1;
}

const Deal<Nothing, CheckList> kGifts("post gifts", URL::CheckRequest, TakeGifts, DealBase::Twice::Harmless);
const Deal<Nothing, CheckList> kLetters("post letters", URL::CheckLetter, TakeThanks, DealBase::Twice::Harmless);
const Deal<ReceiveData, CheckList> kHelp("post help", URL::ExecuteRequest, GiveAway);
}

void PostManager::OnStart() {
    if (VisitMode || CityTutorial::Tutorial || !postmanWindow) {
        return;
    }
    if (std::exchange(AutoOpen, false)) {
        Click();
    } else if (!Global::deviceId.empty()) {
        CheckPost();
    }
}

void PostManager::CheckPost() {
    Ask<CheckList>(*this, URL::CheckPost(), {{"deviceId", Global::deviceId}}, [this](const CheckList& answer) { checkList = answer; });
}

void PostManager::OnStep() {
    if (VisitMode || !postmanWindow) {
        return;
    }
    const bool unknown = !CityTutorial::GetPaperFlag(CityTutorial::PaperTutorialType::Post);
    const int waiting = unknown + int(checkList.request.size() + checkList.letter.size());
    const int told = SaveData::instance->GetCurrentLevelNum() >= needLevel ? waiting : 0;
    if (UINotice::GetNotice(UINoticeType::Post) != told) {
        UINotice::SetNotice(UINoticeType::Post, told);
    }
    ShowPicture(box, waiting > 0 ? "mailbox" : "mailbox_2");
    Show(letterButton, !checkList.letter.empty());
    if (requestButton && requestButton->activeInHierarchy()) {
        const bool chosen = currentRequestItem && currentRequestItem->data().mstId > 0;
        requestButton->GetComponent<Button>()->usable(chosen && !request);
    }
}

// The box speaks.
void PostManager::Tell(const std::string& key) { Write(speech, LocalizationCustom::Get(key)); }

void PostManager::Click() {
    if (VisitMode || CityTutorial::Tutorial || CageWindowManager::HandsFull() || !postmanWindow ||
        !FriendManager::CheckLevel(needLevel, notEnoughLevelWindow)) {
        return;
    }
    CageWindowManager::CancelFunctionStatic();
    postmanWindow->Open();
    CityTutorial::OpenPaperTutorialStatic(CityTutorial::PaperTutorialType::Post);
    OpenRequestWindow();
    FetchGifts();
    SetUserIcon();
}

void PostManager::Turn(int page) {
    Errand::Forget();
    tabs->chosen(page);
    for (int i = 0; i < int(pages.size()); i++) {
        Show(pages[std::size_t(i)], i == page);
    }
}

void PostManager::FetchGifts() {
    kGifts.Ask({{"deviceId", Global::deviceId}}, {}, [self = Link<PostManager>(*this), errand = Errand::Begin()](CheckList& answer, bool late) {
        if (self) {
            self->ShowGifts(std::exchange(answer.request, {}), errand.End());
            if (late) {
                self->FetchGifts();
            } else {
                self->checkList = answer;
            }
        }
    });
}

void PostManager::ShowGifts(std::vector<ReceiveData> given, bool wanted) {
    std::erase_if(given, [](const ReceiveData& gift) { return !gift.CheckExist(); });
    if (given.empty()) {
        return;
    }
    if (!requestGetItemWindow->openFlag()) {     // else more have come while the player looks at some
        gifts.clear();
    }
    gifts.insert(gifts.end(), given.begin(), given.end());
    const auto show = [this] {
        requestGetItemWindow->Open();
        requestGetItemList->Show(int(gifts.size()), [this](SceneObject& row, int place) {
            row.GetComponent<ReceiveItem>()->Init(*this, gifts[std::size_t(place)], place);
        });
    };
    wanted || requestGetItemWindow->openFlag() ? show() : WindowQueue::Open(WindowQueue::Turn::Gift, *requestGetItemWindow, show);
}

// ------------------------------------------------------------------------------------------------ the player's own wishes

void PostManager::OpenRequestWindow() {
    Turn(0);
    currentRequestItem = {};
    for (int i = 0; i < int(requestItemList.size()); i++) {
        requestItemList[std::size_t(i)]->Init(*this, i);
    }
    for (const Link<RequestItem>& slot : requestItemList) {    // the first one that is free
        if (slot->data().time <= 0) {
            slot->Select();
            break;
        }
    }
    Tell(currentRequestItem ? "what shall i ask for" : "wish sent");
    ShowBox();
}

void PostManager::Select(RequestItem& slot) {
    if (request) {
        return;
    }
    const bool other = !currentRequestItem || currentRequestItem->forDishes() != slot.forDishes();
    currentRequestItem = slot;
    for (const Link<RequestItem>& each : requestItemList) {
        each->SetSelected(each == &slot);
    }
    if (other) {
        const SaveData& save = *SaveData::instance;
        constexpr int mostItems = 40;                          // the server knows no others
        int place = 0;
        choices.clear();
        for (const int count : save.GetItemCityList(slot.forDishes() ? ItemCategory::recipe : ItemCategory::plant)) {
            const Mst_Item* item = save.GetMstItem(slot.forDishes() ? ItemCategory::food : ItemCategory::plant, ++place);
            if (count != 0 && item && item->id <= mostItems) {
                choices.push_back(item->id);
            }
        }
    }
    ShowBox();
}

void PostManager::ShowBox() {
    const bool dishes = currentRequestItem && currentRequestItem->forDishes();
    const int chosen = currentRequestItem ? currentRequestItem->data().mstId : 0;
    Show(materialBox, currentRequestItem && !dishes);
    Show(recipeBox, dishes);
    Show(emptyBox, currentRequestItem && choices.empty());
    if (currentRequestItem) {
        (dishes ? recipeBox : materialBox)->Show(int(choices.size()), [this, chosen](SceneObject& row, int place) {
            const int item = choices[std::size_t(place)];
            row.GetComponent<RequestBoxItem>()->Init(*this, item, item == chosen);
        });
    }
}

void PostManager::SetRequestItem(int mstId) {
    if (currentRequestItem && !request) {
        SaveData::instance->SetRequestItemData(currentRequestItem->index, mstId);
        ShowBox();
    }
}

void PostManager::Request() {
    if (!currentRequestItem || currentRequestItem->data().mstId <= 0 || std::exchange(request, true)) {
        return;
    }
    const int slot = currentRequestItem->index, item = currentRequestItem->data().mstId;
    const auto sent = [self = Link<PostManager>(*this), slot, item, errand = Errand::Begin()](bool done) {
        if (done) {
            SaveData::instance->SetRequestItemData(slot, item);        // another one may have been chosen on a second visit
            SaveData::instance->SetRequestItemData(slot, RequestTime);
            SaveData::instance->SaveRequestItemData();
        }
        if (self) {
            self->request = false;
        }
        if (errand.End()) {
            if (done) {
                self->OpenRequestWindow();
            }
            self->Tell(done ? "wish sent" : "350");
        }
    };
    Ask<CheckList>(URL::InsertRequest(), {{"deviceId", Global::deviceId}, {"mstId", item}, {"slotId", slot + 1}},
                   [sent](const CheckList&) { sent(true); }, [sent] { sent(false); });
}

// ---------------------------------------------------------------------------------------------------------- helping others

void PostManager::OpenReceiveRequestWindow() {
    Turn(1);
    Tell("who needs help");
    LoadRequests();
}

void PostManager::LoadRequests() {
    const SaveData& save = *SaveData::instance;
    const std::string plants = save.GetItemCitywSortString(ItemCategory::plant);
    const FormFields owned = {{"deviceId", Global::deviceId}, {"fruit", plants}, {"vegetables", plants},
                              {"food", save.GetItemCitywSortString(ItemCategory::food)}, {"slotCount", RequestItem::GetSlotCount()}};
    receiveItemList->Load<CheckList>(URL::GetRequestList(), owned, [this](const CheckList& answer) {
        requests = answer.request;
        std::erase_if(requests, [](const ReceiveData& wish) { return !wish.CheckExist(); });
        SetDailyLimit(answer.dailyLimit);
        ShowRequests();
    });
}

void PostManager::ShowRequests() {
    receiveItemList->Show(int(requests.size()), [this](SceneObject& row, int place) {
        row.GetComponent<ReceiveItem>()->Init(*this, requests[std::size_t(place)], place);
    });
}

void PostManager::SetDailyLimit(const std::vector<int>& limits) {
    const std::size_t slots = std::size_t(RequestItem::GetSlotCount());
    dailyLimit = slots < limits.size() ? limits[slots] : dailyLimit;
    const std::string more = LocalizationCustom::Japanese() ? LocalizationCustom::Get("772") : "";
    Write(receiveRequestLimitLabel, dailyLimit <= 0 ? LocalizationCustom::Get("803")
                                                    : LocalizationCustom::Get("800") + NumberText(dailyLimit) + more);
}

int PostManager::CountOwned(const ReceiveData& wish) {
    const std::vector<ReceiveData> promised = kHelp.Unanswered();              // to this friend: it lies ready
    const int owned = SaveData::instance->GetItemCityNumFromItemId(wish.mstId) +
                      int(std::ranges::count(promised, wish.requestId, &ReceiveData::requestId));
    if (owned <= 0) {
        receiveRequestMessage->text(LocalizationCustom::Get("you have none"));
        receiveRequestMessage->Open();
    }
    return owned;
}

void PostManager::CheckReceiveRequest(const ReceiveData& wish) {
    const int owned = CountOwned(wish);
    if (owned <= 0) {
        return;
    }
    currentReceiveItem = wish;
    WriteName(receiveRequestOkTitle, LocalizationCustom::Get("775") + wish.GetUserName() + LocalizationCustom::Get("776"));
    ReceiveItem::ShowItem(receiveRequestItemIcon, wish.mstId, 84);
    Write(receiveRequestItemNum, LocalizationCustom::Format("you own", LocalizationCustom::LocalizeType::Normal, {NumberText(owned)}));
    receiveRequestOkWindow->Open();
}

void PostManager::ReceiveOK() {
    if (!currentReceiveItem) {
        return;
    }
    const ReceiveData wish = *std::exchange(currentReceiveItem, std::nullopt);
    const bool asked = kHelp.Ask({{"deviceId", Global::deviceId}, {"requestId", wish.requestId}, {"slotCount", RequestItem::GetSlotCount()}}, wish,
                                 [self = Link<PostManager>(*this), wish, errand = Errand::Begin()](const CheckList& answer, bool late) {
        if (self) {
            self->ShowHelp(wish, answer, late, errand.End());
        }
    });
    if (!asked) {
        CountOwned(wish);                        // says so: the last one has gone since the question opened
    }
}

void PostManager::ShowHelp(const ReceiveData& wish, const CheckList& answer, bool late, bool wanted) {
    static const char* const texts[] = {"793", "given", "803"};
    if (answer.result < 0 || answer.result >= int(std::size(texts))) {
        return;
    }
    if (wanted) {
        receiveRequestMessage->text(LocalizationCustom::Get(texts[answer.result]));
        receiveRequestMessage->Open();
    }
    if (late) {
        LoadRequests();
        return;
    }
    std::erase_if(requests, [&wish](const ReceiveData& each) { return each.requestId == wish.requestId; });
    SetDailyLimit(answer.dailyLimit);
    ShowRequests();
}

// ---------------------------------------------------------------------------------------------------------------- letters

void PostManager::OpenThankYouWindow() {
    const Errand errand = Errand::Begin();
    kLetters.Ask({{"deviceId", Global::deviceId}}, {}, [self = Link<PostManager>(*this), errand](const CheckList& answer, bool late) {
        if (self) {
            late ? self->CheckPost() : self->checkList.letter.clear();
            self->ShowLetters(answer.letter, errand.End());
        }
    }, [self = Link<PostManager>(*this), errand] {
        if (errand.End()) {
            self->Tell("350");
        }
    });
}

void PostManager::ShowLetters(const std::vector<ReceiveData>& written, bool wanted) {
    if (wanted) {
        Turn(2);                                               // all have been read then
    }
    if (written.empty()) {
        if (wanted) {
            Tell("no letters");
        }
        return;
    }
    letters.clear();
    for (const ReceiveData& each : written) {                  // who has written several stands there once
        if (std::ranges::find(letters, each.userId, &ReceiveData::userId) == letters.end()) {
            letters.push_back(each);
        }
    }
    const Thanks thanks = Sum(written);
    WriteName(dearText, LocalizationCustom::Get("767") + PlayerName(SaveData::instance->data.userName) + LocalizationCustom::Get("768"));
    Write(coinNum, "x" + AmountText(thanks.coins));
    Write(diamondNum, "x" + NumberText(thanks.diamonds));
    Show(diamondObject, thanks.diamonds > 0);
    SceneObject& pay = *diamondObject->parent();
    pay.localPosition({thanks.diamonds > 0 ? 0.0f : 36.0f, pay.localPosition().y, 0});         // coins alone stand in the middle
    letterItemList->Show(int(letters.size()), [this](SceneObject& row, int place) {
        row.GetComponent<ReceiveItem>()->Init(*this, letters[std::size_t(place)], place);
    });
    const auto show = [this] {
        thankYouWindow->Open();
        Tween::MoveFrom(letter, Axes::Y(-120), {.duration = 0.5f, .curve = Curve::OutBack, .delay = 0.25f});   // out of its envelope
    };
    wanted ? show() : WindowQueue::Open(WindowQueue::Turn::Gift, *thankYouWindow, show);
}
