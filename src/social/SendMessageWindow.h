// How players talk in the plaza without typing: with stamps, phrases that each reads in a language of their own, and moods.
// A list opens over the footer; whatever is chosen there is said by the own cat.
#pragma once

#include "engine/Component.h"

class Grid;
class Label;
class MessageWindow;
class ParadiseManager;
class ServerList;
class Sprite;

class SendMessageWindow : public Component {
public:
    MEMBER_ENUM(Type, None, Stamp, Text, Emotion)
    static constexpr int EmotionNum = 18;

    struct ParadiseText {
        const char *jp, *en, *ru, *es, *fr, *de;
        std::string Get(int language) const;                 // the player's paradiseLanguage
    };
    static const std::vector<ParadiseText> ParadiseTextList;         // phrase 1 first
    static int TextNum() { return int(ParadiseTextList.size()); }
    static std::string Phrase(int id);                       // as this player reads it; "" when there is none

    void Open(const std::string& type);                      // "1" to "3"
    void CloseComplete();
    void ClickItem(int id);

    // Set in the scene.
    Link<ParadiseManager> paradiseManager;
    Link<MessageWindow> listWindow;
    std::vector<Link<SceneObject>> lists;                    // stamps; phrases and moods, whose cells are copies of the first one
    Link<ServerList> stamps;
    FIELDS(SendMessageWindow, paradiseManager, listWindow, lists, stamps, currentType)
    CALLS(SendMessageWindow, Open, CloseComplete)

    Type currentType = Type::None;                           // what the open list holds

private:
    void ShowStamps();
    void Fill(const SceneObject& list);
};
