/*
 * Asks the server for notices, picks one and shows it when the title is quiet.
 * OpenInformationDialog sends the request, Choose takes a row or names the next occasion to ask
 * for, and the row waits in a queue until OnStep hands it to Show. Show copies it to `shown`, on
 * which the buttons then work. Answers are kept in the player's record and in the preferences, and
 * Choose reads both to leave out what was settled for good.
 */
#include "app/InformationDialog.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/OpenWindows.h"
#include "app/SceneManager2.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/Lists.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Device.h"
#include "engine/Label.h"
#include "engine/Preferences.h"
#include "engine/Sprite.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "net/Unanswered.h"

#include <algorithm>

using namespace Velmora::Scenic::WWW::Json;
using Occasion = InformationDialog::IncentiveParamsType;

COMPONENT(InformationDialog)

namespace {
constexpr const char* kNewsLaterDay = "NewsLaterDayKey";
constexpr int kDaysOff = 3;
constexpr int kDigits = 10;                      // the record's number has room for the ids 1 to 10

struct IncentiveFlag {
    std::vector<InformationDialog::Attribute> incentive_list;
    FIELDS(IncentiveFlag, incentive_list)
};

// Digit n of the record's number is 1 once notice n + 1 was accepted.
int Digit(int id) {
    // Id 1 gives 1 and id 3 gives 100. Id 10 gives 1000000000, the last power of ten that fits an
    // int.
    int digit = 1;
    for (int i = 1; i < id; i++) {
        digit *= 10;
    }
    return digit;
}
bool Accepted(int id) {
    // With 101 in the record, ids 1 and 3 are accepted: 101 / 100 % 10 is 1, while 101 / 10 % 10
    // is 0 for id 2. The range is tested first, so Digit isn't called with an id it has no room
    // for.
    return id >= 1 && id <= kDigits && SaveData::instance->data.incentiveParam / Digit(id) % 10 == 1;
}

// Ties a gift's type to the field of the record it raises and to its picture. A type that isn't
// listed gives nothing and shows no present.
constexpr struct Incentive {
    int type;
    int PlayerRecord::*given;
    const char* picture;
} kIncentives[] = {{1, &PlayerRecord::continuePoint, "normal/continue"}, {2, &PlayerRecord::hammerPoint, "normal/item_puzzle_1"},
                   {3, &PlayerRecord::chancePoint, "normal/heart"}, {21, &PlayerRecord::diamondPoint, "normal/diamond"}};

bool IsOnce(const InformationDialog::Attribute& row) { return row.isOneTimeOnly == -1; }
// A refusal counts as an answer too. The record and the preferences are both asked, as acceptance
// is written to each of them separately.
bool IsAnswered(int id) {
    const auto accepted = SplitNumbers(SaveData::instance->data.acceptedNotices);
    return std::ranges::find(accepted, id) != accepted.end() || SaveData::GetDialogOkIdList(id) ||
           SaveData::GetDialogNoIdList(id);
}
}

int InformationDialog::NewsLaterDay() { return Preferences::GetInt(kNewsLaterDay); }
void InformationDialog::NewsLaterDay(int days) { Preferences::SetInt(kNewsLaterDay, days); }

// ------------------------------------------------------------------------------------------------------- what to show

struct InformationDialog::Choice {
    // Points into the list given to Choose, so the row must be copied before that list goes; the
    // queue holds copies.
    const Attribute* row = nullptr;
    std::optional<Occasion> next;                // nothing to show: then ask for this
};

void InformationDialog::OpenInformationDialog(Occasion occasion) {
    // Marked before the request is sent, so a second call while the answer is on its way sends
    // nothing.
    if (std::exchange(asked[int(occasion)], true)) {
        return;
    }
    const FormFields form{{"device_id", Global::deviceId}, {"country_code", Lowercase(Global::country)}, {"disp_type", int(occasion)}};
    Ask<IncentiveFlag>(*this, URL::LoadIncentiveFlgResource(), form, [this, occasion](const IncentiveFlag& flag) {
        const Choice choice = Choose(flag.incentive_list, occasion);
        if (choice.row) {
            waiting.push_back(*choice.row);
        } else if (choice.next) {
            OpenInformationDialog(*choice.next);
        }
    }, [this, occasion] {
        // The mark must go first, or the repeated call would return at once.
        asked[int(occasion)] = false;
        Unanswered::Keep([occasion] { MainManager::instance->OpenInformationDialog(int(occasion)); });
    });
}

