/*
 * Brings up the plaza from the status that the last login left, keeps its gauge, counts what the
 * player earns and leads out again. Login fills the static ParadiseStatus before the scene is
 * loaded, and OnStart reads it to set up facilities, cats, paws and train. From then on OnStep
 * sends the earned points at intervals and steps the bots. The server's total comes back through
 * kPoints into SetPoint, which stores it and redraws the gauge, while totals from other players go
 * through ReceivePoint and touch the gauge alone. Most of this depends on isConstruct, which
 * ShowFacilities has to settle first.
 */
#include "social/ParadiseManager.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SoundManager.h"
#include "data/Global.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "room/HelpManager.h"
#include "room/TouchMove.h"
#include "room/WindowQueue.h"
#include "social/NetworkManagerCustom.h"
#include "social/NetworkPlayer.h"
#include "social/ParadiseAreaBase.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadisePadEffect.h"
#include "social/ParadiseRewardWindow.h"
#include "social/ParadiseTrainManager.h"

#include <algorithm>

COMPONENT(ParadiseManager)

using Velmora::Scenic::WWW::Json::URL;
using Channel = LocalizationCustom::LocalizeType;

// The answer may come when the plaza has been left, so it looks up Instance at that moment instead
// of holding a manager. A reply without a positive pointId changes nothing.
static const Deal<Nothing, ParadiseStatusJson> kPoints("earned plaza points", URL::AddParadisePoint, [](const Nothing&, const ParadiseStatusJson& reply) {
    if (const Link<ParadiseManager>& plaza = ParadiseManager::Instance; plaza && reply.pointId > 0) {
        // With init false SetPoint drops a total that isn't higher than the stored one, so answers
        // that arrive in the wrong order can't lower it.
        plaza->SetPoint(reply.point, false);
        NetworkPlayer::SetPoint(reply.point);
    }
}, DealBase::Twice::Report);

std::string MstParadiseTrainDto::InTheirLanguage(const std::string& japanese, const std::string& english) {
    return LocalizationCustom::Japanese(Channel::Button) ? japanese : english;
}

// ----------------------------------------------------------------------------------------------------------- the scene

void ParadiseManager::Ask(std::function<void(ParadiseStatusJson&)> success, std::function<void()> failure) {
    // The reply goes to the caller alone; ParadiseStatus stays as it is unless the caller stores
    // it, as Login does.
    Vm::Json::JsonController<ParadiseStatusJson>(URL::LoginParadise(), std::move(success), std::move(failure),
                                                 {{"device_id", Global::deviceId}, {"os", 0}});
}
void ParadiseManager::Login(std::function<void()> success, std::function<void()> failure) {
    // failure is copied, not moved, because it is needed twice: for a reply without buildings and
    // for a request that fails.
    Ask([success = std::move(success), failure](ParadiseStatusJson& reply) {
        if (reply.buildingStatusList.empty()) {
            return failure();                    // there is no plaza to go to
        }
        // The status must be stored before success runs, since success may load the scene whose
        // OnStart reads it.
        ParadiseStatus = std::move(reply);
        success();
    }, failure);
}

void ParadiseManager::OnStart() {
    SoundManager::PlayBGM("BgmParadise");
    // The component switches itself off, logs in and loads the scene anew. Login never reports
    // success with an empty list, so the second start gets past this check and there is no endless
    // reload.
    if (ParadiseStatus.buildingStatusList.empty()) {         // the program began here
        enabled(false);
        Login([] { World::LoadScene("Paradise"); }, [] { SceneManager2::To("Cage"); });
        return;
    }
    auto& player = SaveData::instance->data;
    // 0 marks a player who has never been here. Once 1 or 2 is stored, the help no longer opens by
    // itself.
    if (player.paradiseLanguage == 0) {
        player.paradiseLanguage = LocalizationCustom::Japanese(Channel::Button) ? 1 : 2;
        ClickHelp();                                         // the first visit
    }
    player.paradisePointId = std::max(player.paradisePointId, ParadiseStatus.pointId);
    ParadiseRewardWindow::pointId = ParadiseStatus.pointId;
    ParadiseRewardWindow::reward = {ParadiseStatus.rewardType, ParadiseStatus.rewardVolume};

    constexpr float nearest = 8, farthest = 18, beyond = -1;
    // The scale is the full size, so half of it lies on each side of the middle: a background at y
    // 10 with a height of 100 gives the limits 60 and -40.
    const Vec3 middle = background->localPosition(), half = background->localScale() * 0.5f;
    touchMove->SetMoveLimit(middle.y + half.y, middle.y - half.y, middle.x + half.x, middle.x - half.x);
    touchMove->SetSize(nearest, farthest, beyond);

    // The order matters: CreateMyCat also switches off the base that all other cats are copied
    // from, and ShowFacilities sets isConstruct, which SetPoint, ShowPoint and the check below
    // read.
    CreateMyCat();
    const DateTime serverTime = DateTime::Parse(ParadiseStatus.serverDateTime);
    ShowFacilities(serverTime.isNever() ? Clock::Now() : serverTime);
    SetPoint(ParadiseStatus.point, true);
    if (!isConstruct) {
        NetworkPlayer::SetPoint(ParadiseStatus.point);
    }
    CreateBots();
    CreatePadEffects();
    trainManager->Initialize(ParadiseStatus.paradiseTrain);
}

