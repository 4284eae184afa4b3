#include "social/InviteShareButton.h"

#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "net/Service.h"
#include "net/URL.h"
#include "stage/WorldManager.h"

COMPONENT(InviteShareButton)

using namespace Velmora::Scenic::WWW::Json;

std::string InviteShareButton::Text() {
    const std::string& id = SaveData::instance->data.resisteredId;
    return LocalizationCustom::Get("273") + "\n\n" + LocalizationCustom::Get("274") + (id.empty() ? "" : "\n\n" + LocalizationCustom::Get("275") + id) +
           "\n\nAndroid\n" + URL::StoreURL() + "\n\n" + tag;
}

void InviteShareButton::Invite() {
    const PlayerRecord& player = SaveData::instance->data;
    if (player.resisteredId.empty()) {
        return;
    }
    Device::Current().Share(Text(), "", "");
    Service::InsertUserAction({{"user_state01", player.diamondPoint}, {"user_state02", player.coinNum},
                               {"user_state03", WorldManager::getStageStarsNum(WorldManager::Mode::Normal)}, {"action_category", 200}});
}
