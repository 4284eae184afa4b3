#include "ads/OrvidAdsButton.h"

#include "ads/AdmobVideoMediationManager.h"
#include "app/AndroidBackButtonCustom.h"
#include "app/MessageWindow.h"
#include "app/UnderWay.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "net/Service.h"
#include "shop/BuyDiamondWindow.h"

#include <algorithm>

COMPONENT(OrvidAdsButton)

static bool Runs() { return OrvidAdsButton::VideoPlaying || OrvidAdsButton::AnimationFlag; }
static const bool kTakesBackKey = AndroidBackButtonCustom::SignIn(Runs), kIsUnderWay = UnderWay::SignIn(Runs);

int OrvidAdsButton::Needed() const { return std::max(DiamondShop::GetOrvidAdsHeartMaxNum(heartType), 1); }

bool OrvidAdsButton::open() const { return DiamondShop::GetOrvidAdsActive(heartType); }
float OrvidAdsButton::rest() { return SaveData::instance ? SaveData::instance->data.lifeVideoTimer : 0; }

void OrvidAdsButton::OpenInfo() {
    heartDispPercent = std::min(float(DiamondShop::GetHeartNum(heartType)) / float(Needed()), 1.0f);
    infoWindow->Open();
}

void OrvidAdsButton::OnClick() {
    if (VideoPlaying || AnimationFlag) {
        return;
    }
    if (!AdmobVideoMediationManager::Ready()) {
        noFilmWindow->Open();
        return;
    }
    VideoPlaying = true;
    AdmobVideoMediationManager::Show([self = Link<OrvidAdsButton>(*this)](bool rewarded) {
        VideoPlaying = false;
        if (!self || !rewarded) {
            return;
        }
        if (self->resultTouchMessageOnly) {
            self->resultTouchMessage.Run();
        } else {
            self->CountView();
        }
    });
}

void OrvidAdsButton::CountView() {
    constexpr int watched = 700, ofAKind = 1000;
    const auto& player = SaveData::instance->data;
    const int number = DiamondShop::GetHeartNum(heartType) + 1, today = DiamondShop::GetOrvidAdsDaily(heartType);
    DiamondShop::SetHeartNum(heartType, number);
    SaveData::instance->Save();
    const int action = watched + DiamondShop::GetOrvidAdsDaily(DiamondShop::HeartType::Life) + ofAKind * int(heartType);
    Service::InsertUserAction({{"action_state01", Needed()}, {"action_state02", number}, {"action_state03", player.chancePoint},
                               {"user_state01", DiamondShop::GetOrvidAdsDailyDispNum(heartType)}, {"user_state02", today + 1},
                               {"user_state03", player.diamondPoint}, {"action_category", action}});
}

void OrvidAdsButton::OnStep() {
    if (!heartSprite || !infoWindow->GetWindowActiveInHierarchy()) {
        return;
    }
    constexpr float HeartSpeed = 1.0f / 30;
    const int seen = DiamondShop::GetHeartNum(heartType), left = Needed() - seen;
    if (std::exchange(slept, false) && left > 0 && !open()) {
        infoWindow->CloseWhenOpened();           // what was lacking has come meanwhile
        return;
    }
    const float goal = std::min(float(seen) / float(Needed()), 1.0f);
    heartDispPercent = std::min(heartDispPercent + HeartSpeed, goal);
    AnimationFlag = left <= 0 && heartDispPercent < 1;
    animationFilter->active(AnimationFlag);
    heartSprite->fillAmount(heartDispPercent);
    restNumLabel->text(left <= 0 ? LocalizationCustom::Get("279")
                                 : LocalizationCustom::Get("277") + NumberText(left) + LocalizationCustom::Get("278"));
    if (heartDispPercent >= 1) {
        Grant();
    }
}

void OrvidAdsButton::Grant() {
    heartDispPercent = 0;
    DiamondShop::SetHeartNum(heartType, 0);
    DiamondShop::SetOrvidAdsActive(heartType, false);
    DiamondShop::SetHeartTypeItemGetFlag(heartType, true);
    if (heartType == DiamondShop::HeartType::Life) {
        SaveData::instance->data.lifeVideoTimer = float(DiamondShop::GetOrvidAdsHeartTime(heartType));
    }
    if (category != RewardCategory::None) {
        BuyDiamondWindow::GetItem(category, 0, itemNum);
        getItemWindow->Open();
    }
    SaveData::instance->Save();
    infoWindow->CloseWhenOpened();
    resultTouchMessage.Run();
}
