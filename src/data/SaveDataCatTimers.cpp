// What cats rest and need. They are walked from the end, for entries leave the lists on the way.
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "net/DiamondShop.h"

#include <algorithm>

namespace {
// The first entry of a cat.
template <class List> auto Find(List& list, int catNo, int identityNo) -> decltype(&list[0]) {
    auto found = std::ranges::find_if(list, [&](const auto& cat) {
        return cat.catNo == catNo && cat.identityNo == identityNo;
    });
    return found == list.end() ? nullptr : &*found;
}
template <class Cat> bool InRoom(const Cat& cat) {
    return SaveData::instance->IsCatIn(SaveData::instance->cageNo, cat.catNo, cat.identityNo);
}
}

// ------------------------------------------------------------------------------------------------ rest after a stroke

int SaveData::GetStrokeCoolTime(int index) {
    return index >= 0 && index < int(StrokeCoolTimeList.size()) ? StrokeCoolTimeList[std::size_t(index)] : 999999;
}
int SaveData::GetStrokeExp(int index) {
    return index >= 0 && index < int(StrokeExpList.size()) ? StrokeExpList[std::size_t(index)] : 0;
}

void SaveData::LoadStrokeCoolTimeCat() {
    strokeCoolTimeCatList.clear();
    for (const CatRow& cat : tbl_user_catList) {
        strokeCoolTimeCatList.push_back({cat.id, cat.identityNo, float(GetStrokeCoolTime(0)), 0});
    }
}
void SaveData::CheckAndAddStrokeCoolTimeCat(int catNo, int identityNo) {
    if (!Find(strokeCoolTimeCatList, catNo, identityNo)) {
        strokeCoolTimeCatList.push_back({catNo, identityNo, float(GetStrokeCoolTime(0)), 0});
    }
}
void SaveData::SetNextStrokeCoolTime(int catNo, int identityNo) {
    StrokeCoolTimeCat* cat = Find(strokeCoolTimeCatList, catNo, identityNo);
    if (!cat) {
        return;
    }
    int extra = 0;
    if (++cat->index >= int(StrokeExpList.size()) - 1) {        // the longest rest, then from the start again
        extra = GetStrokeCoolTime(cat->index);
        cat->index = 0;
    }
    emergencyOK = emergencyOK || cat->index >= EmergencyOKIndex;
    cat->restTime = float(extra + GetStrokeCoolTime(cat->index));
}
bool SaveData::GetStrokeCoolTimeEnd(int catNo, int identityNo) const {
    const StrokeCoolTimeCat* cat = Find(strokeCoolTimeCatList, catNo, identityNo);
    return cat && cat->restTime <= 0;
}
int SaveData::GetStrokeExp(int catNo, int identityNo) const {
    const StrokeCoolTimeCat* cat = Find(strokeCoolTimeCatList, catNo, identityNo);
    return cat ? GetStrokeExp(cat->index) : 0;
}
void SaveData::UpdateStrokeCoolTimeCat() {
    for (StrokeCoolTimeCat& cat : strokeCoolTimeCatList) {
        if (cat.restTime > 0 && InRoom(cat)) {
            cat.restTime -= Time::delta();
        }
    }
}

// ------------------------------------------------------------------------------------------------- rest after a skill

