/*
 * Runs a game in which balls of yarn are thrown at a turning wheel and must not touch those that
 * hang there. Play picks a course, writes its numbers into tuning, hangs the first balls and lines
 * up the others. OnStep then turns the wheel and moves the balls until Success has used up the
 * last one or Miss ends the round, and both lead to OpenResult. Waiting balls are in
 * targetPlayerList, with the flying one in front, those on the wheel in hanging, and the thrown
 * ones in shootList, so a ball that stuck is in two lists.
 */
#include "shop/WheelGame.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "room/AnimalSpriteAnime.h"
#include "room/CageWindowManager.h"
#include "shop/BuyDiamondButton.h"
#include "shop/RouletteManager.h"
#include "shop/WeightedDraw.h"

#include <array>
#include <cmath>
#include <numbers>

COMPONENT(WheelGame)

using namespace Velmora::Scenic::WWW::Json;

namespace {
constexpr float kRotPower = 5;                   // degrees a second for each unit of the wheel's power
constexpr float kRim = 186, kFirst = -302, kBetween = 42;      // from the wheel's middle: the rim's balls, the next one to throw, those behind it
constexpr float kBall = 43;                      // how wide one is
constexpr const char* kColors[] = {"coral", "sky", "violet", "mint", "sun"};

// What a course may set, in this order. A course that leaves something out keeps what the last one set.
struct Tuning {
    float ballSpeed = 800, wheelSpeed = 50, wheelPlusSpeed = 22, targetNum = 2, ballNum = 10, stockSpeed = 5, slowTimeScale = 0.1f, slowTime = 5;
    float targetScale = 35, ballScale = 35, ballOffset = 30, ballPos = 30, wheelPos = 165;   // as they usually are
} tuning;
// Stays as it is while tuning changes: sizes and places of a course are measured against it.
constexpr Tuning kUsual;
// Lets SetData reach a number by its place in the course's text, so the order must not change: the
// third value is wheelPlusSpeed.
constexpr std::array kTuned{&Tuning::ballSpeed, &Tuning::wheelSpeed, &Tuning::wheelPlusSpeed, &Tuning::targetNum, &Tuning::ballNum, &Tuning::stockSpeed,
                            &Tuning::slowTimeScale, &Tuning::slowTime, &Tuning::targetScale, &Tuning::ballScale, &Tuning::ballOffset, &Tuning::ballPos,
                            &Tuning::wheelPos};

float WheelMoved() { return tuning.wheelPos - kUsual.wheelPos; }
// Where the balls that wait stand, from the wheel's middle.
float Slot(int place) {
    // With the usual numbers the places are -302, -344, -386 and so on. A wheel moved up by 10
    // takes the waiting balls along, so 10 is taken off here and they stay where they were on the
    // screen.
    const float between = kBetween * (tuning.ballScale / kUsual.ballScale) * (tuning.ballOffset / kUsual.ballOffset);
    return kFirst + tuning.ballPos - kUsual.ballPos - WheelMoved() - between * float(place);
}
SceneObject& Yarn(const SceneObject& ball) { return *ball.Find("Yarn"); }

PlayerRecord& Player() { return SaveData::instance->data; }
int Gacha(int mode) { return PrizeGroups::FirstWheelGame + mode; }
const std::vector<RouletteList>& List(int mode) {
    // Each mode decides for itself: if the list has no price for it, its prizes come from the
    // capsules.
    const auto& list = RouletteManager::roulette_list;
    return PrizeGroups::Price(list, Gacha(mode)) ? list : PrizeGroups::Capsules();
}
Vec3 Turned(Vec3 at, float degrees) {            // to the left
    // A quarter turn takes {0, 186} to {-186, 0}.
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return {at.x * std::cos(angle) - at.y * std::sin(angle), at.x * std::sin(angle) + at.y * std::cos(angle), 0};
}
}

// ---------------------------------------------------------------------------------------------------- courses and prizes

