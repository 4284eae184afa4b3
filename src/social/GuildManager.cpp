#include "social/GuildManager.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/Tabs.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/TextInput.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/NameInputWindow.h"
#include "shop/BuyDiamondButton.h"
#include "shop/BuyDiamondWindow.h"
#include "social/GuildInfo.h"
#include "social/SocialPrice.h"

#include <algorithm>

COMPONENT(GuildManager)

using Velmora::Scenic::WWW::Json::URL;

namespace {
void Founded(const SocialPrice& price, GuildAnswer&) {
    const auto [before, after] = price.paid();
    BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::GuildCreate), .id = int(BuyDiamondWindow::ItemId::Buy), .count = 1,
                                         .after = 1, .money = price.money, .moneyBefore = before, .moneyAfter = after});
}
const Deal<SocialPrice, GuildAnswer> kFounding("guild", URL::GuildGen, Founded);
}

// --------------------------------------------------------------------------------------------------------------- the pages

void GuildManager::Open() {
    CageWindowManager::CancelFunctionStatic();
    for (const Link<TextInput>& field : {guildNameInput, guildGenNameInput}) {
        field->placeholder(LocalizationCustom::Get("guild name"));
    }
    ChangeConditionIndex("0");
    mainWindow->Open();
    GuildMy();
}

void GuildManager::Tell(const std::string& key) {
    messageWindow->text(LocalizationCustom::Get(key));
    messageWindow->Open();
}

// A page is of one question: what another one showed goes at once.
void GuildManager::Load(const std::string& url, FormFields question, Answered<GuildAnswer> then) {
    question.insert(question.begin(), {"device_id", Global::deviceId});
    list->Forget();
    list->Load<GuildAnswer>(url, std::move(question), std::move(then));
}

void GuildManager::ShowHead(const Link<SceneObject>& head) {
    for (const Link<SceneObject>& one : {battle, foundButton, searchRow, other}) {
        Show(one, one == head);
    }
}

void GuildManager::GuildMy() {
    tabs->chosen(0);
    ShowHead(nullptr);
    Load(URL::GuildMy(), {}, [this](const GuildAnswer& answer) {
        isMember = !answer.guild_user_List.empty();
        ShowHead(isMember ? battle : foundButton);
        WriteKey(ownTab, isMember ? "my guild" : "guilds for you");
        if (isMember) {
            ShowBattle(answer);
            ShowMembers(answer);
        } else {
            Write(priceLabel, AmountText(BuyDiamondButton::GetPrice(CatalogueItem::GuildCreate)));
            ShowGuilds(answer);
        }
    });
}

void GuildManager::GuildList() {
    tabs->chosen(1);
    ShowHead(searchRow);
    guildNameInput->SetQuietly("");
    Load(URL::GuildTop(), {}, [this](const GuildAnswer& answer) { ShowGuilds(answer); });
}
void GuildManager::GuildPic() {
    if (!guildNameInput->value().empty()) {
        Load(URL::GuildPic(), {{"guild_name", guildNameInput->value()}}, [this](const GuildAnswer& answer) { ShowGuilds(answer); });
    }
}
void GuildManager::GuildMemberList(const GuildInfoData& guild) {
    shown = guild;
    ShowHead(other);
    WriteName(otherName, guild.name);
    ShowPicture(otherCrest, GuildInfo::Crest(guild.name));
    Write(otherNeeded, guild.Condition());
    Show(joinButton, !isMember);
    Load(URL::GuildGuild(), {{"guild_id", guild.id}}, [this](const GuildAnswer& answer) { ShowMembers(answer); });
}

void GuildManager::ShowGuilds(const GuildAnswer& answer) {
    guilds = answer.guild_list;
    std::ranges::stable_sort(guilds, std::greater(), &GuildInfoData::point);
    Write(memberNum, "");
    list->Show(int(guilds.size()), [this](SceneObject& row, int place) {
        row.GetComponent<GuildInfo>()->ShowGuild(*this, guilds[std::size_t(place)], place + 1, !isMember);
    });
}

void GuildManager::ShowMembers(const GuildAnswer& answer) {
    members = answer.guild_user_List;
    master = answer.guild.master;
    std::ranges::stable_sort(members, std::greater(), &GuildMemberData::tPoint);
    Write(memberNum, NumberText(int(members.size())) + " / " + NumberText(MaxMember));
    list->Show(int(members.size()), [this](SceneObject& row, int place) {
        row.GetComponent<GuildInfo>()->ShowMember(*this, members[std::size_t(place)], place + 1, master);
    });
}

