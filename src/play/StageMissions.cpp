/*
 * Keeps the card of goals in step with the board. Begin copies one icon for each block colour;
 * UpdateMission then writes what is left of each goal and shows or hides its icon. The open goals
 * stand in missionList, in the order in which they opened, and both the layout of the icons and
 * the place of the score follow from that list. NearlyDone adds up the same counts to tell whether
 * little was missing.
 */
#include "play/StageMissions.h"

#include "app/SceneParts.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "play/Score.h"
#include "puzzle/BlockManager.h"
#include "stage/StageFormat.h"

COMPONENT(StageMissions)

namespace {
constexpr float kLargeStep = 126, kLarge = 1.5f;
constexpr int kFew = 8;                                // blocks and toys that are left, of all goals
// With the first star at 10000 points, 8500 are enough.
constexpr float kMost = 0.85f;                         // of the score
std::string Rest(int count) { return "x" + std::to_string(count); }
std::string Part(int now, int all) { return AmountText(now) + "/" + AmountText(all); }
}

void StageMissions::Begin() {
    if (scorePlace) {
        besideGoals = scorePlace->localPosition();
    }
    if (play->ColorFlower && flowerSprite) {
        flowerSprite->spriteName("flower_box_3");
    }
    if (!colorIconOriginal) {
        return;
    }
    colorIconOriginal->active(false);
    const auto wanted = play->stage ? play->stage->releaseColor() : std::array<int, 6>{};
    for (std::size_t color = 0; color < play->blockManager->spriteNamesValue.size(); color++) {
        SceneObject& icon = colorIconOriginal->Copy();
        icon.name = "Color" + std::to_string(color);
        if (SceneObject* picture = icon.Find("Sprite")) {
            picture->GetComponent<Sprite>()->spriteName(play->blockManager->spriteNamesValue[color]);
        }
        SceneObject* label = icon.Find("Label");
        colorIcons.emplace_back(icon);
        colorRestLabels.emplace_back(label ? label->GetComponent<Label>() : nullptr);
        // A colour that isn't in play gets 0, which keeps its icon hidden. It still gets its
        // entry, because icons, labels and totals share the colour as their index.
        bool used = int(color) < play->blockManager->blockColorTotal && color < wanted.size();
        colorRestTotals.push_back(used ? wanted[color] : 0);
    }
}

void StageMissions::UpdateMission() {
    const BlockManager& board = *play->blockManager;
    // The list changes only when an icon turns from hidden to shown or back, so an icon has to
    // start out hidden: one that is already shown while its goal is open would never be listed or
    // laid out.
    auto update = [this](const Link<SceneObject>& icon, const Link<Label>& label, const std::string& text, bool open) {
        Write(label, text);
        if (icon && icon->active() != open) {
            icon->active(open);
            if (open) {
                missionList.push_back(icon);
            } else {
                std::erase(missionList, icon);
            }
            UpdateMissionLayout(missionList);
        }
    };
    auto rest = [&](const Link<SceneObject>& icon, const Link<Label>& label, int left) {
        update(icon, label, Rest(left), left > 0);
    };
    auto part = [&](const Link<SceneObject>& icon, const Link<Label>& label, int now, int all) {
        update(icon, label, Part(now, all), now < all);
    };
    rest(clearBlockA, clearBlockARestLabel, board.clearBlockATotal());
    rest(clearBlockB, clearBlockBRestLabel, board.clearBlockBTotal());
    rest(clearBlockC, clearBlockCRestLabel, board.clearBlockCTotal());
    rest(plateIcon, plateRestLabel, board.plateTotal);
    rest(enemyIcon, enemyRestLabel, board.enemyTotal);
    part(flowerIcon, flowerRestLabel, board.flowerCurrent, board.flowerNeed);
    rest(ribbonIcon, ribbonRestLabel, board.ribbonTotal);
    rest(loopPlateIcon, loopPlateRestLabel, board.loopPlateTotal);
    part(cloverIcon, cloverRestLabel, board.cloverCurrent, board.cloverNeed);
    for (std::size_t i = 0; i < colorIcons.size(); i++) {
        int released = i < board.colorReleaseCounts.size() ? board.colorReleaseCounts[i] : 0;
        // With 20 wanted and 14 released it says x6; from 20 on the icon goes.
        rest(colorIcons[i], colorRestLabels[i], colorRestTotals[i] - released);
    }
    // Comes before PlaceScore, which reads the list that this may change.
    UpdateScoreMission();
    PlaceScore();
}

