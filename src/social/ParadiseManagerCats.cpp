// Who is in the plaza: the own cat, the cats of other players, and those that the game plays itself. What they say, and the
// paws that fly from them.
#include "app/SceneParts.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "net/Post.h"
#include "room/CageManager.h"
#include "room/NameInputWindow.h"
#include "room/TouchMove.h"
#include "social/NetworkPlayer.h"
#include "social/ParadiseAreaBase.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"
#include "social/ParadisePadEffect.h"
#include "social/SendMessageWindow.h"
#include "town/ExtensionManager.h"

#include <algorithm>

using Velmora::Scenic::WWW::Json::Post;

// --------------------------------------------------------------------------------------------------------------- places

bool ParadiseManager::CheckOutPlaza(Vec3 place) {
    // The plaza is a diamond whose side corners lie halfway up, at (240 - 720) / 2 = -240. So (0,
    // 0) is inside, while (900, 200) is within the bounds but outside the diamond. True means
    // inside.
    constexpr float middle = (PlazaTop + PlazaBottom) / 2;
    return ExtensionManager::HittestPointPolygon({PlazaLeft, middle, 0}, {0, PlazaBottom, 0}, {PlazaRight, middle, 0},
                                                 {0, PlazaTop, 0}, place);
}
Vec3 ParadiseManager::GetRandomPos() {
    // This corner of the bounding box lies outside the diamond, so the loop draws at least once.
    // The diamond fills half of the box, which makes about two draws on average.
    Vec3 place{PlazaLeft, PlazaTop, 0};
    while (!CheckOutPlaza(place)) {
        place.x = Random::Range(PlazaLeft, PlazaRight);
        place.y = Random::Range(PlazaBottom, PlazaTop);
    }
    return place;
}

// ----------------------------------------------------------------------------------------------------------- the own cat

ParadiseCatManager& ParadiseManager::MakeCat(const std::string& name, int networkId, int catNo, Vec3 place) {
    // The copy is switched on last, when its name, place and numbers are set.
    SceneObject& made = catBase->object().Copy();
    made.name = name;
    made.localPosition(place);
    auto& cat = *made.GetComponent<ParadiseCatManager>();
    cat.networkId = networkId;
    // The inner max keeps the upper bound from falling below 1, since std::clamp needs bounds in
    // order. A number above CatMax becomes CatMax, and 0 becomes 1.
    cat.catNo = std::clamp(catNo, 1, std::max(CatManager::CatMax(), 1));
    cat.identityNo = -1;
    made.active(true);
    return cat;
}

void ParadiseManager::CreateMyCat() {
    const auto& player = SaveData::instance->data;
    const int catNo = std::max(player.favoriteAnimalId, 1), identityNo = player.favoriteAnimalIdentityNo;
    // The base is only a pattern and stays switched off; this has to come before the first copy.
    catBase->object().active(false);
    ParadiseCatManager& cat = MakeCat("MyCat", int(NetworkPlayer::GetNetworkId()), catNo, GetRandomPos());
    cat.isMyCat = true;
    const auto row = SaveData::instance->oRMAccess->Find<CatRow>(catNo, identityNo);
    cat.scale(CatManager::ScaleOf(row && row->small()));
    cat.SetCatEffect(CageManager::GetEquipEffectId(SaveData::instance->oRMAccess->List<CatEffectRow>(), catNo, identityNo));
    cat.SetProfile(Global::country, MyName());
    cat.SetMyCatObject(true);
    myCat = cat;
    const Vec3 place = myPlace = cat.object().localPosition();
    touchMove->camera->object().localPosition({place.x, place.y, touchMove->camera->object().localPosition().z});
    // Announce reads myCat and its effect, so it can only come once both are set.
    Announce();
}

std::string ParadiseManager::MyName() {
    return PlayerName(SaveData::instance->data.userName);
}

void ParadiseManager::Announce() {
    // A local position counts from the parent, and in a facility that is another one. So while
    // careFlag is set, the last place in the plaza is sent instead.
    if (!myCat->careFlag) {
        myPlace = myCat->object().localPosition();           // it walks by itself, too
    }
    NetworkPlayer::CreateCat(myCat->catNo, myCat->scale() < 1, myCat->effectId, myPlace, Global::country, MyName());
}

void ParadiseManager::MoveMyCat(Vec3 place) {
    // Only notes the place and passes it on; the cat itself isn't moved here.
    myPlace = place;
    NetworkPlayer::MoveCat(place);
}

// The cat's numbers are ignored: the effect goes to the own cat whichever was meant. Announcing it
// again is enough for the others, because CreateCat refreshes a cat that it already knows.
void ParadiseManager::SetCatEffect(int, int, int effectId) {
    myCat->SetCatEffect(effectId);
    Announce();
}

// ------------------------------------------------------------------------------------------ the cats of the game's own

