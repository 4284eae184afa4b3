#include "social/GuildInfo.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "room/CatManager.h"
#include "social/FriendInfo.h"
#include "social/GuildManager.h"
#include "social/VisitManager.h"

COMPONENT(GuildInfo)

namespace {
std::string Points(int points) { return AmountText(points) + " pt"; }
}

std::string GuildInfo::Crest(const std::string& name) {
    constexpr unsigned crests = 4;
    unsigned sum = 0;
    for (const unsigned char letter : name) {
        sum = sum * 31 + letter;
    }
    return "crest_" + NumberText(int(sum / 16 % crests) + 1);
}

std::string GuildInfoData::Condition() const {
    return nadeNeeded > 0 ? LocalizationCustom::Get("pets needed") + "  " + AmountText(nadeNeeded) : LocalizationCustom::Get("everybody welcome");
}

void GuildInfo::ShowGuild(GuildManager& manager, const GuildInfoData& guild, int rank, bool mayJoin) {
    guildManager = manager;
    guildData = guild;
    userId = 0;
    GetComponent<Button>()->usable(true);
    ShowPicture(card, "row");
    ShowPicture(crest, Crest(guild.name));
    Show(crest, true);
    Show(home, false);
    Write(rankLabel, NumberText(rank));
    WriteName(nameLabel, guild.name);
    Write(pointLabel, Points(guild.point) + "   " + NumberText(guild.members) + "/" + NumberText(GuildManager::MaxMember));
    Write(plusLabel, "");
    const Color open{0.54f, 0.435f, 0.36f}, shut{0.69f, 0.275f, 0.23f};
    Show(condition, guild.nadeNeeded > 0);
    Write(neededLabel, AmountText(guild.nadeNeeded));
    neededLabel->color(guild.Takes(CatManager::StrokeNum) ? open : shut);
    Show(joinButton, mayJoin);
    for (const Link<SceneObject>& other : {visitButton, leaveButton, awayButton}) {
        Show(other, false);
    }
}

void GuildInfo::ShowMember(GuildManager& manager, const GuildMemberData& member, int rank, int master) {
    guildManager = manager;
    guildData = {};
    GetComponent<Button>()->usable(false);       // it lists no members
    userId = member.userId;
    const int self = SaveData::instance->data.user_id;
    const bool own = userId == self;
    ShowPicture(card, own ? "row_sun" : "row");
    Show(crest, false);
    Show(condition, false);
    Show(home, true);
    ShowCard(back, rank - 1);
    Write(rankLabel, NumberText(rank));
    Write(levelLabel, NumberText(member.ikusei));
    WriteName(nameLabel, PlayerName(member.userName));
    Write(pointLabel, Points(member.tPoint));
    Write(plusLabel, member.cPoint > 0 ? "+" + AmountText(member.cPoint) : "");
    Show(joinButton, false);
    Show(visitButton, !own);
    Show(leaveButton, own);
    Show(awayButton, !own && master == self);
}

void GuildInfo::GuildMList() {
    if (guildManager) {
        guildManager->GuildMemberList(guildData);
    }
}
void GuildInfo::GuildInj() {
    if (guildManager) {
        guildManager->GuildInj(guildData);
    }
}
void GuildInfo::Visit() { VisitManager::SetVisitCage(userId); }
void GuildInfo::Leave() {
    if (guildManager) {
        guildManager->AskToLeave();
    }
}
void GuildInfo::SendAway() {
    if (guildManager) {
        guildManager->AskToSendAway(userId, nameLabel->text());
    }
}
