#include "shop/ShopNewCatalogDialog.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/LocalizationCustom.h"
#include "engine/Numbers.h"
#include "net/Resources.h"
#include "net/URL.h"

#include <algorithm>

COMPONENT(ShopNewCatalogDialog)

std::string ShopNewCatalogDialog::TitleOf(int newFlag) {
    const std::string key = "bns" + NumberText(newFlag), title = LocalizationCustom::Get(key);
    if (title != key) {
        return title;
    }
    return LocalizationSrv::Get(key, LocalizationCustom::LocalizeType::Normal);        // it came with the server's data
}
PictureRef ShopNewCatalogDialog::PageOf(int newFlag) {
    return Resources::Load<PictureRef>("Sprite/Catalog/catalog_" + NumberText(newFlag));
}

void ShopNewCatalogDialog::Set(int newFlag, int max) {
    maxIdx = max > 0 ? max : maxIdx;
    curIdx = std::clamp(newFlag, 1, maxIdx);
    const PictureRef page = PageOf(curIdx);
    catalogSprite->picture(page);
    if (!catalogLoader) {
        catalogLoader.emplace(Velmora::Scenic::WWW::Json::URL::AssetBundle(), "");
    }
    catalogLoader->Forget();                         // quick paging: an earlier page comes too late
    if (!page) {
        catalogLoader->Load("catalog_" + NumberText(curIdx),
                            [this](const PictureRef& picture) { catalogSprite->picture(picture); });
    }
    Write(titleLabel, TitleOf(curIdx));
    Write(pageLabel, NumberText(curIdx) + "/" + NumberText(maxIdx));
    Show(prevButton, curIdx > 1);
    Show(nextButton, curIdx < maxIdx);
    messageWindow->Open();
}