void ParadiseManager::CreateBots() {
    constexpr const char* countries[] = {"JP", "US", "RU", "ES", "FR", "DE"};
    constexpr int cats = 30, effects = 16, one = 5;          // one in five is small, one in five wears something
    for (int i = 1; i <= BotNum; i++) {
        // Bots carry the numbers -1 to -30. The upper bound of Range is not drawn, so the cat is
        // one of 1 to 30, and MakeCat cuts it down to what the game has.
        ParadiseCatManager& cat = MakeCat("BotCat " + NumberText(i), -i, Random::Range(0, cats) + 1, GetRandomPos());
        cat.scale(CatManager::ScaleOf(Random::Range(0, one) == 0));
        const int country = Random::Range(0, int(std::size(countries)));
        if (Random::Range(0, one) == 0) {
            cat.SetCatEffect(Random::Range(0, effects) + 1);
        }
        cat.SetProfile(countries[country], NameInputWindow::GetRandomName(country == 0));
        // The first talk is spread over 10 to 30 seconds, so that they don't all speak at once.
        // areaCount stays 0, so each bot chooses a facility in its first step.
        BotCatList.push_back({.cat = cat, .messageCount = Random::Range(10.0f, 30.0f)});
    }
}

void ParadiseManager::StepBot(BotCat& bot) {
    if ((bot.messageCount -= Time::delta()) <= 0) {
        Chatter(*bot.cat);
        bot.messageCount = Random::Range(10.0f, 60.0f);
    }
    if ((bot.areaCount -= Time::delta()) <= 0) {
        ChooseArea(bot);
    }
}

void ParadiseManager::Chatter(ParadiseCatManager& cat) {
    using Type = SendMessageWindow::Type;
    // None is a turn without a word. Unlike SendMessage, this earns no points, sends nothing to
    // others and lets no paw fly.
    switch (Type(Random::Range(0, 4))) {
    case Type::Emotion: cat.ShowEmotion(Random::Range(0, SendMessageWindow::EmotionNum) + 1); break;
    case Type::Text: cat.ShowText(SendMessageWindow::Phrase(Random::Range(0, SendMessageWindow::TextNum()) + 1)); break;
    case Type::Stamp: cat.ShowStamp(Random::Range(0, BotCat::StampMax) + 1); break;
    case Type::None: break;
    }
}

// It leaves where it is, and perhaps goes in somewhere else. One place always stays free for a player.
void ParadiseManager::ChooseArea(BotCat& bot) {
    constexpr int freePlaces = 2;
    // Leaving comes first, so that the bot's own place counts as empty in the check below.
    LeaveArea(*bot.cat);
    // -1 means staying outside; with 8 areas the draw runs from -1 to 7. The test for drawn >= 0
    // must stay in front, as it keeps -1 from being used as an index.
    const int drawn = Random::Range(-1, int(paradiseAreas.size()));
    const bool enters = drawn >= 0 && paradiseAreas[std::size_t(drawn)]->GetEmptyNum() >= freePlaces;
    if (enters) {
        paradiseAreas[std::size_t(drawn)]->StartUse(*bot.cat);
    }
    bot.areaCount = Random::Range(20.0f, enters ? 60.0f : 40.0f);
}

// Back to the plaza.
void ParadiseManager::LeaveArea(ParadiseCatManager& cat) {
    for (const Link<ParadiseAreaBase>& area : paradiseAreas) {
        if (area->CheckUse(cat)) {
            area->FinishUse(cat);
        }
    }
    // A cat that is already in the plaza stays where it is. Without this check each bot would jump
    // to a new random place whenever ChooseArea runs.
    if (cat.object().parent() != catBase->object().parent()) {
        cat.EnterArea(*catBase->object().parent(), GetRandomPos(), CatManager::MotionType::FinishCare);
    }
}

void ParadiseManager::RemoveBot() {
    if (!BotCatList.empty()) {
        const auto gone = BotCatList.begin() + Random::Range(0, int(BotCatList.size()));
        // It has to leave before it is destroyed, or its area would still count it as a guest.
        LeaveArea(*gone->cat);
        gone->cat->object().Destroy();
        BotCatList.erase(gone);
    }
}

// -------------------------------------------------------------------------------------------- the cats of other players

Link<ParadiseCatManager> ParadiseManager::NetCat(unsigned netId) const {
    // MakeCat was given the id as an int, so it is compared as an int here, too, and ids too large
    // for a positive int are still found.
    const auto cat = std::ranges::find(netCatList, int(netId), [](const auto& one) { return one->networkId; });
    return cat == netCatList.end() ? nullptr : *cat;
}