// Where no icon is left, the score takes the whole card, until a flower closes and its goal opens again.
void StageMissions::PlaceScore() {
    // The score may itself be on the list, so a list with nothing else counts as empty. The
    // exchange starts the tweens only when the answer changes; otherwise every update would start
    // them again.
    const bool alone = missionList.empty() || (missionList.size() == 1 && missionList.front() == restScoreRoot);
    if (scorePlace && std::exchange(scoreAlone, alone) != alone) {
        Tween::MoveTo(scorePlace, alone ? Vec3(0, -10, 0) : besideGoals, {.duration = 0.4f, .curve = Curve::OutBack});
        Tween::ScaleTo(scorePlace, alone ? 1.3f : 1, {.duration = 0.4f, .curve = Curve::OutBack});
    }
}

void StageMissions::UpdateScoreMission() {
    const int points = play->score ? play->score->currentValue : 0;
    // A first star at 0 points means that there is no score goal.
    const bool open = play->scoreStar1 > 0 && points < play->scoreStar1;
    bool listed = std::ranges::find(missionList, restScoreRoot) != missionList.end();
    if (restScoreRoot && listed != open) {
        if (open) {
            missionList.push_back(restScoreRoot);
        } else {
            std::erase(missionList, restScoreRoot);
        }
    }
    Write(restScoreLabel, Part(points, play->scoreStar1));
    Show(restScoreLabel, open);
    Show(restScoreLabelMax, open);
    Show(restScoreLabelBig, !open);                    // the score's own counter writes it
}

// One or two goals fill the card: the number stands beside its picture, both larger.
void StageMissions::UpdateMissionLayout(std::vector<Link<SceneObject>> icons) {
    // The list came by value, so missionList keeps its entry for the score.
    std::erase(icons, restScoreRoot);                  // it has a line of its own
    const bool large = icons.size() <= 2;
    const float step = large ? kLargeStep : layoutWidth;
    // Centres the row on 0: two icons with a step of 126 stand at -63 and 63, a single one at 0.
    layoutLeftPos = step * -0.5f * (float(icons.size()) - 1);
    for (std::size_t i = 0; i < icons.size(); i++) {
        SceneObject& icon = *icons[i];
        icon.localPosition({layoutLeftPos + step * float(i), icon.localPosition().y, icon.localPosition().z});
        SceneObject &picture = *icon.Child("Sprite"), &number = *icon.Child("Label");
        picture.localPosition(large ? Vec3(-32, 2, 0) : Vec3(0, 13, 0));
        picture.localScale(Vec3(large ? kLarge : 1));
        number.localPosition(large ? Vec3(30, 1, 0) : Vec3(0, -14, 0));
        number.localScale(Vec3(large ? kLarge : 1));
    }
}

bool StageMissions::NearlyDone() const {
    int left = 0;
    const BlockManager& board = *play->blockManager;
    for (int count : {board.clearBlockATotal(), board.clearBlockBTotal(), board.clearBlockCTotal(), board.plateTotal, board.enemyTotal,
                      board.flowerNeed - board.flowerCurrent, board.ribbonTotal, board.loopPlateTotal, board.cloverNeed - board.cloverCurrent}) {
        // A goal that is overfilled counts as 0; otherwise 12 flowers of 10 would hide two blocks
        // that are still missing.
        left += std::max(count, 0);
    }
    for (std::size_t i = 0; i < colorRestTotals.size() && i < board.colorReleaseCounts.size(); i++) {
        left += std::max(colorRestTotals[i] - board.colorReleaseCounts[i], 0);
    }
    const float points = play->score ? float(play->score->currentValue) : 0;
    // Both have to hold: 8 pieces left with 85% of the score will do, 9 left won't, whatever the
    // score.
    return left <= kFew && points >= kMost * float(play->scoreStar1);
}
