#include "net/Deal.h"

#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Preferences.h"

#include <algorithm>
#include <map>

namespace {
constexpr int kStored = 1001;                    // where they stand among the player's texts, far from the keys of the record
constexpr const char* kNumbersKnown = "Deal.NumbersKnownKey";

struct Kind {
    std::string (*url)();
    DealBase::Twice twice;
    std::function<bool(const std::string& about, Velm::JsonOperation& reply)> take;
};
std::map<std::string, Kind>& Kinds() {
    static std::map<std::string, Kind> kinds;
    return kinds;
}

// Not with its address: the server may have moved until it is asked again.
struct OpenDeal {
    struct Field {
        std::string key, value;
        bool operator==(const Field&) const = default;
        FIELDS(Field, key, value)
    };
    std::string number, name, about;
    std::vector<Field> form;
    FIELDS(OpenDeal, number, name, about, form)
};
using OpenDeals = std::vector<OpenDeal>;

OpenDeals Read(const std::string& stored) {
    OpenDeals open;
    try {
        stored.empty() ? void() : FromJson(Json::Parse(stored), open);
    } catch (const JsonError& error) {
        Log::Error(std::string("what the server was asked for can't be read: ") + error.what());
    }
    return open;
}
OpenDeals Noted() { return Read(DealBase::Open()); }
void Note(const OpenDeals& open) { SaveData::instance->oRMAccess->StoreStr(kStored, open.empty() ? "" : ToJson(open).Write(), true); }

// Whoever asked last hears of it.
struct Asker {
    std::function<void(Velm::JsonOperation&)> then;
    std::function<void()> otherwise;
};
std::map<std::string, Asker> underWay;           // by number

// Has the server returned a number, it knows them. One that doesn't might charge a second time, so purchases without an answer wait
// until that is clear, and are then asked again or forgotten.
struct Echo {
    std::string question;
    FIELDS(Echo, question)
};
bool NumbersKnown() { return Preferences::GetInt(kNumbersKnown) == 1; }
bool IsHarmless(const OpenDeal& deal) { return Kinds().contains(deal.name) && Kinds()[deal.name].twice != DealBase::Twice::Anew; }
bool IsReport(const std::string& name) { return Kinds()[name].twice == DealBase::Twice::Report; }

void End(const OpenDeal& deal, bool first, Velm::JsonOperation& reply) {
    const Asker asker = underWay.extract(deal.number).mapped();
    SaveData& player = *SaveData::instance;
    const OpenDeals before = Noted();
    OpenDeals open = before;
    if (std::erase_if(open, [&](const OpenDeal& one) { return one.number == deal.number; }) == 0 && !player.unreadable()) {
        return;                                  // another player lives here by now
    }
    const bool answers = reply.mode == Velm::JsonOperation::Mode::Success;
    const auto echo = answers ? reply.GetJson<Echo>() : nullptr;
    const bool learnt = !NumbersKnown() && echo && echo->question == deal.number;
    if (answers && !learnt && !NumbersKnown()) {
        std::erase_if(open, [](const OpenDeal& one) { return !IsHarmless(one) && !underWay.contains(one.number); });
    }
    Note(open);                                  // in one change with what the answer brings
    const bool taken = answers && Kinds()[deal.name].take(deal.about, reply);
    if (taken || reply.refused() || (first && !reply.sent() && !IsReport(deal.name))) {
        player.Save();
    } else {
        Note(before);                            // perhaps it was done
    }
    if (taken && asker.then) {
        asker.then(reply);
    } else if (!taken && asker.otherwise) {
        asker.otherwise();
    }
    if (learnt) {
        Preferences::SetInt(kNumbersKnown, 1);
        Preferences::Save();
        DealBase::AskAgain();
    }
}

void Start(const OpenDeal& deal, bool first) {
    FormFields form;
    for (const auto& [key, value] : deal.form) {                // the player may have come to another phone since
        form.emplace_back(key, key == "deviceId" || key == "device_id" ? Global::deviceId : value);
    }
    form.emplace_back("question", deal.number);
    Velm::JsonManager::Create(Kinds()[deal.name].url(), nullptr, nullptr, [deal, first](Velm::JsonOperation& reply) { End(deal, first, reply); },
                              std::move(form))->Start();
}
}

DealBase::DealBase(const char* name, std::string (*url)(), Twice twice, Take take) : name(name) {
    Kinds()[name] = {url, twice, std::move(take)};
}

std::string DealBase::Open() { return SaveData::instance->oRMAccess->GetDataStr(kStored).Data; }
void DealBase::Forget() { Note({}); }
void DealBase::Join(const std::string& stored) {
    OpenDeals open = Noted();
    for (const OpenDeal& deal : Read(stored)) {
        if (std::ranges::count(open, deal.number, &OpenDeal::number) == 0) {
            open.push_back(deal);
        }
    }
    Note(open);
}

void DealBase::Send(FormFields form, std::string about, std::function<void(Reply&)> then, std::function<void()> otherwise) const {
    OpenDeal deal{.name = name, .about = std::move(about)};
    for (FormField& field : form) {
        deal.form.push_back({std::move(field.key), field.value.value_or("")});
    }
    OpenDeals open = Noted();
    const auto same = std::ranges::find_if(open, [&](const OpenDeal& one) {
        return one.name == deal.name && one.form == deal.form && !IsReport(deal.name);
    });
    const bool first = same == open.end();
    if (first) {
        std::int64_t number = Clock::Now().ticks;                // nobody asks twice in a ten-millionth of a second …
        while (std::ranges::count(open, std::to_string(number), &OpenDeal::number) > 0) {
            number++;                                            // … but several things may be asked in one frame
        }
        deal.number = std::to_string(number);
        open.push_back(deal);
        Note(open);
        SaveData::instance->oRMAccess->Commit();                 // before the server hears of it
    } else {
        deal = *same;
    }
    const bool waits = underWay.contains(deal.number);
    underWay[deal.number] = {std::move(then), std::move(otherwise)};
    if (!waits) {
        Start(deal, first);
    }
}

void DealBase::AskAgain() {
    for (const OpenDeal& deal : Noted()) {
        if ((IsHarmless(deal) || NumbersKnown()) && Kinds().contains(deal.name) && underWay.try_emplace(deal.number).second) {
            Start(deal, false);
        }
    }
}