// The first row that applies. A newer version goes before news, and news before gifts.
InformationDialog::Choice InformationDialog::Choose(const std::vector<Attribute>& rows, Occasion occasion) {
    // The chain is TitleVerCheck, TitleNews, TitleRate. Other occasions have no successor, and an
    // empty answer ends there.
    const auto after = [](Occasion one) {
        return one == Occasion::TitleVerCheck ? std::optional(Occasion::TitleNews)
               : one == Occasion::TitleNews   ? std::optional(Occasion::TitleRate)
                                              : std::nullopt;
    };
    if (rows.empty()) {
        return {nullptr, after(occasion)};
    }
    const PlayerRecord& data = SaveData::instance->data;
    for (const Attribute& row : rows) {
        const auto kind = Occasion(row.dispType);
        if (row.activeFlg != 1 || !IsAmount(row.incentiveVolume)) {
            continue;
        }
        // An interval of 5 lets the row through at logins 5, 10 and 15. Testing for 0 or less
        // first also keeps the remainder from dividing by zero.
        const bool applies = !(kind == Occasion::TitleNews && NewsLaterDay() > 0) &&
                             (row.intervalVolume <= 0 || data.loginTotal % row.intervalVolume == 0) &&
                             !(IsOnce(row) && IsAnswered(row.id));
        // For a newer version and for news, the first active row with a valid amount settles the
        // matter: it is shown if its number is above the app's version code, else the next
        // occasion is asked for. Later rows aren't reached.
        if (const auto next = after(kind)) {
            return applies && row.intervalType > Post::AppVerCode ? Choice{&row} : Choice{nullptr, next};
        }
        const int progress =
            kind == Occasion::TrainingLevelUp ? SaveData::instance->TrainingLevel() : int(data.stageStars.size());
        // Here a row that doesn't fit only gives way to the next one. The limit itself isn't
        // enough: with 10 in the row, progress must be 11.
        if (applies && !(IsOnce(row) && Accepted(row.id)) && row.intervalType < progress) {
            return {&row};
        }
    }
    return {};
}

// ---------------------------------------------------------------------------------------------------------- the dialog

void InformationDialog::OnStart() {
    // Show and ShowPresent move these three, so their places in the scene are noted once and serve
    // as the starting point each time.
    positivePos = positiveButton->localPosition();
    negativePos = negativeButton->localPosition();
    textPos = informationDialog->textMesh->object().localPosition();
}

void InformationDialog::OnStep() {
    constexpr float look = 0.7f;                 // at the title, whose sign drops in
    // Any step away from the title, or during a change of scene, sets the count back to 0, so the
    // 0.7 seconds must pass in one piece.
    atTitle = World::activeScene() == "Title" && !SceneManager2::instance->isChanging() ? atTitle + Time::delta() : 0;
    if (!waiting.empty() && atTitle >= look && !OpenWindows::Any()) {
        const Attribute row = waiting.front();
        waiting.pop_front();
        Show(row);
    }
}

void InformationDialog::Show(const Attribute& row) {
    const bool news = row.dispType == int(Occasion::TitleNews);
    // A button needs a text of its own and a code that doesn't rule it out. News may lack both, as
    // it has the close button instead.
    const bool positive = !row.textOk.empty() && row.textCode != 2;
    const bool negative = !row.textNg.empty() && row.textCode != 1;
    if (!positive && !negative && !news) {
        return;                                  // nobody could answer it
    }
    shown = row;
    informationDialog->titleLabel->text(row.title);
    informationDialog->text(row.message);
    positiveLabel->text(row.textOk);
    negativeLabel->text(row.textNg);
    positiveButton->active(positive && !news);
    negativeButton->active(negative && !news);
    // One alone stands in the middle.
    positiveButton->localPosition(negative ? positivePos : Vec3(0, positivePos.y, 0));
    negativeButton->localPosition(positive ? negativePos : Vec3(0, negativePos.y, 0));
    // What only tells something is left by its one button.
    positiveButton->GetComponent<Button>()->back = !negative && shown.url.empty() && shown.dispType != int(Occasion::TitleVerCheck);
    closeButton->active(news);
    laterBox->active(news);
    laterTick->active(false);
    // Each notice starts with the box unticked, whatever was chosen at the one before.
    newsLater = false;
    laterLabel->text(LocalizationCustom::Get("642") + std::to_string(kDaysOff));
    // Must follow the lines that switch the buttons, because ShowPresent looks at whether the
    // positive one is active.
    ShowPresent();
    informationDialog->Open();
}

