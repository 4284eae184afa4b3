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
    std::string text;
    for (const char* line : {"273", "274", "275"}) {
        text += LocalizationCustom::Get(line) + "\n\n";
    }
    text.resize(text.size() - 2);
    return text + SaveData::instance->data.resisteredId + "\n\nAndroid\n" + URL::StoreURL() + "\n\n" + tag;
}

void InviteShareButton::Invite() {
    const PlayerRecord& player = SaveData::instance->data;
    if (player.resisteredId.empty()) {
        return;
    }
    Device::Current().Share(Text(), "", "");
    Service::InsertUserAction({{"user_state01", player.diamondPoint}, {"user_state02", player.coinNum},
                               {"user_state03", WorldManager::GetStageStarsCount(WorldManager::Mode::Normal)}, {"action_category", 200}});
}
