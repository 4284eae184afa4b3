// The settings: sound, language, what the phone tells of, where a stage leads. Each holds at once and is kept; there is no "save".
//
// What a switch of the window says is shown by a SettingCheck:
//
//     "Button": { "onClick": "/Settings.SetHarvestNotification(Planter)" }, "SettingCheck": { "choice": "Planter", "on": "On", "off": "Off" }
#pragma once

#include "data/LocalizationCustom.h"
#include "engine/Component.h"
#include "engine/Preferences.h"

class Label;
class Slider;

class Setting : public Component {
public:
    MEMBER_ENUM(Choice, Music, Effects, Hearts, Baby, News, Cool, Kitchen, Planter, CageStart, CatNames, SideButtons, ButtonLanguage,
                Japanese, English, Chinese, Taiwan)
    bool IsOn(Choice choice) const;

    static bool SettingNameDispFlag() { return Preferences::GetInt("SettingNameDispKey", 1) == 1; }   // cats show their names
    static void SettingNameDispFlag(bool shown) { Preferences::SetInt("SettingNameDispKey", shown); }
    static bool HideHeaderFlag() { return Preferences::GetInt("HideHeaderFlagKey") == 1; }            // the room has no buttons beside it
    static void HideHeaderFlag(bool hidden) { Preferences::SetInt("HideHeaderFlagKey", hidden); }

    // ---- of the window's buttons
    void ToggleMute();
    void ToggleMuteSE();
    void ToggleNotification();                   // hearts are full
    void ToggleBabyNotification();
    void TogglePushNotification();
    void SetHarvestNotification(std::string type);             // switches Cool, Kitchen or Planter
    void CageStart() { LeadHome(true); }         // a cleared stage leads home …
    void StageSelectStart() { LeadHome(false); } // … or to the map
    void ToggleNameDisp() { SettingNameDispFlag(!SettingNameDispFlag()); }
    void SetBGMVolume();                         // of the slider that moves
    void SetSEVolume();
    void OpenPlivacyPolicy();

    // One row of languages serves two channels: all of the game, or the buttons alone.
    void ChooseChannel(std::string buttons) { buttonsOnly = buttons == "buttons"; }
    void SetLanguage(std::string language);

    Link<Slider> bgmVolume, seVolume;
    Link<Label> contactIDLabel;                  // the number under which the makers know the player

    FIELDS(Setting, bgmVolume, seVolume, contactIDLabel)
    CALLS(Setting, ToggleMute, ToggleMuteSE, ToggleNotification, ToggleBabyNotification, TogglePushNotification,
          SetHarvestNotification, CageStart, StageSelectStart, ToggleNameDisp, SetBGMVolume, SetSEVolume, OpenPlivacyPolicy,
          ChooseChannel, SetLanguage)

    void OnStart() override;
    void OnStep() override;

private:
    static void LeadHome(bool home);
    bool buttonsOnly = false;
};

// Shows one object while a choice is on, another while it is off.
class SettingCheck : public Component {
public:
    Setting::Choice choice{};
    Link<SceneObject> on, off;
    FIELDS(SettingCheck, choice, on, off)
    void OnEnable() override { OnStep(); }
    void OnStep() override;

private:
    Link<Setting> setting;
};
