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
    void ShowMember(GuildManager& manager, const GuildMemberData& member, int rank, int master);

    // ---- buttons
    void GuildMList();                           // who is in it
    void GuildInj();
    void Visit();
    void Leave();
    void SendAway();

    Link<Sprite> card, crest, back;
    Link<Label> rankLabel, nameLabel, pointLabel, plusLabel, levelLabel;
    Link<SceneObject> home, joinButton, visitButton, leaveButton, awayButton;

    FIELDS(GuildInfo, card, crest, back, rankLabel, nameLabel, pointLabel, plusLabel, levelLabel, home, joinButton, visitButton,
           leaveButton, awayButton)
    CALLS(GuildInfo, GuildMList, GuildInj, Visit, Leave, SendAway)

private:
    Link<GuildManager> guildManager;
    GuildInfoData guildData;                     // id 0: it is a member
    int userId = 0;
};
