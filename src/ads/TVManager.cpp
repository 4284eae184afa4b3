/*
 * Whether the set is on and when it last changed are static, so they outlive the component and the
 * rhythm carries on when the room is opened again. OnEnable reads that rhythm from the chosen row
 * and starts from "off". OnStep then lets Switch turn the set on and off by elapsed time and shows
 * the matching object. TouchTV turns it off and asks for the page.
 */
#include "ads/TVManager.h"

#include "ads/AdMobManager.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "social/PostManager.h"
#include "town/StationaryMove.h"

COMPONENT(TVManager)

std::optional<TVManager::Rhythm> TVManager::Read(const std::string& text) {
    // "1,20,40,5" means: may be on at once, 20 seconds on, 40 off, from level 5. One missing or
    // unreadable value gives no rhythm at all.
    const std::vector<std::string> values = Split(text, ",");
    if (values.size() < 4) {
        return {};
    }
    const auto atOnce = ReadInt(values[0]), level = ReadInt(values[3]);
    const auto on = ReadFloat(values[1]), off = ReadFloat(values[2]);
    return atOnce && on && off && level ? std::optional(Rhythm{*atOnce == 1, *on, *off, *level}) : std::nullopt;
}

void TVManager::OnEnable() {
    StationaryMove::TileCheck(object(), pictures, false);
    const AdManager::Chosen chosen = AdManager::Judge(AdSetting::TVCMInterstitial);
    rhythm = chosen.row && chosen.row->active && !PostManager::Visiting() ? Read(chosen.row->string01) : std::nullopt;
    Switch(false);
    if (IsActive() && rhythm->atOnce && Time() >= rhythm->off) {
        Switch(true);
    }
}

bool TVManager::IsThere() const { return rhythm && SaveData::instance && SaveData::instance->GetCurrentLevelNum() >= rhythm->level; }
bool TVManager::IsActive() const { return IsThere() && Device::Current().reachability() != Reachability::None; }
float TVManager::Time() const { return float(::Time::seconds - changed); }

void TVManager::Switch(bool on) {
    if (on == isOn) {
        return;
    }
    // Set even when turning on fails below, so the next attempt waits another full off time.
    changed = ::Time::seconds;
    isOn = on && IsActive() && AdMobManager::CanShowAdMobInterstitial();
    if (isOn) {
        isOn = ::Time::seconds - std::exchange(lastTry, ::Time::seconds) > SwitchMinTime;
    }
}

void TVManager::TouchTV() {
    if (isOn) {
        Switch(false);
        AdMobManager::ShowAdMobInterstatial(nullptr);
    }
}

void TVManager::OnStep() {
    if (!IsActive() || (isOn && Time() >= rhythm->on)) {
        Switch(false);
    } else if (!isOn && Time() >= rhythm->off) {
        Switch(true);
    }
    onObject->active(isOn);
    offObject->active(!isOn && IsThere());
}