void WheelGame::Load() {
    ::Ask<WebDataList>(URL::LoadWheelGameList(), {{"device_id", Global::deviceId}}, [](WebDataList& list) { GameData = list; });
}
std::vector<RouletteList> WheelGame::Prizes(int mode) {
    std::vector<RouletteList> prizes;
    std::ranges::copy_if(List(mode), std::back_inserter(prizes), [mode](const RouletteList& row) { return row.gacca_id == Gacha(mode) && row.piece_id != 0; });
    return prizes;
}
bool WheelGame::CheckInformation(int mode) {
    // A mode can be played with a price row whose weight is not negative, at least one prize and
    // at least one course. Courses count their category from 1, so mode 0 looks for 1.
    const RouletteList* price = PrizeGroups::Price(List(mode), Gacha(mode));
    return price && price->weight >= 0 && !Prizes(mode).empty() && std::ranges::count(GameData.wheel_game_list, mode + 1, &WebData::category) > 0;
}

void WheelGame::SetData(std::size_t index, const std::string& text) {
    // Text that is no number, and values after the thirteenth, change nothing.
    if (const auto value = ReadFloat(text); value && index < kTuned.size()) {
        tuning.*kTuned[index] = *value;
    }
}
void WheelGame::LoadGameData(GameMode mode) {
    std::vector<WebData> courses;
    std::ranges::copy_if(GameData.wheel_game_list, std::back_inserter(courses), [mode](const WebData& one) { return one.category == int(mode) + 1; });
    // There has to be a course for the mode. Play makes sure of that with CheckInformation before
    // it comes here.
    const WebData& course = courses[std::size_t(Random::Range(0, int(courses.size())))];
    currentGameMode = mode;
    currentWheelGameListId = course.id;
    const auto values = Split(course.data, "_");
    for (std::size_t i = 0; i < values.size(); i++) {
        SetData(i, values[i]);
    }
    for (float* balls : {&tuning.targetNum, &tuning.ballNum}) {
        *balls = std::clamp(*balls, 0.0f, 100.0f);             // a course has no place for more
    }
    // Unlike the numbers above, the segments do not carry over from the last course. Without any,
    // TurnWheel keeps to the speeds in tuning.
    wheelTimeList.clear();
    for (const std::string& segment : Split(course.time, "_")) {
        const auto parts = Split(segment, "&");
        // A segment needs three filled parts: of "3&40&-1_2&60" only the first is taken. A part
        // that is no number counts as 0.
        if (parts.size() >= 3 && std::none_of(parts.begin(), parts.begin() + 3, [](const std::string& part) { return part.empty(); })) {
            wheelTimeList.push_back({ReadFloat(parts[0]).value_or(0), ReadFloat(parts[1]).value_or(0), ReadFloat(parts[2]).value_or(0)});
        }
    }
}

// ------------------------------------------------------------------------------------------------------------- the windows

void WheelGame::OnStart() {
    if (DispFlag && !Global::deviceId.empty()) {
        Load();
    }
}

void WheelGame::OpenMessageWindow() {
    CageWindowManager::CancelFunctionStatic();
    for (std::size_t mode = 0; mode < modes.size(); mode++) {
        modes[mode]->active(CheckInformation(int(mode)));
        std::vector<RouletteList> shown = Prizes(int(mode));
        // Brings rows of one category together, which the loop below needs to join them.
        std::ranges::stable_sort(shown, {}, &RouletteList::e_cat);
        // Several numbers of one thing share a place: "1-3".
        int place = 0;
        // The inner loop moves i past all rows of a category, so there is no step here. A tile
        // shows the picture of the first row, and categories after the third are left out.
        for (std::size_t i = 0; i < shown.size() && place < 3;) {
            int least = shown[i].e_vol, most = least;
            const int category = shown[i].e_cat;
            SceneObject& tile = *modes[mode]->Find("Prize " + NumberText(++place));
            SetSprite(*tile.GetComponent<Sprite>(), shown[i].prize(), 26);
            for (; i < shown.size() && shown[i].e_cat == category; i++) {
                least = std::min(least, shown[i].e_vol);
                most = std::max(most, shown[i].e_vol);
            }
            tile.Find("Number")->GetComponent<Label>()->text(least < most ? AmountText(least) + "-" + AmountText(most) : AmountText(most));
        }
    }
    messageWindow->Open();
}

