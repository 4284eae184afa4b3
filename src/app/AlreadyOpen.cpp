/*
 * Opens its message at the start, then closes the game through Quit once the back key is released.
 */
#include "app/AlreadyOpen.h"

#include "app/MessageWindow.h"
#include "engine/Game.h"
#include "engine/Input.h"

COMPONENT(AlreadyOpen)

void AlreadyOpen::OnStart() { message->Open(); }
void AlreadyOpen::OnStep() {
    if (Input::WentUp(Key::Back)) {
        Quit();
    }
}
void AlreadyOpen::Quit() { Game::Close(); }
