/*
 * Opens the window of the instance that woke last, if there is one; its button changes the scene.
 */
#include "app/UpdateWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"

COMPONENT(UpdateWindow)

void UpdateWindow::Open() {
    if (instance) {
        instance->window->Open();
    }
}
void UpdateWindow::ClickButton() { SceneManager2::To("AssetBundleLoad"); }