void WheelGame::Play(GameMode mode) {
    if (!CheckInformation(int(mode))) {
        return;
    }
    LoadGameData(mode);
    // A ball that stuck is in both lists, so the second round can meet one that the first has
    // destroyed: hence the test.
    for (auto* balls : {&hanging, &shootList}) {
        for (const auto& ball : *balls) {
            if (ball) {
                ball->Destroy();
            }
        }
        balls->clear();
    }
    wheelTimeIndex = 0;
    // The wheel starts from rest and gathers speed, unless the first segment sets its speed at
    // once.
    power = wheelTimer = slowTimer = 0;
    gameOver = false;
    flipFlag = Random::Range(0, 2) == 0;
    targetRotate->localEulerAngles({0, 0, 0});
    machine->localPosition({0, WheelMoved(), 0});
    // Spreads the first balls evenly: two of them hang at 180 and 360 degrees.
    for (int i = 1; i <= int(tuning.targetNum); i++) {
        Hang(CreateBall({}, tuning.targetScale), 360.0f * float(i) / tuning.targetNum);
    }
    // Also clears away the balls that were left waiting in the last game.
    CreateTargetPlayer(int(tuning.ballNum));
    const auto& cats = SaveData::instance->tbl_user_catList;
    cat->object().localScale({flipFlag ? -1.3f : 1.3f, 1.3f, 1});
    cat->SetAnimalNo(cats.empty() ? 1 : cats[std::size_t(Random::Range(0, int(cats.size())))].id);
    const auto won = Prizes(int(mode));
    for (std::size_t i = 0; i < prizes.size(); i++) {
        prizes[i]->object().active(i < won.size());
        if (i < won.size()) {
            SetSprite(*prizes[i], won[i].prize(), 32);
            prizes[i]->object().Find("Number")->GetComponent<Label>()->text(AmountText(won[i].e_vol));
        }
    }
    messageWindow->CloseWhenOpened();
    activeFalse->Open();
}

// ---------------------------------------------------------------------------------------------------------------- the balls

Link<SceneObject> WheelGame::CreateBall(Vec3 place, float width) {
    SceneObject& ball = targetBase->Copy();
    // The count runs on from ball to ball, through the five colours and round again.
    const std::string name = kColors[std::size_t(color++) % std::size(kColors)];
    // A width of 35 is scale 1. MoveBalls reads this scale back from the yarn to know how close
    // two balls may come.
    const float size = width / kUsual.ballScale;
    Yarn(ball).GetComponent<Sprite>()->spriteName("yarn_" + name);
    Yarn(ball).localScale({size, size, 1});
    ball.Find("Thread")->GetComponent<Sprite>()->spriteName("thread_" + name);
    ball.Find("Thread")->active(false);
    ball.localPosition(place);
    ball.active(true);
    return ball;
}
void WheelGame::CreateTargetPlayer(int number) {
    for (const auto& ball : targetPlayerList) {
        ball->Destroy();
    }
    // flying speaks of the first ball in this list, so it has to fall together with the list.
    targetPlayerList.clear();
    flying = false;
    for (int i = 0; i < number; i++) {
        targetPlayerList.push_back(CreateBall({0, Slot(i), 0}, tuning.ballScale));
    }
}
// angle: on the wheel, clockwise from its mark.
void WheelGame::Hang(Link<SceneObject> ball, float angle) {
    // The wheel becomes the parent first, because the place and the angle below are counted from
    // it. Turned goes to the left, hence the minus: an angle of 90 hangs the ball on the right.
    ball->parent(&*targetRotate);
    ball->localPosition(Turned({0, kRim, 0}, -angle));
    ball->localEulerAngles({0, 0, -angle});
    ball->Find("Thread")->active(true);
    hanging.push_back(ball);
}