void ParadiseManager::ShowFacilities(DateTime serverTime) {
    isConstruct = false;
    for (const Link<ParadiseAreaBase>& area : paradiseAreas) {
        const auto row = std::ranges::find(ParadiseStatus.buildingStatusList, area->buildingId(), &ParadiseBuildingStatus::id);
        // The |= runs Initialize for every area, even after one has turned out to be under
        // construction; a short-circuiting || would leave the later ones without a status. A
        // building that the server doesn't list gets a default status.
        isConstruct |= area->Initialize(row == ParadiseStatus.buildingStatusList.end() ? ParadiseBuildingStatus() : *row, serverTime,
                                        constructionAreaObject, lockAreaObject);
    }
    for (const Link<SceneObject>& hidden : constructionHideObjects) {
        hidden->active(!isConstruct);
    }
    constructionObject->active(isConstruct);
    // The texts and icons depend on isConstruct and on the areas, so they are filled in only now.
    OnLocalize();
}

// What is being built, and what comes next.
void ParadiseManager::OnLocalize() {
    const int shown = ShownFacility();
    if (isConstruct) {
        constructionLabel->text(LocalizationCustom::Format("being built", Channel::Button, {FacilityName(shown)}));
    }
    SetFacilityIcon(shown, {nextBuildingSprite});
    nextBuildingLabel->text(FacilityName(shown));
}
int ParadiseManager::ShownFacility() const {
    // The first area in the list that is being built wins; without one it is the server's
    // nextBuilding.
    const auto built = std::ranges::find_if(paradiseAreas, [](const auto& area) { return area->isConstruct; });
    return built == paradiseAreas.end() ? ParadiseStatus.nextBuilding : (*built)->buildingId();
}

void ParadiseManager::OnStep() {
    sendPointCount += Time::delta();
    if (sendPointCount >= SendPointSpan) {
        SendPoint();
    }
    for (BotCat& bot : BotCatList) {
        StepBot(bot);
    }
}

// -------------------------------------------------------------------------------------------------------------- points

void ParadiseManager::SetPoint(int point, bool init) {
    ParadiseStatusJson& status = ParadiseStatus;
    // At the start init lets any total through, even an equal one or one during construction,
    // because the gauge has to be drawn once.
    if (!init && (status.point >= point || isConstruct)) {
        return;
    }
    status.point = point;
    ShowPoint(point);
    auto& player = SaveData::instance->data;
    // The window opens once for each pointId: with levelUp 1000, pointId 5 and a stored 4, a total
    // of 1000 opens it and stores 5, and 1001 then stays quiet.
    if (status.levelUp > 0 && point >= status.levelUp && player.paradiseAchievementId < status.pointId) {
        player.paradiseAchievementId = status.pointId;
        SetFacilityIcon(status.nextBuilding, {pointAchievementSprite});
        WindowQueue::Open(WindowQueue::Turn::Gift, *pointAchievementWindow, [this] { pointAchievementWindow->Open(); });
    }
}

// It moves the gauge on until the server has said more. Only the server's word reaches the goal.
void ParadiseManager::ReceivePoint(int point) {
    // status.point is left alone, so the server can still correct the gauge downwards: with 100
    // stored and 120 shown from a player, a reply of 110 passes SetPoint and the gauge goes back
    // to 110.
    if (!isConstruct && point > std::max(ParadiseStatus.point, pointShown)) {
        ShowPoint(point);
    }
}

