/*
 * Seats the server's rows on the train, lets the passengers speak now and then, and tells more
 * about one that is tapped. Its row, countdown, picture and balloon are found by the same seat
 * index in four lists. ClickPassenger copies the tapped row to currentMst, which ClickUrlButton
 * and Log read, so it has to come first.
 */
#include "social/ParadiseTrainManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "engine/WorldSprite.h"
#include "net/Post.h"
#include "shop/BuyDiamondWindow.h"
#include "social/FriendManager.h"
#include "social/ParadiseReward.h"
#include "social/ParadiseTextItem.h"

#include <algorithm>

COMPONENT(ParadiseTrainManager)

using namespace Velmora::Scenic::WWW::Json;

void ParadiseTrainManager::Initialize(const std::vector<MstParadiseTrainDto>& list) {
    // Seat only switches things on, so all is hidden first.
    for (const Link<SceneObject>& decoration : {firstAnnivObject, balloonObject, confettiObject, catDaysObject}) {
        decoration->active(false);
    }
    for (const Link<WorldSprite>& passenger : passengerRenderers) {
        passenger->object().parent()->active(false);
    }
    std::vector<MstParadiseTrainDto> left = list;
    while (!left.empty()) {
        // Each row is drawn once and then removed. When there are more passengers than seats,
        // chance decides who rides.
        const auto drawn = left.begin() + Random::Range(0, int(left.size()));
        Seat(*drawn);
        left.erase(drawn);
    }
}

void ParadiseTrainManager::Seat(const MstParadiseTrainDto& row) {
    if (row.need_ver > Post::AppVerCode) {
        return;
    }
    const auto shows = [&](const char* word) { return row.image.find(word) != std::string::npos; };
    // The first match wins. Three of the words may stand anywhere in the image's name, but C_D
    // must be the whole of it. A decoration takes no seat.
    const Link<SceneObject> decoration = shows("1st_anniv")     ? firstAnnivObject
                                         : shows("balloon")     ? balloonObject
                                         : shows("confetti")    ? confettiObject
                                         : row.image == "C_D"   ? catDaysObject
                                                                : nullptr;
    if (decoration) {
        decoration->active(true);
        return;
    }
    const std::size_t seat = paradiseTrainList.size();
    const bool seated = std::ranges::find(paradiseTrainList, row.image, &MstParadiseTrainDto::image) != paradiseTrainList.end();
    const AtlasRef& pictures = passengerRenderers[0]->atlas();
    // Nobody gets a seat when the train is full, when the same picture already rides, or when the
    // atlas lacks it. The first renderer's atlas is asked for all seats, so they need to share
    // one.
    if (seat >= MaxNum || seated || !pictures || !pictures->Find(row.image)) {
        return;
    }
    passengerRenderers[seat]->spriteName(row.image);
    passengerRenderers[seat]->object().parent()->active(true);
    paradiseTrainList.push_back(row);
    // Added together with the row, so that both lists keep the same length and OnStep can use one
    // index. The random wait keeps passengers from talking in step.
    commentCountList.push_back(Random::Range(10.0f, 20.0f));
}

void ParadiseTrainManager::OnStep() {
    for (std::size_t i = 0; i < paradiseTrainList.size(); i++) {
        if ((commentCountList[i] -= Time::delta()) <= 0) {
            commentCountList[i] = Random::Range(10.0f, 20.0f);
            // A passenger without a comment just starts a new wait and does not cut off the one
            // who is talking.
            if (const std::string comment = paradiseTrainList[i].GetComment(); !comment.empty()) {
                for (const Link<ParadiseTextItem>& other : commentItemList) {
                    other->Stop();                           // they sit too close to speak at a time
                }
                commentItemList[i]->Initialize(comment);
            }
        }
    }
}

// ------------------------------------------------------------------------------------------------------- what they tell

void ParadiseTrainManager::ClickPassenger(const std::string& seat) {
    // Seats count from 1 here. Unreadable text becomes 0 and is turned away with the other numbers
    // that have no passenger, such as "3" when two ride.
    const int number = ReadInt(seat).value_or(0);
    if (number < 1 || number > int(paradiseTrainList.size())) {
        return;
    }
    currentMst = paradiseTrainList[std::size_t(number) - 1];
    dialogSprite->spriteName(currentMst.image);
    titleLabel->text(currentMst.GetTitle());
    const bool waits = RewardWaits(currentMst);
    const std::string button = currentMst.GetButton();
    urlButton->active(!currentMst.url_android.empty());
    buttonLabel->text(button.empty() ? "OK" : button);
    rewardSprite->object().active(waits);
    if (waits) {
        rewardSprite->spriteName(FriendManager::GetMoneyTypeSpriteName(currentMst.reward_id));
        rewardLabel->text("x" + AmountText(currentMst.reward_volume));
    }
    window->Open();
    Log(2, 0, 0);
}

bool ParadiseTrainManager::RewardWaits(const MstParadiseTrainDto& row) const {
    const std::vector<std::string> received = Split(SaveData::instance->data.trainReward, "_");
    // The ids are compared as whole numbers, not searched for in the text: "3_12" means that 3 and
    // 12 are received, but not 1.
    return ParadiseReward{row.reward_id, row.reward_volume}.exists() &&
           std::ranges::none_of(received, [&](const std::string& id) { return ReadInt(id) == row.id; });
}

void ParadiseTrainManager::ClickUrlButton() {
    const auto errand = Errand::Begin("passenger " + NumberText(currentMst.id), Errand::Leads::Nowhere);
    if (!errand) {
        return;
    }
    // Without a present the link opens at once; with one it waits until the present is given.
    if (!RewardWaits(currentMst)) {
        Log(3, 0, 0);
        Device::Current().OpenLink(currentMst.url_android);
        return;
    }
    // The server may answer late. The row is copied because currentMst may be another passenger's
    // by then, and self is a link because the train may be gone; the id is noted as received
    // either way.
    const auto given = [self = Link<ParadiseTrainManager>(*this), row = currentMst, errand = *errand]() {
        std::string& received = SaveData::instance->data.trainReward;
        // Grows from "7" to "7_12", the form that RewardWaits splits. For coins and diamonds, Give
        // saves right after this, so the id and the balance are stored together.
        received += (received.empty() ? "" : "_") + NumberText(row.id);
        if (self && self->currentMst.id == row.id) {
            self->rewardSprite->object().active(false);
        }
        if (errand.End()) {
            Device::Current().OpenLink(row.url_android);
        }
    };
    // Log reads the balances at the moment it is called, so it comes before Give.
    Log(3, currentMst.reward_id, currentMst.reward_volume);
    ParadiseReward{currentMst.reward_id, currentMst.reward_volume}.Give(RewardCategory::TrainReward, currentMst.id, given, nullptr);
}

// What the player does here: 2 looks at a passenger, 3 follows the link.
void ParadiseTrainManager::Log(int action, int rewardType, int rewardVolume) const {
    const auto& player = SaveData::instance->data;
    // The fields carry other things than their names say: a tap on the link with 5 diamonds to
    // give sends type 3, count 1 and before 5, then the coins as moneyBefore and the diamonds as
    // moneyAfter.
    BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::TrainPassenger), .id = currentMst.id, .type = action, .count = rewardType,
                                         .before = rewardVolume, .moneyBefore = player.coinNum, .moneyAfter = player.diamondPoint});
}
