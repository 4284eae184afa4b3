// A line in the list of news.
#pragma once

#include "engine/Component.h"

class Label;
class NewsManager;
struct NewsDto;

class NewsItem : public Component {
public:
    void Initialize(NewsManager& manager, const NewsDto& news);
    void Click();

    Link<Label> titleLabel;
    Link<SceneObject> readObject, unreadObject;

    FIELDS(NewsItem, titleLabel, readObject, unreadObject)
    CALLS(NewsItem, Click)

private:
    Link<NewsManager> newsManager;
    int id = 0;
};
