#include "social/NewsManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Text.h"
#include "engine/World.h"
#include "net/Post.h"
#include "net/URL.h"
#include "room/WindowQueue.h"
#include "social/NewsItem.h"

#include <algorithm>
#include <functional>

COMPONENT(NewsManager)
COMPONENT(NewsItem)

using Velmora::Scenic::WWW::Json::Post;
using Velmora::Scenic::WWW::Json::URL;

void NewsItem::Initialize(NewsManager& manager, const NewsDto& news) {
    newsManager = manager;
    id = news.id;
    WriteName(titleLabel, LocalizationCustom::Japanese() ? news.titleJp : news.titleEn);
    Show(readObject, news.isRead == 1);
    Show(unreadObject, news.isRead != 1);
}
void NewsItem::Click() {
    if (newsManager) {
        newsManager->ClickItem(id);
    }
}

NewsManager::NewsManager() : spriteLoader(URL::AssetBundle()) {}

bool NewsManager::IsAlwaysOpen() const { return SaveData::instance->data.alwaysOpenNews == 1; }
void NewsManager::IsAlwaysOpen(bool always) {
    SaveData::instance->data.alwaysOpenNews = always;
    SaveData::instance->Save();
}

void NewsManager::OpenOnce() {
    auto news = World::FindComponent<NewsManager>(true);
    if (news && !InitializeOpen) {
        news->Load([news] {
            if (std::exchange(InitializeOpen, true)) {
                return;                          // the player has opened it meanwhile
            }
            const bool unread = std::ranges::any_of(news->news, [](const NewsDto& one) { return one.isRead != 1; });
            if (unread || news->IsAlwaysOpen()) {
                WindowQueue::Open(WindowQueue::Turn::News, *news, [news] { news->ShowWindow(); });
            }
        });
    }
}

void NewsManager::Open() {
    WindowQueue::Forget(*this);
    InitializeOpen = true;
    ShowWindow();
    Load();
}

void NewsManager::Load(std::function<void()> then) {
    list->Load<NewsJson>(URL::GetNews(), {{"deviceId", Global::deviceId}}, [this, then](const NewsJson& answer) {
        news = answer.news;
        std::ranges::sort(news, std::greater<>(), [](const NewsDto& one) { return std::pair(one.sort, one.id); });
        ShowList();
        if (then) {
            then();
        }
    });
}

void NewsManager::ShowWindow() {
    listWindow->Open();
    Show(checkMark, !IsAlwaysOpen());
}

void NewsManager::ShowList() {
    list->Show(int(news.size()), [this](SceneObject& row, int place) {
        row.GetComponent<NewsItem>()->Initialize(*this, news[std::size_t(place)]);
    });
}

void NewsManager::ClickItem(int id) {
    const auto found = std::ranges::find(news, id, &NewsDto::id);
    if (found == news.end()) {
        return;
    }
    if (found->isRead == 1) {
        OpenDetail(*found);
        return;
    }
    Fetch<NewsJson>(*this, URL::SetRead(), {{"deviceId", Global::deviceId}, {"mstId", id}}, [this, id](const NewsJson&, bool wanted) {
        if (const auto now = std::ranges::find(news, id, &NewsDto::id); now != news.end()) {
            now->isRead = 1;
            ShowList();
            if (wanted) {
                OpenDetail(*now);
            }
        }
    });
}

void NewsManager::OpenDetail(const NewsDto& one) {
    const bool japanese = LocalizationCustom::Japanese();
    std::string text;
    for (const std::string& line : Split(japanese ? one.textJp : one.textEn, "\\n")) {
        text += (text.empty() ? "" : "\n") + line;
    }
    WriteName(titleLabel, japanese ? one.titleJp : one.titleEn);
    WriteName(textLabel, text);
    Show(updateButton, one.updateVer > Post::AppVerCode);
    const auto show = [this](const PictureRef& picture) {
        Show(imageSprite, bool(picture));
        if (picture) {
            imageSprite->picture(picture);
            imageSprite->width(372);
            imageSprite->height(205);
        }
    };
    spriteLoader.Forget();
    const std::string name = "news_" + NumberText(std::max(0, one.imageId));
    if (const auto builtIn = Resources::Load<PictureRef>(name)) {
        show(builtIn);
    } else {
        show(nullptr);
        spriteLoader.Load(name, show);
    }
    detailWindow->Open();
}

void NewsManager::ClickCheckBox() {
    IsAlwaysOpen(!IsAlwaysOpen());
    Show(checkMark, !IsAlwaysOpen());
}
void NewsManager::OpenStore() { Device::Current().OpenLink(URL::StoreURL()); }