void WheelGame::Shoot() {
    // The next ball can be thrown once it has moved up to the first place. The throw itself is
    // done by MoveBalls, step by step.
    if (!gameOver && !flying && !targetPlayerList.empty() && targetPlayerList[0]->localPosition().y >= Slot(0)) {
        flying = true;
        hand->active(false);
        SoundManager::PlaySE("TouchSound");
    }
}

void WheelGame::TurnWheel(float seconds) {
    float least = tuning.wheelSpeed, gain = tuning.wheelPlusSpeed;
    if (!wheelTimeList.empty()) {
        constexpr float usual = -1, atOnce = -2;
        const WheelTime& now = wheelTimeList[wheelTimeIndex];
        // The segment's speed is a goal that power nears from above or below, not a lower limit.
        least = now.speed;
        gain = now.plusSpeed == usual || now.plusSpeed == atOnce ? gain : now.plusSpeed;
        power = now.plusSpeed == atOnce ? now.speed : power;
        // The next segment counts from the following step, and after the last comes the first
        // again.
        if ((wheelTimer += seconds) >= now.time) {
            wheelTimer = 0;
            wheelTimeIndex = (wheelTimeIndex + 1) % wheelTimeList.size();
        }
    }
    // Never goes past the goal: with a gain of 22, a tenth of a second takes 40 to 42.2, but 49
    // just to the goal of 50.
    power = power < least ? std::min(power + gain * seconds, least) : std::max(power - gain * seconds, least);
    // A power of 50 is 250 degrees a second. flipFlag, drawn in Play, decides the direction.
    const float turn = power * kRotPower * seconds;
    targetRotate->localEulerAngles({0, 0, std::fmod(targetRotate->localEulerAngles().z + (flipFlag ? turn : -turn), 360.0f)});
    // The faster the wheel, the quicker the cat moves: 0.12 at a power of 50, no slower than 0.4
    // and no quicker than 0.06. The test keeps a wheel at rest from dividing by 0.
    cat->changeTime = power > 0 ? std::clamp(6 / power, 0.06f, 0.4f) : 0.4f;
}

void WheelGame::MoveBalls(float seconds) {
    // flying counts as 1, so the thrown ball is passed over and the one behind it already moves to
    // the first place.
    for (std::size_t i = flying; i < targetPlayerList.size(); i++) {
        Vec3 at = targetPlayerList[i]->localPosition();
        at.y = std::min(at.y + tuning.stockSpeed, Slot(int(i) - int(flying)));
        targetPlayerList[i]->localPosition(at);
    }
    if (!flying) {
        return;
    }
    SceneObject& ball = *targetPlayerList[0];
    ball.localPosition(ball.localPosition() + Vec3(0, tuning.ballSpeed * seconds, 0));
    // Hang counts clockwise on the wheel, while the wheel's own angle goes to the left: turned by
    // 30, its lowest place is at 210.
    const float below = 180 + targetRotate->localEulerAngles().z;          // the wheel's lowest place, on the wheel
    for (const auto& other : hanging) {
        // The hanging balls have places on the wheel, so they are turned along with it before the
        // distance is taken. Two of scale 1 touch when their middles are less than 43 apart.
        const Vec3 apart = Turned(other->localPosition(), targetRotate->localEulerAngles().z) - ball.localPosition();
        if (std::hypot(apart.x, apart.y) < kBall * (Yarn(*other).localScale().x + Yarn(ball).localScale().x) / 2) {
            return Miss();
        }
    }
    // Comes after the test for touching, so a ball that reaches the rim on top of another is a
    // miss. Hang puts it exactly on the rim, even if the step carried it further.
    if (ball.localPosition().y >= -kRim) {
        Hang(ball, below);
        Success();
    }
}