void GuildManager::ShowBattle(const GuildAnswer& answer) {
    const float sum = float(answer.guild.point) + float(answer.rival_point);
    const float share = sum > 0 ? float(answer.guild.point) / sum : 0.5f;
    WriteName(myGuildName, answer.guild.name);
    WriteName(otherGuildName, answer.rival_name);
    ShowPicture(myCrest, GuildInfo::Crest(answer.guild.name));
    ShowPicture(rivalCrest, GuildInfo::Crest(answer.rival_name));
    Write(needed, answer.guild.Condition());
    Write(myPoints, "+" + AmountText(answer.guild.point));
    Write(otherPoints, "+" + AmountText(answer.rival_point));
    myMeter->fillAmount(share);
    otherMeter->fillAmount(1 - share);
    Show(rival, !answer.rival_name.empty());
}

// ------------------------------------------------------------------------------------------------------- joining and leaving

namespace {
// The text that tells why the server has refused.
std::string Reason(const std::string& error) {
    constexpr std::pair<const char*, const char*> reasons[] = {
        {"full", "guild full"}, {"taken", "guild taken"}, {"not a name", "guild name missing"}, {"no such guild", "guild not found"},
        {"more strokes needed", "guild refused"}, {"in a guild", "guild member"}, {"in another guild", "guild member"}};
    const auto found = std::ranges::find(reasons, error, [](const auto& reason) { return std::string(reason.first); });
    return found == std::end(reasons) ? "guild failed" : found->second;
}
}

void GuildManager::Do(const std::string& url, FormFields form, std::function<void()> then) {
    if (std::exchange(busy, true)) {
        return;
    }
    form.insert(form.begin(), {"device_id", Global::deviceId});
    Ask<GuildAnswer>(*this, url, std::move(form), [this, then](const GuildAnswer& answer) { Hear(answer, then); }, [this] { Fail(""); });
}
void GuildManager::Hear(const GuildAnswer& answer, const std::function<void()>& then) {
    busy = false;
    answer.error.empty() ? then() : Fail(answer.error);
}
void GuildManager::Fail(const std::string& error) {
    busy = false;
    Tell(Reason(error));
}

void GuildManager::GuildInj(const GuildInfoData& guild) {
    if (!guild.Takes(CatManager::StrokeNum)) {
        Tell("guild refused");
        return;
    }
    const auto join = [self = Link<GuildManager>(*this), id = guild.id] {
        if (self) {
            self->Do(URL::GuildInj(), {{"guild_id", id}}, [self] {
                self->Tell("guild joined");
                self->GuildMy();
            });
        }
    };
    // The server knows only the strokes that it was told.
    const auto told = [join](Velm::JsonOperation& reply) {
        UserStatus::SaveUserStatusFinish(reply);
        join();
    };
    if (!UserStatus::SaveUserStatus(told, [join](Velm::JsonOperation&) { join(); })) {
        join();
    }
}

void GuildManager::GuildDel() {
    Do(URL::GuildDel(), {}, [this] { GuildMy(); });
}
void GuildManager::AskToSendAway(int userId) {
    leaving = userId;
    sendAwayWindow->Open();
}
void GuildManager::GuildIng() {
    Do(URL::GuildIng(), {{"guild_id", leaving}}, [this] { GuildMy(); });
}

// ----------------------------------------------------------------------------------------------------------------- founding

void GuildManager::ChangeConditionIndex(const std::string& step) {
    constexpr int count = int(std::size(ConditionList));
    conditionIndex += ReadInt(step).value_or(0);
    conditionIndex = conditionIndex >= count ? 0 : conditionIndex < 0 ? count - 1 : conditionIndex;
    Write(conditionNumLabel, condition() > 0 ? AmountText(condition()) : LocalizationCustom::Get("everybody welcome"));
}

void GuildManager::OpenCheckMessageGen() {
    if (NameInputWindow::IsBlank(guildGenNameInput->value())) {
        Tell("guild name missing");
        return;
    }
    checkMessageWindow->text(LocalizationCustom::Get("guild question") + "\n\n" + guildGenNameInput->value());
    checkMessageWindow->Open();
}

void GuildManager::GuildGen() {
    const SocialPrice price{BuyDiamondButton::GetCurrencyType(CatalogueItem::GuildCreate) == CurrencyType::Diamond,
                            BuyDiamondButton::GetPrice(CatalogueItem::GuildCreate)};
    if (busy) {
        return;
    }
    const Link<GuildManager> self = *this;
    const auto founded = [self] {
        self->foundWindow->CloseWhenOpened();
        self->Tell("guild made");
        self->GuildMy();
    };
    busy = kFounding.Ask({{"device_id", Global::deviceId}, {"name", guildGenNameInput->value()}, {"nade_needed", condition()}}, price,
                         [self, founded](const GuildAnswer& answer, bool) { self ? self->Hear(answer, founded) : void(); },
                         [self](const std::string& error) { self ? self->Fail(error) : void(); });
    if (!busy) {
        price.TellLack(*buyDiamondWindow);
    }
}
