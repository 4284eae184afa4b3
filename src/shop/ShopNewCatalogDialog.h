// The shop's catalogue: each collection in a room of its own, a page for each.
#pragma once

#include "engine/Component.h"
#include "engine/Picture.h"
#include "net/AssetResourcesLoader.h"

class Label;
class MessageWindow;
class Sprite;

class ShopNewCatalogDialog : public Component {
public:
    void Set(int newFlag, int max);                  // opens on that page of so many; max -1: as many as before
    void ClickPrev() { Set(curIdx - 1, -1); }
    void ClickNext() { Set(curIdx + 1, -1); }
    static std::string TitleOf(int newFlag);
    static PictureRef PageOf(int newFlag);           // none: it isn't built in

    Link<MessageWindow> messageWindow;
    Link<Sprite> catalogSprite;
    Link<Label> titleLabel, pageLabel;
    Link<SceneObject> prevButton, nextButton;

    FIELDS(ShopNewCatalogDialog, messageWindow, catalogSprite, titleLabel, pageLabel, prevButton, nextButton)
    CALLS(ShopNewCatalogDialog, ClickPrev, ClickNext)

private:
    int curIdx = 1, maxIdx = 1;
    std::optional<AssetResourcesLoader<PictureRef>> catalogLoader;       // of later pages
};