void WheelGame::Success() {
    flying = false;
    // The link is copied before erase takes it from the list. The same goes for Miss.
    shootList.push_back(targetPlayerList[0]);
    targetPlayerList.erase(targetPlayerList.begin());
    SoundManager::PlaySE("Star");
    if (targetPlayerList.empty()) {
        OpenResult(true);
    }
}
void WheelGame::Miss() {
    flying = false;
    // Stops wheel and balls in OnStep, until ReStartOne or a new game takes it back.
    gameOver = true;
    shootList.push_back(targetPlayerList[0]);
    targetPlayerList.erase(targetPlayerList.begin());
    cat->animeNoList = {18};
    SoundManager::PlaySE("Damage");
    Tween::MoveTo(shootList.back(), Vec3(90, Slot(0), 0), {.duration = 0.5f, .curve = Curve::InCubic});
    OpenResult(false);
}

// --------------------------------------------------------------------------------------------------------------- the result

void WheelGame::OpenResult(bool won) {
    const std::vector<RouletteList> list = Prizes(int(currentGameMode));
    // What is reported after a miss: balls at the start, those not yet on the wheel, and those
    // that hung there first. If the fourth of ten misses, six still wait, and with the missed one
    // that is 7.
    std::array<int, 3> told{int(tuning.ballNum), int(targetPlayerList.size()) + 1, int(tuning.targetNum)};
    if (won) {
        std::vector<int> weights;
        for (const RouletteList& row : list) {
            weights.push_back(row.weight);
        }
        // The weights were filled in the order of list, so the drawn place fits both. At -1 there
        // is no prize, and the game still closes as won.
        const int drawn = WeightedDraw(weights);
        told = {-1, -1, -1};
        gameOver = true;                         // nothing is left to throw
        if (drawn >= 0) {
            const RouletteList& row = list[std::size_t(drawn)];
            const ObtainedItem prize = row.prize();
            const auto mode = CatalogueItem(int(CatalogueItem::WheelGameEasy) + int(currentGameMode));
            // Negative weights count as 0, as in the draw. As something was drawn, the sum is
            // above 0 and can be divided by: a weight of 25 in 100 is reported as 250.
            int whole = 0;
            for (int weight : weights) {
                whole += std::max(weight, 0);
            }
            told = {row.e_cat, row.e_id, row.e_vol};
            const int total = BuyDiamondWindow::GetItem(prize.category, prize.id, prize.volume);
            BuyDiamondWindow::SendUserItemsData({.category = row.e_cat, .id = int(BuyDiamondWindow::ItemId::WheelGame), .type = row.e_id,
                                                 .count = row.e_vol, .before = total,
                                                 .after = BuyDiamondButton::GetCurrencyType(mode) == CurrencyType::Coin ? 1 : 21, .money = row.id,
                                                 .moneyBefore = row.weight * 1000 / whole, .moneyAfter = BuyDiamondButton::GetPrice(mode)});
            if (const auto obtained = CageWindowManager::Window<GetWindow>()) {
                obtained->Open({prize});
            }
        }
        activeFalse->CloseWhenOpened();
    } else {
        // The game stays open behind this window, since ReStartOne can go on with it.
        failure->Open();
    }
    // Goes out at each end, so a game that went on after a miss reports again.
    JsonManager::Create(URL::InsertUserAction_2(),
                        {{"device_id", Global::deviceId}, {"action_state01", int(won)}, {"action_state02", int(currentGameMode)},
                         {"action_state03", currentWheelGameListId}, {"user_state01", told[0]}, {"user_state02", told[1]}, {"user_state03", told[2]},
                         {"action_category", "301"}, {"app_ver", Post::AppVer()}})->Start();
}
void WheelGame::CloseResult() {
    failure->CloseWhenOpened();
    activeFalse->CloseWhenOpened();
}

// -------------------------------------------------------------------------------------------------------------- the helpers