void SaveData::UseSkill(int catNo, int identityNo, int restTime) {
    SaveSkillCoolTimeCat();                        // the list is read anew from the rows
    oRMAccess->UpdateSkillRestTime(Category::Cat, catNo, identityNo, restTime);
    LoadUserCat();
    LoadSkillCoolTimeCat();
}
float SaveData::GetSkillCoolTime(int catNo, int identityNo) const {
    const SkillCoolTimeCat* cat = Find(skillCoolTimeCatList, catNo, identityNo);
    return cat ? float(cat->restTime) : 0;
}
void SaveData::LoadSkillCoolTimeCat() {
    skillCoolTimeCatList.clear();
    for (const CatRow& cat : tbl_user_catList) {
        if (cat.skillRest > 0) {
            skillCoolTimeCatList.push_back({cat.id, cat.identityNo, float(cat.skillRest)});
        }
    }
}
void SaveData::InitSkillCoolTimeCat(float minusTime, bool zeroFlag) {
    for (std::size_t i = skillCoolTimeCatList.size(); i-- > 0;) {
        MinusSkillCoolTime(i, minusTime, zeroFlag);
    }
}
void SaveData::MinusSkillCoolTimeCat(float minusTime, bool zeroFlag, int catNo, int identityNo) {
    for (std::size_t i = skillCoolTimeCatList.size(); i-- > 0;) {
        if (skillCoolTimeCatList[i].catNo == catNo && skillCoolTimeCatList[i].identityNo == identityNo) {
            MinusSkillCoolTime(i, minusTime, zeroFlag);
        }
    }
}
void SaveData::MinusSkillCoolTime(std::size_t place, float minusTime, bool zeroFlag) {
    SkillCoolTimeCat& cat = skillCoolTimeCatList[place];
    cat.restTime = zeroFlag ? 0 : cat.restTime - (InRoom(cat) ? minusTime : 0);
    if (cat.restTime <= 0) {
        oRMAccess->UpdateSkillRestTime(Category::Cat, cat.catNo, cat.identityNo, 0);
        skillCoolTimeCatList.erase(skillCoolTimeCatList.begin() + std::ptrdiff_t(place));
    }
}
void SaveData::UpdateSkillCoolTimeCat() { InitSkillCoolTimeCat(Time::delta(), false); }
void SaveData::SaveSkillCoolTimeCat() {
    for (const SkillCoolTimeCat& cat : skillCoolTimeCatList) {
        oRMAccess->UpdateSkillRestTime(Category::Cat, cat.catNo, cat.identityNo,
                                       std::max(0, TimerSeconds(cat.restTime)));
    }
}
std::string SaveData::GetSkillDescription(int skillId) const {
    if (skillId < 0 || skillId >= int(skillList.size())) {
        return "";
    }
    return LocalizationCustom::Get(skillList[std::size_t(skillId)].description);
}

// ------------------------------------------------------------------------------------------------- time without care

