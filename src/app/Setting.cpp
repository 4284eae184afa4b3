#include "app/Setting.h"

#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Slider.h"
#include "engine/World.h"

COMPONENT(Setting)
COMPONENT(SettingCheck)

using Channel = LocalizationCustom::LocalizeType;
using Notification = SaveData::HarvestNotificationType;

namespace {
constexpr const char* kPrivacyPolicy = "https://velmora.example/privacy";
SaveData::Data& Player() { return SaveData::instance->data; }
void Turn(bool& flag) {
    flag = !flag;
    SaveData::instance->Save();
}
}

bool Setting::IsOn(Choice choice) const {
    const auto harvest = [](Notification type) { return SaveData::instance->GetHarvestNotification(type); };
    switch (choice) {
    case Choice::Music: return !Player().muteFlag;
    case Choice::Effects: return !Player().muteSEFlag;
    case Choice::Hearts: return !Player().notificationFlag;
    case Choice::Baby: return Player().babyNotificationFlag;
    case Choice::News: return Player().pushNotificationFlag;
    case Choice::Cool: return harvest(Notification::Cool);
    case Choice::Kitchen: return harvest(Notification::Kitchen);
    case Choice::Planter: return harvest(Notification::Planter);
    case Choice::CageStart: return harvest(Notification::StageClearAfterCage);
    case Choice::CatNames: return SettingNameDispFlag();
    case Choice::SideButtons: return !HideHeaderFlag();
    case Choice::ButtonLanguage: return buttonsOnly;
    default: return LocalizationCustom::GetLanguage(buttonsOnly ? Channel::Button : Channel::Normal) == ToText(choice);
    }
}

void Setting::OnStart() {
    bgmVolume->SetQuietly(SoundManager::BGMVolume());
    seVolume->SetQuietly(SoundManager::SEVolume());
}

void Setting::OnStep() { WriteName(contactIDLabel, Player().resisteredId); }

void Setting::ToggleMute() {
    Turn(Player().muteFlag);
    SoundManager::SetMuteBGM(Player().muteFlag);
}
void Setting::ToggleMuteSE() {
    Turn(Player().muteSEFlag);
    SoundManager::SetMuteSE(Player().muteSEFlag);
}
void Setting::SetBGMVolume() { SoundManager::SetBGMVolume(bgmVolume->value()); }
void Setting::SetSEVolume() { SoundManager::SetSEVolume(seVolume->value()); }

void Setting::ToggleNotification() { Turn(Player().notificationFlag); }
void Setting::ToggleBabyNotification() { Turn(Player().babyNotificationFlag); }
void Setting::TogglePushNotification() { Turn(Player().pushNotificationFlag); }
void Setting::SetHarvestNotification(std::string type) {
    if (const auto known = FromText<Notification>(type)) {
        SaveData::instance->SetHarvestNotification(*known, !SaveData::instance->GetHarvestNotification(*known));
    }
}
void Setting::LeadHome(bool home) { SaveData::instance->SetHarvestNotification(Notification::StageClearAfterCage, home); }

void Setting::SetLanguage(std::string language) {
    if (!buttonsOnly) {
        LocalizationCustom::SetLanguage(language, Channel::Normal);
    }
    LocalizationCustom::SetLanguage(language, Channel::Button);
}
void Setting::OpenPlivacyPolicy() { Device::Current().OpenLink(kPrivacyPolicy); }

void SettingCheck::OnStep() {
    setting = setting ? setting : Link<Setting>(object().GetComponentAbove<Setting>());
    const bool chosen = setting && setting->IsOn(choice);
    Show(on, chosen);
    Show(off, !chosen);
}
