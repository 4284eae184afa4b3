#include "play/StageShareButton.h"

#include "data/Global.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "net/DiamondShop.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "stage/WorldManager.h"

using namespace Velmora::Scenic::WWW::Json;

COMPONENT(StageShareButton)

std::string StageShareButton::Line2() { return LocalizationCustom::Get("274"); }
std::string StageShareButton::Line3() { return LocalizationCustom::Get("275"); }

void StageShareButton::OnStart() {
    AndroidURL = DiamondShop::ResultSocialURL;
    iOSURL = DiamondShop::ResultSocialURLiOS;
}

void StageShareButton::OnClick() {
    if (!SaveData::instance || SaveData::instance->data.resisteredId.empty()) {
        return;
    }
    const SaveData::Data& player = SaveData::instance->data;
    std::string text = bodyText + "\n\n" + Line2() + "\n\n" + Line3() + player.resisteredId + "\n\nAndroid\n" + AndroidURL;
    if (!iOSURL.empty()) {
        text += "\n\niOS\n" + iOSURL;
    }
    Device::Current().Share(text + "\n\n" + tag, "", "");
    if (std::exchange(send, true)) {
        return;
    }
    JsonManager::Create(URL::InsertUserAction(),
                        {{"device_id", Global::deviceId},
                         {"action_state01", NumberText(stageNo)},
                         {"action_state02", normalStage ? "0" : "1"},
                         {"user_state01", NumberText(player.diamondPoint)},
                         {"user_state02", NumberText(player.coinNum)},
                         {"user_state03", NumberText(WorldManager::getStageStarsNumAll())},
                         {"action_category", "201"},
                         {"app_ver", Post::AppVer()}})->Start();
}