void InformationDialog::ShowPresent() {
    constexpr float below = 58;
    constexpr int highest = 190, lower = 108;
    const auto kind = std::ranges::find(kIncentives, shown.incentiveType, &Incentive::type);
    // No present is promised when there is no button to accept it with.
    const bool any = kind != std::end(kIncentives) && shown.incentiveVolume > 0 && positiveButton->active();
    present->object().active(any);
    if (any) {
        present->picture(FindPicture(kind->picture));
        presentCount->text("x" + NumberText(shown.incentiveVolume));
    }
    Label& text = *informationDialog->textMesh;
    text.height(any ? lower : highest);
    // Measured from the noted place, not from the present one; otherwise the text would sink by
    // another 58 with each gift. Without a gift it returns to its full height and old place.
    text.object().localPosition(textPos - Vec3(0, any ? below : 0, 0));
}

void InformationDialog::CheckNewsLater() {
    // Only notes the wish. SetNewsLater stores it when one of the answers is given.
    newsLater = !newsLater;
    laterTick->active(newsLater);
}
// Each login day takes one off before it asks.
void InformationDialog::SetNewsLater() {
    if (newsLater && shown.dispType == int(Occasion::TitleNews)) {
        // The 4 stored here becomes 3, 2 and 1 on the next three login days, which all hold news
        // back, and 0 on the fourth, when news may come again.
        NewsLaterDay(kDaysOff + 1);
    }
}

// What was accepted and what it gives are one change of the record. Only when that is stored do the preferences follow.
void InformationDialog::InformationDialogPositive() {
    PlayerRecord& data = SaveData::instance->data;
    // Ids are joined by "_": "3" becomes "3_7" after notice 7. One that is already answered isn't
    // added again.
    if (IsOnce(shown) && !IsAnswered(shown.id)) {
        data.acceptedNotices += (data.acceptedNotices.empty() ? "" : "_") + NumberText(shown.id);
    }
    // Added only where the digit is still 0; a second time would make it 2, which Accepted doesn't
    // take for a yes.
    if (shown.id >= 1 && shown.id <= kDigits && data.incentiveParam / Digit(shown.id) % 10 == 0) {
        data.incentiveParam += Digit(shown.id);
    }
    for (const Incentive& one : kIncentives) {
        // Every field in the table is passed to Raise, but only the one whose type matches gets
        // the amount; the others get 0.
        Raise(data.*one.given, one.type == shown.incentiveType ? shown.incentiveVolume : 0);
    }
    shown.incentiveVolume = 0;                   // once, however often the button is tapped
    SaveData::instance->Save();
    // Commit is reached only for notices answered once for good. If it fails, the preferences stay
    // as they were and don't claim an acceptance that the record hasn't stored.
    if (IsOnce(shown) && SaveData::instance->oRMAccess->Commit()) {
        SaveData::SaveDialogOkIdList(shown.id, 1);
        Preferences::Save();
    }
    if (!shown.url.empty()) {
        Device::Current().OpenLink(shown.url);
    }
    SetNewsLater();
    // Without another button a newer version must be fetched: the question stays.
    if (shown.dispType != int(Occasion::TitleVerCheck) || negativeButton->active()) {
        informationDialog->CloseWhenOpened();
    }
}

void InformationDialog::InformationDialogNegative() {
    // Only a one-time notice remembers the refusal, and only in the preferences; any other may
    // come back in a later run.
    if (IsOnce(shown)) {
        SaveData::SaveDialogNoIdList(shown.id);
    }
    SetNewsLater();
    informationDialog->CloseWhenOpened();
}
