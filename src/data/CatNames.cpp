/*
 * Builds a cat's shown name and the name of its list object from its row.
 */
#include "data/CatNames.h"

#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"

std::string NameOf(const CatRow& cat) {
    constexpr auto channel = LocalizationCustom::LocalizeType::Normal;
    const Mst_Cat* kind = cat.name.empty() ? SaveData::instance->GetMstCat(cat.id) : nullptr;
    // An unknown kind leaves the name empty; a form other than 0 puts the kind's name into the
    // "little" text.
    return !kind ? cat.name : cat.form != 0 ? LocalizationCustom::Format("little", channel, {kind->GetName(channel)}) : kind->GetName(channel);
}

std::string CardOf(const CatRow& cat) {
    // Id 12 with identityNo 3 gives Cat12_3, with 0 Cat12.
    return "Cat" + NumberText(cat.id) + (cat.identityNo > 0 ? "_" + NumberText(cat.identityNo) : "");
}
