// Pictures: what sprites show. A picture is a part of a texture; an atlas is a texture with many named pictures.
// Sizes are in design units and known without decoding anything; pixels are decoded at the first drawing.
#pragma once

#include "engine/Reflect.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

class Atlas;
class Texture;

struct Picture {
    std::string name;
    std::weak_ptr<const Atlas> atlas;        // none for a single picture
    std::shared_ptr<Texture> texture;        // none: an empty picture, which draws nothing
    Vec2 size{0, 0};                         // with the transparent edges that were cut off
    Rect drawn;                              // what is left of it, from the lower left corner of `size`
    Vec2 uvTop{0, 0}, uvBottom{0, 0};        // the upper left and lower right corner in the texture, 0 to 1
    float left = 0, bottom = 0, right = 0, top = 0;      // borders that keep their size: the picture is cut into nine
    bool cutInNine() const { return left + bottom + right + top > 0; }
};
using PictureRef = std::shared_ptr<const Picture>;

class Atlas {
public:
    std::string name;
    PictureRef Find(std::string_view picture) const;     // none when it has no such picture
    std::vector<std::string> names() const;
    bool inUse() const;                                  // somebody holds one of its pictures

    // From NAME.json and NAME.webp, its sheet, or NAME.pictures, which are files in a row; or from their bytes out of a
    // package. None, and a line in the log, when broken.
    static std::shared_ptr<const Atlas> FromFile(const std::string& pathWithoutEnding);
    static std::shared_ptr<const Atlas> FromBytes(std::string_view table, std::string pictures, const std::string& what);

private:
    using FileOf = std::function<std::shared_ptr<Texture>(int at, int bytes)>;     // none when there is no such one
    static std::shared_ptr<const Atlas> Read(std::string_view table, const FileOf& fileOf, const std::string& what);
    std::map<std::string, PictureRef, std::less<>> pictures;
};
using AtlasRef = std::shared_ptr<const Atlas>;

// The game's own, read once and kept while a scene uses them. None, without a word, when there is no such thing.
AtlasRef FindAtlas(const std::string& name);
PictureRef FindPicture(const std::string& path);         // "kit/heart" of an atlas, or a single one: "Sprite/Help/help_1"

void DropUnusedPictures();                               // at each change of scene

PictureRef PictureFromFile(const std::string& path, float pixelsPerUnit = 1);     // none when there is no such file
// None for no bytes; an empty picture for bytes that are no PNG or JPEG.
PictureRef PictureFromBytes(std::string_view bytes, float pixelsPerUnit = 1);

// In scene files pictures and atlases are written as the texts that FindPicture and FindAtlas take.
void ReadValue(const Json& from, PictureRef& to, Reading& reading);
void ReadValue(const Json& from, AtlasRef& to, Reading& reading);
Json WriteValue(const PictureRef& picture);
Json WriteValue(const AtlasRef& atlas);
