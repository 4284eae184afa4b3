// The makers' news: a list, newest first, and one to read. Once a run the list opens by itself when something is unread, or when
// the player always wants to see it.
#pragma once

#include "app/ServerList.h"
#include "engine/Picture.h"
#include "net/AssetResourcesLoader.h"

#include <optional>

class MessageWindow;
class Sprite;

struct NewsDto {
    int id = 0, active = 0;
    int sort = 0;                                // larger ones stand above
    std::string titleJp, titleEn, textJp, textEn;              // in texts, the two characters \n are a line break
    int imageId = 0;                             // 0: none
    int updateVer = 0;                           // the version of the game that it is about
    int isRead = 0;
    FIELDS(NewsDto, id, active, sort, titleJp, titleEn, textJp, textEn, imageId, updateVer, isRead)
};
struct NewsJson {
    std::vector<NewsDto> news;
    FIELDS(NewsJson, news)
};

class NewsManager : public Component {
public:
    inline static bool InitializeOpen = false;   // the list has come in this run, or the player has looked at it

    NewsManager();
    static void OpenOnce();                      // after the day's gifts: once a run, and only when there is something to read
    void Open();
    void ClickItem(int id);
    void ClickCheckBox();                        // "only when something is unread"
    void OpenStore();

    bool IsAlwaysOpen() const;
    void IsAlwaysOpen(bool always);

    // ---- set in the scene
    Link<MessageWindow> listWindow, detailWindow;
    Link<ServerList> list;
    Link<SceneObject> checkMark, updateButton;
    Link<Label> titleLabel, textLabel;
    Link<Sprite> imageSprite;

    FIELDS(NewsManager, listWindow, detailWindow, list, checkMark, updateButton, titleLabel, textLabel, imageSprite)
    CALLS(NewsManager, Open, ClickCheckBox, OpenStore)

private:
    void Load(std::function<void()> then = {});
    void ShowWindow();
    void ShowList();
    void OpenDetail(const NewsDto& news);
    std::vector<NewsDto> news;
    AssetResourcesLoader<PictureRef> spriteLoader;
};
