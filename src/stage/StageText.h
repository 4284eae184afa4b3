// How a stage is called on the footer of the home and in the rankings: "Stage 12". The signs before a play have a writing of their own, the
// same in every language: "STAGE:12" on the map, "Stage:12" and "Stage12" in the window before the board.
#pragma once

#include "data/LocalizationCustom.h"
#include "engine/Numbers.h"

inline std::string StageText(int stage, LocalizationCustom::LocalizeType channel = LocalizationCustom::LocalizeType::Normal) {
    return LocalizationCustom::Format("stage number", channel, {NumberText(stage)});
}
