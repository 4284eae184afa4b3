// What forms say about this version of the game, and the tags under what players share. The keys of a form stand where
// the form is written, as they are sent.
#pragma once

#include "engine/Numbers.h"

namespace Velmora::Scenic::WWW::Json {
class Post {
public:
    static constexpr int AppVerCode = 109;       // sent with the player's state; rules which delivered rows are used
    inline static int appVer = 9;                // sent with logs; raised by newer stages
    static std::string AppVer() { return NumberText(appVer); }

    // The developers' own device, which may try everything: a setting. Servers never issue this one.
    static constexpr const char* ORVID_DEVICE_ID = "-------";
    static constexpr const char* ORVID_COUNTRY = "JP";

    static constexpr const char* Tag = "#cat #cats #purrloft #cute #kitten #kittens #kitty #meow #neko #ねこ #猫 #ネコ";
    static constexpr const char* AlbumTagJp =
        "#パーロフト #猫 #ねこ #ネコ #ねこ部 #にゃんこ #にゃんすたぐらむ #子猫  #スコティッシュフォールド #三毛猫 #マンチカン";
    static constexpr const char* AlbumTagEn = "#purrloft #cat #catsofinstagram #kitty #catstagram #meow #gato";
    static constexpr const char* ParadiseTagJp =
        "#パーロフト #devud #猫 #ねこ #ネコ #ねこ部 #にゃんこ #にゃんすたぐらむ #子猫  #スコティッシュフォールド #三毛猫 #マンチカン";
    static constexpr const char* ParadiseTagEn =
        "#purrloft #catparadise #cat #catsofinstagram #kitty #catstagram #meow #gato";
};
}
