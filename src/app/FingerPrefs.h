// Which button a pointing hand shows to the player: one at most, until its feature is opened. Kept across restarts.
#pragma once

#include "engine/Preferences.h"
#include "engine/Reflect.h"

class FingerPrefs {
public:
    MEMBER_ENUM(FingerType, NormalEvent, WeeklyEvent, Difficlt, Visit, BattleEvent, GuildEvent, Max)

    static void SetFingerPrefsKey(FingerType type) {
        for (int i = 0; i < int(FingerType::Max); i++) {
            Preferences::SetInt(Key(i), i == int(type));
        }
    }
    static void ClearAt(FingerType type) { Preferences::SetInt(Key(int(type)), 0); }
    static bool GetFingerPrefsKey(FingerType type) { return Preferences::GetInt(Key(int(type))) != 0; }
    static FingerType GetActiveFingerPrefsKey() {              // Max: none
        int type = 0;
        while (type < int(FingerType::Max) && !GetFingerPrefsKey(FingerType(type))) {
            type++;
        }
        return FingerType(type);
    }

private:
    static std::string Key(int type) { return "FingerPrefsKey" + std::to_string(type); }
};
