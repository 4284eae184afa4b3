/*
 * Keeps atlas, name and picture in step: each setter stores what it is given, works out the
 * picture that follows, and hands it to Show, which announces the change, swaps the picture and
 * marks it as changed.
 */
#include "engine/ShowsPicture.h"

void ShowsPicture::Show(PictureRef value) {
    if (shown != value) {
        // Must come before the swap: Sprite still reads its size from the old picture here.
        PictureWillChange();
        shown = std::move(value);
        pictureChanged = true;
    }
}

void ShowsPicture::atlas(AtlasRef value) {
    if (ownAtlas != value) {
        ownAtlas = std::move(value);
        if (!ownName.empty()) {
            Show(ownAtlas ? ownAtlas->Find(ownName) : nullptr);
        }
    }
}

void ShowsPicture::spriteName(const std::string& name) {
    if (ownName != name) {
        ownName = name;
        Show(ownAtlas && !name.empty() ? ownAtlas->Find(name) : nullptr);
    }
}

void ShowsPicture::picture(PictureRef value) {
    if (shown != value) {
        // A picture without a living atlas leaves the former atlas in place but clears the name,
        // so a later change of atlas doesn't replace it.
        AtlasRef from = value ? value->atlas.lock() : nullptr;
        ownAtlas = from ? from : ownAtlas;
        ownName = from ? value->name : "";
        Show(std::move(value));
    }
}

std::string ShowsPicture::PictureFault() const {
    if (ownName.empty() || shown) {
        return "";
    }
    if (!ownAtlas) {
        return "spriteName \"" + ownName + "\" needs an atlas";
    }
    return "there is no picture \"" + ownName + "\" in the atlas " + ownAtlas->name + DidYouMean(ownName, ownAtlas->names());
}