FeelingType SaveData::CheckFeelingType(int feelingTime) {
    if (feelingTime >= DiamondShop::DiseaseTime()) {
        return FeelingType::Disease;
    }
    return feelingTime < DiamondShop::FeelingTime()
               ? FeelingType::None
               : FeelingType(Random::Range(int(FeelingType::Wheel), int(FeelingType::Max)));
}
void SaveData::ResetFeelingTime(int catNo, int identityNo) {
    int before = Random::Range(-DiamondShop::FeelingRandomTime() - 1, -1);
    oRMAccess->UpdateDataState(Category::Cat, catNo, identityNo, int(ORMAccess::StateType::FeelingTime), before);
    for (FeelingTimeCat& cat : feelingTimeCatList) {
        if (cat.catNo == catNo && cat.identityNo == identityNo) {
            cat.feelingTime = before;
            cat.feelingType = FeelingType::None;
        }
    }
}
void SaveData::CageInFeelingTimeCat(int catNo, int identityNo) {
    if (Find(feelingTimeCatList, catNo, identityNo)) {
        return;
    }
    if (auto row = oRMAccess->Find<CatRow>(catNo, identityNo)) {
        feelingTimeCatList.push_back({catNo, identityNo, double(row->feelingTime), CheckFeelingType(row->feelingTime)});
    }
}
void SaveData::CageOutFeelingTimeCat(int catNo, int identityNo) {
    for (std::size_t i = feelingTimeCatList.size(); i-- > 0;) {
        const FeelingTimeCat& cat = feelingTimeCatList[i];
        if (cat.catNo == catNo && cat.identityNo == identityNo) {
            oRMAccess->UpdateDataState(Category::Cat, catNo, identityNo, int(ORMAccess::StateType::FeelingTime),
                                       int(cat.feelingTime));
            feelingTimeCatList.erase(feelingTimeCatList.begin() + std::ptrdiff_t(i));
            return;
        }
    }
}
FeelingType SaveData::GetFeelingType(int catNo, int identityNo) const {
    const FeelingTimeCat* cat = Find(feelingTimeCatList, catNo, identityNo);
    return cat ? cat->feelingType : FeelingType::None;
}
bool SaveData::CheckExistFeelingType(FeelingType type) const {
    return std::ranges::find(feelingTimeCatList, type, &FeelingTimeCat::feelingType) != feelingTimeCatList.end();
}
void SaveData::LoadFeelingTimeCat() {
    feelingTimeCatList.clear();
    for (const CatRow& cat : tbl_user_catList) {
        if (cat.room == cageNo) {
            feelingTimeCatList.push_back({cat.id, cat.identityNo, double(cat.feelingTime), CheckFeelingType(cat.feelingTime)});
        }
    }
}
void SaveData::InitFeelingTimeCat(float minusTime, bool zeroFlag) {
    constexpr const char* kDone = "InitFeelingTimeCat";
    if (Preferences::GetInt(kDone) == 0) {                      // once: cats from before there were feelings
        Preferences::SetInt(kDone, 1);
        for (const CatRow& cat : std::vector(tbl_user_catList)) {
            if (cat.feelingTime == 0) {
                ResetFeelingTime(cat.id, cat.identityNo);
            }
        }
        return;
    }
    // Whoever was long away finds cats that need something, but none that has fallen ill meanwhile.
    const double most = std::max(DiamondShop::DiseaseTime() - DiamondShop::FeelingTime(), 0);
    for (FeelingTimeCat& cat : feelingTimeCatList) {
        const double later = cat.feelingTime + (InRoom(cat) ? minusTime : 0);
        cat.feelingTime = zeroFlag ? 0 : std::max(cat.feelingTime, std::min(later, most));
    }
}
void SaveData::UpdateFeelingTimeCat() {
    for (FeelingTimeCat& cat : feelingTimeCatList) {
        if (cat.feelingType == FeelingType::Disease || !InRoom(cat)) {
            continue;
        }
        cat.feelingTime += Time::delta();
        if (cat.feelingType == FeelingType::None || cat.feelingTime >= DiamondShop::DiseaseTime()) {
            cat.feelingType = CheckFeelingType(int(cat.feelingTime));                   // a need stays until it is met
        }
    }
}
// By the minute: a home full of cats is saved with each stroke.
void SaveData::SaveFeelingTimeCat() {
    constexpr int least = 60;
    for (const FeelingTimeCat& cat : feelingTimeCatList) {
        auto row = oRMAccess->Find<CatRow>(cat.catNo, cat.identityNo);
        if (row && std::abs(int(cat.feelingTime) - row->feelingTime) >= least) {
            oRMAccess->Set(*row, &CatRow::feelingTime, int(cat.feelingTime));
        }
    }
}

// ------------------------------------------------------------------------------------------------------------ breeding

void SaveData::InitCouplingCat(float minusTime, bool zeroFlag) {
    for (std::size_t i = couplingCatList.size(); i-- > 0;) {
        CouplingCat& cat = couplingCatList[i];
        cat.restTime = zeroFlag ? 0 : cat.restTime - minusTime;
        if (cat.restTime <= 0) {
            oRMAccess->UpdateRestTime(Category::Cat, cat.catNo, cat.identityNo, 0, ORMAccess::UseFlagType::CouplingEnd);
            couplingCatList.erase(couplingCatList.begin() + std::ptrdiff_t(i));
            couplingFinish = couplingFinish || couplingCatList.empty();
        }
    }
}
void SaveData::SaveCouplingCat() {
    for (const CouplingCat& cat : couplingCatList) {
        int seconds = std::max(0, TimerSeconds(cat.restTime));
        oRMAccess->UpdateRestTime(Category::Cat, cat.catNo, cat.identityNo, seconds,
                                  seconds ? ORMAccess::UseFlagType::Coupling : ORMAccess::UseFlagType::CouplingEnd);
    }
}
float SaveData::CalcCouplingRestTime() const {
    double longest = 0;
    for (std::size_t i = 0; i < couplingCatList.size() && i < 2; i++) {
        longest = std::max(longest, couplingCatList[i].restTime);
    }
    return float(longest);
}
float SaveData::CouplingTime() { return instance ? float(instance->data.couplingTime) * 3600 : 28800; }

Mix::Mix(const std::vector<int>& pairs) {
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) {
        born.push_back({pairs[i], pairs[i + 1]});
    }
}
