// What Sprite and WorldSprite share: the picture that they show, by atlas and name or by itself.
#pragma once

#include "engine/Picture.h"
#include "engine/Tinted.h"

class ShowsPicture : public Pictured {
public:
    const AtlasRef& atlas() const { return ownAtlas; }
    void atlas(AtlasRef value);                          // the name stays and is looked up in the new one
    const std::string& spriteName() const override { return ownName; }
    void spriteName(const std::string& name) override;   // unknown: nothing is drawn, and the name reads back all the same
    // A picture of an atlas brings that atlas along, so that its neighbours can be shown by their names.
    const PictureRef& picture() const { return shown; }
    void picture(PictureRef value);
    bool hasPicture() const { return shown && shown->texture; }

protected:
    virtual void PictureWillChange() {}                  // called before
    std::string PictureFault() const;
    bool pictureChanged = true;                          // what was made of it is out of date

private:
    void Show(PictureRef value);
    AtlasRef ownAtlas;
    std::string ownName;
    PictureRef shown;
};
