// A row of the guilds' window: a guild, or somebody who is in one.
#pragma once

#include "engine/Component.h"
#include "social/GuildData.h"

class GuildManager;
class Label;
class Sprite;

class GuildInfo : public Component {
public:
    void ShowGuild(GuildManager& manager, const GuildInfoData& guild, int rank, bool mayJoin);
    static std::string Crest(const std::string& name);         // of a guild: the same wherever it is shown
    void ShowMember(GuildManager& manager, const GuildMemberData& member, int rank, int master);

    // ---- buttons
    void GuildMList();                           // who is in it
    void GuildInj();
    void Visit();
    void Leave();
    void SendAway();

    Link<Sprite> card, crest, back;
    Link<Label> rankLabel, nameLabel, pointLabel, plusLabel, levelLabel, neededLabel;
    Link<SceneObject> condition, home, joinButton, visitButton, leaveButton, awayButton;

    FIELDS(GuildInfo, card, crest, back, rankLabel, nameLabel, pointLabel, plusLabel, levelLabel, neededLabel, condition, home, joinButton, visitButton,
           leaveButton, awayButton)
    CALLS(GuildInfo, GuildMList, GuildInj, Visit, Leave, SendAway)

private:
    Link<GuildManager> guildManager;
    GuildInfoData guildData;                     // id 0: it is a member
    int userId = 0;
};
