// How a stage is called on the footer of the home and in the rankings: "Stage 12".
#pragma once

#include "data/LocalizationCustom.h"
#include "engine/Numbers.h"

inline std::string StageText(int stage, LocalizationCustom::LocalizeType channel = LocalizationCustom::LocalizeType::Normal) {
    return LocalizationCustom::Format("stage number", channel, {NumberText(stage)});
}
