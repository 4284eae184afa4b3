// The bar for interiors: while one is being placed or taken away, it slides in, says what is to be chosen, and offers to keep
// it or to leave all as it was.
#pragma once

#include "app/BarSlide.h"
#include "engine/Component.h"

class Button;
class ExtensionManager;
class Label;
class Panel;

class SelectInterior : public Component {
public:
    void Finish();
    void Cancel();

    Link<Panel> panel;                           // what slides
    Link<ExtensionManager> extensionManager;
    Link<Button> finish;
    Link<Label> question;

    FIELDS(SelectInterior, panel, extensionManager, finish, question)
    CALLS(SelectInterior, Finish, Cancel)

    void OnStart() override;
    void OnStep() override;

private:
    Vec3 defaultPos{0, 0, 0};
    BarSlide slide;
};