void ParadiseManager::CreateCat(unsigned netId, int catId, int size, int effectId, Vec3 place, const std::string& country,
                                const std::string& name) {
    const int effect = SaveData::instance->GetMstCatEffect(effectId) ? effectId : 0;
    // A repeated announcement moves the known cat and changes its effect, but makes no second one.
    // This also ends the exchange of greetings: CreateCat answers a newcomer with Announce, and an
    // answer to that finds the cat known and returns here.
    if (const Link<ParadiseCatManager> known = NetCat(netId)) {
        known->SetTouchVelocity(place);
        known->SetCatEffect(effect);
        return;
    }
    if (int(netCatList.size()) >= BotDeleteNum) {
        return;
    }
    ParadiseCatManager& cat = MakeCat("NetCat " + NumberText(std::int64_t(netId)), int(netId), catId, place);
    cat.scale(CatManager::ScaleOf(size == 1));
    cat.SetCatEffect(effect);
    cat.SetProfile(country, name);
    netCatList.emplace_back(cat);
    Announce();                                  // so that the newcomer knows, too
    // Players push out bots: with 30 bots the 31st player makes 61 and one bot goes, and with 60
    // players none is left. Bots don't come back when players leave.
    if (int(netCatList.size() + BotCatList.size()) > BotDeleteNum) {
        RemoveBot();
    }
}

void ParadiseManager::DeleteCat(unsigned netId) {
    if (const Link<ParadiseCatManager> cat = NetCat(netId)) {
        cat->object().Destroy();
        // This relies on a link being empty as soon as its object is destroyed.
        std::erase_if(netCatList, [](const auto& one) { return !one; });
    }
}
void ParadiseManager::DeleteAllCats() {
    // The list is emptied before the first cat goes, so the loop runs over its own copy and nobody
    // finds a cat that is being destroyed.
    for (const Link<ParadiseCatManager>& cat : std::exchange(netCatList, {})) {
        cat->object().Destroy();
    }
}

void ParadiseManager::MoveCat(unsigned netId, Vec3 place) {
    if (const Link<ParadiseCatManager> cat = NetCat(netId)) {
        cat->SetTouchVelocity(place);
    }
}

// What this version of the game doesn't know is shown as the first of its kind.
void ParadiseManager::ReceiveMessage(unsigned netId, int type, int id, int value) {
    using Type = SendMessageWindow::Type;
    const Link<ParadiseCatManager> cat = NetCat(netId);
    if (!cat) {
        return;
    }
    cat->Hear([this, cat, type, id, value] {
        switch (Type(type)) {
        case Type::Emotion: cat->ShowEmotion(id >= 1 && id <= SendMessageWindow::EmotionNum ? id : 1); break;
        case Type::Text: cat->ShowText(SendMessageWindow::Phrase(id >= 1 && id <= SendMessageWindow::TextNum() ? id : 1)); break;
        // For a stamp, value is compared with the version code of this game: a higher one means a
        // stamp that may be unknown here, and stamp 1 is shown.
        case Type::Stamp: cat->ShowStamp(id >= 1 && value <= Post::AppVerCode ? id : 1); break;
        default: return;
        }
        // The paw flies, but no point is added; those count for the player who spoke.
        CreatePadEffect(cat->object().position());
    });
}

// ------------------------------------------------------------------------------------------------------- what they say

void ParadiseManager::SendMessage(int type, int id, int value) {
    using Type = SendMessageWindow::Type;
    switch (Type(type)) {
    case Type::Emotion: myCat->ShowEmotion(id); break;
    case Type::Text: myCat->ShowText(SendMessageWindow::Phrase(id)); break;
    case Type::Stamp: myCat->ShowStamp(id); break;
    // An unknown type ends here, before anything is sent, counted or flown.
    default: return;
    }
    NetworkPlayer::SendMessage(type, id, value);
    AddPoint(1);
    CreatePadEffect(myCat->object().position());
}

// ------------------------------------------------------------------------------------------------------------ the paws

void ParadiseManager::CreatePadEffects() {
    constexpr int first = 5;
    // Five paws are made ahead and used again and again; CreatePadEffect adds more when all of
    // them are flying.
    for (int i = 0; i < first; i++) {
        padEffectList.push_back(padEffectBase->object().Copy().GetComponent<ParadisePadEffect>());
    }
}

void ParadiseManager::CreatePadEffect(Vec3 worldPlace) {
    constexpr float seconds = 1, bend = 150;
    // During construction the gauge takes no new points, so no paw flies to it.
    if (isConstruct) {
        return;
    }
    auto effect = std::ranges::find_if(padEffectList, [](const auto& one) { return !one->isUse(); });
    if (effect == padEffectList.end()) {
        padEffectList.push_back(padEffectBase->object().Copy().GetComponent<ParadisePadEffect>());
        // push_back may move the list's storage and make the old iterator invalid, so it is taken
        // anew.
        effect = padEffectList.end() - 1;
    }
    const SceneObject& space = *padEffectBase->object().parent();
    // The cat stands in the world and the paws have a space of their own, so its place goes
    // through the screen into that space. The target needs only the change of space.
    const Vec3 from = Picking::ToLocal(space, touchMove->camera->WorldToScreen(worldPlace));
    const Vec3 to = space.InverseTransformPoint(effectTargetObject->position());
    // A random bend of up to 150 each way, so that paws from the same cat take different paths.
    const float x = Random::Range(-bend, bend), y = Random::Range(-bend, bend);
    (*effect)->Initialize(seconds, {from.x, from.y, 0}, {x, y, 0}, {to.x, to.y, 0});
}
