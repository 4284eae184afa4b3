// How a stage is called wherever it is named: "Stage 12".
#pragma once

#include "data/LocalizationCustom.h"
#include "engine/Numbers.h"

inline std::string StageText(int stage, LocalizationCustom::LocalizeType channel = LocalizationCustom::LocalizeType::Normal) {
    return LocalizationCustom::Format("stage number", channel, {NumberText(stage)});
}
