/*
 * Shows the plaza's settings and changes them on a tap. Each setter stores its value first and
 * then calls Refresh, which draws the marks anew from what is stored, so the window keeps no copy
 * that could drift from the save data.
 */
#include "social/ParadiseMenuWindow.h"

#include "app/MessageWindow.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"

COMPONENT(ParadiseMenuWindow)

using Channel = LocalizationCustom::LocalizeType;

void ParadiseMenuWindow::Open() {
    Refresh();
    window->Open();
}

void ParadiseMenuWindow::Refresh() {
    const auto& player = SaveData::instance->data;
    uiCheckMark->spriteName(player.isUseUI ? "toggle_on" : "toggle_off");
    frameCheckMark->spriteName(player.isUseFrame ? "toggle_on" : "toggle_off");
    for (std::size_t i = 0; i < languageCheckMarks.size(); i++) {
        // Marks count from 0, languages from 1: language 3 lights mark 2. The 0 that SetLanguage
        // stores for an unreadable number lights none.
        languageCheckMarks[i]->active(player.paradiseLanguage == int(i) + 1);
    }
    const std::string language = LocalizationCustom::GetLanguage(Channel::Button);
    for (SceneObject* button : buttonLanguages->children()) {
        // Buttons are matched by object name, so a renamed one loses its mark.
        button->Child("Chosen")->active(button->name == language);
    }
}

void ParadiseMenuWindow::SetUI() {
    SaveData::instance->data.isUseUI = !SaveData::instance->data.isUseUI;
    Refresh();
}
void ParadiseMenuWindow::SetFrame() {
    SaveData::instance->data.isUseFrame = !SaveData::instance->data.isUseFrame;
    Refresh();
}
void ParadiseMenuWindow::SetLanguage(const std::string& number) {
    SaveData::instance->data.paradiseLanguage = ReadInt(number).value_or(0);
    Refresh();
}
void ParadiseMenuWindow::SetButtonLanguage(const std::string& language) {
    LocalizationCustom::SetLanguage(language, Channel::Button);
    Refresh();
}
