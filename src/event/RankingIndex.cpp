/*
 * Fills one row of a ranking from an Entry: Show decides which parts are seen, looks up the
 * pictures and writes the texts. It also keeps the user id, which Visit reads later when the row
 * is touched. Both use the same test for a home that can be visited, so change them together. A
 * row may be filled again and again, so Show switches the optional pictures off as well as on.
 */
#include "event/RankingIndex.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "net/AtlasList.h"
#include "social/PostManager.h"

#include <algorithm>
#include <cctype>
#include <numeric>

COMPONENT(RankingIndex)

namespace {
constexpr int kFaces = 30;
// Some lists don't say which cat somebody likes best: each name has one of its own.
int FaceOf(const std::string& name) {
    // The bytes are added up and brought into 1 to 30, so a name keeps its face: "Tom" is 84 + 111
    // + 109 = 304, which leaves 4 and gives face 5.
    return 1 + std::accumulate(name.begin(), name.end(), 0, [](int sum, unsigned char letter) { return sum + letter; }) % kFaces;
}
}

void RankingIndex::Show(const Entry& entry) {
    const bool medals = entry.place >= 1 && entry.place <= 3;
    userId = entry.userId;
    ::Show(medal, medals);
    ::Show(rank, !medals);
    if (medals) {
        medal->spriteName("race_ranking_" + NumberText(entry.place));
    }
    Write(rank, entry.place > 0 ? NumberText(entry.place) : LocalizationCustom::Get("not ranked"));
    ::Show(crown, entry.place == 1);
    if (back) {
        back->spriteName(entry.place == 1 ? "row_sun" : "row");
    }
    WriteName(playerName, PlayerName(entry.userName));
    Write(point, entry.point);
    Write(stage, entry.stage);
    Write(date, entry.date);
    std::string country = entry.countryCode;
    std::ranges::transform(country, country.begin(), [](unsigned char letter) { return char(std::toupper(letter)); });
    const PictureRef flag = FindPicture("flags/" + country);
    ::Show(countrySprite, bool(flag));
    if (flag) {
        countrySprite->picture(flag);
    }
    const PictureRef face = FindPicture("social/face_" + NumberText(entry.iconId > 0 ? entry.iconId : FaceOf(entry.userName)));
    // An icon number without a picture falls back to the first face, whereas a missing flag is
    // only hidden.
    animalIcon->picture(face ? face : FindPicture("social/face_1"));
    animalIcon->object().localScale(Vec3(entry.iconSize == 0 ? 1 : 0.7f));
    const Mst_Cat_Effect* effect = SaveData::instance->GetMstCatEffect(entry.iconEffect);
    ::Show(effectIcon, effect != nullptr);
    if (effect) {
        effectIcon->atlas(AtlasList::GetCatEffectAtlas(effect));
        effectIcon->spriteName("Cat_Effect_" + NumberText(entry.iconEffect));
    }
    const bool somebody = userId > 0 && userId != SaveData::instance->data.user_id;
    ::Show(visitButton, somebody);
    GetComponent<Button>()->usable(somebody);
}

void RankingIndex::Visit() {
    if (userId <= 0 || userId == SaveData::instance->data.user_id) {
        return;
    }
    PostManager::VisitFromUserId(userId, 0, isEvent ? std::nullopt : std::optional(PostManager::WindowType::Ranking));
}
