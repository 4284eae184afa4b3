/*
 * Opens the question when the menu key is released, unless a window is moving, and ends the game
 * through MainManager when it is confirmed.
 */
#include "app/AndroidButtonDialogQuit.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "engine/Input.h"

using Velm::Android::AndroidButtonDialogQuit;

COMPONENT(AndroidButtonDialogQuit)

void AndroidButtonDialogQuit::OnStep() {
    if (Input::WentUp(Key::Menu) && !MessageWindow::AnyMoves()) {
        Show();
    }
}
void AndroidButtonDialogQuit::Show() { window->Open(); }
void AndroidButtonDialogQuit::Positive() { MainManager::instance->ApplicationQuit(); }
