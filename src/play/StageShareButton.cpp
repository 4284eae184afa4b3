#include "play/StageShareButton.h"

#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "net/DiamondShop.h"
#include "net/Service.h"
#include "stage/WorldManager.h"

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
    Service::InsertUserAction({{"action_state01", stageNo}, {"action_state02", int(!normalStage)}, {"user_state01", player.diamondPoint},
                               {"user_state02", player.coinNum}, {"user_state03", WorldManager::getStageStarsNumAll()},
                               {"action_category", 201}});
}