void ParadiseManager::ShowPoint(int point) {
    const ParadiseStatusJson& status = ParadiseStatus;
    // The uncapped total is kept, so that ReceivePoint compares totals and not what the limit left
    // of them.
    pointShown = point;
    const int shown = std::min(point, status.limit);
    // At least 1, so that a levelUp of 0 doesn't divide by zero. With levelUp 1000, limit 800 and
    // 900 points, 800 are shown, the gauge stands at 0.8 and the target at 0.8 * 360 = 288.
    const float goal = float(std::max(status.levelUp, 1));
    pointGauge->fillAmount(float(shown) / goal);
    pointLabel->text(AmountText(shown) + "/" + AmountText(status.levelUp));
    const Vec3 place = targetObject->localPosition();
    targetObject->localPosition({std::min(float(status.limit) / goal, 1.0f) * targetLength, place.y, place.z});
    targetObject->active(status.limit < status.levelUp);
    for (const Link<SceneObject>& object : challengeObjects) {
        object->active(shown < status.limit);
    }
    for (const Link<SceneObject>& object : completeObjects) {
        object->active(shown >= status.limit && !isConstruct);
    }
}

void ParadiseManager::AddPoint(int points) {
    // Nothing moves on the gauge yet; the points show when the server has answered. A photo that
    // is taken and shared makes 5 points and 2 deeds.
    pointCount += points;
    pointAddCount++;
}
void ParadiseManager::ScreenShot() { AddPoint(2); }
void ParadiseManager::Share() {
    AddPoint(3);
    isShare = true;
}

void ParadiseManager::SendPoint() {
    sendPointCount = 0;
    DealBase::AskAgain();                        // those that have not been heard yet
    if (pointCount > 0) {
        // Both counters are emptied as they are handed over, so what is earned while the request
        // is under way goes into the next one and nothing is counted twice.
        kPoints.Ask({{"device_id", Global::deviceId}, {"os", 0}, {"add", std::exchange(pointCount, 0)}, {"count", std::exchange(pointAddCount, 0)},
                     {"network", isNetwork ? 0 : 1}}, {});
    }
}

// ------------------------------------------------------------------------------------------------------------- leaving

void ParadiseManager::Exit(bool reconnect) {
    if (Errand::LeadsAway()) {
        return;                                  // back into a match, or home
    }
    NetworkManagerCustom::Disconnect();
    DeleteAllCats();                             // whoever gives up the way back goes on alone
    // The counters belong to this component, so they must be sent before another scene is loaded.
    SendPoint();
    isNetwork = false;
    // isShare is used up only when reconnect is set, and one share allows one way back. A lost
    // connection without a share before it ends in the cage.
    if (!reconnect || !std::exchange(isShare, false)) {
        SceneManager2::To("Cage");
        return;
    }
    // Showing a photo to others leads out of the game for a moment: the visit goes on.
    if (const auto way = Errand::Begin("plaza", Errand::Leads::Away)) {
        NetworkManagerCustom::FindInternetMatch(*way, [self = Link<ParadiseManager>(*this)] { self->failedLoadWindow->Open(); });
    }
}

void ParadiseManager::ExitFromPause() {
    // Exit clears isNetwork, so a second report of the same loss does nothing.
    if (isNetwork) {
        Exit(true);
    }
}

// ------------------------------------------------------------------------------------------------------------- buttons

void ParadiseManager::LookAt(const ParadiseCatManager& cat) {
    // The camera is moved in its parent's space, so the cat's world position is converted first.
    // Starting from the world position also works while the cat hangs under a facility.
    Vec3 place = cat.object().position();
    if (const SceneObject* parent = touchMove->camera->object().parent()) {
        place = parent->InverseTransformPoint(place);
    }
    touchMove->SetZoomIn(place.x, place.y, touchMove->camera->object().localPosition().z);
}
void ParadiseManager::ClickZoom() {
    LookAt(*myCat);
    myCat->SetMyCatObject(true);
}

void ParadiseManager::ClickHelp() { helpManager->OpenHelp(); }

// Only what it is called: the gauge beside it tells the rest.
void ParadiseManager::ClickTargetIcon() {
    const int shown = ShownFacility();
    // ClickAreaObject uses the same sprites for another building, so they are set at each opening.
    SetFacilityIcon(shown, areaFacilitySprites);
    targetNameLabel->text(FacilityName(shown));
    targetNameWindow->Open();
}

void ParadiseManager::SetFacilityIcon(int id, const std::vector<Link<Sprite>>& sprites) {
    for (const Link<Sprite>& sprite : sprites) {
        sprite->spriteName("paradise_building_icon_" + NumberText(id));
    }
}

std::string ParadiseManager::FacilityName(int id) {
    constexpr const char* keys[] = {"973", "975", "977", "976", "972", "974", "979", "978"};
    // Ids count from 1: 1 gives "973" and 8 gives "978". Any other id gives an empty name instead
    // of reading past the table.
    return id >= 1 && id <= int(std::size(keys)) ? LocalizationCustom::Get(keys[id - 1], Channel::Button) : "";
}