bool WheelGame::Ask(const BuyDiamondButton& button, int held, MessageWindow& question) {
    // A helper that is held needs no money, so the currency is not checked then. Nothing is paid
    // until Use.
    if (held <= 0 && !button.buyDiamondWindow->CheckCurrency(true, button.GetCurrencyType(button.itemType), button.GetPrice(button.itemType))) {
        return false;
    }
    question.text(BuyDiamondButton::GetDescriptionText(button.itemType));
    question.Open();
    return true;
}
// One that is not held is bought and used in one step.
void WheelGame::Use(BuyDiamondButton& button, int& held) {
    Player().itemUseTotal++;
    if (held <= 0) {
        button.MinusPrice();
        button.BuySccessItem();
    }
    // held is the counter in the player's record itself. The save comes after it, so that it
    // contains the price, the purchase and the use.
    held--;
    SaveData::instance->Save();
}

void WheelGame::ClickReStartOne() {
    if (!shootList.empty()) {
        Ask(*reStartOneButton, Player().wheelGameReStartOne, *reStartOneCheckWindow);
    }
}
void WheelGame::ClickYesReStartOne() {
    if (!shootList.empty()) {
        Use(*reStartOneButton, Player().wheelGameReStartOne);
        ReStartOne();
    }
}
void WheelGame::ReStartOne() {
    // The last ball may have stuck and hang on the wheel. It has to leave that list before it is
    // destroyed, or MoveBalls would still measure the distance to it.
    std::erase_if(hanging, [last = shootList.back()](const auto& ball) { return &*ball == &*last; });
    shootList.back()->Destroy();
    shootList.pop_back();
    // Replaces all balls that were waiting by a single one, so the next hit wins the game.
    CreateTargetPlayer(1);
    gameOver = false;
    cat->animeNoList = {6, 7};
    failure->CloseWhenOpened();
}
void WheelGame::ClickSlow() {
    if (slowTimer <= 0 && !gameOver) {
        Ask(*slowButton, Player().wheelGameSlow, *slowCheckWindow);
    }
}
void WheelGame::ClickYesSlow() {
    // Keeps a second yes from using up another helper while the first still works.
    if (slowTimer <= 0) {
        Use(*slowButton, Player().wheelGameSlow);
        slowTimer = tuning.slowTime;
    }
}
void WheelGame::ShowHelper(const BuyDiamondButton& button, int held, bool usable) {
    button.object().GetComponent<Sprite>()->alpha(usable ? 1 : 0.5f);
    SceneObject& disc = *button.object().Find("Held");
    // Shows either how many are held or the price, never both. A helper that cannot be used now is
    // dimmed.
    disc.active(held > 0);
    disc.Find("Number")->GetComponent<Label>()->text(NumberText(held));
    button.object().Find("Price")->active(held <= 0);
}

void WheelGame::OnStep() {
    // Stands before the return below, because the button belongs outside the game window. It needs
    // all three modes to be playable.
    Show(wheelGameButton, DispFlag && CheckInformation(0) && CheckInformation(1) && CheckInformation(2));
    if (!activeFalse->GetWindowActiveInHierarchy()) {
        return;
    }
    ShowHelper(*reStartOneButton, Player().wheelGameReStartOne, !shootList.empty());
    ShowHelper(*slowButton, Player().wheelGameSlow, slowTimer <= 0);
    coinNumLabel->text(AmountText(Player().coinNum));
    restLabel->text(NumberText(int(targetPlayerList.size())));
    slowTimerBar->object().parent()->active(slowTimer > 0);
    slowTimerBar->fillAmount(slowTimer / tuning.slowTime);
    // While a question is open the game stands still, but the numbers above are still brought up
    // to date.
    const bool asked = reStartOneCheckWindow->openFlag() || slowCheckWindow->openFlag();
    if (gameOver || asked) {
        return;
    }
    const float seconds = Time::delta();
    // The helper slows the wheel together with the clock of its segments. Thrown balls keep their
    // speed, and the helper's own time runs on at the normal pace.
    TurnWheel(seconds * (slowTimer > 0 ? tuning.slowTimeScale : 1));
    MoveBalls(seconds);
    slowTimer = std::max(slowTimer - seconds, 0.0f);
}
