// What the server has to say to this player: a newer version of the game, news, a gift. The app object asks at each
// start, features on occasions of their own, each once a run. What fits is shown in one dialog, which stands in the
// scene "Start", as soon as the player is at the title; several wait for one another.
#pragma once

#include "engine/Component.h"

#include <deque>

class Label;
class MessageWindow;
class Sprite;

class InformationDialog : public Component {
public:
    MEMBER_ENUM(IncentiveParamsType,
                TitleRate, StageStartRate, StageResultRate, TitleVerCheck, TitleNews, TrainingLevelUp, Max)
    void OpenInformationDialog(IncentiveParamsType occasion);

    // Login days on which no news are shown.
    static int NewsLaterDay();
    static void NewsLaterDay(int days);

    struct Attribute {
        int id = 0, activeFlg = 0;
        int dispType = 0;                        // its occasion
        int intervalType = 0;                    // what the player must have passed: stages, a level; or an app version
        int intervalVolume = 0;                  // above 0: only each n-th login
        int textCode = 0;                        // 1: no negative button, 2: no positive one
        int isOneTimeOnly = 0;                   // -1: an answer holds for good
        int incentiveType = 0, incentiveVolume = 0;              // what a positive answer gives
        std::string title, message, textOk, textNg, url;
        FIELDS(Attribute, id, activeFlg, dispType, intervalType, intervalVolume, textCode, isOneTimeOnly, incentiveType,
               incentiveVolume, title, message, textOk, textNg, url)
    };

    // ---- the dialog's buttons
    void InformationDialogPositive();
    void InformationDialogNegative();
    void CheckNewsLater();                       // the box that puts news off

    // Set in the scene.
    Link<MessageWindow> informationDialog;
    Link<Label> positiveLabel, negativeLabel;
    Link<SceneObject> positiveButton, negativeButton;
    Link<SceneObject> closeButton, laterBox, laterTick;          // for news, in place of the two buttons
    Link<Label> laterLabel;
    Link<Sprite> present;                        // what a positive answer gives; above the text, which then stands lower
    Link<Label> presentCount;

    void OnStart() override;
    void OnStep() override;

    FIELDS(InformationDialog, informationDialog, positiveLabel, negativeLabel, positiveButton, negativeButton, closeButton,
           laterBox, laterTick, laterLabel, present, presentCount)
    CALLS(InformationDialog, InformationDialogPositive, InformationDialogNegative, CheckNewsLater)

private:
    struct Choice;
    static Choice Choose(const std::vector<Attribute>& rows, IncentiveParamsType occasion);
    void Show(const Attribute& row);
    void ShowPresent();
    void SetNewsLater();

    bool asked[int(IncentiveParamsType::Max)] = {};
    std::deque<Attribute> waiting;
    Attribute shown;                             // the answers are to this one
    Vec3 positivePos{0, 0, 0}, negativePos{0, 0, 0}, textPos{0, 0, 0};
    float atTitle = 0;                           // seconds since the curtain was up
    bool newsLater = false;
};
