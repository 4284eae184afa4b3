/*
 * At each showing, puts up the default icon and, if `isInit` is set, asks the file server for a
 * picture and a link that belong together. OnClick opens the link, or the default address while
 * there is none.
 */
#include "app/IconManager.h"

#include "engine/Device.h"
#include "engine/Random.h"
#include "engine/Request.h"
#include "engine/Sprite.h"
#include "net/URL.h"

namespace Velmora::Scenic::More {
COMPONENT(IconManager)

void IconManager::OnEnable() {
    url.clear();
    if (sprite) {
        sprite->picture(defaultIcon);
    }
    if (isInit) {
        StartRoutine(Load());
    }
}

Routine IconManager::Load() {
    const std::string place = WWW::Json::URL::FileServer() + "Icon/Icon_" + std::to_string(Random::Range(1, 11));
    const auto link = Request::Send(place + "/url.txt"), icon = Request::Send(place + "/icon.png");
    // Waits for both files, so that picture and link change together or not at all.
    co_await Until([&] { return link->done() && icon->done(); });
    const auto picture = icon->error().empty() ? PictureFromBytes(icon->bytes(), 2) : nullptr;
    if (link->error().empty() && !link->text().empty() && picture && picture->texture && sprite) {
        // Keeps the first line only, since a line break at the end would spoil the address.
        url = link->text().substr(0, link->text().find_first_of("\r\n"));
        sprite->picture(picture);
    }
}

void IconManager::OnClick() { Device::Current().OpenLink(url.empty() ? Default : url); }
}
