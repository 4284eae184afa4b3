// A button of the home, the map or the menu, which is there while its feature is to be had: one table says when, for all of
// them (HeaderButton.cpp).
//
// A new button is one line in the scene, where it stands, with how it looks and what it opens:
//
//     SideButton  in Left or Right of content/templates/HomeHeader.jsonc: round, at the edge of the screen
//     BarTile     in Tiles of content/templates/HomeFooter.jsonc: in the bar at the lower edge
//     MenuSign    in Signs of content/templates/HomeMenu.jsonc: on the fan that the gear unfolds
//
//     { "use": "SideButton", "name": "Missions", "kind": "Mission", "icon": "kit/icon_wishes", "onClick": "/Missions.Open", "notice": "Mission" }
//
// `kind` is its row in the table; most have theirs already. Places follow from the order of the lines: hidden ones leave no gap.
// `notice` is the kind of its badge: UINotice::SetNotice(UINoticeType::Mission, 3) shows a 3. A feature that isn't built has no line.
#pragma once

#include "engine/Component.h"

class Label;

class HeaderButton : public Component {
public:
    MEMBER_ENUM(Kind, Always,
                Cats, Wishes, Furnish, Shop,                                                   // the bar
                Mission, Babyroom, Movie, Visitor, Paradise, Event, Offer, SceneMove,                          // beside the room
                Settings, Present, Post, Friend, Guild, Album, Collection, Achieve, Showroom, StrokeRanking, ScreenShot, Gacha,
                DressUpScene, Race,                                                            // the menu
                Difficult, MapEvent, WeeklyEvent, BattleEvent, GuildEvent, EventMapBack)       // the map

    // What most rules ask for.
    struct Now {
        bool home = true;                        // else: the map
        bool eventMap = false, mainMap = false;  // the map of an event; of the ordinary or the difficult stages …
        bool starMap = false;                    // … and of the difficult ones
        bool visit = false;                      // somebody else's home
        bool guided = false;                     // the first play at home still runs
        bool cleared = true;                     // a stage at least
        static Now Read();
    };
    static bool Shown(Kind kind, const Now& now);
    static std::string Note(Kind kind);          // what the sign under it says: a time, or that something is ready

    Kind kind = Kind::Always;
    Link<SceneObject> note;                      // shown while there is something to say
    Link<Label> noteText;
    Link<SceneObject> caption;                   // stands below the note
    Link<SceneObject> lock;                      // shown until the player is far enough

    void Refresh(const Now& now);                // asked by the scene's Header

    FIELDS(HeaderButton, kind, note, noteText, caption, lock)
};
